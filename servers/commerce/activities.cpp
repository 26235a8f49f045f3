#include "servers/commerce/activities.h"

#include "commerce/activity/activity_records.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "player/membership_badge.h"
#include "player/role_records.h"
#include "servers/commerce/arena_race.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/player/functions.h"
#include "servers/player/spending.h"
#include "servers/promises.h"
#include "servers/pvp/arena.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Show_Activity_Msg, GC_Trigger_Daily_Deal_Msg, GC_Get_AdvFigure_Msg);
COMES_WITH(GC_Show_ActivityDetail_Msg, ActivityCGMessage::CG_Get_ActivityReward, ActivityCGMessage::CG_Activity_GetReward);
COMES_WITH(GC_Show_ExchangeDetail_Msg, ActivityCGMessage::CG_Get_ActivityReward);
COMES_WHEN_PAID(GC_Show_ActivityDetail_Msg, GC_Show_Daily_Deal_Detail_Msg);

using namespace ActivityTypes;

namespace {
struct Activities {
  std::vector<ServerActivity> all;
};
// The player's actions in one round of an activity.
struct Taking {
  int64_t round = 0;
  int32_t count = 0;
  std::set<int32_t> days;             // days on which the player was online
  std::set<int32_t> taken;            // steps whose reward was taken, from 1
  std::map<int32_t, int32_t> bought;  // purchases, by step or exchange
  int32_t place = -1;                 // the player's place in a race that was decided before the round ends; -1: not yet
  bool isLit = false;
};
struct ActivityState {
  std::map<int32_t, Taking> all;  // by the activity's id
  int64_t spending = 0;           // the diamonds spent when they were last counted
  int32_t recruitPoints = 0;      // the recruit points at that time
  std::set<int32_t> deals;        // deals of the daily recharge bought today
  bool hasDailyGift = false;
  bool hasPlayed = false;
  int64_t listed = 0;  // when the list of activities was last sent
};

bool IsDaily(const ServerActivity& activity) { return activity.model == static_cast<int32_t>(ActivtyTemplateType::Daily); }
bool IsSold(const ServerActivity& activity) {
  return activity.type == GIFT_ACTIVITY || activity.type == BARGAINPRICE_GIFT || activity.type == SMALLMONTHCARD;
}
bool IsRace(const ServerActivity& activity) {  // the reward depends on a place in a ranking
  return activity.type == RANK_LEVEL || activity.type == RANK_POWER || activity.type == ARENA_RANK;
}
// The arena's race is decided on its last evening. After that the client doesn't show it any more.
bool IsSettled(const ServerActivity& activity) {
  constexpr int64_t dayBegins = 5;
  int64_t settles = activity.Ends() - day + (StaticDataCenter::GetConstVO()->commerce.settlementTime1 - dayBegins) * hour;
  return activity.type == ARENA_RANK && Now() >= settles;
}
int32_t PlaceIn(const ServerActivity& race) {
  if (race.type == ARENA_RANK) return StandingInArena().rank;
  auto worth = [&](Player& player) {
    auto& role = player.Get<RoleInfoBean>();
    return race.type == RANK_POWER ? role.fightpower : role.lv;
  };
  auto mine = worth(Me());
  int32_t place = 1;
  for (auto& [id, player] : Players())  // with equal results the older player comes first, as in the rankings
    place += worth(player) > mine || (worth(player) == mine && id < Me().id);
  return place;
}
// Whether the player can see the race. Otherwise a reward for it would confuse him.
bool CanSee(const ServerActivity& race) {
  static const std::map<int32_t, int> functions = {{RANK_LEVEL, Functions::RankLevel}, {RANK_POWER, Functions::RankPower}};
  auto function = functions.find(race.type);
  return function == functions.end() || HasReached(Me().Get<RoleInfoBean>(), function->second);
}
void PayRace(const ServerActivity& race, const Taking& taking) {
  int32_t place = taking.place < 0 ? PlaceIn(race) : taking.place;
  if (place < 1 || !CanSee(race)) return;  // 0: he didn't take part
  auto won = std::ranges::find_if(race.steps, [=](auto& step) { return place <= step.goal && !step.isOwn; });
  if (won == race.steps.end()) return;
  SendPay(Me(), {.title = race.name + "_01",
                 .content = "Mail_Race",
                 .contentParamList = {std::to_string(place)},
                 .rewardDataList = Shown(won->rewards)});
}
// Some activities are only for players from the game hall.
bool IsForMe(const ServerActivity& activity) { return activity.kind == 1 || ComesFromHall(Me()); }
const ServerActivity* FindForMe(int32_t id) {
  auto& all = World().Get<Activities>().all;
  auto found = std::ranges::find(all, id, &ServerActivity::id);
  return found != all.end() && IsForMe(*found) ? &*found : nullptr;
}

// One activity requires heroes of each camp. The number of a step is the camp. Owning heroes of all camps brings an additional
// reward.
constexpr int32_t forAllCamps = 100, starsOfHeroes = 3;
int32_t HeroesOf(int32_t camp) {
  constexpr int32_t star = 10000;  // the table's unit for a star
  return static_cast<int32_t>(std::ranges::count_if(Me().Get<OwnedHeroes>().heroes, [=](auto& hero) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId);
    return row && row->campType == camp && row->star >= starsOfHeroes * star;
  }));
}

