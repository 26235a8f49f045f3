#pragma once
#include <deque>

#include "core/common_define.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/panel.h"

// How rewards are shown, and what happens once the player has seen them.
struct RewardShow {
  std::string title;      // none: the usual one
  bool oneByOne = false;  // they rise and fade, and the game goes on below; else the player taps them away
  VoidDelegate closed;
  int source = 0;  // the occasion, as the server counts them
};
// Shows the player what they were given:
//   ShowRewards(msg.rewardList);
//   ShowRewards(row->rewards, {.closed = [] { ... }});
// Several at a time are shown in turn.
void ShowRewards(const Rewards& rewards, RewardShow how = {});
namespace MUtils {
inline RewardData MakeRewardData(int type, int id, int count) { return {type, id, count}; }
}  // namespace MUtils

class CommonRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblTitle);
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, allRewardsContent);
  CHILD(SceneObject, oneByOneRewardContent);
  TEMPLATE(AwardCtrl, oneByOneTemp);
  OPTIONAL_CHILD(UIParticleEffect, titleEffect);
  SETTING(float, oneByOneShowDelayTime, 0.45f);
  SETTING(float, oneByeOneDelayClosePanel, 1.4f);  // until the last is gone
  OPTIONAL_CHILD(SceneObject, closeMsgReceiver);   // hears of the end
  SETTING(std::string, closeMsgHandleFunc, "");

  void _OnOpen(const Args& args) override;  // Rewards, RewardShow
  void _OnClose() override;
  void CloseClick() override { OnOkBtnClick(); }
  void OnOkBtnClick();  // the next page, or the end
  void OnClick();       // a tap; one that comes at once was meant for what lies below

  // Whether the player could take a hero in. The heroes install it.
  static inline Hook<bool(int heroId)> hasRoomForHero{[](int) { return true; }};

 private:
  struct Showing {
    Rewards rewards;
    RewardShow how;
  };
  void Begin();
  void ShowPage();
  Routine FloatUp();
  Routine Rise(RewardData reward);
  void End();

  std::deque<Showing> showings_;
  size_t shown_ = 0;    // of the first one's rewards
  double shownAt_ = 0;  // when the player could see the first of them
  Routine floating_;
};

// Rewards that can be won, under a title. Opened with Rewards and the title.
class CommonAwardShowPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblGetAward);
  CHILD(AwardGridCtrl, awardGrid);
  void _OnOpen(const Args& args) override;
  void OnClick() { CloseClick(); }
};
