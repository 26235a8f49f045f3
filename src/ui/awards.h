#pragma once
#include "core/common_define.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

struct giftTemplateVO;

// One reward. A tap tells more about it.
class AwardCtrl : public UIIconCtrl {
 public:
  using ClickFunc = std::function<void(const RewardData&)>;
  // After a delay it springs up; an important one shines.
  void SetRewardData(const RewardData& reward, bool isshowitemname = false, bool showimportant = false, float delay = 0);
  void SetOnClickFunc(ClickFunc call) { clicked_ = std::move(call); }  // instead
  void PlayItemIntoBagAnimation();
  void PlayImportantEffect();
  void OnClick() override;
  AwardCtrl() { showTipsOnClick = true; }

  OPTIONAL_CHILD(SceneObject, ImportantEffect);   // shines behind an important one
  OPTIONAL_CHILD(UIParticleEffect, BlashEffect);  // and bursts as it appears
  RewardData rewardData;

  // Where rewards fly to; the city's main screen installs it.
  static inline Hook<SceneObject*()> findBag;

 private:
  void Burst();
  Routine Appear(float delay);
  ClickFunc clicked_;
  Routine appearing_;
};

// Shows any number of rewards in the room that its template gives it: a row that can be drawn sideways where only one fits, else
// rows. Few stand in the middle.
//   CHILD(AwardGridCtrl, awards);
//   awards->ShowAwards(row->rewards);
class AwardGridCtrl : public Grid {
 public:
  TEMPLATE(AwardCtrl, award);
  SETTING(bool, alignCenter, true);

  // delayShowTime: seconds from one reward to the next.
  void ShowAwards(const Rewards& rewardList, bool withImportantEff = false, float delayShowTime = 0);
  void ShowAwards(const Rewards& rewardList, const AwardCtrl::ClickFunc& clickFunc);
  void ShowDrawn(const Rewards& drawn, float delayShowTime = 0);  // for what a draw has brought: each shines
  void ShowGiftItem(const giftTemplateVO* gift);                  // the contents of the gift; null shows nothing
  void PlayItemIntoBagAnimation();
  // The first of these show the rewards of the last call; the others are hidden.
  const std::vector<Handle<AwardCtrl>>& Cells() const { return listAwardCtrl; }

 private:
  void FitRoom(int count);
  std::vector<Handle<AwardCtrl>> listAwardCtrl;
  glm::vec2 room_{0};
};

// A light that runs around a ring of prizes, faster and faster, and stops on one. The prizes' lights are its children in their
// order.
class AwardTurnAnimCtrl : public Component {
 public:
  SETTING(float, animSlowSpeed, 0.3f);  // seconds from one to the next, at the start and at last
  SETTING(float, animFastSpeed, 0.1f);
  SETTING(float, animSlowTotalTime, 2);  // until it is fast
  SETTING(float, animFastTotalTime, 1);
  SETTING(bool, testAnim, false);  // to try a template out: it runs at once,
  SETTING(int, testShowIndex, 0);  // to there
  void PlayAwardTurnAnim(int selected, VoidDelegate finished);
  void OnCreate() override;
  void Step() override;

 private:
  Routine Turn(int selected, VoidDelegate finished);
  void Light(int index, bool on);
  Routine turning_;
  int lit_ = 0;
};
