#pragma once
#include "battle/hud/result_animations.h"
#include "battle/war_messages.h"
#include "engine/hook.h"
#include "staticdata/battle/campaign.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// The result of a victory: stars, rewards, and new heroes.
class FbJieSuanWinUIPanel : public Component {
 public:
  CHILD(FbJieSuanStarAnimation, starAnimation);
  CHILD(UIParticleEffect, successEffect);
  CHILD(SceneObject, secondShowBgs);  // the background of the rewards, which appears after the stars
  CHILD(SceneObject, bestSellObj);    // leads to an offer; hidden if there is none
  CHILD(SceneObject, doubleRewardTip);
  CHILD(SceneObject, tripleRewardTip);
  CHILD(Grid, fixedAwards);  // money and experience
  CHILDREN(UIIconCtrl, awardCtrlArray, 3);
  CHILD(SceneObject, line);         // between money and experience and the other rewards
  CHILD(Label, newPlayerCopyShow);  // replaces the rewards after a new player's first fight
  CHILD(SceneObject, things);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(Label, lblNotGetExtraAward);
  CHILD(SceneObject, howToGet3StarTip);
  CHILD(SceneObject, jifengObj);  // the score, if there are no other rewards
  CHILD(Label, lblJifen);
  CHILD(Grid, buttons);
  CHILD(FbJieSuanWinBtnAnimation, backBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, refightBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, drawBtnAnimation);  // leads to the boxes of a team fight
  SETTING(float, showSecondBgTime, 0);                // seconds from the stars to the background of the rewards
  SETTING(float, showRewardTime, 0.3f);               // seconds from there to the rewards

  void SetInfo(const GC_War_End_Msg& msg);
  void OnBtnReturnToCityClicked();
  void OnBtnRefightClicked();
  void OnBtnDrawAwardClick();
  void OnBestSellClick();

  // Whether a team fight has won boxes. The team fights set it.
  static inline Hook<bool()> hasDraw;
  static inline Hook<bool()> hasOffer;          // the payments set it
  static inline Hook<void()> startFirstBattle;  // starts the campaign after a new player's first lesson
  // The factor by which an activity multiplies a wave's rewards. The activities set it.
  static inline Hook<int(const BattleNormalSetVO& wave)> rewardMultiplier{[](const BattleNormalSetVO&) { return 1; }};

 private:
  Routine Show();
  void ShowRewards();
  void ShowThreeStarTip();
  void ShowButtons();
  std::optional<int> Score() const;  // empty if there are other rewards
  GC_War_End_Msg resultMsg_;
  Routine showing_;
};

// A hint how to become stronger, or the group of three that belongs to this kind of battle.
struct FailureInfo {
  int failureType = 0;
  std::vector<Row<BattlefailureTemplateVO>> failureList;
  static constexpr int ways = 99;
};
class FbJieSuanLoseStongerCtrl : public Component {
 public:
  CHILD(SceneObject, normalRoot);
  CHILD(UITextureCtrl, image);
  CHILD(Label, title);
  CHILD(Label, desLab);
  CHILD(Label, paopaoDesLab);  // what the character in the picture says
  CHILD(SceneObject, originRoot);
  CHILDREN(UITextureCtrl, imageOrigin, 3);
  CHILDREN(Label, titleOrigin, 3);
  CHILDREN(SceneObject, lock, 3);
  void SetInfo(const FailureInfo& info);
  void OnClickTemp();
  void OnClickOrigin1() { Go(0); }
  void OnClickOrigin2() { Go(1); }
  void OnClickOrigin3() { Go(2); }

 private:
  void Go(size_t index);
  FailureInfo data_;
};

class FbJieSuanLoseUIPanel : public Component {
 public:
  CHILD(Label, titleTips);
  CHILD(FbJieSuanLoseStongerCtrl, stronger);
  CHILD(SceneObject, nextBtn);
  CHILD(SceneObject, prevBtn);
  void SetInfo();
  void OnClickNextBtn() { ViewSelect(index_ + 1); }
  void OnClickPrevBtn() { ViewSelect(index_ + failureList_.size() - 1); }
  void OnDrag(glm::vec2 units) { swiped_ += units.x; }
  void OnDragEnd();
  void OnBtnRefightClicked();
  void OnBtnReturnToCityClicked();

 private:
  void InitFailureList(int loseTimes);
  void ViewSelect(size_t index);  // after the last one the first one follows
  std::vector<FailureInfo> failureList_;
  size_t index_ = 0;
  float swiped_ = 0;
};

// Shows the end of a fight, with the server's GC_War_End_Msg as argument.
class FbJieSuanUIpanel : public UIPanelCtrlBase {
 public:
  CHILD(FbJieSuanWinUIPanel, winPanel);
  CHILD(FbJieSuanLoseUIPanel, losePanel);
  CHILD(SceneObject, btnDamage);
  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // the buttons lead to another scene, and the field behind is empty
  void OnDmgRankBtn();

 private:
  void LeaveField();  // removes all actors behind the panel
};
