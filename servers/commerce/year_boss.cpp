/*
 * Lets players and residents fight the year boss, sums up their damage over a round of the
 * activity, and rewards them by rank once a new round has begun. The requests get the activity
 * through Running(), which settles the last round and makes the residents' fights up to today
 * before anything is shown, fought or bought. Damage lasts for the whole round, whereas the counts
 * of fights made and bought start again each day. ThisRound is applied to a record before its
 * numbers are used for the present round.
 */
#include "commerce/activity/games/year_boss.h"
#include "commerce/activity/activity_requests.h"

#include "servers/commerce/activities.h"
#include "servers/player/bag.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/duel.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/static_data_center.h"

// The year boss. A fight against him is a duel that he always survives. On each day of the activity the next quarter of his
// health bar is fought.

namespace {
constexpr int32_t opens = 0, closes = 24;
struct BossFights {
  int64_t round = 0;  // the activity's round
  int32_t fought = 0, bought = 0;
  int64_t hurt = 0;
};
// The boss whose turn it is. His health sinks from midnight to midnight, but days of the activity begin at 5 o'clock. So after
// midnight the next day's boss is shown.
const anniversaryBossTemplateVO& BossDue(const ServerActivity& activity) {
  constexpr int64_t afterMidnight = 5 * 3'600'000;
  bool isNext = Realm::Running().UntilNextDay() <= afterMidnight;
  // At 2 o'clock, 3 hours of the activity's day remain, so day 2 already shows the boss of stage
  // 3. After the last day it goes back to the first: with 7 days, 7 % 7 + 1 = 1.
  int32_t day = isNext ? activity.Today() % activity.days + 1 : activity.Today();
  auto boss = anniversaryBossTemplateVODataCenter::First([&](auto& one) { return one.stage == day; });
  return boss ? *boss : throw std::runtime_error("no boss is due");
}
// When the first player comes in a new round, all players are rewarded for the damage in the last one.
void PayLastRound(const ServerActivity& activity) {
  std::vector<std::pair<int64_t, Player*>> ranks;
  for (auto& [id, player] : Players()) {
    auto& fights = player.Get<BossFights>();
    // The old damage is copied before ThisRound is applied to the record, because the ranking
    // needs the numbers of the round that has ended.
    if (fights.round != activity.Begins() && fights.hurt > 0) ranks.emplace_back(fights.hurt, &player);
    ThisRound(fights, activity);
  }
  std::ranges::stable_sort(ranks, std::greater<>(), &std::pair<int64_t, Player*>::first);
  int32_t rank = 0;
  for (auto& [hurt, player] : ranks) {
    ++rank;
    // Takes the first row whose limit isn't below the rank, so the rows have to be in rising
    // order. With limits of 1, 3 and 10, rank 2 gets the second row.
    auto prize = anniversaryRewardTemplateVODataCenter::First([&](auto& row) { return rank <= row.ranks.lowerLimit; });
    // Later ranks are higher still, so no row would fit them either.
    if (!prize) return;
    // Residents hold their rank, and players behind them aren't moved up, but they get no mail.
    if (LivesHere(*player)) continue;
    SendMail(*player, {.title = "Mail_YearBoss_Title",
                       .content = "Mail_YearBoss",
                       .contentParamList = {std::to_string(rank)},
                       .rewardDataList = Rewards(prize->ranks.items)});
  }
}
// Residents make as many fights as a player has for free. All their fights of the round are calculated at once.
void LetResidentsFight(const ServerActivity& activity) {
  auto& row = BossDue(activity);
  // This is the total since the round began: with 2 free fights a day, 6 are due on day 3. Fights
  // already counted aren't repeated, so further calls on the same day add nothing.
  int32_t due = activity.Today() * StaticDataCenter::GetConstVO()->world.anniversaryBossBattleCount;
  for (auto& [id, player] : Players()) {
    if (!LivesHere(player)) continue;
    auto& fights = ThisRound(player.Get<BossFights>(), activity);
    for (; fights.fought < due; ++fights.fought) fights.hurt += HurtIn(Fight(Duelist::Of(player), BossOf(row, row.hp)));
  }
}
const ServerActivity& Running() {
  auto* activity = FindActivity(ActivityTypes::HITPLANNNER_YEARBOSS);
  if (!activity) throw std::runtime_error("the year boss is gone");
  // Settling comes first, because the residents' new fights change the records that the old
  // ranking is made from.
  PayLastRound(*activity);
  LetResidentsFight(*activity);
  return *activity;
}
std::vector<BossRole> RankByHurt(const ServerActivity& activity) {
  std::vector<BossRole> ranks;
  for (auto& [id, player] : Players()) {
    auto& role = player.Get<RoleInfoBean>();
    int64_t hurt = ThisRound(player.Get<BossFights>(), activity).hurt;
    if (hurt <= 0) continue;
    ranks.push_back({.rolekey = role.roleKey, .nickname = role.name, .hurt = hurt, .image = role.image, .lv = role.lv});
    Adorn(ranks.back(), id);
  }
  std::ranges::stable_sort(ranks, std::greater<>(), &BossRole::hurt);
  // Places are given after sorting, starting at 1. Equal damage still gives different places, in
  // the order of the players' ids.
  for (size_t i = 0; i < ranks.size(); ++i) ranks[i].ranking = static_cast<int32_t>(i) + 1;
  return ranks;
}
}  // namespace

