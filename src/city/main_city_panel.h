#pragma once
#include "city/function_button.h"
#include "player/role_summary.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"

// The main screen over the city: who the player is, and the way to every feature.
class MainCityUIPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MainCityUIPanel> instance;  // while it is open

  CHILD(FunctionBtnGroupCtrl, topGroup);
  CHILD(FunctionBtnGroupCtrl, bottomGroup);
  CHILD(FunctionBtnGroupCtrl, leftGrup);
  CHILD(FunctionBtnGroupCtrl, rightGroup);
  CHILD(FunctionBtnGroupCtrl, equipOrnamnetGroup);  // hidden until its button opens it
  CHILD(SceneObject, launchAnimObj);                // grows when its button opens that group
  CHILD(SceneObject, topFoldBtnRotation);           // the arrow that turns as the top group folds
  CHILD(UIRoleAttInfoCtrl, role);

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void CloseClick() override {}  // stays open: there is no panel below it

  // These look for the button in all groups.
  void EnableFunctionBtn(int functionID, bool enable, bool show);
  void ShowFuncionBtn(int functionID, bool bShow);  // hides or shows the button, whose place stays empty
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  FunctionBtnCtrl* GetFunctionBtnByName(const std::string& name) const;
  void OnOpenedFunctionDataReceived();
  // Called when a feature has changed what its button offers.
  static void RefreshOffers() {
    if (instance) instance->ResetTopBtnGroup();
  }
  void ResetTopBtnGroup() {
    for (auto* group : Groups()) group->SetBtnStatusWithOpenedFunctionData();  // buttons of events are in several groups
  }
  void ResetTopBtnByFunctionID(int functionID) { topGroup->SetBtnStatusWithOpenedFunctionDataByFunctionID(functionID); }
  void ResetBottomGroup() { bottomGroup->SetBtnStatusWithOpenedFunctionData(); }
  // Careful: left and right are swapped in these two names.
  void ResetLeftBtnGroup() { rightGroup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetRightBtnGroup() { leftGrup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetEquipOrnamentGroup() { equipOrnamnetGroup->SetBtnStatusWithOpenedFunctionData(); }
  void SetMailRedPoint(bool visiable);

  void OnTopFoldBtnClicked();
  void OnEquipmentOrnamentCombineBtnClicked();
  void CloseCombineBtnGroup() { equipOrnamnetGroup->Owner().SetActive(false); }

  // Tell the server that the player has tapped these buttons, even if the function is still closed.
  static inline Hook<void()> looksForRecharge, looksForFirstRecharge;

  // Operations of buttons that do more than open a panel.
  void OnOperationLimitActivityBtnClick() {}  // these four buttons do nothing
  void OnFaceBookBtnClicked() {}
  void OnTestBtnClicked() {}
  void OnServiceBtnClick() {}
  void OnInstanceBtnClicked();
  void OnRechargeBtnClicked();
  void OnFirstRechargeBtnClicked();
  void OnMonthCardBtnClicked();
  void OnVipBtnClicked();
  void OnClickVip();
  void OnCompetionBtnClicked();
  void OnLevelPreferentialBtnClicked();
  void OnClickAllStar();
  void OnArmyBtnClicked();
  void OnClubWarBtnClicked();
  void OnUseCenterBtnClick();
  // These open a panel only while their event is running.
  void OnTimeLimitedActivityBtnClick();
  void OnNewLimitRecruitBtnClick();
  void OnExchangeBtnClicked();
  void OnBestSellBtnClicked();

 private:
  std::array<FunctionBtnGroupCtrl*, 5> Groups() const {
    return {topGroup, bottomGroup, rightGroup, leftGrup, equipOrnamnetGroup};
  }
  void TurnFoldArrow();
  void OpenGated(int functionID, const char* panel);
  void OpenWhileOffered(int functionID, const char* panel, const char* otherwise);
  void UpdateOperationActivity();
};
