#include "hero/hero_awaken_page.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "player/bag_data_center.h"
#include "ui/help_panel.h"

using NorvikLocalization::Get;

COMPONENT(HeroInfoPanelAwakenPage, Component, OnClickMateraialItem, OnAwakenBtnClicked, OnHelpBtnClicked);
COMPONENT(HeroAwakeningRestitutionPanel, UIPanelCtrlBase, OnOkBtnClicked, OnCancelBtnClicked);
PANEL(HeroAwakeningRestitutionPanel, UIPanelDefine::HeroAwakeningRestitutionPanel);

void HeroInfoPanelAwakenPage::SetData(const Ptr<HeroData>& hero) {
  auto row = HeroDataCenter::GetAwakening(*hero->heroTmpl);
  bool isSame = heroData == hero && row_ == row;
  heroData = hero, row_ = row;
  if (!row) return;
  qualityDescLabel->SetText(Get(row->prompt[0]));
  skillDescLabel->SetText(Get(row->prompt[2]));
  bool isGrown = hero->heroServerData->stepLv >= row->stage;
  insufficientAdvanceLvTip->SetText(isGrown ? "" : MUtils::Format(Get("HeroAwaken_Order_number"), row->stage));
  int card = HeroDataCenter::GetGeneralCard(hero->heroTmpl->star), cards = BagDataCenter::GetItemNumByID(card);
  for (size_t i = 0; i < materialArray.size(); ++i) {
    auto& item = *materialArray[i];
    if (!isSame || item.MissesOne()) item.SetInfo(HeroDataCenter::GetAwakenMaterial(*row, *hero->heroTmpl, i));
    cards_[i] = item.material.heroID == 0 && item.selectedList.empty() && cards-- > 0;
    if (UsesFragments(i)) item.ShowFilled(Get("HeroAwaken_Fragments"));
    if (UsesCard(i)) item.ShowFilled(Get("HeroAwaken_Card"));
  }
}
bool HeroInfoPanelAwakenPage::UsesFragments(size_t place) const {
  return materialArray[place]->selectedList.empty() &&
         HeroDataCenter::FragmentsCouldAwaken(materialArray[place]->material.heroID);
}
std::vector<AwakenConsumeBase> HeroInfoPanelAwakenPage::BuildAwakenConsumeList() const {
  enum { Hero = 1, Fragments = 2, Item = 3 };
  std::vector<AwakenConsumeBase> list;
  for (size_t i = 0; i < materialArray.size(); ++i) {
    auto& item = *materialArray[i];
    if (UsesFragments(i))
      list.push_back({.ConsumptionType = Fragments, .Id = item.material.heroID * 100});
    else if (UsesCard(i))
      list.push_back({.ConsumptionType = Item, .Id = HeroDataCenter::GetGeneralCard(item.material.heroStar)});
    else if (auto hero = item.selectedList.empty() ? nullptr : HeroDataCenter::GetHeroDataByHeroKey(item.selectedList[0]))
      list.push_back({.ConsumptionType = Hero, .Id = hero->heroTmpl->heroID});
  }
  return list;
}
void HeroInfoPanelAwakenPage::OnAwakenBtnClicked() {
  if (!row_) return;
  if (!insufficientAdvanceLvTip->text.empty()) return UIPopTipsManager::PopText(insufficientAdvanceLvTip->text);
  auto materials = BuildAwakenConsumeList();
  if (materials.size() < materialArray.size()) return UIPopTipsManager::PopText(Get("HeroAwaken_InsufficientMaterial"));
  HeronewCGMessage::CG_Awaken_Hero(heroData->heroTmpl->heroID, 0, materials, true);
}
void HeroInfoPanelAwakenPage::OnHeroAwakeningRestitutionPanelOk() {
  HeroDataCenter::heroes->awakenHeroKey = heroData->heroServerData->key;
  HeronewCGMessage::CG_Awaken_Hero(heroData->heroTmpl->heroID, 1, BuildAwakenConsumeList(), true);
}
void HeroInfoPanelAwakenPage::OnHelpBtnClicked() { UIHelpPanel::Show(Get("HeroAwaken_help")); }

void HeroAwakeningRestitutionPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto* page = UIHeroInfoPanel::instance.Get();
  auto hero = page ? HeroDataCenter::GetHeroDataByHeroKey(page->GetCurHeroKey()) : nullptr;
  titleLabel->SetText(hero ? MUtils::Format(Get("HeroAwaken_AwakenRestitutionConfirm"), Get(hero->heroTmpl->nameType)) : "");
  itemGrid->ShowAwards(args.Get<std::vector<Ptr<RewardData>>>(0));
}
void HeroAwakeningRestitutionPanel::OnOkBtnClicked() {
  CloseClick();
  if (auto* page = UIHeroInfoPanel::instance.Get()) page->awakenPage->OnHeroAwakeningRestitutionPanelOk();
}
