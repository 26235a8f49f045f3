#pragma once
#include "player/vip_widgets.h"
#include "social/worship/ballot_ranking.h"
#include "ui/panel.h"
#include "ui/shake.h"
#include "ui/stick_cup.h"
#include "ui/super_grid.h"

struct BallotBeanItemData {
  BallotBean data;
  int ballotTime = 0;  // which stick of several that were drawn at once
};
// A stick that the player has drawn, with its place among today's sticks.
class ImpressBallotRecordItem : public UISuperGridCell<BallotBeanItemData> {
 public:
  OPTIONAL_CHILD(Label, lblBallotTime);
  CHILD(Label, lblBallotCode);
  CHILD(Label, lblRank);
  void Show() override;
};
// Here the player draws sticks, by a button or by shaking the phone.
class ImpressBallotPanel : public Component {
 public:
  CHILD(StickCup, aniQianTong);
  CHILD(Button, btnCQ);
  CHILD(Label, lblDrawBtnTimes);
  CHILD(Label, lblDraw5TimesNotice);
  CHILD(Label, lblTodayCanChouQianTimes);
  CHILD(Label, lblMaxReward);
  CHILD(UISuperGrid, gridCQRecords);
  TEMPLATE(ImpressBallotRecordItem, record);
  CHILD(ImpressBallotTodayRankPanel, ObjCQList);
  CHILD(ImpressRankListHideEffect, rankEffect);
  CHILD(SceneObject, resultPanel);  // the result of the last draw
  CHILD(SceneObject, objOneTimesResultPanel);
  CHILD(Label, firstNumber);  // the thousands of the stick's number, drawn large
  CHILD(Label, lblResultNuber);
  CHILD(Label, lblRank);
  CHILD(SceneObject, objManyTimesResultPanel);
  CHILD(UISuperGrid, gridResults);
  TEMPLATE(ImpressBallotRecordItem, result);
  CHILD(Label, lblResultRemainTimes);
  CHILD(Button, btnDrawAgain);
  CHILD(Label, lblDrawResultBtnTimes);

  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnBallotClicked();
  void Ballot();  // also called by the button on the result
  void OnHelpClick();
  void CloseResult() { resultPanel->SetActive(false); }

  void Show(const GC_Show_Ballot_Msg& told);
  void Show(GC_Ballot_Msg told);
  void Show(const GC_Show_Ranks_Msg& told);

 private:
  void HideRankPanel();
  int TimesAtOnce() const;
  void UpdateBtnChouQianTimes(const Args& = {});
  void ShowChances(int left);
  void ShowRecords(std::vector<BallotBean> ballots);
  Routine ShakeAndShow(GC_Ballot_Msg told);
  Routine showing_;
  int todayCanChouQianTimes = 0;
  Asked drawing_;
  double mayAskAt_ = 0;
};

// Worship, and the drawing of sticks.
class ImpressPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<ImpressPanel> instance;  // set while the screen is open; replies are only needed then
  CHILD(SceneObject, objImpressPanel);
  CHILD(ImpressBallotPanel, panelImpressBallot);
  CHILD(SceneObject, btnImpressNormal);
  CHILD(SceneObject, canGetGoldGroup);  // the price and the gain of the next worship
  CHILD(Label, lblImpressCostDiamond);
  CHILD(Label, lblImpressGetGold);
  CHILD(Label, lblLeftImpressTimes);
  CHILD(Label, lblTodayCanChouQianTimes);
  CHILD(VipPrivilegeTipCtrl, vipPrivilegeCtrl);
  CHILD(SceneObject, btnRecharge);             // leads to higher VIP levels
  CHILD(SceneObject, objReachTopTimesNotice);  // shown instead at the highest VIP level

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnImpressClicked();
  void OnBallotClicked();
  void CloseBallotPanel();
  void OnHelpClick();
  void OnRechareBtnClicked();
  void OnHigherVIPMoreTimesClicked();

  void ShowLeft(int useWorship, int canBallot);
  void ShowGain(int gold);

 private:
  void UpdateRoleVip();
  int used_ = -1;  // worships made today; -1: unknown until the server answers
  int cost_ = 0, left_ = 0;
};
