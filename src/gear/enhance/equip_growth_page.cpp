/*
 * Ties the general growth page to equipment: it lists the pieces a derived page offers, loads the
 * chosen one by its key and fills the shared labels before ShowPiece adds the rest.
 */
#include "gear/enhance/equip_growth_page.h"

#include "hero/bag/bag_entry.h"
#include "ui/anim_center.h"

COMPONENT(UIEquipEnhanceSuccessTips, Component);

void UIEquipEnhanceSuccessTips::ShowTips(const std::string& text, const SceneObject& target) {
  constexpr float seconds = 1.2f;
  // The animation moves this object, so its first position is remembered; otherwise the next text
  // would start where the last one ended.
  if (!start_) start_ = Owner().position;
  lblSuccessText->SetText(text);
  Owner().SetActive(true);
  UIAnimCenter::StartAnim(this, &Owner(), *start_, target.position, CurveMethod::Pos_EaseOut, seconds);
  UIAnimCenter::StartAnim(lblSuccessText.Get(), &Owner(), 1, 0, CurveMethod::Alpha_EaseIn, seconds);
}

std::vector<GrowthPage::Piece> EquipGrowthPage::Pieces() const {
  std::vector<Piece> pieces;
  for (auto& piece : InListOrder(Equips())) pieces.push_back(piece->Key());
  return pieces;
}
void EquipGrowthPage::Show() {
  // Looked up anew each time; null if the piece is gone.
  equipDataInfo = BagDataCenter::GetEquipByKey(piece_);
  if (!equipDataInfo) return;
  icon->SetInfo(equipDataInfo->equipBagInfo.equipId, ItemKinds::EquipmentAndDebris);
  ShowName(NameOf(*equipDataInfo->equipTemplateVO), Wearer());
  lblStarLev->SetText(BagDataCenter::GetEquipRefineLev(Key()));
  ShowPiece();
}
