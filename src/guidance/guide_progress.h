#pragma once
#include "core/per_player.h"
#include "guidance/guide_records.h"

// How far the beginners' guide has led the player, as the game server keeps it.
namespace BeginnersGuideLogic {
inline PerPlayer<GC_Load_Newguide_Msg> guideData;
}
