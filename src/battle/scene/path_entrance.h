#pragma once
#include "battle/scene/marks.h"

// Where a road's monsters come from.
class PathEntranceMark : public InstanceMark {};
