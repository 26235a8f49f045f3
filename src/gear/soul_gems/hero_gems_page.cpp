/*
 * Shows the gems that a hero wears, with their summed attributes on one tab and their suits on the
 * other. Refresh fetches the worn gems by position and passes the same map to the slots and to
 * both tabs, so they agree with each other. It works from curryHeroKey, which must be set first;
 * the buttons use that key too, to open the bag or to ask for all gems to be taken off.
 */
#include "gear/soul_gems/hero_gems_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "gear/ids.h"
#include "gear/soul_gems/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;
using YuHunDataCenter::GemsByPosition;

COMPONENT(YuHunGroupCtrl_Attr, Component);
COMPONENT(ActivateSuitCtrl, UISuperGridItemCtrl);
COMPONENT(YuHunGroupCtrl_ActivateSuit, Component);
COMPONENT(YuHunGroupCtrl, HeroPlacesPage, OnClickChangeBtn, OnClickOnKeyTakeOff, OnObtain, OnClickHelpBtn);

void YuHunGroupCtrl_Attr::ShowYuHunAttrs(const GemsByPosition& worn) {
  using enum EmHeroAttributes;
  // The order here is the order on the screen: entry i goes to addAttCtrls[i], so the list and the
  // eight child rows must keep the same length.
  static constexpr std::array shown{Attack, VAMPIRE, PhyDefense, REBOUNDDAMAGE, HP, ANGERRECOVER, SPEED, DOUBLEHIT};
  auto sum = AddAttHelper::OfGems(worn);
  AddAttHelper::MargeAddAtt(sum);
  for (size_t i = 0; i < shown.size(); ++i) {
    AddAtt attribute{.attid = shown[i], .atttype = AddAttHelper::CumulativeVal};
    attribute.attvalue = sum[{attribute.attid, attribute.atttype}];
    addAttCtrls[i]->SetArrCtrlShow(attribute);
  }
  yuHunSuitCtrl->ShowYuHunSuitSkill(worn);
}

void ActivateSuitCtrl::Show() {
  auto row = SecStoneTypeTemplateVODataCenter::GetTemplateVO(data.suit, true);
  iconImageCtrl->SetImage(row ? row->icon : 0);
  yuHunTypeNameLab->SetText(row ? Get(row->typeName) : "");
  suit2Btn->grey = data.count < 2;
  suit4Btn->grey = data.count < 4;
}
void YuHunGroupCtrl_ActivateSuit::ShowYuHunSuits(const GemsByPosition& worn) {
  std::vector<WornSuit> suits;
  for (auto [suit, count] : AddAttHelper::CountSuits(worn)) suits.push_back({suit, count});
  // Suits with at least two gems move to the front, and the order within both groups is kept:
  // counts of 1, 4, 1, 2 become 4, 2, 1, 1.
  std::ranges::stable_partition(suits, [](auto& suit) { return suit.count >= 2; });
  suitsTable->SetInfoList(suits, suitItem);
  noSuitDesc->SetActive(suits.empty());
}

void YuHunGroupCtrl::OnCreate() {
  orderShowList->_HandleFunName = "";  // no operation is called: the tabs only change the page
  orderShowList->SetTabs({{Get("YuHunPage_Attributes"), &yuHunAttrs->Owner()}, {Get("YuHunPage_Suits"), &yuHunSuit->Owner()}});
  for (auto& slot : yuHunSlotCtrls) slot->clicked = BoundToAny(this, &YuHunGroupCtrl::OnClickSlot);
}
void YuHunGroupCtrl::OnEnabled() {
  // The cast keeps the subtraction signed: 103 gems in a bag for 100 give -3 free places, not a
  // huge number.
  int places = YuHunDataCenter::GetYuHunBagSize() - static_cast<int>(YuHunDataCenter::GetYuHunCount());
  if (places <= StaticDataCenter::GetConstVO()->soulGem.triggerTipsNum) Tip("yuhunTips01");
}
void YuHunGroupCtrl::SetData(const Ptr<HeroData>& hero) {
  int64_t key = hero->heroServerData->key;
  // New data for the hero already shown leaves the player on the open tab; another hero starts at
  // the first tab.
  key == curryHeroKey ? Refresh() : ShowYuHunInfoByHeroKey(key);
}
void YuHunGroupCtrl::ShowYuHunInfoByHeroKey(int64_t heroKey) {
  curryHeroKey = heroKey;
  orderShowList->SelectTab(0);
  Refresh();
}
void YuHunGroupCtrl::Refresh() {
  auto worn = YuHunDataCenter::GetHeroYuHunDic(curryHeroKey);
  for (auto& slot : yuHunSlotCtrls) {
    auto gem = worn.find(slot->fixationPos);
    slot->SetYuHunData(gem == worn.end() ? nullptr : gem->second);
  }
  yuHunAttrs->ShowYuHunAttrs(worn);
  yuHunSuit->ShowYuHunSuits(worn);
}
void YuHunGroupCtrl::SetSlotSelect(int position) {
  for (auto& slot : yuHunSlotCtrls) slot->SetSelectedState(slot->fixationPos == position);
}

// A handler in slotClicked replaces the default actions entirely. Otherwise the bag gets the
// position less one, so the place for position 1 passes 0, as the change button does.
void YuHunGroupCtrl::OnClickSlot(YuHunSlotCtrl* slot) {
  if (slotClicked) return slotClicked(slot);
  if (slot->data)
    OpenPanel(UIPanelDefine::YuHunDetailUIPanel, slot->data, curryHeroKey);
  else
    OpenPanel(UIPanelDefine::YuHunBagUIPanel, curryHeroKey, slot->fixationPos - 1);
}
void YuHunGroupCtrl::OnClickChangeBtn() { OpenPanel(UIPanelDefine::YuHunBagUIPanel, curryHeroKey, 0); }
void YuHunGroupCtrl::OnClickOnKeyTakeOff() {
  std::vector<int64_t> keys;
  for (auto& [position, gem] : YuHunDataCenter::GetHeroYuHunDic(curryHeroKey)) keys.push_back(gem->serverData.yuhunKey);
  if (keys.empty()) return Tip("secStoneInterface58");
  // The hero and the keys are copied into the callback, so a confirmation acts on what was worn
  // when the notice opened, even if the page has moved to another hero since.
  MUtils::ShowNotice(
      Get("secStoneInterface57"), [hero = curryHeroKey, keys] { YuhunCGMessage::CG_Unsnatch_Yuhun(hero, keys, true); }, nullptr);
}
void YuHunGroupCtrl::OnObtain() {
  constexpr int anyGem = 39999;
  ShowWhereToGet(ItemKinds::NormalItem, anyGem);
}
void YuHunGroupCtrl::OnClickHelpBtn() { UIHelpPanel::Show(Get("yuhunMainProTips_2")); }
