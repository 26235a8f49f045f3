#pragma once
#include "player/other_player.h"
#include "ui/item_info.h"

// Heroes as entries of the lists in which the player picks.
namespace MUtils {
// An owned hero; of what isn't one only the kind and the id that were given.
ItemInfo MakeItemInfo(int64_t itemKey, int type = ItemKinds::Hero, int itemId = 0);
ItemInfo MakeItemInfoByID(int itemid, int type);                               // the same for the first hero of that id
std::vector<ItemInfo> MakeItemInfo(const std::vector<OtherHeroBean>& heroes);  // for heroes of another player
ItemInfo MakeItemInfo(int64_t key, int itemId, int count, int itemLv, bool isCheck, ItemInfo::HeroType heroType, int itemType);
}  // namespace MUtils
