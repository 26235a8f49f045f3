#pragma once
#include "battle/scene/marks.h"

// What the player defends stands here.
class EndPointMark : public InstanceMark {};
