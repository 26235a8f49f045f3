/*
 * Runs a nest of eggs that a player breaks with hammers, one at a time or all at once. Broken eggs
 * stay until a refresh and the score outlasts it, while the count of refreshes is set back each
 * day. Showing and refreshing share Tell, which sends the whole state; breaking eggs pays first,
 * then draws, gives and scores.
 */
#include "commerce/activity/games/golden_eggs.h"
#include "commerce/activity/activity_requests.h"

#include "player/granted_rewards.h"
#include "servers/commerce/activities.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/refused.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/static_data_center.h"

// The prizes in the golden eggs. Large prizes are rare. The first egg of each nest is free.

namespace {
struct EggNest {
  std::vector<EggBean> broken;
  int32_t refreshed = 0;  // number of refreshes today
  int32_t score = 0;
};
constexpr int32_t fullScore = 30, scoreForEgg = 1;
const RewardSlot forFullScore{ItemKinds::Diamond, 0, 300};

std::vector<RewardData> Prizes(bool great) {
  std::vector<RewardSlot> prizes;
  for (auto* row : GoldenEggTemplateVODataCenter::Rows())
    if (!great || row->isImportant) prizes.push_back(row->item);
  return Shown(prizes);
}
template <class Message>
void Tell(const EggNest& nest) {
  auto* activity = FindActivity(ActivityTypes::ACTIVITY_EGG);
  Message told{
      .itemType = forFullScore.kind, .itemId = forFullScore.id, .itemNum = forFullScore.count, .refresh = nest.refreshed};
  told.integral = nest.score;
  told.integralMax = fullScore;
  told.lastTime = activity ? activity->Ends() - Now() : 0;
  told.awardList = Prizes(false);
  told.eggList = nest.broken;
  // Only a message type that has this field gets the large prizes, so one template serves both
  // replies.
  if constexpr (requires { told.list; }) told.list = Prizes(true);
  Reply(told);
}
}  // namespace

EVERY_DAY(EggNest& nest) { nest.refreshed = 0; }
ON(ActivityCGMessage::CG_Show_Egg_Data, const EggNest& nest) { Tell<GC_Show_Egg_Data_Msg>(nest); }
ON(ActivityCGMessage::CG_Refresh_Egg_Data, EggNest& nest) {
  auto& rules = StaticDataCenter::GetConstVO()->commerce;
  bool isFree = nest.refreshed < rules.goldenEggRefreshTime;
  // Pay isn't called for a free refresh. With a limit of 2, the counts 0 and 1 are free and the
  // third refresh costs diamonds.
  if (!isFree && !Pay({ItemKinds::Diamond, 0, rules.goldenEggRefreshCost}))
    return Reply(GC_Refresh_Egg_Data_Msg{.feedback = Refused::TooFewDiamonds});
  ++nest.refreshed;
  nest.broken.clear();
  Tell<GC_Refresh_Egg_Data_Msg>(nest);
}
ON(ActivityCGMessage::CG_Egg_Frenzy, EggNest& nest, int32_t seat) {
  if (!FindActivity(ActivityTypes::ACTIVITY_EGG)) throw std::runtime_error("no golden eggs are there");
  std::vector<int32_t> hit;
  int32_t hammers = 0;
  for (int32_t one = 1; one <= GoldenDataCenter::eggs; ++one) {  // egg 0 stands for all eggs
    if ((seat != 0 && one != seat) || std::ranges::count(nest.broken, one, &EggBean::seat) > 0) continue;
    hit.push_back(one);
    // The price depends on how many eggs are open by then: with 2 broken, hitting two more adds
    // the costs of rows 3 and 4.
    hammers += GoldenEggCostTemplateVODataCenter::GetTemplateVO(static_cast<int>(nest.broken.size() + hit.size()), true)->cost;
  }
  // Also the answer for a seat that isn't in the nest.
  if (hit.empty()) return Reply(GC_Egg_Frenzy_Msg{.feedback = Refused::AlreadyTaken});
  // A quick player may hit a second egg before he knows its price.
  if (!Pay({ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenEggItemId, hammers}))
    return Reply(GC_Egg_Frenzy_Msg{.feedback = Refused::ItemMissing});
  std::vector<RewardSlot> won;
  for (int32_t one : hit) {
    // An important row gets 1 and any other 10, which makes the large prizes rarer.
    auto* prize = Draw(GoldenEggTemplateVODataCenter::Rows(), [](auto* row) { return row->isImportant ? 1 : 10; });
    won.push_back(prize->item);
    // The seat is stored because the check above uses it to skip broken eggs.
    nest.broken.push_back({prize->ID, prize->item.kind, prize->item.id, prize->item.count, one});
    nest.score += scoreForEgg;
  }
  GC_Sys_Reward_Msg shown{.type = 18};  // this type lets the client skip the animation
  for (auto& reward : won) Give(reward);
  for (auto& reward : Shown(won)) shown.rewardList.push_back(Make<RewardData>(reward));
  Reply(shown);
  if (nest.score >= fullScore) {
    // The surplus stays: 29 and 2 new eggs make 31, which pays once and leaves 1.
    nest.score -= fullScore;
    GiveAndShow({forFullScore});  // this prize isn't in an egg, so it is always shown
  }
  Reply(GC_Egg_Frenzy_Msg{.integral = nest.score, .eggList = nest.broken});
}
