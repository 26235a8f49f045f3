#pragma once
#include "net/data_type.h"

// Types of events on the data-event bus.
DATA_TYPE(FBInvitation_GameFriendList)
DATA_TYPE(FBInvitation_CanGetPhysicFriendList)
