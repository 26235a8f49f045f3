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
  // With a delay the icon appears after so many seconds. With showimportant an important reward shines.
  void SetRewardData(const RewardData& reward, bool isshowitemname = false, bool showimportant = false, float delay = 0);
  void SetOnClickFunc(ClickFunc call) { clicked_ = std::move(call); }  // a tap calls this instead of showing a tip
  void PlayItemIntoBagAnimation();
  void PlayImportantEffect();
  void OnClick() override;
  AwardCtrl() { showTipsOnClick = true; }

  OPTIONAL_CHILD(SceneObject, ImportantEffect);   // shines behind an important one
  OPTIONAL_CHILD(UIParticleEffect, BlashEffect);  // bursts as an important reward appears
  RewardData rewardData;

  // The bag's button, to which rewards fly. The city's main screen installs it.
  static inline Hook<SceneObject*()> findBag;

 private:
  void Burst();
  Routine Appear(float delay);
  ClickFunc clicked_;
  Routine appearing_;
};

// Shows any number of rewards in the area that its template gives it: in one row that scrolls sideways if only one row fits,
// else in several rows. Rewards that don't fill the area stand in its middle.
//   CHILD(AwardGridCtrl, awards);
//   awards->ShowAwards(row->rewards);
class AwardGridCtrl : public Grid {
 public:
  TEMPLATE(AwardCtrl, award);
  SETTING(bool, alignCenter, true);

  // delayShowTime: seconds from one reward to the next.
  void ShowAwards(const Rewards& rewardList, bool withImportantEff = false, float delayShowTime = 0);
  void ShowAwards(const Rewards& rewardList, const AwardCtrl::ClickFunc& clickFunc);
  void ShowDrawn(const Rewards& drawn, float delayShowTime = 0);  // for the rewards of a draw: all of them shine
  void ShowGiftItem(const giftTemplateVO* gift);                  // the contents of the gift; null shows nothing
  void PlayItemIntoBagAnimation();
  // The first cells show the rewards of the last call; the others are hidden.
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
  SETTING(float, animSlowSpeed, 0.3f);   // seconds from one prize to the next: at the start
  SETTING(float, animFastSpeed, 0.1f);   // and at full speed
  SETTING(float, animSlowTotalTime, 2);  // seconds until full speed
  SETTING(float, animFastTotalTime, 1);  // seconds at full speed
  SETTING(bool, testAnim, false);        // for trying out a template: the light runs at once
  SETTING(int, testShowIndex, 0);        // and stops on this prize
  void PlayAwardTurnAnim(int selected, VoidDelegate finished);
  void OnCreate() override;
  void Step() override;

 private:
  Routine Turn(int selected, VoidDelegate finished);
  void Light(int index, bool on);
  Routine turning_;
  int lit_ = 0;
};