int32_t CountOf(const ServerActivity& activity, const Taking& taking, int32_t step) {
  if (activity.type == HERO_ACTIVITY) return HeroesOf(step);
  auto& role = Me().Get<RoleInfoBean>();
  if (activity.type == THORPOWERACTIVITY || activity.type == RANK_POWER)
    return static_cast<int32_t>(std::min<int64_t>(role.fightpower, std::numeric_limits<int32_t>::max()));
  static const std::set<int32_t> ofLevels = {LEVEL_GOAL, QQGAME_LEVELUP, DIAMOND_UPGRADES, QQZONE_UPGRADE};
  return ofLevels.contains(activity.type) ? role.lv : taking.count;
}
// Some gifts depend on the player's memberships in the game hall.
bool IsForMember(const ServerActivity& activity, int32_t step) {
  auto member = MemberOf(Me().Get<RoleInfoBean>());
  constexpr int32_t luxury = 2, ofAYear = 3, yellowOfAYear = 9;
  if (activity.type == DIAMOND_DAY && step == luxury) return member.blueState & HallMember::Luxury;
  if (activity.type == DIAMOND_DAY && step == ofAYear) return member.blueState & HallMember::Year;
  if (activity.type == QQZONE_DAILY) return step == yellowOfAYear ? member.IsYellowForYear() : step == member.yellowLevel;
  constexpr int32_t ofBlueDiamond = 3;
  return activity.kind <= ofBlueDiamond ? activity.kind < ofBlueDiamond || member.blueLevel > 0 : member.IsYellow();
}
int32_t StateOf(const ServerActivity& activity, const Taking& taking, int32_t step) {
  using enum ActivityItemBean::State;
  auto& wanted = activity.steps[static_cast<size_t>(step) - 1];
  if (taking.taken.contains(step) || wanted.rewards.empty()) return Taken;  // steps without rewards only show a text
  if (!IsForMember(activity, step)) return NotReached;
  bool isReached =
      IsDaily(activity) ? step == activity.Today() && taking.days.contains(step) : CountOf(activity, taking, step) >= wanted.goal;
  bool isForPlace = IsRace(activity) && !wanted.isOwn;
  return isReached && !IsSold(activity) && !isForPlace && activity.type != RECRUIT_HEROAWARD ? Reached : NotReached;
}

