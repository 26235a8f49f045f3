#pragma once
#include "player/other_player.h"
#include "ui/item_info.h"

// Heroes as entries of the lists in which the player picks.
namespace MUtils {
ItemInfo MakeItemInfo(int64_t heroKey);                                        // an owned one; without an id when there is none
std::vector<ItemInfo> MakeItemInfo(const std::vector<OtherHeroBean>& heroes);  // another player's
}  // namespace MUtils
