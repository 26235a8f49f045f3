#pragma once
#include "commerce/activity/games/die.h"
#include "commerce/mystery/mystery_land.h"
#include "commerce/mystery/mystery_map.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"

// The board and its buttons: choose a hero, throw the dice, and start again at the end.
class MysteryLandMainPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MysteryLandMainPanel> instance;  // the open panel; null if it is closed
  CHILD(MysteryLandMap, mapCtrl);
  CHILD(UICountDownTimer, countdownLabel);
  CHILD(Label, strengthLabel);
  CHILD(SceneObject, centerImage);  // behind the three groups below, of which at most one shows
  CHILD(SceneObject, startGroup);
  CHILD(SceneObject, goGroup);
  CHILD(SceneObject, resetGroup);
  CHILD(Label, resetCostLabel);
  CHILD(UIOperationHappyGoGameDiceAnima, diceAnima);
  CHILD(SceneObject, diceGround);
  CHILDREN(SceneObject, clouds, 2);  // cover the land while no hero walks there
  CHILD(SceneObject, clickMask);     // blocks touches while the die rolls
  SETTING(float, cloudMoveXDist, 300);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnStartBtnClicked();
  void OnGoBtnClicked();
  void OnResetBtnClicked();
  void OnBuyStrengthBtnClicked();
  void OnHelpBtnClick();

  // Called with the server's answers.
  void OnSelectHeroSuccessed() { PlayCoudAnim(true); }
  void OnDiceDataRecevied(int steps);
  void OnSavePointResultReceived(const GC_Play_Blocking_Msg& told);
  void OnSelectIncidentResultReceived(const GC_Select_Incident_Msg& told);
  void OnResetSuccessed();
  // Called by the board and by the panels over it.
  Routine OnHeroArrivedAtRoadPoint(int pointId);
  void OnChooseHeroPanelClosed(int64_t heroKey);  // 0: nobody was chosen
  void OnEventPanelClosed(bool eventFinished);    // false: the land closes too, and the incident waits

 private:
  void GoOnWalking();
  void OnMysteryLandDataUpdated();
  void DelayedOpenPanel();
  void SetData();
  void ShowCountdown();
  void AskForLand();
  void BeginAnew();
  void ShowEvent(int eventId);
  void PlayCoudAnim(bool isHide);
  void OnCouldHideAnimaPlayEnd();
  std::optional<std::array<glm::vec3, 2>> cloudPlaces_;
  bool isFirstNews_ = false, isThrowing_ = false;
};

// Rock, paper, scissors with a robber. The player can't close it before the result.
class MysteryLandMorraPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MysteryLandMorraPanel> instance;
  CHILD(Label, leftPlayerNameLabel);
  CHILD(Label, resultLabel);
  CHILD(SceneObject, hands);
  CHILD(SceneObject, result);
  CHILD(Sprite, leftItem);
  CHILD(Sprite, rightItem);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void CloseClick() override;
  void OnHandClick(int hand);
  void OnMorraResultReceived(const GC_Select_Incident_Msg& told);

 private:
  Routine ShowResult(GC_Select_Incident_Msg told);
  Routine showing_;
  std::optional<GC_Select_Incident_Msg> result_;  // set once the result has been shown
  Asked hand_;                                    // the request with the hand that the player has shown
};

// Sells strength for diamonds.
class MysteryLandQuickBuyPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MysteryLandQuickBuyPanel> instance;
  CHILD(UIImageCtrl, itemIcon);
  CHILD(Label, lblName);
  CHILD(Label, labelTip);
  CHILD(Label, labelItemCount);
  CHILD(Label, labelPrice);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnBuyBtnClicked();
  void OnBuySuccess();
};
