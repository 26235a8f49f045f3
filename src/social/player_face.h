#pragma once
#include "player/player_face.h"
