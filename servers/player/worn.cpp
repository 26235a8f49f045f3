/*
 * Moves equipment between heroes and the bag, works out the silver spent on a piece, and sends all
 * refinements to the client.
 */
#include "servers/player/worn.h"

#include "servers/game.h"
#include "servers/promises.h"

COMES_AT_LOGIN(GC_Equip_SuccinctInfo_Msg);

void Wear(EquipBagInfo& piece, int64_t heroKey) {
  if (piece.heroKey == heroKey) return;
  // The client sees a move as a removal under the old hero and an addition under the new one.
  TellEquip(UpdateKind::Deleted, piece);
  piece.heroKey = heroKey;
  TellEquip(UpdateKind::Added, piece);
}
int64_t& SilverIn(OwnedItems& owned, const EquipBagInfo& piece) {
  auto [silver, isUnknown] = owned.levelSilver.try_emplace(piece.key, 0);
  auto kind = isUnknown ? EquipTemplateVODataCenter::GetTemplateVO(piece.equipId, true) : nullptr;
  // Runs only when no sum was stored yet: a piece at level 3 gets the costs of levels 3, 2 and 1.
  for (int lv = kind ? piece.lv : 0; lv > 0; --lv) silver->second += EquipMoneyTemplateVO::Of(kind->equipType, kind->grade, lv);
  return silver->second;
}
void TellRefined(const OwnedItems& owned) {
  GC_Equip_SuccinctInfo_Msg all;
  for (auto& [key, info] : owned.refined) {
    all.equipFinishSuccinctList.push_back(info.equipFinishSuccinct);
    all.equipCurSuccinctList.push_back(info.equipCurSuccinct);
  }
  Reply(all);
}
