#pragma once
#include "commerce/activity/games/die.h"
#include "commerce/mystery/mystery_land.h"
#include "commerce/mystery/mystery_map.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"

// The board with what the player can do on it: choose who walks, throw, begin anew at the end.
class MysteryLandMainPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MysteryLandMainPanel> instance;  // while it is open, as with the others
  CHILD(MysteryLandMap, mapCtrl);
  CHILD(UICountDownTimer, countdownLabel);
  CHILD(Label, strengthLabel);
  CHILD(SceneObject, centerImage);  // behind the three groups, of which one at most is seen
  CHILD(SceneObject, startGroup);
  CHILD(SceneObject, goGroup);
  CHILD(SceneObject, resetGroup);
  CHILD(Label, resetCostLabel);
  CHILD(UIOperationHappyGoGameDiceAnima, diceAnima);
  CHILD(SceneObject, diceGround);
  CHILDREN(SceneObject, clouds, 2);  // cover the land while nobody walks it
  CHILD(SceneObject, clickMask);     // while the die rolls
  SETTING(float, cloudMoveXDist, 300);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnStartBtnClicked();
  void OnGoBtnClicked();
  void OnResetBtnClicked();
  void OnBuyStrengthBtnClicked();
  void OnHelpBtnClick();

  // What the server has answered.
  void OnSelectHeroSuccessed() { PlayCoudAnim(true); }
  void OnDiceDataRecevied(int steps);
  void OnSavePointResultReceived(const GC_Play_Blocking_Msg& told);
  void OnSelectIncidentResultReceived(const GC_Select_Incident_Msg& told);
  void OnResetSuccessed();
  // What has happened on the board and in the panels over it.
  Routine OnHeroArrivedAtRoadPoint(int pointId);
  void OnChooseHeroPanelClosed(int64_t heroKey);  // 0: nobody was chosen
  void OnEventPanelClosed(bool eventFinished);    // else the land is left, too, and the incident waits

 private:
  void GoOnWalking();
  void OnMysteryLandDataUpdated();
  void DelayedOpenPanel();
  void SetData();
  void ShowCountdown();
  void AskForLand();
  void ShowEvent(int eventId);
  void PlayCoudAnim(bool isHide);
  void OnCouldHideAnimaPlayEnd();
  std::optional<std::array<glm::vec3, 2>> cloudPlaces_;
  bool isFirstNews_ = false, isThrowing_ = false;
};

// Rock, paper, scissors with a robber. It can't be left before it is decided.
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
  std::optional<GC_Select_Incident_Msg> result_;  // once it has been shown
  Asked hand_;                                    // the request with the hand that the player has shown
};

// Strength for diamonds.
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
