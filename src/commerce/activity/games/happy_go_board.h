#pragma once
#include "commerce/activity/games/die.h"
#include "commerce/activity/games/happy_go.h"
#include "engine/routine.h"
#include "guidance/tasks/points_box.h"
#include "staticdata/commerce/mini_games.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/panel.h"

class UIOperationHappyGoGameRoadCellCtrl : public Component {
 public:
  CHILD(UIIconCtrl, itemCtrl);
  CHILD(Sprite, specialSprite);
  void SetData(Row<HappyGoTemplateVO> row);
  void OnSpecialSpriteClicked();
  Row<HappyGoTemplateVO> myTmpl;
};

// Tells what a place does, until the player taps it away.
class UIOperationHappyGoGameTipDlg : public Component {
 public:
  CHILD(SceneObject, doubleAwardGo);
  CHILD(SceneObject, playAgainGo);
  CHILD(Label, tipLabel);
  void Show(EmHappyGoGameRoadCellType kind);
  void OnClick() { Owner().SetActive(false); }
};

class UIOperationHappyGoGameCtrl;

// The piece. It walks from place to place, and the board hears where it comes.
class UIOperationHappyGoGameMoveObjectCtrl : public Component {
 public:
  SETTING(float, stepDuration, 1);              // seconds from one place to the next
  SETTING(std::vector<float>, speedCurve, {});  // how far it has come on the way, at even moments,
  SETTING(std::vector<float>, scaleCurve, {});  // and how large it is
  void SetPos(int pos);                         // at once
  void Move(int stepCount);
  bool isMoving() const { return curPos != targetPos; }
  void Step() override;

 private:
  UIOperationHappyGoGameCtrl& GameCtrl() const;
  glm::vec3 GetPos(int pos, float way) const;  // so far towards the next place, from 0 to 1
  int curPos = 1, targetPos = 1;
  float timer = 0;
};

// The board: a ring of places, the piece that walks it, and the dice.
class UIOperationHappyGoGameCtrl : public Component {
 public:
  static constexpr int MAX_ROAD_CELL_COUNT = 16, MAX_ROUND = 3;
  CHILDREN(UIOperationHappyGoGameRoadCellCtrl, roadCellArray, MAX_ROAD_CELL_COUNT);
  CHILD(UIOperationHappyGoGameMoveObjectCtrl, moveObject);
  CHILD(UIOperationHappyGoGameDiceAnima, diceAnima);
  CHILD(Label, freeTimesLabel);
  CHILD(SceneObject, diceGroup);
  CHILD(Label, diceCountLabel);
  CHILD(Label, roundLabel);
  CHILD(SceneObject, playBtn);
  CHILD(SceneObject, gameNormalGroup);    // seen until all rounds are over,
  CHILD(SceneObject, gameFinishedGroup);  // and then this
  CHILD(UIOperationHappyGoGameTipDlg, tipDlg);
  // To try a template out: the board is shown anew, the piece walks some places, or stands on one.
  SETTING(bool, testBtn, false);
  SETTING(bool, testMoveBtn, false);
  SETTING(int, testMoveStepCount, 0);
  SETTING(bool, testMoveToBtn, false);
  SETTING(int, testMvoeToPos, 1);
  SETTING(int, testRound, 1);

  void Step() override;
  void Rest();  // whatever was under way
  void SetData();
  void SetRemainTimes();
  void OnPlayBtnClicked();
  void OnPlayResultReceivedFromSvr(int stepNum);
  bool IsAnimationPlaying() const { return isAniamtionPlaying; }  // from the throw until the piece stands
  // The piece has come to the first place, and to where it was sent.
  void OnArrivedAtStartPos();
  void OnArrivedAtTargetPos(int pos);
  void OnMoveEnd();

 private:
  void OnDiceAnimaPlayEnd();
  void SetRound();
  int curRound = 1, curPos = 1;  // both from 1; the round after the last: all is done
  bool isAniamtionPlaying = false;
  int playResult = 0;      // steps, until the dice lie still
  bool isDouble_ = false;  // whether the present place gives twice; the next throw may be told before it is reached
};

// Stands in the board and lays its places out as a ring, clockwise from the top left. Whoever makes a template may ask for it
// anew.
class UIOperationHappyGoGameCtrlHelper : public Component {
 public:
  SETTING(bool, setRoadCell, false);
  SETTING(int, cellWidth, 100);  // distance from one place to the next
  SETTING(int, cellHeight, 100);
  void OnStart() override { Step(); }
  void Step() override;
};

// A box for whole rounds.
class UIOperationHappyGoBox : public Component {
 public:
  CHILD(AwardCtrl, award);
  CHILD(Label, lblBoxName);
  CHILD(SceneObject, receiveObj);
  CHILD(SceneObject, receivedObj);
  CHILD(SceneObject, noOverObj);
  void SetInfo(const ActivityItemBean& box, int activityId);
  void OnReceiveBtnClick();

 private:
  ActivityItemBean box_;
  int activityId_ = 0;
};

class UIOperationHappyGoPanel : public UIPanelCtrlBase {
 public:
  static constexpr int boxes = 3, favors = 5;
  CHILD(UIOperationHappyGoGameCtrl, gameCtrl);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(AwardGridCtrl, awardGrid);  // the rewards that the player has won on the board
  CHILD(UIIconCtrl, heroIconCtrl);
  CHILDREN(UIOperationHappyGoBox, topRightBoxList, boxes);
  CHILD(ProgressBar, favorBar);
  CHILD(Label, favorLabel);
  CHILDREN(UIDailyTaskBox, favorBoxes, favors);  // along the bar
  CHILD(Label, heroName);
  SETTING(int, favorWidth, 400);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnHelpBtnClick();

 private:
  void RefreshInterfaceData(const Args& args);
  void RefreshDice();
  void RefreshScoreBox();
};

// A game of rock, paper, scissors. It can be left once it has been played.
class UIOperationHappyGoMorra : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, heroIconCtrl);
  CHILD(ProgressBar, impressionSliderCtrl);
  CHILD(Label, curImpressionPersentLabel);
  CHILD(Label, impressionCangetThisTime);
  CHILD(SceneObject, hands);
  CHILD(SceneObject, result);
  CHILD(Sprite, leftItem);
  CHILD(Sprite, rightItem);
  CHILD(Label, leftName);
  CHILD(Label, rightName);
  CHILD(Label, resultLabel);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;
  void OnHandClick(int hand);
  void StartShowMarraResult();

 private:
  void SetLuckyValue();
  Routine ShowResult();
  bool isPlayOverMarra = false;
  Asked hand_;  // the request with the hand that the player has shown
};
