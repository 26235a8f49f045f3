/*
 * Moves a player along a board of 48 places with dice throws and lets won fights raise a favor
 * score. The client's requests get their state through GameOf, which starts a new game when the
 * activity's round has changed. A throw can leave a flag behind: isFight permits one guess later,
 * and isDouble waits for the next item. A player past place 48 can't throw again until a new
 * round.
 */
#include "commerce/activity/games/happy_go.h"
#include "commerce/activity/activity_requests.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/refused.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/static_data_center.h"

// The dice board of happy-go and its games.

namespace {
constexpr int32_t hero = 10030, lastRow = 48;
struct HappyGoGame {
  int64_t round = 0;   // the activity's round
  int32_t place = 1;   // a row of HappyGoTemplateVO
  int32_t thrown = 0;  // throws today
  int32_t favor = 0;
  bool isFight = false, isDouble = false;
  std::vector<int32_t> won;
};
struct Favor {
  int32_t value;
  RewardSlot reward;
};
// Must stay in rising order of value, as the last entry is also the cap for favor. The client gets
// an entry's position, counted from 1, as its id.
const Favor favors[] = {
    {10, {ItemKinds::Diamond, 0, 50}}, {30, {ItemKinds::HeroDebris, 1003000, 10}}, {60, {ItemKinds::HeroDebris, 1003000, 30}}};

HappyGoGame& GameOf(const ServerActivity& activity) {
  auto& game = Me().Get<HappyGoGame>();
  // Only thrown survives a new round, so a round that starts during the day brings no second set
  // of free throws.
  if (game.round != activity.Begins()) game = {.round = activity.Begins(), .thrown = game.thrown};
  return game;
}
const ServerActivity& Running() {
  auto* activity = FindActivity(ActivityTypes::HAPPYGO);
  return activity ? *activity : throw std::runtime_error("happy-go is over");
}
}  // namespace

EVERY_DAY(HappyGoGame& game) { game.thrown = 0; }
TELLS_DETAIL(HAPPYGO, const ServerActivity& activity) {
  auto& game = GameOf(activity);
  GC_Show_HappyGo_ActivityDetail_Msg told{.activityId = activity.id,
                                          .startTime = activity.Begins(),
                                          .endTime = activity.Ends(),
                                          .allReward = game.won,
                                          .gridId = game.place,
                                          .count = game.thrown,
                                          .favor = game.favor,
                                          .heroId = hero,
                                          .fingerGuessingId = game.isFight,
                                          .isDouble = game.isDouble,
                                          .activityItemBeanList = ConditionsOf(activity)};
  int32_t id = 0;
  // Favor rewards are given at the moment they are reached, so a reached value is shown as taken
  // and doesn't wait for a claim.
  for (auto& [value, reward] : favors)
    told.activityItemfavorList.push_back(
        {.activityItemId = ++id,
         .progress = std::to_string(value),
         .rewardState = game.favor >= value ? ActivityItemBean::Taken : ActivityItemBean::NotReached,
         .itemRewardList = Shown({reward})});
  Reply(told);
}

ON(ActivityCGMessage::CG_HappyGo_Dice) {
  auto& game = GameOf(Running());
  auto& rules = StaticDataCenter::GetConstVO()->commerce;
  bool isFree = game.thrown < rules.happyGOFreeTime;
  // The place is checked before Pay, so a throw on a finished board costs no item.
  if (game.place > lastRow || !(isFree || Pay({ItemKinds::NormalItem, rules.happyGOItemId, 1})))
    return Reply(GC_HappyGo_Dice_Msg{.feedback = Refused::ItemMissing});
  // Only free throws are counted here.
  game.thrown += isFree;
  int32_t steps = Roll(1, 6), before = (game.place - 1) / 16;
  // 49 stands for the end: 47 + 6 becomes 49, not 53.
  game.place = std::min(game.place + steps, lastRow + 1);
  // Every 16 places form a section. From 15 to 19 it changes from 14 / 16 = 0 to 18 / 16 = 1,
  // which counts; reaching 49 counts too.
  if ((game.place - 1) / 16 > before) CountForActivities(ActivityTypes::HAPPYGO);
  auto cell = HappyGoTemplateVODataCenter::GetTemplateVO(game.place, true);
  // At 49 the cell isn't read.
  switch (game.place > lastRow ? EmHappyGoGameRoadCellType::StarPos : cell->roadType) {
    case EmHappyGoGameRoadCellType::PlayAgain:
      // Gives back a free throw, even if this one was paid.
      game.thrown = std::max(0, game.thrown - 1);
      break;
    case EmHappyGoGameRoadCellType::Fight:
      game.isFight = true;
      break;
    case EmHappyGoGameRoadCellType::DoubleAward:
      game.isDouble = true;
      break;
    case EmHappyGoGameRoadCellType::Item: {
      RewardSlot item = cell->item;
      if (game.isDouble) item.count *= 2;
      Give(item);
      // The raised number tells a doubled prize from a plain one.
      game.won.push_back(cell->ID + (game.isDouble ? int(StaticDataCenter::GetConstVO()->chance) : 0));
      game.isDouble = false;
      break;
    }
    default:
      break;
  }
  Reply(GC_HappyGo_Dice_Msg{.stepNum = static_cast<uint8_t>(steps), .gridId = game.place});
}
ON(ActivityCGMessage::CG_HappyGo_Finger_Guessing) {
  auto& game = GameOf(Running());
  if (!game.isFight) return Reply(GC_HappyGo_Finger_Guessing_Msg{.feedback = Refused::NotNow});
  // Cleared before the roll, so a fight allows one guess, won or lost.
  game.isFight = false;
  GC_HappyGo_Finger_Guessing_Msg told{.staus = static_cast<uint8_t>(Roll(1, 3))};
  int32_t before = game.favor, id = 0;
  int32_t gain = HappyGoScoreTemplateVODataCenter::GetTemplateVO(1, true)->score, most = std::rbegin(favors)->value;
  if (told.staus == 1) game.favor = std::min(game.favor + gain, most);
  for (auto& [value, reward] : favors) {
    ++id;
    // Pays just the values crossed now: from 8 to 13 gives the reward at 10, and a later gain from
    // 13 skips it.
    if (before >= value || game.favor < value) continue;
    Give(reward);
    told.activityItemId.push_back(id);
  }
  told.favor = game.favor;
  Reply(told);
}
