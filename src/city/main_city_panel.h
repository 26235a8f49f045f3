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
  CHILD(FunctionBtnGroupCtrl, equipOrnamnetGroup);  // away until its button opens it
  CHILD(SceneObject, launchAnimObj);                // grows when its button opens that group
  CHILD(SceneObject, topFoldBtnRotation);           // the arrow that turns as the top group folds
  CHILD(UIRoleAttInfoCtrl, role);

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void CloseClick() override {}  // nothing stands below it

  // Each tries the groups in turn.
  void EnableFunctionBtn(int functionID, bool enable, bool show);
  void ShowFuncionBtn(int functionID, bool bShow);  // hides or shows the button, whose place stays empty
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  FunctionBtnCtrl* GetFunctionBtnByName(const std::string& name) const;
  void OnOpenedFunctionDataReceived();
  // After news of what a button leads to.
  static void RefreshOffers() {
    if (instance) instance->ResetTopBtnGroup();
  }
  void ResetTopBtnGroup() {
    for (auto* group : Groups()) group->SetBtnStatusWithOpenedFunctionData();  // some events stand in the others
  }
  void ResetTopBtnByFunctionID(int functionID) { topGroup->SetBtnStatusWithOpenedFunctionDataByFunctionID(functionID); }
  void ResetBottomGroup() { bottomGroup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetLeftBtnGroup() { rightGroup->SetBtnStatusWithOpenedFunctionData(); }  // the names say where its buttons once stood
  void ResetRightBtnGroup() { leftGrup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetEquipOrnamentGroup() { equipOrnamnetGroup->SetBtnStatusWithOpenedFunctionData(); }
  void SetMailRedPoint(bool visiable);

  void OnTopFoldBtnClicked();
  void OnEquipmentOrnamentCombineBtnClicked();
  void CloseCombineBtnGroup() { equipOrnamnetGroup->Owner().SetActive(false); }

  // Servers hear of it, whether the player finds these open or not.
  static inline Hook<void()> looksForRecharge, looksForFirstRecharge;

  // What the buttons call, besides those that only open a screen.
  void OnOperationLimitActivityBtnClick() {}  // these four lead nowhere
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
  // Only while their events run.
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