// The state of the reward for all steps together.
int32_t GlobalStateOf(const ServerActivity& activity, const Taking& taking) {
  using enum ActivityItemBean::State;
  if (activity.type != HERO_ACTIVITY) return std::ssize(taking.taken) == std::ssize(activity.steps) ? Taken : NotReached;
  if (taking.taken.contains(forAllCamps)) return Taken;
  for (int32_t step = 1; step <= std::ssize(activity.steps); ++step)
    if (StateOf(activity, taking, step) == NotReached) return NotReached;
  return Reached;
}
// Takes the rewards of a step, and marks the step as taken.
std::vector<RewardSlot> Claim(const ServerActivity& activity, Taking& taking, int32_t step) {
  if (activity.type == HERO_ACTIVITY && step == forAllCamps) {
    if (GlobalStateOf(activity, taking) != ActivityItemBean::Reached) return {};
    taking.taken.insert(step);
    return {activity.final};
  }
  if (step < 1 || step > std::ssize(activity.steps) || StateOf(activity, taking, step) != ActivityItemBean::Reached) return {};
  taking.taken.insert(step);
  auto rewards = activity.steps[static_cast<size_t>(step) - 1].rewards;
  if (activity.type != HERO_ACTIVITY && activity.final && std::ssize(taking.taken) == std::ssize(activity.steps))
    rewards.push_back(activity.final);
  return rewards;
}
// Sends rewards that the player hasn't taken. Gifts of a single day are only for players who come on that day.
void PayLeft(const ServerActivity& activity, Taking& taking) {
  if (IsDaily(activity) || activity.days == 1 || !IsForMe(activity)) return;
  std::vector<RewardSlot> left;
  auto add = [&](int32_t step) {
    for (auto& reward : Claim(activity, taking, step)) AddTo(left, reward);
  };
  for (int32_t step = 1; step <= std::ssize(activity.steps); ++step) add(step);
  add(forAllCamps);
  SendLeft(Me(), activity.name + "_01", left);
}
Taking& In(ActivityState& state, const ServerActivity& activity) {
  auto& taking = state.all[activity.id];
  int64_t round = activity.Begins();
  if (taking.round == round) return taking;
  if (taking.round != 0) {
    if (IsRace(activity)) PayRace(activity, taking);
    PayLeft(activity, taking);
  }
  return taking = {.round = round, .isLit = taking.isLit};
}

// The text that advertises the small month card: picture, title, value, and diamonds a day.
std::string PraiseOf(const ServerActivity& activity, const std::string& product) {
  auto card = ProductOf(std::stoi(product));
  return Str(activity.pictures, "|A small card, and a gift|50000|", card ? card->monthCardDailyGet : 0, "|0");
}

GC_Show_ActivityDetail_Msg DetailOf(const ServerActivity& activity, const Taking& taking) {
  GC_Show_ActivityDetail_Msg detail{.activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends()};
  detail.curDay = activity.Today();
  detail.globalRewardState = GlobalStateOf(activity, taking);
  detail.globalRewardList = Shown({activity.final});
  for (int32_t step = 1; step <= std::ssize(activity.steps); ++step) {
    auto& [goal, rewards, jumpTo, isOwn] = activity.steps[static_cast<size_t>(step) - 1];
    ActivityItemBean condition{.activityItemId = step, .rewardState = StateOf(activity, taking, step), .jumpTo = jumpTo};
    auto bought = taking.bought.find(step);
    condition.progress = IsSold(activity)    ? Str(bought == taking.bought.end() ? 0 : bought->second, '#', goal)
                         : isOwn             ? Str(goal, ':', CountOf(activity, taking, step))
                         : IsDaily(activity) ? Str(activity.name, '#', goal, '#')  // daily activities have no count
                         : IsRace(activity)
                             ? Str(step > 1 ? activity.steps[static_cast<size_t>(step - 2)].goal + 1 : 1, '#', goal)
                             : Str(activity.name, '#', goal, '#', std::min(goal, CountOf(activity, taking, step)));
    if (activity.type == ARENA_RANK) condition.progress = Str(activity.name, '#', condition.progress);
    if (activity.type == HERO_ACTIVITY)
      condition.progress =
          Str(activity.name, '#', step, '#', starsOfHeroes, '#', goal, '#', std::min(goal, CountOf(activity, taking, step)));
    if (activity.type == RECRUIT_HEROAWARD) condition.progress = std::to_string(goal);  // `progress` holds the hero's id
    if (activity.type == DIAMOND_DAY) condition.progress = Str("Oper_Activity_Diamond_Day0", step, "_GOAL");
    condition.param = activity.type == SMALLMONTHCARD ? PraiseOf(activity, jumpTo)
                      : IsSold(activity)              ? ""
                                                      : std::to_string(taking.count);
    condition.itemRewardList = Shown(rewards);
    detail.activityItemBeanList.push_back(condition);
  }
  if (activity.type == HERO_ACTIVITY)
    detail.activityItemBeanList.push_back({.activityItemId = forAllCamps,
                                           .progress = activity.name + "_All",
                                           .jumpTo = "1",
                                           .itemRewardList = Shown({activity.final})});
  return detail;
}
GC_Show_ExchangeDetail_Msg TradesOf(const ServerActivity& activity, const Taking& taking) {
  GC_Show_ExchangeDetail_Msg detail{.activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends()};
  for (int32_t id = 1; id <= std::ssize(activity.trades); ++id) {
    auto& trade = activity.trades[static_cast<size_t>(id) - 1];
    auto usual = trade.price;
    usual.count = std::max(usual.count, trade.usualPrice);
    auto done = taking.bought.find(id);
    detail.exchangeActivityItemList.push_back({.itemId = id,
                                               .canExchangeTimes = trade.times,
                                               .getExchangeTimes = done == taking.bought.end() ? 0 : done->second,
                                               .resetType = trade.isDaily,
                                               .beforeConsumeList = Shown({usual}),
                                               .afterConsumeList = Shown({trade.price}),
                                               .itemRewardList = Shown({trade.reward})});
  }
  return detail;
}
void Tell(const ServerActivity& activity, ActivityState& state) {
  using enum ActivtyTemplateType;
  auto& taking = In(state, activity);
  if (auto own = activityDetails.find(activity.type); own != activityDetails.end())
    own->second(activity);
  else if (!activity.trades.empty())
    Reply(TradesOf(activity, taking));
  else if (activity.model == static_cast<int32_t>(DailyRecharge))
    Reply(GC_Show_Daily_Deal_Detail_Msg{.activityId = activity.id, .charge = {state.deals.begin(), state.deals.end()}});
  else if (activity.model == static_cast<int32_t>(Jump) && !IsRace(activity))
    Reply(GC_Show_GodGamblingDetail_Msg{
        .activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends(), .jumpTo = activity.jumpTo});
  else
    Reply(DetailOf(activity, taking));
}

