/*
 * Fills the panel for a new level. On opening, the level comes from the arguments or else from the
 * role data, the coming functions and skills are collected from that level up, and the first
 * reward shows if there is one. The shared flag isOpened is cleared on closing before new offers
 * are shown.
 */
#include "player/level_up_panel.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/ids.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "scene/guide_event.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"

COMPONENT(ComingFunctionItem, UISuperGridItemCtrl);
COMPONENT(LevelUpNotePanel, UIPanelCtrlBase, OnOkBtnClicked, OnDiamondBtnClick);
PANEL(LevelUpNotePanel, UIPanelDefine::LevelUpNotePanel);

void ComingFunctionItem::Show() {
  icon->SetImage(data.picture);
  lblName->text = data.text.empty() ? data.functionName : data.text;
  lblLevel->text = NorvikLocalization::Get("playerLvUp", data.openLv);
}

// Functions and skills that open from this level on, lowest level first.
static std::vector<ComingFunction> ComingFunctions(int level) {
  constexpr int neverListed = 128;
  auto coming = comingSkills(level);
  // The skills are already in the list; table rows join them. The level itself counts: at level 10
  // a function with openLv 10 is listed, one with 9 isn't.
  for (auto* row : NewFunctionTemplateVODataCenter::Rows())
    if (row->banList == 1 && row->openLv >= level && row->ID != neverListed)
      coming.push_back({NorvikLocalization::Get(row->functionNameLang), row->picture, row->openLv, ""});
  // A stable sort keeps skills ahead of functions that open at the same level.
  std::ranges::stable_sort(coming, {}, &ComingFunction::openLv);
  return coming;
}

void LevelUpNotePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen({});
  isOpened = true;
  titleEffect->Play();
  TellGuide(EmGuideEvent::LevelUpNotePanelOpened);
  RoleDataCenter::role->isShowLevelUpPanel = false;
  int level = args.empty() ? RoleDataCenter::Info().lv : args.Get<int>(0);
  labelLevelTo->SetText(NorvikLocalization::Get("playerLvUp", level));
  comingFunctions->SetInfoList(ComingFunctions(level), comingFunction);
  auto rewards = args.size() > 1 ? args.Get<Rewards>(1) : Rewards();
  award->Owner().SetActive(!rewards.empty());
  if (!rewards.empty()) award->SetRewardData(rewards.front());
}
void LevelUpNotePanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  titleEffect->Stop();
  isOpened = false;
  showNewOffers();
}
