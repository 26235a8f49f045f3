#pragma once
#include "player/other_player.h"
#include "ui/item_info.h"

// Makes entries for lists from which the player chooses heroes.
namespace MUtils {
// For one of the player's heroes. For anything else only the given kind and id are filled in.
ItemInfo MakeItemInfo(int64_t itemKey, int type = ItemKinds::Hero, int itemId = 0);
ItemInfo MakeItemInfoByID(int itemid, int type);                               // the same for the first hero of that id
std::vector<ItemInfo> MakeItemInfo(const std::vector<OtherHeroBean>& heroes);  // for heroes of another player
ItemInfo MakeItemInfo(int64_t key, int itemId, int count, int itemLv, bool isCheck, ItemInfo::HeroType heroType, int itemType);
}  // namespace MUtils
