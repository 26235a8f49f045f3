/*
 * Runs a ranking by points in which players and computer players duel, from the start of a season
 * to its rewards. No timer moves the seasons on: requests that use the points call Enter first,
 * which calls BeginSeason, and the daily routine calls BeginSeason too. A duel passes through
 * FightFor, which changes the shared points, and then through Note, which writes the report of one
 * participant from the changed points. The points are shared by all players, while reports,
 * claimed rewards and the count of fights belong to each player.
 */
#include "pvp/arenanew/season_arena.h"

#include "hero/lineup/common_formation.h"
#include "servers/draw.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/duel.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

// The season arena. The winner takes points from the loser, more from a stronger one. There are no fights between two seasons.

namespace {
// `ends` also identifies the season, because SeasonPlayer::season is compared with it. During the
// pause `ends` has passed and `starts` lies in the future.
struct SeasonPoints {
  int64_t starts = 0, ends = 0;
  ArenaPoints points;
  std::map<int64_t, int32_t> lastRanks;  // of the last season
  int64_t paid = 0;                      // the last day for which rewards were paid
};
// Enter clears only `claimed` when a new season is met. The best results and the reports stay, and
// `fights` is reset each day.
struct SeasonPlayer {
  int64_t season = 0;  // the season to which the other members belong
  int32_t fights = 0;  // today
  int32_t bestPoint = 0, bestRank = 0;
  std::set<int32_t> claimed;  // rows of ArenaTaskTemplateVO
  std::vector<ArenanewReportInfo> reports;
};
const int32_t defence = CommonFormation::ConvertTag(CommonFormation::PVPFormationTag_ArenaNewDefense);
const ArenaSeasonTimeTemplateVO& Settings() {
  auto row = ArenaSeasonTimeTemplateVODataCenter::First([](auto&) { return true; });
  return row ? *row : throw std::logic_error("the season arena has no settings");
}

Email PrizeFor(const char* text, int32_t rank, const SeasonRankReward& row) {
  return {.title = "Mail_Season_Title",
          .content = text,
          .contentParamList = {std::to_string(rank)},
          .rewardDataList = Rewards(row.rewards)};
}
// Pays the daily rewards for the ranks, until the next season begins.
void PayDays(SeasonPoints& season) {
  // Must run before BeginSeason, which clears the points and moves `ends`. If several days are
  // caught up, each is paid by the ranking of the moment, not by the one of that day.
  auto& realm = Realm::Running();
  for (int64_t day : realm.NewDays(season.paid)) {
    // Days in the pause still count. Before the first season `ends` is 0, so that days beginning
    // at or after settlementTime are skipped.
    if (realm.BeginOf(day) >= season.ends + Settings().settlementTime) continue;
    int32_t rank = 0;
    for (int64_t key : OrderOf(season.points)) {
      // Computer players use up a rank too, though they get no mail.
      ++rank;
      auto player = Players().find(key);
      auto row = player == Players().end() ? nullptr : ArenaNewDataCenter::GetArenaDailyRewardByRank(rank);
      if (!row) continue;
      auto pay = PrizeFor("Mail_Season_Day", rank, row->ranks);
      // The mail bears the beginning of the day it pays for, not the time of sending.
      pay.createtime = realm.BeginOf(day);
      SendPay(player->second, std::move(pay));
    }
  }
}
// Sends the task rewards that the player reached but didn't claim. `claimed` surely belongs to the
// ending season, because a player gets into the points only through Enter, which clears the old
// set.
void PayLeft(Player& to, int32_t points) {
  std::vector<RewardSlot> left;
  for (auto* row : ArenaTaskTemplateVODataCenter::Rows())
    if (points > row->taskLevel && !to.Get<SeasonPlayer>().claimed.contains(row->ID))
      for (auto& reward : row->rewards) AddTo(left, reward);
  SendLeft(to, "Mail_Season_Title", left);
}
// Begins the next season after the pause, and pays the rewards of the last one.
void BeginSeason(SeasonPoints& season) {
  // The first call after the end sets `starts` to the end of the pause, and later calls leave it
  // alone because `starts` is no longer below `ends`. With an end at 1000 and a settlementTime of
  // 100, a call at 1050 sets 1100 and returns, and the first call from 1100 on begins the season.
  // With `ends` still 0, the first season begins at once.
  auto& settings = Settings();
  if (season.ends != 0 && season.ends <= Now() && season.starts < season.ends)
    season.starts = season.ends + settings.settlementTime;
  if (season.starts > Now() || season.ends > Now()) return;
  season.lastRanks.clear();
  int32_t rank = 0;
  for (int64_t key : OrderOf(season.points)) {
    season.lastRanks[key] = ++rank;
    auto player = Players().find(key);
    if (player == Players().end()) continue;
    if (auto row = ArenaNewDataCenter::GetArenaSeasonRewardByRank(rank))
      SendMail(player->second, PrizeFor("Mail_Season_End", rank, row->ranks));
    // Needs the final points, so it has to come before they are cleared.
    PayLeft(player->second, season.points.at(key));
  }
  // Only computer players are put back here. Players return with their next call of Enter, so
  // those who stay away aren't ranked.
  season.points.clear();
  for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows()) season.points[SeasonRobot(robot->ID)] = robot->point;
  // The season counts from this call and not from the planned end of the pause, so it keeps its
  // full length even if nobody played for a while.
  season.starts = Now();
  season.ends = Now() + settings.continueTime;
}
// Has to come before any code that reads the player's points with at(). emplace leaves existing
// points alone, so only a newcomer gets the initial ones. BeginSeason stands first, or the entry
// would go into the old ranking and be cleared with it.
void Enter(SeasonPoints& season, SeasonPlayer& player) {
  BeginSeason(season);
  season.points.emplace(Me().id, Settings().initialSeasonPoints);
  if (player.season == season.ends) return;
  player.season = season.ends;
  player.claimed.clear();
}