EVERY_DAY(BossFights& fights) {
  // The last round is settled here too, in case the new day is noticed before any request for the
  // boss. The damage isn't reset below, since it counts for the whole round.
  if (auto* activity = FindActivity(ActivityTypes::HITPLANNNER_YEARBOSS)) PayLastRound(*activity);
  fights.fought = fights.bought = 0;
}
static void Tell(const ServerActivity& activity, const BossFights& fights) {
  GC_Show_Year_World_Boss_Data_Msg told{.bossId = BossDue(activity).ID,
                                        .fightNum = fights.fought,
                                        .beginHour = opens,
                                        .endHour = closes,
                                        .buNum = fights.bought,
                                        .myHurt = fights.hurt,
                                        .nowTime = Now(),
                                        .bossRankList = RankByHurt(activity)};
  // The own place is looked up before the list is cut, so a player in place 73 still learns it.
  for (auto& one : told.bossRankList)
    if (one.rolekey == Me().Get<RoleInfoBean>().roleKey) told.myRank = one.ranking;
  constexpr size_t most = 50;
  if (told.bossRankList.size() > most) told.bossRankList.resize(most);
  Reply(told);
}
ON(ActivityCGMessage::CG_Show_Year_World_Boss_Data, BossFights& fights) { Tell(Running(), ThisRound(fights, Running())); }
// The unnamed number isn't used, but it must stay: a handler has to take exactly the fields that
// its request sends, or it doesn't compile.
ON(ActivityCGMessage::CG_Fight_Year_World_Boss, BossFights& kept, int32_t) {
  auto& activity = Running();
  auto& fights = ThisRound(kept, activity);
  if (fights.fought >= fights.bought + StaticDataCenter::GetConstVO()->world.anniversaryBossBattleCount)
    return Reply(GC_Fight_Year_World_Boss_Msg{.feedback = Refused::NoFightsLeft});
  auto& row = BossDue(activity);
  // Each fight starts with the boss at full health; damage from earlier fights doesn't weaken him.
  auto record = Fight(Duelist::Of(Me()), BossOf(row, row.hp));
  int64_t hurt = HurtIn(record);
  fights.hurt += hurt;
  ++fights.fought;
  // A fight with 100,000 damage earns 2000 + 10,000 = 12,000 gold, and from 480,000 damage on it
  // stays at 50,000. The limit is applied before the number is narrowed to 32 bits, so huge damage
  // can't overflow it.
  constexpr int64_t forDamage = 10, mostGold = 50000;
  GC_Fight_Year_World_Boss_Msg result{
      .bossId = row.ID, .gold = static_cast<int32_t>(std::min(2000 + hurt / forDamage, mostGold)), .diamond = 10, .hurt = hurt};
  Give({ItemKinds::Silver, 0, result.gold});
  Give({ItemKinds::Diamond, 0, result.diamond});
  Reply(result);
  Reply(record);
}
ON(ActivityCGMessage::CG_Buy_Fight_Boss, BossFights& kept) {
  auto& fights = ThisRound(kept, Running());
  // The row for the next purchase holds its price. Where the table ends, no more fights are sold
  // until the count starts again the next day.
  auto purchase = anniversaryBuyTemplateVODataCenter::GetTemplateVO(fights.bought + 1);
  if (!purchase) return Reply(GC_Buy_Fight_Boss_Msg{.feedback = Refused::NoFightsLeft});
  if (!Pay({ItemKinds::Diamond, 0, purchase->price})) return Reply(GC_Buy_Fight_Boss_Msg{.feedback = Refused::TooFewDiamonds});
  Reply(GC_Buy_Fight_Boss_Msg{.buNum = ++fights.bought, .fightNum = fights.fought});
}
