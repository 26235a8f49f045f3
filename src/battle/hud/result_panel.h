#pragma once
#include "battle/hud/result_animations.h"
#include "battle/war_messages.h"
#include "engine/hook.h"
#include "staticdata/battle/campaign.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// What a fight won: its stars, its rewards, and heroes who join.
class FbJieSuanWinUIPanel : public Component {
 public:
  CHILD(FbJieSuanStarAnimation, starAnimation);
  CHILD(UIParticleEffect, successEffect);
  CHILD(SceneObject, secondShowBgs);  // the place for the rewards, seen once the stars are there
  CHILD(SceneObject, bestSellObj);    // leads to an offer, while there is one
  CHILD(SceneObject, doubleRewardTip);
  CHILD(SceneObject, tripleRewardTip);
  CHILD(Grid, fixedAwards);  // money and experience
  CHILDREN(UIIconCtrl, awardCtrlArray, 3);
  CHILD(SceneObject, line);         // separates money and experience from the things that were won
  CHILD(Label, newPlayerCopyShow);  // stands for them after a new player's first fight
  CHILD(SceneObject, things);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(Label, lblNotGetExtraAward);
  CHILD(SceneObject, howToGet3StarTip);
  CHILD(SceneObject, jifengObj);  // a score, where nothing else is won
  CHILD(Label, lblJifen);
  CHILD(Grid, buttons);
  CHILD(FbJieSuanWinBtnAnimation, backBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, refightBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, drawBtnAnimation);  // leads to the boxes of a team fight
  SETTING(float, showSecondBgTime, 0);                // seconds from the stars to the place for what was won,
  SETTING(float, showRewardTime, 0.3f);               // and from there to the rewards

  void SetInfo(const GC_War_End_Msg& msg);
  void OnBtnReturnToCityClicked();
  void OnBtnRefightClicked();
  void OnBtnDrawAwardClick();
  void OnBestSellClick();

  // Whether a team fight has won boxes; the team fights install it.
  static inline Hook<bool()> hasDraw;
  static inline Hook<bool()> hasOffer;          // installed by the payments
  static inline Hook<void()> startFirstBattle;  // begins the campaign after a new player's first lesson
  // How many times an activity multiplies what a wave gives; the activities install it.
  static inline Hook<int(const BattleNormalSetVO& wave)> rewardMultiplier{[](const BattleNormalSetVO&) { return 1; }};

 private:
  Routine Show();
  void ShowRewards();
  void ShowThreeStarTip();
  void ShowButtons();
  std::optional<int> Score() const;  // when it is all that was won
  GC_War_End_Msg resultMsg_;
  Routine showing_;
};

// A way to become stronger, or the three that suit the kind of battle.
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
  CHILD(Label, paopaoDesLab);  // the words of the character in the picture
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
  void ViewSelect(size_t index);  // behind the last one comes the first
  std::vector<FailureInfo> failureList_;
  size_t index_ = 0;
  float swiped_ = 0;
};

// The end of a fight that the server has judged. Opened with its GC_War_End_Msg.
class FbJieSuanUIpanel : public UIPanelCtrlBase {
 public:
  CHILD(FbJieSuanWinUIPanel, winPanel);
  CHILD(FbJieSuanLoseUIPanel, losePanel);
  CHILD(SceneObject, btnDamage);
  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // every way out changes the scene
  void OnDmgRankBtn();

 private:
  void LeaveField();  // nobody stands behind it
};