// A claimed reward stays claimed even if the points have fallen below its level since. The level
// itself isn't enough: with a taskLevel of 1000 the player needs 1001 points.
std::vector<ArenanewTaskBean> TasksOf(const SeasonPoints& season, const SeasonPlayer& player) {
  std::vector<ArenanewTaskBean> tasks;
  for (auto* row : ArenaTaskTemplateVODataCenter::Rows()) {
    bool isReached = season.points.at(Me().id) > row->taskLevel;
    tasks.push_back({.taskId = row->ID,
                     .receieveState = player.claimed.contains(row->ID) ? ArenanewTaskBean::Claimed
                                      : isReached                      ? ArenanewTaskBean::Reached
                                                                       : ArenanewTaskBean::NotReached});
  }
  return tasks;
}
// `key` must be in the points, otherwise at() throws. The heroes are those of the defending
// line-up, which computer players ignore.
ArenanewRankInfo InfoOf(const SeasonPoints& season, int64_t key, int32_t rank) {
  auto one = DuelistOf(key, defence);
  ArenanewRankInfo info{.point = season.points.at(key)};
  info.player.roleKey = key;
  info.player.name = one.name;
  info.player.image = one.image;
  info.player.headFrameId = one.headFrame;
  info.player.lv = one.lv;
  info.player.fightPower = one.Power();
  info.player.rank = rank;
  Adorn(info.player, key);
  info.otherMaster = MasterOf(key, one);
  return info;
}
// The rank of the last season is 0 for a player who didn't take part in it.
void Tell(const SeasonPoints& season, const SeasonPlayer& player) {
  int64_t me = Me().id;
  int32_t rank = PlaceOf(season.points, me);
  auto last = season.lastRanks.find(me);
  Reply(GC_Show_Arenanew_Msg{.startTime = season.starts,
                             .endTime = season.ends,
                             .point = season.points.at(me),
                             .rank = rank,
                             .lastSeasonRank = last == season.lastRanks.end() ? 0 : last->second,
                             .historyMaxPoint = player.bestPoint,
                             .historyMaxRank = player.bestRank,
                             .fightPower = Duelist::Of(Me(), defence).Power(),
                             .fightTimes = player.fights,
                             .arenanewTaskBeanList = TasksOf(season, player)});
}
// A duel of the season arena. The challenger stands on the left.
struct SeasonFight {
  // The record tells the result for the left side, that is for `seeker`. IsWonBy turns it round
  // for `sought`: with iswin 1 it is true for the first and false for the second.
  int64_t seeker = 0, sought = 0;
  ArenaPoints before;  // points of both players before the duel
  GC_PVP_Battle_Msg record;
  bool IsWonBy(int64_t side) const { return (record.iswin == 1) == (side == seeker); }
};
// Both keys should be in the points already, because operator[] would add a missing one with 0.
// The two players must differ.
SeasonFight FightFor(SeasonPoints& season, int64_t seeker, const Duelist& left, int64_t sought, const Duelist& right) {
  auto &one = season.points[seeker], &other = season.points[sought];
  // `before` is copied here, ahead of the changes below, since `one` and `other` refer to the
  // entries of the season.
  SeasonFight fight{seeker, sought, {{seeker, one}, {sought, other}}, Fight(left, right)};
  auto &won = fight.IsWonBy(seeker) ? one : other, &lost = fight.IsWonBy(seeker) ? other : one;
  int32_t gain = PointsFor(won, lost);
  won += gain;
  // The loser gives up only half of the gain, and never falls below 0. If 1000 beats 1200, the
  // gain is 30: the winner has 1030 and the loser 1185.
  lost = std::max(lost - gain / 2, 0);
  return fight;
}
// Adds a duel to the player's reports, whoever was the challenger. He can avenge a defeat.
ArenanewBattleInfo Note(const SeasonPoints& season, const SeasonFight& fight, Player& mine) {
  // Call it after FightFor: the points before the duel come from `fight`, those after it from
  // `season`. It serves either side, because `mine` decides who is the rival.
  constexpr size_t most = 10;
  int64_t me = mine.id, rival = me == fight.seeker ? fight.sought : fight.seeker;
  auto& player = mine.Get<SeasonPlayer>();
  auto other = DuelistOf(rival, defence);
  bool isWon = fight.IsWonBy(me);
  ArenanewBattleInfo points{.isMe = me == fight.seeker,
                            .myBefoPoint = fight.before.at(me),
                            .myAfterPoint = season.points.at(me),
                            .otherHeadIcon = other.image,
                            .otherHeadFrameId = other.headFrame,
                            .otherBefoPoint = fight.before.at(rival),
                            .otherAfterPoint = season.points.at(rival),
                            .myName = mine.Get<RoleInfoBean>().name,
                            .otherName = other.name};
  int32_t rank = PlaceOf(season.points, me);
  player.bestPoint = std::max(player.bestPoint, points.myAfterPoint);
  // A bestRank of 0 means that there is none yet. Without this case min would keep the 0 forever.
  player.bestRank = player.bestRank == 0 ? rank : std::min(player.bestRank, rank);
  // A nonzero isRevenge bars a revenge, so a won duel is marked from the start. The videoId
  // returned by Keep is what the client sends back to avenge this defeat.
  player.reports.push_back({.videoId = mine.Get<FoughtDuels>().Keep(fight.record),
                            .status = isWon,
                            .isRevenge = isWon,
                            .revengeCD = isWon ? 0 : Now() + Settings().arenaRevengeCoolDown * second,
                            .createTime = Now(),
                            .arenanewBattleInfo = points,
                            .arenanewRankInfo = InfoOf(season, rival, PlaceOf(season.points, rival))});
  // New reports are added at the back, so the first one is the oldest.
  if (player.reports.size() > most) player.reports.erase(player.reports.begin());
  return points;
}
// A resident who stands slightly behind the player challenges him. Other players only do so by themselves.
void BeSought(SeasonPoints& season) {
  // Places count from 1, so begin() plus the place is the first one behind the player: at place 3
  // the search starts with the fourth. Keys with an account are passed over. The player must be in
  // the points, otherwise his place would lead beyond the end.
  auto order = OrderOf(season.points);
  auto rival = std::find_if_not(order.begin() + PlaceOf(season.points, Me().id), order.end(), AccountOf);
  if (rival == order.end()) return;
  Note(season, FightFor(season, *rival, DuelistOf(*rival), Me().id, Duelist::Of(Me(), defence)), Me());
}
}  // namespace

