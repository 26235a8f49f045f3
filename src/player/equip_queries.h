#pragma once
#include "player/equip_refine.h"

// Rarely needed questions about the player's equipment.
namespace BagDataCenter {
Ptr<EquipDataInfo> GetEquipById(int equipID);  // the first piece with this id
inline bool HasEquipmentInBagByType(EmEquipPosition type) { return !GetEquipsInBag(type).empty(); }  // worn or not
EquipList GetRefineEquipsInBag();               // pieces of a grade that can be refined by stages
int GetEquipNumByIdNotInHeroAndNoStar(int id);  // pieces or fragments that can be used up, whatever their level
}  // namespace BagDataCenter
