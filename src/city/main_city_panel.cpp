#include "city/main_city_panel.h"

#include "ui/awards.h"

COMPONENT(MainCityUIPanel, UIPanelCtrlBase, OnRoleDetailBtnClicked, OnTopFoldBtnClicked, OnHeroBtnClicked, OnBagBtnClicked,
          OnClubBtnClicked, OnTaskBtnClicked, OnSignInClicked, OnMonthCardClick, OnEquipmentBtnClicked, OnEnterOrnamentBagClick,
          OnSetUpClicked, OnMailBtnClick, OnTreasureBtnClicked, OnBettingBtnClicked, OnGrowthFundBtnClicked, OnActivityBtnClicked,
          OnStoreBtnClicked, OnWorldBossBtnClicked, OnDailyTaskClick, OnGodBeastBtnClicked, OnArtifactBtnClick,
          OnRankingBtnClicked, OnFriendBtnClicked, OnFormationBtnClicked, OnTalkBtnClick, OnInstanceBtnClicked,
          OnTestBtnHeroCompound, OnEquipmentCompoundBtnClick);
PANEL(MainCityUIPanel, UIPanelDefine::MainCityPanel);

[[maybe_unused]] static const bool showsTheBag = (AwardCtrl::findBag = []() -> SceneObject* {
  constexpr int bag = 2;
  auto* city = MainCityUIPanel::instance.Get();
  auto* button = city && city->isUIActive() ? city->GetFunctionBtn(bag) : nullptr;
  return button ? &button->Owner() : nullptr;
}, true);

void MainCityUIPanel::_OnOpen(const Args&) {
  instance = this;
  OnOpenedFunctionDataReceived();
  Follow(EmDataType::NEW_FUNCTION_OPEN, &MainCityUIPanel::OnOpenedFunctionDataReceived);
  Follow(EmDataType::PLAYERINFO, &MainCityUIPanel::TellLevelUp);
}
void MainCityUIPanel::_OnResume() { OnOpenedFunctionDataReceived(); }
void MainCityUIPanel::_OnClose() { instance = nullptr; }

void MainCityUIPanel::EnableFunctionBtn(int functionID, bool enable, bool show) {
  for (auto* group : {&bottomGroup, &rightGroup, &topGroup, &leftGrup})
    if ((*group)->EnableBtn(functionID, enable, show)) return;
}
void MainCityUIPanel::ShowFuncionBtn(int functionID, bool show) {
  for (auto* group : {&bottomGroup, &rightGroup, &topGroup, &leftGrup})
    if ((*group)->ShowBtn(functionID, show)) return;
}
FunctionBtnCtrl* MainCityUIPanel::GetFunctionBtn(int functionID) const {
  for (auto* group : {&topGroup, &bottomGroup, &rightGroup, &leftGrup})
    if (auto* button = (*group)->GetFunctionBtn(functionID)) return button;
  return nullptr;
}
void MainCityUIPanel::OnOpenedFunctionDataReceived() {
  for (auto* group : {&topGroup, &bottomGroup, &rightGroup, &leftGrup}) (*group)->SetBtnStatusWithOpenedFunctionData();
}