void TellSeasonRanking() {
  // The limit also bounds the work, as InfoOf builds a whole duelist for each row.
  constexpr size_t shown = 50;
  Shared<SeasonPoints> season;
  Enter(*season, Me().Get<SeasonPlayer>());
  auto order = OrderOf(season->points);
  GC_ArenanewShow_Rank_Msg ranking{.rankType = Rankings::ArenaNewRanking};
  for (size_t i = 0; i < std::min(order.size(), shown); ++i)
    ranking.rankInfoList.push_back(InfoOf(*season, order[i], static_cast<int32_t>(i) + 1));
  Reply(ranking);
}

EVERY_DAY(SeasonPlayer& player, Shared<SeasonPoints> season) {
  player.fights = 0;
  // The daily rewards need the points that BeginSeason may clear.
  PayDays(*season);
  BeginSeason(*season);
  // Only those who have entered the running season are challenged. BeSought relies on this, as it
  // doesn't add the player to the points.
  if (player.season != season->ends || season->ends <= Now()) return;
  BeSought(*season);
}

ON(ArenanewCGMessage::CG_Show_Arenanew, SeasonPlayer& player, Shared<SeasonPoints> season) {
  Enter(*season, player);
  Tell(*season, player);
}
// Offers three rivals: a higher one, an equal one and a lower one.
ON(ArenanewCGMessage::CG_Update_Arenanew, SeasonPlayer& player, Shared<SeasonPoints> season) {
  Enter(*season, player);
  constexpr int reach = 8;
  auto order = OrderOf(season->points);
  int rank = PlaceOf(season->points, Me().id), count = static_cast<int>(order.size());
  GC_Update_Arenanew_Msg rivals;
  // Places outside the ranking are cut off, and an empty range leaves its list empty. winPoint
  // comes from the same formula that FightFor uses.
  auto offer = [&](std::vector<ArenanewRankInfo>& list, int from, int to) {
    from = std::max(from, 1);
    to = std::min(to, count);
    if (from > to) return;
    int place = Roll(from, to);
    int64_t key = order[static_cast<size_t>(place - 1)];
    if (key == Me().id) return;
    list.push_back(InfoOf(*season, key, place));
    list.back().winPoint = PointsFor(season->points.at(Me().id), season->points.at(key));
  };
  // The equal rivals are those directly above the player. For the best players they are those directly below.
  int last = rank <= reach ? rank + reach / 2 : rank - 1, first = last - reach / 2 + 1;
  // At rank 20 the three ranges are 4 to 15, 16 to 19 and 21 to 28. At rank 3 they are 1 to 2, 4
  // to 7 and 8 to 11. Taking the smaller or larger of the bound and `rank` keeps the ranges apart
  // in both cases.
  offer(rivals.arenanewRankInfoHighList, rank - 2 * reach, std::min(first, rank) - 1);
  offer(rivals.arenanewRankInfoNormalList, first, last);
  offer(rivals.arenanewRankInfoLowList, std::max(last, rank) + 1, rank + reach);
  Reply(rivals);
}

