#pragma once
#include <deque>

#include "core/common_define.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/panel.h"

// How rewards are shown, and what happens once the player has seen them.
struct RewardShow {
  std::string title;      // empty: the usual title
  bool oneByOne = false;  // they rise and fade, and the game goes on below; else the player taps them away
  VoidDelegate closed;
  int source = 0;  // the server's number for the occasion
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
  SETTING(float, oneByeOneDelayClosePanel, 1.4f);  // seconds until the last reward is gone
  OPTIONAL_CHILD(SceneObject, closeMsgReceiver);   // is told when the panel closes
  SETTING(std::string, closeMsgHandleFunc, "");

  void _OnOpen(const Args& args) override;  // Rewards, RewardShow
  void _OnClose() override;
  void CloseClick() override { OnOkBtnClick(); }
  void OnOkBtnClick();  // shows the next page of rewards, or closes
  void OnClick();       // a tap; ignored right after opening, when it was meant for the screen below

  // Whether the player has room for a hero. The heroes' feature installs it.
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
  size_t shown_ = 0;    // how many rewards of the first showing the player has seen
  double shownAt_ = 0;  // real time when the first of them appeared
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
