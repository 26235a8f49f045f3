/*
 * Fills the page on which silver raises a piece's level, and sends the requests for it. ShowPiece
 * stores the price of the next level in `consume`, and the click handlers check the purse against
 * that before they send. They leave the shown level alone: once the bag data reports a new one,
 * OnEquimentChanged lets the numbers count up, and a Refresh afterwards brings the labels in line
 * with the data.
 */
#include "gear/enhance/equip_enhance_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIEquipEnhanceAttPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnBtnQiangHuaClicked,
          OnBtnZiDongQiangHuaClicked, OnBtnPutOnTop, Refresh);

// The limit is twice the player's level: at player level 20 a piece at 37 has 3 levels left. Needs
// a loaded piece, so the handlers test equipDataInfo first.
int UIEquipEnhanceAttPanel::LevelsLeft() const { return RoleDataCenter::Info().lv * 2 - equipDataInfo->equipBagInfo.lv; }

// Ends the effects that belong to the piece shown before.
void UIEquipEnhanceAttPanel::Opened() {
  // A count still running would keep ShowPiece from writing the level and attributes of the piece
  // now opened.
  attributeChangeAnima->Stop();
  attributeChangeAnima->HideDeltaLabels();
  successEffect->Stop();
  successTip->Owner().SetActive(false);
}
void UIEquipEnhanceAttPanel::ShowPiece() {
  auto& kind = *equipDataInfo->equipTemplateVO;
  int level = equipDataInfo->equipBagInfo.lv, limit = RoleDataCenter::Info().lv * 2;
  if (!attributeChangeAnima->IsChanging()) {  // while these count up they stay; then Refresh follows
    lblLevel->SetText(Str("Lv.", level));
    ShowAttributes(property, kind, level, true);
  }
  lblbasicLevel->SetText(Str(level, " / ", limit));
  // At the limit there is no next level, so this stays at "40 / 40" instead of showing 41.
  lblgrowLevel->SetText(Str(std::min(level + 1, limit), " / ", limit));
  consume = EquipMoneyTemplateVO::Of(kind.equipType, kind.grade, level + 1);
  bool canPay = RoleDataCenter::Has({ItemKinds::Silver, 0, consume});
  lblConsume->SetText(Str(canPay ? "" : "[ff1800]", MUtils::FormatNumber(consume)));
  goBtnPutOnTop->SetActive(Main::myIcon == 1);

  bool isQuick = RoleDataCenter::IsFunctionOpened(Functions::QuickEnhance);
  btnQiangHua5Times->SetInteractable(isQuick);
  lblOpenTips->Owner().SetActive(!isQuick);
  if (auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::QuickEnhance))
    lblOpenTips->SetText(Get(function->clickTips));
  SetHigherVIPMoreRp();
}
// Says which VIP level would improve strengthening.
void UIEquipEnhanceAttPanel::SetHigherVIPMoreRp() {
  auto mine = RoleDataCenter::GetVipPrivilegeTemplateVo();
  std::string text;
  // Fills the text at most once, so the order of the calls below is their priority: repeated
  // criticals are mentioned only if the first call found nothing to say. A player who has both
  // privileges gets an empty label.
  auto promise = [&](int VipPrivilegeTemplateVO::*privilege, const char* key) {
    if (!text.empty() || !mine || (*mine).*privilege > 0) return;
    if (auto row = VipPrivilegeTemplateVODataCenter::First([&](auto& one) { return one.*privilege > 0; }))
      text = Get(key, row->vipLv);
  };
  promise(&VipPrivilegeTemplateVO::strengthenCrit, "EquipStrength_EnabelCritical");
  promise(&VipPrivilegeTemplateVO::repeatedlyCrit, "EquipStrength_EnabelMultipleCritical");
  higherVIPMoreRpLabel->SetText(text);
}

void UIEquipEnhanceAttPanel::OnBtnQiangHuaClicked() {
  if (!equipDataInfo) return;
  if (LevelsLeft() < 1) return Tip("Equip_Already_Reach_Max");
  if (!CanPay({ItemKinds::Silver, 0, consume})) return;
  BagDataCenter::bag->equipmentChangedKey = Key();
  EquipCGMessage::CG_Streng_Equip(Key(), true);
}
void UIEquipEnhanceAttPanel::OnBtnZiDongQiangHuaClicked() {
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::QuickEnhance) || !equipDataInfo) return;
  // Silver for one more level is enough to ask, since `consume` covers just the next level.
  if (!CanPay({ItemKinds::Silver, 0, consume})) return;
  BagDataCenter::bag->equipmentChangedKey = Key();
  EquipCGMessage::CG_QuickStreng_Equip(Key(), true);
}
void UIEquipEnhanceAttPanel::OnBtnPutOnTop() {
  if (!equipDataInfo) return;
  int left = LevelsLeft();
  if (left < 1) return Tip("Equip_Already_Reach_Max");
  if (!CanPay({ItemKinds::Silver, 0, consume})) return;
  constexpr int levelsAtOnce = 7;
  // Whole sevens of the levels left, but between 1 and 10 requests: 20 left gives 2, 3 left still
  // gives 1, and 100 left gives 10, not 14.
  for (int times = std::clamp(left / levelsAtOnce, 1, 10); times > 0; --times) EquipCGMessage::CG_QuickStreng_Equip(Key(), true);
}

void UIEquipEnhanceAttPanel::OnEquimentChanged(const EquipBagInfo& before, const EquipBagInfo& after) {
  if (std::pair(before.key, before.heroKey) != piece_ || before.lv == after.lv) return;
  int by = after.lv - before.lv;
  EquipEnhanceAttributeChangingAnimation::Lines lines{{{lblLevel, before.lv, by, "Lv."}}};
  auto all = AttributesOf(*equipDataInfo->equipTemplateVO, property.size());
  for (size_t i = 0; i < all.size(); ++i) lines[i + 1] = {property[i]->lblValue, all[i].At(before.lv), all[i].up * by};
  attributeChangeAnima->Play(lines, [this] { CallLater(&UIEquipEnhanceAttPanel::Refresh, 0); });
}
void UIEquipEnhanceAttPanel::OnStrengthened(const std::string& text) {
  successTip->ShowTips(text, *tipsEndPoint);
  successEffect->Stop();
  successEffect->Play();
}
