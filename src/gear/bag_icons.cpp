// How icons show what lies in the player's bags.
#include "core/quality.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/ornaments.h"
#include "ui/item_icon.h"

using namespace ItemKinds;

namespace {
// Takes the item's usual info, empties its name and puts in the count of the stack at hand.
// ShowChips doesn't go through here, so chips keep the name that GetCommonItemInfo gives them.
CommonItemInfoBundle InBag(EItemType kind, int id, int64_t count) {
  auto info = GetCommonItemInfo(kind, id);
  info.myName.clear();
  info.ownCount = count;
  return info;
}
// The info goes in first, and the mark is switched on and tinted by grade and gold edge
// afterwards. An icon without a heroFragmentMark stops after the first step and looks like that of
// a whole item.
void ShowFragment(UIIconCtrl& icon, const CommonItemInfoBundle& info) {
  icon.SetInfoWithJudge(info);
  if (!icon.heroFragmentMark) return;
  icon.heroFragmentMark->Owner().SetActive(true);
  icon.heroFragmentMark->spriteName = MUtils::GetFragmentQualityBgName(info.grade, info.isGoldEdge);
}
// Tells whole pieces from fragments by the id alone: 99999 is shown as a whole piece, 100000 gets
// the fragment mark.
void ShowPiece(UIIconCtrl& icon, const CommonItemInfoBundle& info) {
  constexpr int lastWhole = 99'999;  // the ids after it are of fragments
  info.itemID > lastWhole ? ShowFragment(icon, info) : icon.SetInfoWithJudge(info);
}
void ShowChips(UIIconCtrl& icon, int ornament, int64_t count) {
  auto info = GetCommonItemInfo(ornaments, ornament);
  info.ownCount = count;
  ShowFragment(icon, info);
}
}  // namespace

void UIIconCtrl::SetEquipWithOutName(const EquipDataInfo& equip) {
  ShowPiece(*this, InBag(EquipmentAndDebris, equip.equipBagInfo.equipId, equip.equipBagInfo.count));
}
void UIIconCtrl::SetOrnamentWithOutName(const OrnamentDataInfo& ornament) {
  ShowPiece(*this, InBag(ornaments, ornament.OrnamentBagInfo.itemId, 0));  // each ornament is a record of its own
}
void UIIconCtrl::SetItemWithOutName(const ItemDataInfo& item) {
  // An item whose template is missing counts as a NormalItem, so the pointer is tested before its
  // type is read.
  bool passes = item.itemTemplateVO && item.itemTemplateVO->type == TimeItem;
  SetInfoWithJudge(InBag(passes ? TimeItem : NormalItem, item.itemBagInfo.itemId, item.itemBagInfo.count));
}
void UIIconCtrl::SetFragmentWithOutName(const FragmentDataInfo& fragment) {
  ShowFragment(*this, InBag(EquipmentAndDebris, fragment.fragmentBagInfo.itemId, fragment.fragmentBagInfo.count));
}
void UIIconCtrl::SetHeroFragmentWithOutName(const HeroDebrisData& fragment) {
  auto& told = fragment.heroDebrisServerData;
  SetInfoWithJudge(InBag(HeroDebris, told.heroFragmentId, told.count));
}
void UIIconCtrl::SetOrnamentChips(const OrnamentChipsDataInfo& chips) {
  ShowChips(*this, chips.OrnamentChipsInfo.code, chips.OrnamentChipsInfo.count);
}
// A template says nothing about what the player owns, hence the count of 0.
void UIIconCtrl::SetOrnamentChipTempVO(const OrnamentsTemplateVO& ornament) { ShowChips(*this, ornament.ornamentsID, 0); }
