#pragma once
#include "player/rank_row.h"
