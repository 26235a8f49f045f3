#pragma once
#include "net/reward_data.h"  // its place
