#pragma once
#include "staticdata/shared/reward.h"
