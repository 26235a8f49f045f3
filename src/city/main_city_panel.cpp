#include "city/main_city_panel.h"

#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"

COMPONENT(MainCityUIPanel, UIPanelCtrlBase, OnTopFoldBtnClicked, OnHeroBtnClicked, OnBagBtnClicked, OnClubBtnClicked, OnTaskBtnClicked,
          OnSignInClicked, OnMonthCardClick, OnEquipmentBtnClicked, OnEnterOrnamentBagClick, OnSetUpClicked, OnMailBtnClick,
          OnTreasureBtnClicked, OnBettingBtnClicked, OnGrowthFundBtnClicked, OnActivityBtnClicked, OnStoreBtnClicked,
          OnWorldBossBtnClicked, OnDailyTaskClick, OnGodBeastBtnClicked, OnArtifactBtnClick, OnRankingBtnClicked, OnFriendBtnClicked,
          OnFormationBtnClicked, OnTalkBtnClick, OnInstanceBtnClicked, OnTestBtnHeroCompound, OnEquipmentCompoundBtnClick);
PANEL(MainCityUIPanel, UIPanelDefine::MainCityPanel);

void MainCityUIPanel::_OnOpen(const Args&) {
  instance = this;
  OnOpenedFunctionDataReceived();
  DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &MainCityUIPanel::SetPlayerInfo), true);
  DynamicDataCenter::RequestData(EmDataType::NEW_FUNCTION_OPEN, Bound(this, &MainCityUIPanel::OnFunctions));
}
void MainCityUIPanel::_OnResume() { OnOpenedFunctionDataReceived(); }
void MainCityUIPanel::_OnClose() {
  instance = nullptr;
  DynamicDataCenter::RemoveCallBack(EmDataType::PLAYERINFO, Bound(this, &MainCityUIPanel::SetPlayerInfo));
  DynamicDataCenter::RemoveCallBack(EmDataType::NEW_FUNCTION_OPEN, Bound(this, &MainCityUIPanel::OnFunctions));
}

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

void MainCityUIPanel::SetPlayerInfo(const Args&) {
  auto& role = RoleDataCenter::Info();
  labelName->SetText(role.name);
  labelLevel->SetText(MUtils::Format(NorvikLocalization::Get("MainPlayerLv"), role.lv));
  labelPower->SetText(std::to_string(role.fightpower));
  roleImg->spriteName = Str("head_", role.image);
  auto row = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
  if (row && row->exp > 0) sliderExp->value = static_cast<float>(role.curExp) / static_cast<float>(row->exp);
}
