/*
 * Counts what players buy and spend, ranks them in eight lists and mails prizes when a day or
 * season closes. The two CHANGED handlers add each increase to a daily and a seasonal counter in
 * GoldListMoney. RankingOf builds a list from these counters whenever one is shown or paid, so
 * nothing is stored but the counters. At the change of day the prizes must be sent before the
 * counters are cleared. Residents take part in the rankings but get no mail.
 */
#include "social/ranking/gold_lists.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/player/spending.h"
#include "servers/player/vip.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"

// The rankings by diamonds bought and spent, today and in the season.

namespace {
struct GoldListMoney {
  int32_t boughtToday = 0, spentToday = 0, bought = 0, spent = 0;
  int64_t spending = 0;   // the spending when it was last counted
  int32_t vipPoints = 0;  // the VIP points at that time
};
// Types 3 to 5 are the season's buyers and 6 to 8 its spenders, in three tiers each. The gaps
// between the values matter, because the tier is calculated from them.
enum { BoughtToday = 1, SpentToday, FirstBought, FirstSpent = 6, Last = 8 };
constexpr int32_t tiers[] = {5000, 1000, 1};
bool IsOfBuyers(int32_t type) { return type == BoughtToday || (type >= FirstBought && type < FirstSpent); }
int32_t AmountOf(const GoldListMoney& money, int32_t type) {
  if (type <= SpentToday) return IsOfBuyers(type) ? money.boughtToday : money.spentToday;
  return IsOfBuyers(type) ? money.bought : money.spent;
}
// A season's amount belongs to one tier at most. Type 7 gives (7 - 3) % 3 = 1, so it takes amounts
// from 1000 to 4999; type 6 gives tier 0, which has no upper end. The daily lists have no tiers
// and leave out zero.
bool BelongsTo(int32_t type, int32_t amount) {
  if (type <= SpentToday) return amount > 0;
  int32_t tier = (type - FirstBought) % 3;
  return amount >= tiers[tier] && (tier == 0 || amount < tiers[tier - 1]);
}
std::vector<std::pair<int32_t, Player*>> RankingOf(int32_t type) {  // amount and player, highest first
  std::vector<std::pair<int32_t, Player*>> ranks;
  for (auto& [id, player] : Players())
    if (int32_t amount = AmountOf(player.Get<GoldListMoney>(), type); BelongsTo(type, amount))
      ranks.emplace_back(amount, &player);
  // Sorts by the amount alone. Players with equal amounts keep the order in which they were
  // visited.
  std::ranges::stable_sort(ranks, std::greater<>(), &std::pair<int32_t, Player*>::first);
  return ranks;
}

// The first place of each range, and its prize.
constexpr std::pair<int32_t, int32_t> prizes[] = {{1, 1000}, {2, 600}, {4, 300}, {11, 100}};
// Buyers win diamonds. Spenders win gold, otherwise one spent diamond could bring hundreds back.
RewardData PrizeOf(int32_t type, int32_t amount) {
  constexpr int32_t goldForDiamond = 100;
  if (IsOfBuyers(type)) return {ItemKinds::Diamond, 0, amount};
  return {ItemKinds::Silver, 0, amount * goldForDiamond};
}
void SendPrizes(int32_t type, int64_t closed) {
  int32_t place = 0;
  for (auto& [amount, player] : RankingOf(type)) {
    ++place;
    // Searches from the last range back to the first that begins at or before this place. Place 3
    // skips 11 and 4 and stops at 2, which brings 600. The last range has no end, so place 50
    // still gets 100. A range is always found, because the first begins at 1.
    auto prize = std::ranges::find_if(prizes | std::views::reverse, [=](auto& one) { return one.first <= place; });
    // Checked after the place was counted, so a resident in first place leaves second place to the
    // next player.
    if (!LivesHere(*player))
      SendMail(*player, {.title = IsOfBuyers(type) ? "Who bought most" : "Who spent most",
                         .content = type <= SpentToday ? "Mail_GoldList_Day" : "Mail_GoldList_Season",
                         .contentParamList = {std::to_string(place)},
                         .createtime = closed,
                         .rewardDataList = {PrizeOf(type, prize->second)}});
  }
}
struct GoldListDay {
  int64_t day = 0, week = 0;  // the day and the week of the present lists
};
}  // namespace

