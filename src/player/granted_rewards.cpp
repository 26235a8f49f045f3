/*
 * Shows rewards that the server grants by itself, and sends some types elsewhere: idle rewards go
 * to the data bus, composed heroes to an open panel, and silent ones nowhere. The others are shown
 * directly unless waitForNewHeroes keeps them back.
 */
#include "player/granted_rewards.h"

#include "net/data_bus.h"
#include "net/messages.h"
#include "player/ids.h"
#include "ui/ids.h"
#include "ui/reward_panel.h"

namespace SystemGCHandler {
void ShowGranted(const Rewards& rewards) {
  // True means that the hook has taken the rewards over, so showing them here as well would show
  // them twice.
  if (!waitForNewHeroes(rewards)) ShowRewards(rewards);
}

// The panel if it is open, else null.
static UIPanelCtrlBase* Open(const char* id) {
  auto* panel = UIPanelManagerLocal::instance ? UIPanelManagerLocal::instance->TryGetPanel(id) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}

static void GC_Sys_Reward(const Ptr<GC_Sys_Reward_Msg>& msg) {
  enum { Silent = 3, GoldenEgg = 18, IdleReward = 23, HeroComposed = 26 };
  if (msg->type == Silent || (msg->type == GoldenEgg && isEggShowSkipped())) return;
  if (msg->type == HeroComposed) {  // the panel that composes heroes shows the new star first
    // The first open panel in this order gets the message, and the others don't.
    for (auto* id : {UIPanelDefine::UIOneKeyCompoundPanel, UIPanelDefine::heroCompoundPanel, UIPanelDefine::HeroInfoPanel})
      if (auto* panel = Open(id)) return panel->Owner().TellAll("OnComposeRebackMsg", Store(msg));
    return;
  }
  if (msg->type == IdleReward) return DynamicDataCenter::ReceiveData(EmDataType::HangIdleReward, msg);
  // While the pick panel is open the hook isn't even called, so no rewards are kept back for
  // later.
  if (Open(UIPanelDefine::UIOrnamentPickPanel) || waitForNewHeroes(msg->rewardList)) return;
  ShowRewards(msg->rewardList, {.source = msg->type});
}
}  // namespace SystemGCHandler

MESSAGES(GrantedRewardsGCMessage);
void GrantedRewardsGCMessage::CollectObservers() { On(SystemGCHandler::GC_Sys_Reward); }