// `id` is the key of the rival or, for a revenge, the videoId of a report. All refusals come
// before the ticket is paid. After Enter a pause shows itself by a start in the future, so
// comparing mayFrom with the time covers it.
ON(ArenanewCGMessage::CG_Challenge_Arenanew, SeasonPlayer& player, Shared<SeasonPoints> season, int64_t id, int32_t kind) {
  Enter(*season, player);
  auto report = player.reports.end();
  int64_t rival = id, mayFrom = season->starts;
  if (kind == ArenaNewDataCenter::Revenge) {
    report = std::ranges::find(player.reports, id, &ArenanewReportInfo::videoId);
    if (report == player.reports.end() || report->isRevenge != 0) throw std::invalid_argument("there is nothing to avenge");
    rival = report->arenanewRankInfo.player.roleKey;
    mayFrom = std::max(mayFrom, report->revengeCD);
  }
  if (rival == Me().id) throw std::invalid_argument("nobody fights himself");
  // The season may have ended while the player chose his heroes, and the rival may not take part in the next one.
  if (mayFrom > Now() || !season->points.contains(rival)) return Reply(GC_Challenge_Arenanew_Msg{.feedback = TooLate});
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  // Pay is reached only when the free fights are used up. Without a row for the VIP level there
  // are none.
  if (player.fights >= (vip ? vip->arenaFreeCount : 0) && !Pay(Settings().ticket))
    throw std::runtime_error("the player has no ticket");
  // Has to happen before Note, which adds to the reports and so makes `report` invalid. The
  // revenge is used up whatever the result, but a new defeat brings a new report.
  if (report != player.reports.end()) report->isRevenge = 1;
  ++player.fights;

  int64_t me = Me().id;
  auto team = Duelist::Of(Me(), CommonFormation::ConvertTag(CommonFormation::PVPFormationTag_ArenaNew));
  auto fight = FightFor(*season, me, team, rival, DuelistOf(rival, defence));
  auto points = Note(*season, fight, Me());
  // A rival with an account gets his own report of the same duel. The points aren't changed a
  // second time.
  if (auto* other = AccountOf(rival)) Note(*season, fight, *other);

  constexpr int32_t won = 56;
  std::vector<RewardData> prizes;
  // The cards depend on the points after the duel, including the gain.
  auto cards = ArenaCardRewardTemplateVO::OfPoints(points.myAfterPoint);
  if (fight.IsWonBy(me) && cards) {
    auto card = Draw(cards->cards, [](auto& one) { return one.weight; });
    prizes.push_back({.rewardKind = card.kind, .rewardId = card.id, .rewardCount = Roll(card.least, card.most)});
    // Uses the number rolled above, so that the player gets what he is shown.
    Give({card.kind, card.id, prizes[0].rewardCount});
  }
  Reply(GC_Challenge_Arenanew_Msg{.arenanewRankInfoLowList = points});
  ShowDuel(fight.record, won, prizes);
}
// The points are compared first, and `claimed` is changed only if they suffice. Otherwise a
// request made too early would use up the reward. A second request fails because insert finds the
// row already there.
ON(ArenanewCGMessage::CG_PointReward_Arenanew, SeasonPlayer& player, Shared<SeasonPoints> season, int32_t taskId) {
  Enter(*season, player);
  auto row = ArenaTaskTemplateVODataCenter::GetTemplateVO(taskId);
  if (!row) throw std::invalid_argument("there is no such reward");
  // The player may have lost points meanwhile, or the season has ended.
  if (season->points[Me().id] <= row->taskLevel || !player.claimed.insert(taskId).second)
    return Reply(GC_PointReward_Arenanew_Msg{.feedback = TooLate});
  GiveAndShow(row->rewards);
  Reply(GC_PointReward_Arenanew_Msg{.arenanewTaskBeanList = TasksOf(*season, player)});
}
ON(ArenanewCGMessage::CG_ReportAll_Arenanew, SeasonPlayer& player, const RoleInfoBean& role) {
  // Changes the stored reports themselves, not just the answer.
  for (auto& report : player.reports) report.arenanewBattleInfo.myName = role.name;  // duels use the present name too
  Reply(GC_ReportAll_Arenanew_Msg{.arenanewReportInfoList = player.reports});
}
ON(ArenanewCGMessage::CG_BuyChallange_Arenanew, int32_t count) {
  auto& settings = Settings();
  // The range is checked before Pay, so a refused number costs nothing.
  if (count < 1 || count > 9999 || !Pay({ItemKinds::Diamond, 0, settings.unitPrice}, count))
    return Reply(GC_BuyChallange_Arenanew_Msg{.feedback = -1});
  Give(settings.ticket, count);
  Reply(GC_BuyChallange_Arenanew_Msg{});
}