bool Take(const ServerActivity& activity, Taking& taking, int32_t step) {
  auto rewards = Claim(activity, taking, step);
  if (!rewards.empty()) GiveAndShow(rewards);
  return !rewards.empty();
}
bool Trade(const ServerActivity& activity, Taking& taking, int32_t id, int32_t count) {
  if (id < 1 || id > std::ssize(activity.trades) || count < 1) return false;
  auto& trade = activity.trades[static_cast<size_t>(id) - 1];
  if (count > trade.times - taking.bought[id] || !Pay(trade.price, count)) return false;
  taking.bought[id] += count;
  GiveAndShow({Times(trade.reward, count)});
  return true;
}
// Returns 0, or the reason for a refusal.
int32_t TakeOrTrade(const ServerActivity& activity, ActivityState& state, int32_t id, int32_t count) {
  if (activity.type == LIMIT_RECRUIT) return OpenRecruitBox(activity, id) ? 0 : Refused::AlreadyTaken;
  auto& taking = In(state, activity);
  bool isDone = activity.trades.empty() ? Take(activity, taking, id) : Trade(activity, taking, id, count);
  return isDone ? 0 : taking.taken.contains(id) ? Refused::AlreadyTaken : Refused::NothingLeft;
}

// Sends the list of activities. A new round counts as a new activity, so the client forgets the old one.
void List(ActivityState& state) {
  int64_t before = std::exchange(state.listed, Now());
  GC_Show_Activity_Msg list;
  for (auto& one : World().Get<Activities>().all) {
    if (one.Begins() <= before || IsSettled(one) || !IsForMe(one)) continue;
    if (before > 0) list.activityList.push_back({.operType = 0, .activityId = one.id});
    list.activityList.push_back({.operType = 1,
                                 .modelType = one.model,
                                 .activityKind = one.kind,
                                 .activityId = one.id,
                                 .isHot = one.isHot,
                                 .activityType = one.type,
                                 .type = one.type,
                                 .activityName = one.name,
                                 .activityNotice = one.name + "_Notice",
                                 .activityPic = one.pictures,
                                 .startTime = one.Begins(),
                                 .endTime = one.Ends()});
  }
  if (!list.activityList.empty()) Reply(list);
}
// Whether the activity gets a red dot in the panel. Some have their own button in the city, without a dot. Those of the game hall
// and of the blue diamond have one dot together.
bool IsMarked(const ServerActivity& activity) {
  return activity.kind <= ActivityList::OfBlueDiamond &&
         OperationActivityDataCenter::CheckActivityIsShowInPanel({.activityListData = {.type = activity.type}});
}
// Updates the red dots of activities with rewards to take.
void Look(ActivityState& state) {
  if (!state.hasPlayed) return;  // the day's beginning is also handled before the first login
  constexpr int ofActivities = 2;
  static const std::map<int32_t, int> ofType = {{LEVEL_GOAL, 35},   {LOGIN_GOAL, 36},    {RECRUIT_GOAL, 46},
                                                {SUBSTITUTION, 47}, {HERO_ACTIVITY, 48}, {THORPOWERACTIVITY, 57}};
  for (auto& activity : World().Get<Activities>().all) {
    if (!IsForMe(activity)) continue;
    auto& taking = In(state, activity);
    bool isLit = GlobalStateOf(activity, taking) == ActivityItemBean::Reached;
    for (int32_t step = 1; step <= std::ssize(activity.steps); ++step)
      isLit |= StateOf(activity, taking, step) == ActivityItemBean::Reached;
    if (taking.isLit == isLit) continue;
    taking.isLit = isLit;
    SetRedPoint(ofActivities, isLit && IsMarked(activity), activity.id);
    if (auto own = ofType.find(activity.type); own != ofType.end()) SetRedPoint(own->second, isLit);
  }
}
}  // namespace

