/*
 * Runs a daily diamond bet in which each stake draws a random win. A player's limits and counts
 * live in Bets, which starts afresh each day, while the latest wins of players and residents share
 * one BetLog. The message pairs of the two editions lead to the same Play and TellWins, and the
 * template argument only picks the type of the answer. Tell sends the player's state after changes
 * to it.
 */
#include "commerce/activity/games/betting.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/guidance/red_points.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Get_MammonInfo_Msg, GC_Get_DiamondClonInfo_Msg);

// The diamond bet. It has two editions; the second one runs on the last day of the week. All counts start again each day.

namespace {
struct Bets {
  int32_t made = 0, won = 0;
  int64_t ends = 0;
  int32_t allowed = 0;  // limit of the player's VIP level
};
struct BetLog {
  std::vector<Rolemammon> all;  // newest last
  int64_t day = 0;              // the last day on which residents have bet
};
// Appends first and then drops the oldest entry, so the log holds at most 30 wins.
void Enter(BetLog& log, const Rolemammon& won) {
  constexpr size_t most = 30;
  log.all.push_back(won);
  if (log.all.size() > most) log.all.erase(log.all.begin());
}
// Draws one of the row's ranges by weight, then rolls the win between that range's least and most.
int32_t WinOf(const mammonTemplateVO& play) {
  auto part = Draw(play.returns, [](auto& one) { return one.weight; });
  return Roll(part.least, part.most);
}
// Residents bet once a day, one after another.
void LetResidentsBet(BetLog& log) {
  auto& realm = Realm::Running();
  int64_t today = realm.Day();
  // Stores today and compares the day stored before, so a second call on the same day adds
  // nothing.
  if (std::exchange(log.day, today) == today) return;
  std::vector<std::string> names;
  for (auto& [id, player] : Players())
    if (LivesHere(player)) names.push_back(player.Get<RoleInfoBean>().name);
  auto first = mammonTemplateVODataCenter::GetTemplateVO(1, true);
  // Spreads the bets evenly between the start of the day and now. With three residents eight hours
  // into the day, pause is two hours and the entries lie at hours 2, 4 and 6. The added 1 also
  // prevents a division by zero when there are no residents.
  int64_t time = realm.BeginOf(today), pause = (Now() - time) / (std::ssize(names) + 1);
  for (auto& name : names) {
    time += pause;
    Enter(log, {.name = name, .diamond = WinOf(*first), .time = time});
  }
}
bool IsSecondEdition() { return Realm::Running().Weekday() == 7; }
int32_t Allowed() {
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  return row ? row->mammon : 0;
}
void Tell(const Bets& bets) {
  constexpr int betting = 14;
  // The dot only points to the first bet of the day: with 5 allowed and 1 made it is off, although
  // 4 are left.
  SetRedPoint(betting, bets.allowed > 0 && bets.made == 0 && bets.ends > Now());
  constexpr int32_t runs = 1;
  int32_t left = std::max(0, bets.allowed - bets.made);
  // The second edition has its own messages with the same content.
  GC_Get_MammonInfo_Msg told{0, runs, std::max<int64_t>(0, bets.ends - Now()), left, bets.won};
  if (IsSecondEdition())
    Reply(GC_Get_DiamondClonInfo_Msg{0, runs, told.surplustime, left, bets.won});
  else
    Reply(told);
}
}  // namespace

EVERY_DAY(Bets& bets) {
  bets = {.ends = Now() + Realm::Running().UntilNextDay(), .allowed = Allowed()};
  Tell(bets);  // the player may be online
}
AT_LOGIN(Bets& bets) {
  bets.allowed = Allowed();
  Tell(bets);
}
// Role records change for other reasons too, so the client is told only if the limit differs.
CHANGED(const RoleInfoBean&, Bets& bets) {
  if (bets.allowed == Allowed()) return;
  bets.allowed = Allowed();
  Tell(bets);
}
template <class Result>
static void Play(Bets& bets, const RoleInfoBean& role, BetLog& log) {
  // Rows are numbered by bet: with two bets made, the third row gives the stake and the ranges.
  auto row = mammonTemplateVODataCenter::GetTemplateVO(bets.made + 1);
  // Pay stands last, so nothing is charged when an earlier condition already refuses the bet.
  if (!row || bets.made >= bets.allowed || bets.ends < Now() || !Pay({ItemKinds::Diamond, 0, row->useUp})) {
    Reply(Result{Refused::NotNow});
    return Tell(bets);  // the client shows an old state
  }
  int32_t won = WinOf(*row);
  Give({ItemKinds::Diamond, 0, won});
  ++bets.made;
  // Adds the whole win; the stake isn't deducted from this total.
  bets.won += won;
  Enter(log, {.name = role.name, .diamond = won, .time = Now()});
  Reply(Result{0, won});
  Tell(bets);
}
ON(MammonCGMessage::CG_Mammon_Betting, Bets& bets, const RoleInfoBean& role, Shared<BetLog> log) {
  Play<GC_Mammon_Betting_Msg>(bets, role, *log);
}
ON(DiamondclonCGMessage::CG_DiamondClon_Betting, Bets& bets, const RoleInfoBean& role, Shared<BetLog> log) {
  Play<GC_DiamondClon_Betting_Msg>(bets, role, *log);
}
template <class Wins>
static void TellWins(BetLog& log) {
  // Must come before the answer, as the day's first look at the list is what makes the residents
  // bet.
  LetResidentsBet(log);
  Reply(Wins{0, log.all});
}
ON(MammonCGMessage::CG_Mammon_Broad, Shared<BetLog> log) { TellWins<GC_Mammon_Broad_Msg>(*log); }
ON(DiamondclonCGMessage::CG_DiamondClon_Broad, Shared<BetLog> log) { TellWins<GC_DiamondClon_Broad_Msg>(*log); }
