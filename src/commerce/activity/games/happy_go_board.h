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

// Explains a special place. A tap closes it.
class UIOperationHappyGoGameTipDlg : public Component {
 public:
  CHILD(SceneObject, doubleAwardGo);
  CHILD(SceneObject, playAgainGo);
  CHILD(Label, tipLabel);
  void Show(EmHappyGoGameRoadCellType kind);
  void OnClick() { Owner().SetActive(false); }
};

class UIOperationHappyGoGameCtrl;

// The player's piece. It walks from place to place and tells the board where it arrives.
class UIOperationHappyGoGameMoveObjectCtrl : public Component {
 public:
  SETTING(float, stepDuration, 1);              // seconds from one place to the next
  SETTING(std::vector<float>, speedCurve, {});  // share of the way that it has covered, at equal intervals
  SETTING(std::vector<float>, scaleCurve, {});  // its size, at equal intervals
  void SetPos(int pos);                         // moves it without animation
  void Move(int stepCount);
  bool isMoving() const { return curPos != targetPos; }
  void Step() override;

 private:
  UIOperationHappyGoGameCtrl& GameCtrl() const;
  glm::vec3 GetPos(int pos, float way) const;  // `way`: from 0 at the place to 1 at the next place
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
  CHILD(SceneObject, gameNormalGroup);    // shown until all rounds are over
  CHILD(SceneObject, gameFinishedGroup);  // shown after that
  CHILD(UIOperationHappyGoGameTipDlg, tipDlg);
  // For designers of templates: refreshes the board, moves the piece by some places, or puts it on one.
  SETTING(bool, testBtn, false);
  SETTING(bool, testMoveBtn, false);
  SETTING(int, testMoveStepCount, 0);
  SETTING(bool, testMoveToBtn, false);
  SETTING(int, testMvoeToPos, 1);
  SETTING(int, testRound, 1);

  void Step() override;
  void Rest();  // ends all animations
  void SetData();
  void SetRemainTimes();
  void OnPlayBtnClicked();
  void OnPlayResultReceivedFromSvr(int stepNum);
  bool IsAnimationPlaying() const { return isAniamtionPlaying; }  // from the throw until the piece stands
  // Called when the piece passes the first place, and when it reaches its target.
  void OnArrivedAtStartPos();
  void OnArrivedAtTargetPos(int pos);
  void OnMoveEnd();

 private:
  void OnDiceAnimaPlayEnd();
  void SetRound();
  int curRound = 1, curPos = 1;  // both from 1; if curRound is above MAX_ROUND, all rounds are over
  bool isAniamtionPlaying = false;
  int playResult = 0;  // number of places that the piece moves when the dice stop
  // Whether the item of this throw is doubled; kept, as the server may send the next throw before the piece arrives.
  bool isDouble_ = false;
};

// A child of the board that arranges the places as a ring, clockwise from the top left. Designers of templates set setRoadCell to
// repeat this.
class UIOperationHappyGoGameCtrlHelper : public Component {
 public:
  SETTING(bool, setRoadCell, false);
  SETTING(int, cellWidth, 100);  // distance from one place to the next
  SETTING(int, cellHeight, 100);
  void OnStart() override { Step(); }
  void Step() override;
};

// The reward for a number of whole rounds.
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

// A game of rock, paper, scissors. The player can't close it before playing.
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