int64_t ServerActivity::Begins() const {  // the result must be the same whenever it is called during a round
  auto& realm = Realm::Running();
  return realm.BeginOf(realm.Day() - Today() + 1);
}
int64_t ServerActivity::Ends() const { return Begins() + days * day; }
int32_t ServerActivity::Today() const {  // weekly activities begin on Monday, like everything weekly
  auto& realm = Realm::Running();
  int64_t sinceSomeMonday = realm.Week() * 7 + realm.Weekday() - 1;
  return static_cast<int32_t>(sinceSomeMonday % days) + 1;
}
const ServerActivity* FindActivity(int32_t type) {
  auto& all = World().Get<Activities>().all;
  auto found = std::ranges::find(all, type, &ServerActivity::type);
  return found == all.end() ? nullptr : &*found;
}
void SettleArenaRace() {
  auto* race = FindActivity(ARENA_RANK);
  if (!race || !IsSettled(*race)) return;
  for (auto& [id, player] : Players()) {
    auto& state = player.Get<ActivityState>();
    if (!state.hasPlayed) continue;
    AskingAs him(player);
    auto& taking = In(state, *race);
    if (taking.place < 0) taking.place = PlaceIn(*race);
  }
}
std::vector<ActivityItemBean> ConditionsOf(const ServerActivity& activity) {
  return DetailOf(activity, In(Me().Get<ActivityState>(), activity)).activityItemBeanList;
}
void CountForActivities(int32_t type, int32_t times) {
  for (auto& activity : World().Get<Activities>().all)
    if (activity.type == type) In(Me().Get<ActivityState>(), activity).count += times;
}

