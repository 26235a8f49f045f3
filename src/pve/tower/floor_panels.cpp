// What a floor of the infinite tower offers, before and while it is climbed.
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "pve/tower/ids.h"
#include "pve/tower/infinite_tower.h"
#include "ui/awards.h"
#include "ui/panel.h"

using namespace InfiniteTowerDataCenter;
using NorvikLocalization::Get;

// What a pass offers at each difficulty. Opened with the floor and the pass.
class InfiniteTowerChooseDifficultyPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, numLevel);
  CHILD(Label, bossName);
  CHILD(Label, passCondition);
  CHILDREN(Label, starNum, passes);
  CHILDREN(Label, goldNum, passes);
  CHILDREN(Label, honour, passes);
  CHILDREN(Label, recommondPower, passes);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    floor_ = args.Get<int>(0);
    pass_ = args.Get<int>(1);
    // CheckFloor compares the tower's state with floor_ and pass_, so both have to be set before
    // it is hooked up here.
    Follow(EmDataType::INFINITE_TOWER_INFO, &InfiniteTowerChooseDifficultyPanel::CheckFloor, false);
    numLevel->SetText(Get("Id_General_LevelNumber2", pass_));
    bossName->SetText(HeroName(BossOf(pass_)));
    for (size_t i = 0; i < starNum.size(); ++i) {
      // Slot 0 is difficulty 1, slot 2 is difficulty 3. A missing row ends the filling, and the
      // labels after it stay as they were.
      auto row = RowOf(floor_, pass_, static_cast<int>(i) + 1);
      if (!row) return;
      // There is a single label for the condition, filled from the row of difficulty 1.
      if (i == 0) passCondition->SetText(GetPassConditionText(*row));
      starNum[i]->SetText(row->star);
      // The order of a row's rewards matters: the first entry is shown as gold, the second as
      // honour.
      goldNum[i]->SetText(row->rewards[0].count);
      honour[i]->SetText(row->rewards[1].count);
      recommondPower[i]->SetText(row->fightingForce);
    }
  }
  void OnAChallengeBtnClicked() { Begin(1); }
  void OnBChallengeBtnClicked() { Begin(2); }
  void OnCChallengeBtnClicked() { Begin(3); }
  void OnEmbattleBtnClicked() { EditLineup(); }

 private:
  void Begin(int difficulty) {
    Challenge(difficulty);
    // With replays skipped, OnDekaron shows the rewards as soon as the reply is in, so this screen
    // gives way to them.
    if (PvpDataCenter::duel->isSkipped) CloseClick();
  }
  // Closes the screen when a new day has led the player back to the foot of the tower.
  void CheckFloor() {
    // Any difference closes the screen: opened for pass 2, it also goes when the news says pass 3.
    if (tower->floorInfo.steps != floor_ || tower->climbInfo.pass != pass_) CloseClick();
  }
  int floor_ = 0, pass_ = 0;
};
COMPONENT(InfiniteTowerChooseDifficultyPanel, UIPanelCtrlBase, OnAChallengeBtnClicked, OnBChallengeBtnClicked,
          OnCChallengeBtnClicked, OnEmbattleBtnClicked);
PANEL(InfiniteTowerChooseDifficultyPanel, UIPanelDefine::InfiniteTowerChooseDifficultyPanel);

// The rewards for the stars of a floor.
class InfiniteTowerPanelAwardsPreviewPage : public Component {
 public:
  CHILD(Label, starCount);
  CHILDREN(AwardGridCtrl, awards, passes);
  CHILDREN(SceneObject, gotTipArray, passes);
  CHILDREN(SceneObject, notGotTipArray, passes);
  void SetData(int floor) {
    // These are the stars of the floor being climbed, whatever floor was handed in. The marks
    // below are therefore right only for the present floor.
    int stars = tower->climbInfo.Stars();
    starCount->SetText(stars);
    for (size_t i = 0; i < awards.size(); ++i) {
      int pass = static_cast<int>(i) + 1;
      // The box is read from the row of the highest difficulty, which has the same number as
      // passes. The sweep result reads the same rows.
      auto row = RowOf(floor, pass, passes);
      if (!row) return;
      awards[i]->ShowAwards(row->box);
      // The boxes are due at 3, 6 and 9 stars. With 7 stars the first two count as got and the
      // third doesn't.
      gotTipArray[i]->SetActive(stars >= pass * 3);
      notGotTipArray[i]->SetActive(stars < pass * 3);
    }
  }
  void OnCloseBtnClicked() { Owner().SetActive(false); }
};
COMPONENT(InfiniteTowerPanelAwardsPreviewPage, Component, OnCloseBtnClicked);

// Opened with the floor.
class InfiniteTowerAwardsPreviewPanel : public UIPanelCtrlBase {
 public:
  CHILD(InfiniteTowerPanelAwardsPreviewPage, page);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    page->SetData(args.Get<int>(0));
  }
};
COMPONENT(InfiniteTowerAwardsPreviewPanel, UIPanelCtrlBase);
PANEL(InfiniteTowerAwardsPreviewPanel, UIPanelDefine::InfiniteTowerAwardsPreviewPanel);
