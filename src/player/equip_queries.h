#pragma once
#include "player/equip_refine.h"

// What only few want to know of the player's equipment.
namespace BagDataCenter {
Ptr<EquipDataInfo> GetEquipById(int equipID);                                                        // the first of its kind
inline bool HasEquipmentInBagByType(EmEquipPosition type) { return !GetEquipsInBag(type).empty(); }  // worn or not
EquipList GetRefineEquipsInBag();               // pieces that can still rise by stages
int GetEquipNumByIdNotInHeroAndNoStar(int id);  // pieces or fragments that can be used up, whatever their level
}  // namespace BagDataCenter