AT_LOGIN(ActivityState& state, const RoleResBean& purse) {
  state.hasPlayed = true;
  state.recruitPoints = purse.pubscore;
  state.listed = 0;
  List(state);
  constexpr int64_t gifts = 6, eggs = 7, boss = 8;  // the pictures of the running activities
  Reply(GC_Get_AdvFigure_Msg{.advFigureList = {{boss, 1}, {eggs, 2}, {gifts, 3}}});
  Look(state);
}
// When the first player comes in a new round, all players get the rewards for their places in the last one.
EVERY_DAY(Shared<Activities> activities) {
  for (auto& [id, player] : Players()) {
    auto& state = player.Get<ActivityState>();
    if (!state.hasPlayed) continue;
    AskingAs him(player);
    for (auto& race : activities->all | std::views::filter(IsRace)) In(state, race);
  }
}
EVERY_DAY(ActivityState& state, Shared<Activities> activities) {
  state.deals.clear();
  state.hasDailyGift = false;
  if (state.hasPlayed) List(state);  // the player may be online
  CountForActivities(LOGIN_GOAL);
  for (auto& one : activities->all) {
    if (IsDaily(one)) In(state, one).days.insert(one.Today());
    for (size_t i = 0; i < one.trades.size(); ++i)
      if (one.trades[i].isDaily) In(state, one).bought.erase(static_cast<int32_t>(i) + 1);
  }
}
CHANGED(ActivityState& state) {
  Look(state);
  TellRewardForPower();
}
CHANGED(RoleInfoBean&, ActivityState& state) { Look(state); }
CHANGED(const Spending& spending, ActivityState& state) { CountForActivities(CONSUME_GOAL, spending.Since(state.spending)); }
CHANGED(RoleResBean& purse, ActivityState& state) {
  int32_t gathered = purse.pubscore - std::exchange(state.recruitPoints, purse.pubscore);
  if (gathered > 0) CountForActivities(RECRUIT_GOAL, gathered);
}

ON(ActivityCGMessage::CG_Show_ActivityDetail, ActivityState& state, int32_t id) {
  if (auto* activity = FindForMe(id)) Tell(*activity, state);
}
ON(ActivityCGMessage::CG_Get_ActivityReward, ActivityState& state, int32_t id, int32_t condition, int32_t count) {
  auto* activity = FindForMe(id);
  Reply(GC_Get_ActivityReward_Msg{.feedback = activity ? TakeOrTrade(*activity, state, condition, count) : Refused::NothingLeft});
}
ON(ActivityCGMessage::CG_Activity_GetReward, ActivityState& state, int32_t type, int32_t condition) {
  auto* activity = FindActivity(type);
  if (activity && IsForMe(*activity)) TakeOrTrade(*activity, state, condition, 0);  // the activity may have ended meanwhile
}

ON(ActivityCGMessage::CG_Exchange_Activity, ActivityState& state, int32_t id) {
  auto* activity = FindActivity(CHANGE_ACTIVITY);
  bool isDone = activity && Trade(*activity, In(state, *activity), id, 1);
  Reply(GC_Exchange_Activity_Msg{isDone ? 0 : Refused::NothingLeft});
}

// A small gift for opening the panel.
ON(ActivityCGMessage::CG_Show_Activity_Box, const ActivityState& state) {
  Reply(GC_Show_Activity_Box_Msg{.box_state = state.hasDailyGift});
}
ON(ActivityCGMessage::CG_Get_Activity_Box, ActivityState& state) {
  if (state.hasDailyGift) return Reply(GC_Get_Activity_Box_Msg{Refused::AlreadyTaken});
  state.hasDailyGift = true;
  GiveAndShow({{ItemKinds::Diamond, 0, 10}, {ItemKinds::Silver, 0, 2000}});
  Reply(GC_Get_Activity_Box_Msg{});
}

WHEN_PAID(const ChargeTemplateVO& product) {
  auto& state = Me().Get<ActivityState>();
  CountForActivities(TOTAL_CHARGE, product.getVIPExp);
  // A player who has paid a second time, before he knew that the deal can be bought only once, also gets its items.
  if (auto deal = DayRechargeTemplateVODataCenter::GetTemplateVO(product.statusID)) {
    state.deals.insert(product.statusID);
    Give(deal->item);
    Reply(GC_Trigger_Daily_Deal_Msg{.charge = product.statusID});
  }
  for (auto& activity : World().Get<Activities>().all) {
    if (!IsSold(activity)) continue;
    for (int32_t step = 1; step <= std::ssize(activity.steps); ++step) {
      auto& sold = activity.steps[static_cast<size_t>(step) - 1];
      if (sold.jumpTo != std::to_string(product.statusID)) continue;
      auto& bought = In(state, activity).bought[step];
      bool isSoldOut = bought >= sold.goal;
      if (isSoldOut && activity.type == SMALLMONTHCARD) continue;  // the cards are still sold, only without this gift
      if (!isSoldOut) ++bought;
      GiveAndShow(sold.rewards);
      Tell(activity, state);
    }
  }
}