// The first player who is online begins a new day for everybody, and on Mondays a new season.
EVERY_DAY(Shared<GoldListDay> last) {
  auto& realm = Realm::Running();
  if (last->day == realm.Day()) return;
  // The new day is stored before anything is paid, so later calls on this day return above.
  auto before = std::exchange(*last, {realm.Day(), realm.Week()});
  // On the very first run there is no earlier day to close. The counters are kept and no prizes
  // are sent.
  if (before.day == 0) return;
  // If nobody was online for days, the lists were closed earlier than now.
  auto monday = realm.Day() + 1 - realm.Weekday(), seasons = last->week - before.week;
  auto dayClosed = realm.BeginOf(before.day + 1), seasonClosed = realm.BeginOf(monday - 7 * (seasons - 1));
  for (int32_t type = BoughtToday; type <= SpentToday; ++type) SendPrizes(type, dayClosed);
  for (int32_t type = FirstBought; seasons > 0 && type <= Last; ++type) SendPrizes(type, seasonClosed);
  for (auto& [id, player] : Players()) {
    // Residents keep their amounts, so the lists aren't empty after a reset.
    if (LivesHere(player)) continue;
    auto& money = player.Get<GoldListMoney>();
    // `spending` and `vipPoints` stay, since they are the marks from which the next increase is
    // measured.
    money.boughtToday = money.spentToday = 0;
    if (seasons > 0) money.bought = money.spent = 0;
  }
}
// Points that the role already has at login aren't a purchase, so counting starts from them.
AT_LOGIN(GoldListMoney& money, RoleInfoBean& role) { money.vipPoints = role.vipIntegral; }
CHANGED(const Spending& spending, GoldListMoney& money) {
  int32_t spent = spending.Since(money.spending);
  money.spentToday += spent;
  money.spent += spent;
}
// Counts purchases by the VIP points that they bring.
CHANGED(RoleInfoBean& role, GoldListMoney& money) {
  // The mark follows the points down as well as up. From 100 to 160 counts 60; a fall to 150
  // counts 0, and a later rise to 170 counts 20.
  int32_t bought = std::max(0, role.vipIntegral - std::exchange(money.vipPoints, role.vipIntegral));
  money.boughtToday += bought;
  money.bought += bought;
}

ON(GoldListCGMessage::CG_Show_Caton_Open_Data) { Reply(GC_Show_Caton_Open_Data_Msg{.recharge = 1, .cost = 1}); }
ON(GoldListCGMessage::CG_Show_Caton_Data, Player& me, int32_t type) {
  if (type < BoughtToday || type > Last) throw BadData("there is no such list");
  auto& realm = Realm::Running();
  GC_Show_Caton_Data_Msg told{.type = type,
                              .value = AmountOf(me.Get<GoldListMoney>(), type),
                              .palace = tiers[0],
                              .metropolitan = tiers[1],
                              .provincial = tiers[2],
                              .lastTime = type <= SpentToday ? realm.UntilNextDay() : realm.UntilNextWeek()};
  for (auto& [amount, player] : RankingOf(type)) {
    auto& role = player->Get<RoleInfoBean>();
    told.list.push_back({.uid = player->id,
                         .image = role.image,
                         .level = role.lv,
                         .vipLevel = SeenVip(role),
                         .value = amount,
                         .buleVipState = role.showBuleVipState,
                         .buleVipLevel = role.showBuleVipLevel,
                         .yellowVipState = role.showYellowVipState,
                         .yellowVipLevel = role.showYellowVipLevel,
                         .name = role.name});
    if (player == &me) told.myRank = static_cast<int32_t>(told.list.size());
  }
  Reply(told);
}
ON(GoldListCGMessage::CG_Show_Caton_Award, int32_t type) {
  GC_Show_Caton_Award_Msg told{.type = type};
  // The rank is the first place of its range, so 4 stands for places 4 to 10.
  for (auto [rank, amount] : prizes) told.list.push_back({rank, {PrizeOf(type, amount)}});
  Reply(told);
}
