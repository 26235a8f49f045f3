#pragma once
#include "guidance/guide/beginners_guide.h"  // the progress stands there
