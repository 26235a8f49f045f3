/*
 * Answers players about the tournament and lets them act in the stage that is running: challenge
 * rivals, buy challenges, cheer, draw and bet. Handlers that depend on the course of events first
 * call Update on the shared AllStars and then judge the stage, answering TooLate if it has passed.
 * Where counters of the player matter, his record goes through Of, which starts it afresh for a
 * new edition. Groups and knockout show the last edition until the present one has reached them. A
 * bet passes from OpenPairing through checks and payment to Remember, which stores it with the
 * player.
 */
#include <cmath>

#include "pvp/allstar/allstar.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/all_stars.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"

COMES_AT_LOGIN(GC_AllStar_GetStep_Msg);
COMES_UNASKED(GC_Update_AllStarLoseCdTime_Msg);

// The players' requests about the all-star tournament.

namespace {
using Moment = AllStarMoment;

AllStarPlayer& Of(AllStarPlayer& player, const AllStars& all) {
  // A record of another edition loses its counters, rest time and cheers. The bets are carried
  // over, because some may still await their result.
  if (player.edition != all.now.number) player = {.edition = all.now.number, .bets = std::move(player.bets)};
  return player;
}
// Fills a record about a player. The tournament's records share these members.
template <class Record>
Record About(int64_t key, int32_t rank) {
  auto one = DuelistOf(key);
  Record record{.roleKey = key, .name = one.name};
  record.image = one.image;
  record.lv = one.lv;
  record.fightPower = one.Power();
  record.rank = rank;
  // Adorn assigns just those members that the record type has, so this template can serve records
  // of different shapes.
  Adorn(record, key);
  return record;
}
template <class Record>
Record FighterOf(int64_t key) {
  // Key 0 marks a place in the bracket without a player; it yields an empty record.
  if (key == 0) return {};
  auto one = AllStarFighter(key);
  Record record{.roleKey = key};
  record.roleName = one.name;
  record.roleLevel = one.lv;
  record.image = one.image;
  record.headframeId = one.headFrame;
  record.battlevalue = one.Power();
  record.heroInfoList = HeroesOf(one);
  Adorn(record, key);
  // The hero with the highest fightPower represents the player. Among equals the first is taken,
  // and an empty line-up leaves the member as it was.
  if constexpr (requires { record.heroCode; })
    if (auto& heroes = record.heroInfoList; !heroes.empty())
      record.heroCode = std::ranges::max_element(heroes, {}, &ArenaHeroInfo::fightPower)->heroId;
  return record;
}
template <class Record>
std::vector<Record> Ranked(const std::vector<int64_t>& order, size_t most) {
  std::vector<Record> records;
  // The rank is the position in the order: the list is empty for the first player, so he gets 1. A
  // shorter list than `most` is told whole.
  for (int64_t key : order | std::views::take(most))
    records.push_back(About<Record>(key, static_cast<int32_t>(records.size()) + 1));
  return records;
}
void TellStep(AllStars& all) {
  auto moment = MomentOf(all);
  // Nothing is sent while the step is 0, not even to a client that asked for it.
  if (moment.step > 0) Reply(GC_AllStar_GetStep_Msg{.sortId = moment.edition, .stage = moment.step, .countDown = moment.left});
}
}  // namespace

AT_LOGIN(AllStarPlayer& player, Shared<AllStars> all) {
  // Edition number 0 doesn't count as taking part, even if the player's record has the same
  // number.
  bool takesPart = all->now.number > 0 && player.edition == all->now.number;
  // Calculates the tournament, so that prizes won meanwhile are sent even if the player doesn't open it.
  if (takesPart || std::ranges::count(player.bets, AllStarBetLog::Waiting, &AllStarBetLog::resultStatus) > 0) Update(*all);
  TellStep(*all);
}
ON(AllstarCGMessage::CG_AllStar_GetStep, Shared<AllStars> all) { TellStep(*all); }
ON(AllstarCGMessage::CG_AllStar_Entrance, Shared<AllStars> all) {
  Reply(GC_AllStar_Entrance_Msg{.period = MomentOf(*all).Stage()});
}
ON(AllstarCGMessage::CG_AllStar_Rank_List, Shared<AllStars> all) {
  Update(*all);
  constexpr size_t best = 10, every = 32;
  GC_AllStar_Rank_List_Msg told;
  // The present edition comes before the last, and one without places is left out. Each stage has
  // its own order: places, points, finalists and the final order.
  for (auto* edition : {&all->now, &all->last})
    if (!edition->places.empty())
      told.allStarList.push_back({edition->number,
                                  {{AllStarStage::STATUS_TOP10_ING, Ranked<AllStarRankBean>(edition->places, best)},
                                   {AllStarStage::STATUS_TOP32_ING, Ranked<AllStarRankBean>(OrderOf(edition->points), every)},
                                   {AllStarStage::STATUS_TOP16_ING, Ranked<AllStarRankBean>(edition->finalists, every)},
                                   {AllStarStage::STATUS_CHAMPION_ING, Ranked<AllStarRankBean>(edition->FinalOrder(), every)}}});
  Reply(told);
}
ON(AllstarCGMessage::CG_AllStar_EightStrong, Shared<AllStars> all) {
  constexpr size_t best = 8;
  // The stage is that of the running tournament, but the eight players and the sortId below belong
  // to the last one.
  GC_AllStar_EightStrong_Msg told{.stage = Update(*all).step};
  told.sortId = all->last.number;
  for (int64_t key : all->last.FinalOrder() | std::views::take(best)) {
    told.rankList.push_back(FighterOf<AllStarEightStrongBean>(key));
    told.rankList.back().rank = static_cast<int32_t>(told.rankList.size());
  }
  Reply(told);
}

// The first stage. As in the arena, players rise by beating those above them.
namespace {
std::vector<ArenaInfo> Opponents(AllStarEdition& edition) {
  constexpr int ahead = 6, reach = 4;
  int rank = edition.RankOf(Me().id);
  // A set, because several rolls can end at place 1. It also sorts the places, and it contains the
  // player's own.
  std::set<int> places{rank};
  // Each roll covers the next four places ahead. From rank 20 the first finds one of 16 to 19, the
  // second one of 12 to 15; results below 1 become 1.
  for (int i = 0; i < ahead; ++i) places.insert(std::max(rank - Roll(i * reach + 1, (i + 1) * reach), 1));
  // Fills up to seven places from below. At rank 1 all rolls end at 1, so places 2 to 7 are added,
  // or fewer if the table is shorter.
  for (int next = rank + 1; std::ssize(places) <= ahead && next <= std::ssize(edition.places); ++next) places.insert(next);
  std::vector<ArenaInfo> infos;
  for (int place : places) infos.push_back(About<ArenaInfo>(edition.places[static_cast<size_t>(place - 1)], place));
  return infos;
}
// With 5 free challenges, 2 bought and 4 fought, 3 are left. Of resets both counters with a new
// edition.
int32_t ChallengesLeft(const AllStarPlayer& player) { return AllStarRules().arenaFightingTimes + player.bought - player.fought; }
// The condition for listing opponents, challenging and buying challenges; the step alone isn't
// enough, the stage must match too.
bool IsTopTen(const Moment& moment) { return moment.step == Moment::WarmUp && moment.Stage() == AllStarStage::STATUS_TOP10_ING; }
}  // namespace

ON(AllstarCGMessage::CG_Show_AllStar, Shared<AllStars> all, AllStarPlayer& record) {
  auto moment = Update(*all);
  // Comes after Update, so that the record is compared with the edition that Update leaves behind.
  auto& player = Of(record, *all);
  // Begins with IsOver, which the branches below replace before the tournament and during the
  // first stage. Afterwards the player still gets his rank, but no opponents.
  GC_Show_AllStar_Msg told{.period = GC_Show_AllStar_Msg::IsOver,
                           .loseCdTime = std::max<int64_t>(player.restsUntil - Now(), 0),
                           .leftBattleNum = ChallengesLeft(player),
                           .buyNum = player.bought};
  if (moment.step == Moment::Rest) {
    told.period = GC_Show_AllStar_Msg::NotStarted;
    told.periodCountdown = moment.left;
  } else
    told.rank = all->now.RankOf(Me().id);
  if (IsTopTen(moment)) {
    told.period = GC_Show_AllStar_Msg::Runs;
    // The first stage lasts until the second starts. If that is 100 seconds into the step and 40
    // have passed, 60 are left.
    told.periodCountdown = AllStarRules().stageSecondStart * second - moment.since;
    told.arenaInfoList = Opponents(all->now);
  }
  Reply(told);
}
ON(AllstarCGMessage::CG_Update_AllStarList, Shared<AllStars> all) {
  if (!IsTopTen(Update(*all))) return Reply(GC_Update_AllStarList_Msg{.feedback = TooLate});
  Reply(GC_Update_AllStarList_Msg{.arenaInfoList = Opponents(all->now)});
}
ON(AllstarCGMessage::CG_Challenge_AllStar, Shared<AllStars> all, AllStarPlayer& record, int32_t place) {
  auto moment = Update(*all);
  auto& player = Of(record, *all);
  if (!IsTopTen(moment) || Now() < player.restsUntil) return Reply(GC_PVP_Battle_Msg{.feedback = TooLate});
  int32_t rank = all->now.RankOf(Me().id);
  // The player now has the chosen place himself, because the rival who stood there has beaten him.
  if (place == rank) return Reply(GC_PVP_Battle_Msg{.feedback = TooLate});
  auto& places = all->now.places;
  // The place comes from the client and becomes an index below, so it must lie within the table.
  if (place < 1 || place > std::ssize(places)) throw std::invalid_argument("there is nobody to fight");
  if (ChallengesLeft(player) <= 0) throw std::runtime_error("the player has no challenges left");
  // Counted before the fight, so a defeat uses up a challenge and starts the rest as well.
  ++player.fought;
  player.restsUntil = Now() + AllStarRules().arenaFightingCD * second;
  Reply(GC_Update_AllStarLoseCdTime_Msg{.loseCdTime = player.restsUntil - Now()});
  // A reference into the table, so that the swap below changes the ranking itself.
  auto& rival = places[static_cast<size_t>(place - 1)];
  auto fight = Fight(Duelist::Of(Me()), DuelistOf(rival));
  constexpr int32_t won = 1;
  // If rank 9 beats place 4, the two change places and everybody between them stays. A victory
  // over somebody lower changes nothing.
  if (fight.iswin == 1 && place < rank) std::swap(rival, places[static_cast<size_t>(rank - 1)]);
  ShowDuel(fight, won);
}
ON(AllstarCGMessage::CG_AllStar_BuyBattle, Shared<AllStars> all, AllStarPlayer& record) {
  if (!IsTopTen(Update(*all))) return Reply(GC_AllStar_BuyBattle_Msg{.feedback = TooLate});  // the first stage is over
  auto& player = Of(record, *all);
  // The price depends on how many challenges were bought before; without a row for the next
  // purchase there is none to be had.
  auto next = AllStarBuyTemplateVO::OfPurchase(player.bought + 1);
  if (!next) throw std::runtime_error("challenges aren't sold");
  if (!Pay({ItemKinds::Diamond, 0, next->price})) return Reply(GC_AllStar_BuyBattle_Msg{.feedback = TooFewDiamonds});
  // Raised only after the payment, so a refusal doesn't move the player on to the next price.
  ++player.bought;
  Reply(GC_AllStar_BuyBattle_Msg{.leftBattleNum = ChallengesLeft(player), .buyNum = player.bought});
}

// The second stage. Before it begins, the result of the last tournament is shown.
namespace {
// Points exist once the group stage has begun; until then the last edition is shown.
const AllStarEdition& ShownGroups(const AllStars& all) { return all.now.points.empty() ? all.last : all.now; }
bool CanBeCheered(const AllStars& all, const AllStarPlayer& player, int64_t key) {
  // Cheering needs a player of the present group stage, no finalists yet, somebody not cheered
  // before and a cheer left. While the last edition is shown, `now` has no points, so nobody can
  // be cheered.
  return all.now.points.contains(key) && all.now.finalists.empty() && !player.worshipped.contains(key) &&
         std::ssize(player.worshipped) < AllStarRules().inspireTimes;
}
void TellStandings(const AllStars& all, const AllStarPlayer& player) {
  auto& edition = ShownGroups(all);
  auto order = OrderOf(edition.points);
  GC_AllStar_War_Info_Msg told{.worshipNum = static_cast<int32_t>(player.worshipped.size()),
                               .allStarWarInfoList = Ranked<AllStarWarInfoBean>(order, order.size())};
  for (auto& one : told.allStarWarInfoList) {
    int fought = 0, won = 0;
    for (auto& log : edition.groupFights)
      if (one.roleKey == log.roleKey || one.roleKey == log.targetRoleKey) {
        ++fought;
        // With a result of 1 the entry adds a victory for roleKey and none for targetRoleKey; with
        // 0 it is the other way round.
        won += (log.result != 0) == (one.roleKey == log.roleKey);
      }
    auto worships = edition.worships.find(one.roleKey);
    one.score = edition.points.at(one.roleKey);
    // Inverted: the status is set when this player can't cheer for him, whatever the reason.
    one.worshipStatus = !CanBeCheered(all, player, one.roleKey);
    // A whole percentage, rounded down: 2 of 3 gives 66. The minimum of 1 avoids a division by
    // zero before the first fight, when the rate is 0.
    one.winRate = std::to_string(won * 100 / std::max(fought, 1));
    one.attackAdd = std::to_string(worships == edition.worships.end() ? 0 : worships->second * AllStarRules().inspireRatio);
  }
  Reply(told);
}
}  // namespace

ON(AllstarCGMessage::CG_AllStar_War_Info, Shared<AllStars> all, AllStarPlayer& player) {
  Update(*all);
  TellStandings(*all, Of(player, *all));
}
ON(AllstarCGMessage::CG_AllStar_Worship, Shared<AllStars> all, AllStarPlayer& record, int64_t key) {
  Update(*all);
  auto& player = Of(record, *all);
  if (!CanBeCheered(*all, player, key))  // the stage may have ended while the player looked at it
    return Reply(GC_AllStar_Worship_Msg{.feedback = TooLate});
  // Recorded twice: here to limit the player's cheers, and in the edition to add up what the
  // cheered player receives.
  player.worshipped.insert(key);
  ++all->now.worships[key];
  Reply(GC_AllStar_Worship_Msg{});
}
ON(AllstarCGMessage::CG_AllStar_SelfWar, Shared<AllStars> all) {
  auto moment = Update(*all);
  int64_t me = Me().id;
  auto& edition = ShownGroups(*all);
  // These values remain if the player isn't in the groups or no round is left to wait for.
  GC_AllStar_SelfWar_Msg told{.period = GC_AllStar_SelfWar_Msg::IsOver, .countdown = -1};
  for (auto& log : edition.groupFights)
    if (me == log.roleKey || me == log.targetRoleKey) told.warLogList.push_back(log);
  auto points = edition.points.find(me);
  if (points == edition.points.end()) return Reply(told);
  told.score = points->second;
  // Negative if he has fallen below the points everybody starts with.
  told.riseScore = points->second - AllStarRules().selectInitialScore;
  if (moment.Stage() == AllStarStage::STATUS_TOP32_ING && edition.RoundsFought() < AllStarRules().selectFightingTimes) {
    // The position within the current round. If the stage began at 1000 seconds, a round takes 300
    // and 1700 have passed, then 700 % 300 gives 100.
    int64_t inRound = (moment.since - AllStarRules().stageSecondStart * second) % GroupRoundLength(), ends = 0;
    // Walks through the parts of a round until one ends after the present moment. With parts of
    // 60, 30 and 210 seconds and 75 gone, the second part ends at 90, so the period rises by two
    // and 15 seconds remain.
    for (int length :
         {AllStarRules().selectRelevancyTime, AllStarRules().selectWaitFightingTime, AllStarRules().selectFightingTime}) {
      ++told.period;
      ends += length * second;
      if (ends > inRound) break;
    }
    auto other = About<ArenaInfo>(edition.OpponentOf(me), 0);
    told.countdown = ends - inRound;
    told.uid = other.roleKey;
    told.name = other.name;
    told.image = other.image;
    told.fightPower = other.fightPower;
    // The opponent must have points in the same edition, since at() throws otherwise.
    told.targetScore = edition.points.at(told.uid);
  }
  Reply(told);
}

// The knockout stage. Before it begins, the result of the last tournament is shown.
static const AllStarEdition& ShownKnockout(const AllStars& all, const Moment& moment) {
  return moment.Round() > 0 ? all.now : all.last;
}

ON(AllstarCGMessage::CG_AllStar_ChampionGame, Shared<AllStars> all) {
  // Stands in for the round when none is running. Rounds 1 to 4 are then below it, so their
  // winners are told.
  constexpr int over = 5;
  auto moment = Update(*all);
  auto& edition = ShownKnockout(*all, moment);
  // Phases are compared by order: bets come before FirstFight, the single fights follow, and
  // Results ends the round. The number of the fight is the distance from Bets, held between 0 and
  // 3.
  int phase = moment.GetPhase();
  GC_AllStar_ChampionGame_Msg told{.championStatus = phase < Moment::FirstFight ? GC_AllStar_ChampionGame_Msg::BeforeFights
                                                     : phase < Moment::Results  ? GC_AllStar_ChampionGame_Msg::Fights
                                                                                : GC_AllStar_ChampionGame_Msg::RoundOver,
                                   .curRound = moment.Round() > 0 ? moment.Round() : over,
                                   .championBttleNum = std::clamp<int>(phase - Moment::Bets, 0, 3),
                                   .battleCountdown = moment.left,
                                   .isDraw = moment.step == Moment::FirstRound && edition.MayDraw(Me().id),
                                   .stage = moment.step};
  for (auto& [group, pairing] : edition.bracket) {
    int round = AllStarPairing::RoundOf(group);
    // In the running round the winner stays 0 until Results, so the reply doesn't give away the
    // outcome while the fights are being shown.
    bool isTold = round < told.curRound || phase == Moment::Results;
    auto home = FighterOf<AllStarRoleInfo>(pairing.home), guest = FighterOf<AllStarRoleInfo>(pairing.guest);
    told.championGameList.push_back(
        {.round = round, .group = group, .winuid = isTold ? pairing.winner : 0, .allStarRoleList = {home, guest}});
  }
  Reply(told);
}
ON(AllstarCGMessage::CG_AllStar_Draw, Shared<AllStars> all) {
  auto moment = Update(*all);
  // The same condition as for isDraw above, tested again because the round may have moved on since
  // the client was told.
  if (moment.step != Moment::FirstRound || !all->now.MayDraw(Me().id)) return Reply(GC_AllStar_Draw_Msg{.feedback = TooLate});
  Reply(GC_AllStar_Draw_Msg{.location = all->now.Draw(Me().id)});
}
ON(AllstarCGMessage::CG_AllStar_GroupLog, Shared<AllStars> all, int32_t group) {
  auto moment = Update(*all);
  auto& edition = ShownKnockout(*all, moment);
  auto& pairing = edition.bracket.at(group);
  auto home = FighterOf<AllStarRoleInfo>(pairing.home), guest = FighterOf<AllStarRoleInfo>(pairing.guest);
  // In the running round a fight is revealed once the next phase begins: none during FirstFight,
  // one in the phase after it. The minimum matters when a pairing needed fewer fights than there
  // are phases.
  auto told = pairing.fights.size();
  if (AllStarPairing::RoundOf(group) == moment.Round())  // only rounds that are over
    told = std::min(told, static_cast<size_t>(std::max(moment.GetPhase() - Moment::FirstFight, 0)));
  GC_AllStar_GroupLog_Msg log;
  for (auto& fight : pairing.fights | std::views::take(told)) {
    // Filled by position, so the order of the record's first members matters here.
    WarLogBean one{home.roleKey, home.roleName, home.image, home.roleLevel, 0, home.battlevalue, edition.points.at(home.roleKey)};
    one.targetRoleKey = guest.roleKey;
    one.targetName = guest.roleName;
    one.targetImage = guest.image;
    one.targetLv = guest.roleLevel;
    one.targetFightPower = guest.battlevalue;
    one.targetScore = edition.points.at(guest.roleKey);
    one.result = !fight.isHomes;
    one.logId = fight.duel;
    one.round = static_cast<int32_t>(log.warLogList.size()) + 1;
    log.warLogList.push_back(one);
  }
  Reply(log);
}

// Bets.
namespace {
// The pairing with its players as the asking player sees them: some are shown the other way round (`locationSwitching`).
std::optional<AllStarPairing> OpenPairing(AllStars& all, int32_t group, int64_t shownAsGuest) {
  auto moment = Update(all);
  bool isOpen = moment.GetPhase() < Moment::FirstFight && AllStarPairing::RoundOf(group) == moment.Round();
  auto found = all.now.bracket.find(group);
  if (!isOpen || found == all.now.bracket.end() || found->second.home == 0 || found->second.guest == 0) return {};
  // A copy, so that turning the sides round for one player leaves the shared bracket alone. From
  // here on home and guest mean what he sees.
  auto pairing = found->second;
  if (shownAsGuest == pairing.home) std::swap(pairing.home, pairing.guest);
  return pairing;
}
bool IsOn(const AllStarBetLog& bet, const AllStarPairing& pairing) {
  // The order of the two players is ignored, so a bet stored with the sides switched still
  // matches. Decided bets don't count, even if the same two meet again.
  return bet.resultStatus == AllStarBetLog::Waiting &&
         std::minmax(bet.homeRoleKey, bet.guestRoleKey) == std::minmax(pairing.home, pairing.guest);
}
const AllStarBetLog* BetOn(const AllStarPlayer& player, const AllStarPairing& pairing) {
  // Odds of 0 mark a bet with a fixed stake. The returned pointer lasts until the player's bets
  // change.
  auto bet = std::ranges::find_if(player.bets, [&](auto& one) { return one.odds == 0 && IsOn(one, pairing); });
  return bet == player.bets.end() ? nullptr : &*bet;
}

// Bets of any amount on the winner or the score. They have odds, in contrast to the bets with a fixed stake.
enum { OnTheWinner, OnTheScore };
// Begins at 1, because a request with a result of 0 is taken for a bet with a fixed stake.
enum { HomeWins = 1, GuestWins };
struct Odds {
  // The home player's odds come first, then the guest's; neither is below 10000.
  std::array<int32_t, 2> winner;
  std::vector<int32_t> scores;  // for the rows of AllStarScoreTemplateVO
};
Odds OddsOf(const AllStarPairing& pairing) {
  constexpr double even = 10000, most = 20 * even;
  auto home = static_cast<double>(AllStarFighter(pairing.home).Power()),
       guest = static_cast<double>(AllStarFighter(pairing.guest).Power());
  // With powers 300 and 100 the chances are 0.75 and 0.25, which gives 15000 for home and 25000
  // for guest. The minimum of 1 prevents a division by zero.
  double isHomes = home / std::max(home + guest, 1.0), isGuests = 1 - isHomes;  // the chances of winning a single fight
  Odds odds{.winner = {static_cast<int32_t>(even + 2 * even * isGuests), static_cast<int32_t>(even + 2 * even * isHomes)}};
  for (auto* row : AllStarScoreTemplateVODataCenter::Rows()) {
    // Number of possible orders of the fights; the pairing's winner always wins the last one.
    int orders = row->scoreLeft > 0 && row->scoreRight > 0 ? 2 : 1;
    // With those chances a 2:1 has 2 * 0.5625 * 0.25 = 0.28125, hence odds of 35555. The floor of
    // 0.001 guards the division, and the limits keep the odds between 10000 and 200000.
    double chance = orders * std::pow(isHomes, row->scoreLeft) * std::pow(isGuests, row->scoreRight);
    odds.scores.push_back(static_cast<int32_t>(std::clamp(even / std::max(chance, 0.001), even, most)));
  }
  return odds;
}
AllStarBetInfo OutcomeOf(const AllStarBetLog& bet) {
  // Translates a stored bet back into the type and result of a request, so that both can be
  // compared and added up.
  int32_t winner = bet.betUid == bet.homeRoleKey ? HomeWins : GuestWins;
  bool isOnScore = bet.scoreBetId > 0;
  return {
      .betType = isOnScore ? OnTheScore : OnTheWinner, .betResult = isOnScore ? bet.scoreBetId : winner, .betNum = bet.betNum};
}
// Pays with vouchers first, and with diamonds for the rest.
bool PayNotes(int32_t count) {
  // Tries ever fewer vouchers until the payment succeeds. With a count of 10 and 4 vouchers, 4 are
  // taken and 6 diamonds are due.
  RewardSlot vouchers{ItemKinds::NormalItem, AllStarRules().voucherID, count};
  while (vouchers.count > 0 && !Pay(vouchers)) --vouchers.count;
  if (vouchers.count == count || Pay({ItemKinds::Diamond, 0, count - vouchers.count})) return true;
  // The diamonds were refused, so the vouchers already taken go back.
  if (vouchers.count > 0) Give(vouchers);
  return false;
}
void Remember(AllStarPlayer& player, AllStarBetLog bet, const AllStarPairing& pairing) {
  constexpr size_t remembered = 30;
  // The names, levels and powers are stored as they are now, so the log keeps showing the players
  // as they were when the bet was made.
  auto home = FighterOf<AllStarRoleInfo>(pairing.home), guest = FighterOf<AllStarRoleInfo>(pairing.guest);
  bet.time = Now();
  bet.homeRoleKey = home.roleKey;
  bet.homeName = home.roleName;
  bet.homeImage = home.image;
  bet.homeLv = home.roleLevel;
  bet.homeHeadframeId = home.headframeId;
  bet.homeFightPower = home.battlevalue;
  bet.guestRoleKey = guest.roleKey;
  bet.guestName = guest.roleName;
  bet.guestImage = guest.image;
  bet.guestLv = guest.roleLevel;
  bet.guestHeadframeId = guest.headframeId;
  bet.guesFightPower = guest.battlevalue;
  auto& bets = player.bets;
  bets.push_back(bet);
  // Bets that haven't been decided must be kept.
  auto isOver = [](auto& one) { return one.resultStatus != AllStarBetLog::Waiting; };
  // Drops the oldest decided bet until 30 remain, and searches again each time because erasing
  // invalidates the iterator. If more than 30 are undecided, the list stays longer.
  for (auto old = std::ranges::find_if(bets, isOver); bets.size() > remembered && old != bets.end();
       old = std::ranges::find_if(bets, isOver))
    bets.erase(old);
}
void BetOnOutcome(AllStarPlayer& player, const AllStarPairing& pairing, int32_t round, int32_t type, int32_t result,
                  int32_t count) {
  // Calculated from the present powers and stored with the bet, so later changes of power don't
  // alter it.
  auto odds = OddsOf(pairing);
  auto score = AllStarScoreTemplateVODataCenter::GetTemplateVO(type == OnTheScore ? result : 0);
  if (type == OnTheScore ? !score : result != HomeWins && result != GuestWins)
    throw std::invalid_argument("there is no such outcome");
  // A bet on a score also names a winner: the side that leads in its row.
  bool isHomes = score ? score->scoreLeft > score->scoreRight : result == HomeWins;
  int32_t before = 0;
  for (auto& bet : player.bets)
    if (auto on = OutcomeOf(bet); bet.odds > 0 && IsOn(bet, pairing) && on.betType == type && on.betResult == result)
      before += bet.betNum;
  // If 70 of a total of 100 are already on this outcome, at most 30 more are accepted. Subtracting
  // instead of adding keeps a huge count from overflowing.
  if (count <= 0 || count > AllStarRules().maxNote || count > AllStarRules().maxNoteOnce - before)
    throw std::invalid_argument("so much can't be bet");
  if (!PayNotes(count)) return Reply(GC_AllStar_Bet_Msg{.feedback = TooFewDiamonds});
  // Score odds are stored in the order of the rows, so row ID 1 must be the first, at index 0.
  Remember(player,
           {.period = round,
            .betType = static_cast<int32_t>(AllStarBet::Item),
            .betUid = isHomes ? pairing.home : pairing.guest,
            .scoreBetId = score ? score->ID : 0,
            .betNum = count,
            .odds = score ? odds.scores.at(static_cast<size_t>(score->ID) - 1) : odds.winner.at(isHomes ? 0 : 1)},
           pairing);
  Reply(GC_AllStar_Bet_Msg{});
}
}  // namespace

ON(AllstarCGMessage::CG_AllStar_BetInfo, Shared<AllStars> all, AllStarPlayer& player, int32_t period, int32_t group, int32_t,
   int64_t, int64_t guest) {
  auto open = OpenPairing(*all, group, guest);
  if (!open) return Reply(GC_AllStar_BetInfo_Msg{.feedback = TooLate});
  auto& pairing = *open;
  // The first entry of the reply describes the bet with a fixed stake, or just the pairing if
  // there is none.
  AllStarBetInfo info{.period = period,
                      .groupId = group,
                      .homeUid = pairing.home,
                      .homePowerValue = AllStarFighter(pairing.home).Power(),
                      .guestPowerValue = AllStarFighter(pairing.guest).Power()};
  if (auto* bet = BetOn(player, pairing)) {
    // homeUid becomes the player he has bet on, so the powers are switched along with it if that
    // is the guest.
    if (bet->betUid != pairing.home) std::swap(info.homePowerValue, info.guestPowerValue);
    info.homeUid = bet->betUid;
    info.betType = bet->betType;
    info.betNum = 1;
  }
  auto odds = OddsOf(pairing);
  GC_AllStar_BetInfo_Msg reply{
      .winOdds = odds.winner[0], .loseOdds = odds.winner[1], .scoreOdds = odds.scores, .betInfoList = {info}};
  auto& told = reply.betInfoList;
  for (auto& bet : player.bets) {  // adds up the bets on each result, because the limit applies to their sum
    if (bet.odds == 0 || !IsOn(bet, pairing)) continue;
    auto on = OutcomeOf(bet);
    // Bets of 10 and 15 on the same result become one entry of 25.
    auto same = std::ranges::find_if(told, [&](auto& one) { return one.betType == on.betType && one.betResult == on.betResult; });
    if (same == told.end())
      told.push_back(on);
    else
      same->betNum += on.betNum;
  }
  Reply(std::move(reply));
}
ON(AllstarCGMessage::CG_AllStar_Bet, Shared<AllStars> all, AllStarPlayer& player, int32_t, int32_t group, int32_t, int64_t on,
   int64_t guest, int32_t type, int32_t result, int32_t count) {
  auto open = OpenPairing(*all, group, guest);
  if (!open) return Reply(GC_AllStar_Bet_Msg{.feedback = TooLate});
  auto& pairing = *open;
  int round = AllStarPairing::RoundOf(group);
  // A positive result means a bet of any amount; everything below handles the fixed stakes.
  if (result > 0) return BetOnOutcome(player, pairing, round, type, result, count);
  auto row = AllstarBettingTemplateVODataCenter::First(
      [&](auto& one) { return one.BettingRotation == round && one.bettingType == type; });
  // One bet with a fixed stake is allowed per undecided pairing, and it must be on one of its two
  // players.
  if (!row || BetOn(player, pairing) || (on != pairing.home && on != pairing.guest))
    throw std::invalid_argument("there is no such bet");
  bool isGold = type == static_cast<int32_t>(AllStarBet::Gold);
  RewardSlot stake{isGold ? ItemKinds::Silver : ItemKinds::NormalItem, isGold ? 0 : AllStarRules().guessItemId, row->bettingNum};
  // The two feedback codes tell the client which kind of stake was lacking.
  if (!Pay(stake)) return Reply(GC_AllStar_Bet_Msg{.feedback = isGold ? -2 : -4});
  // Sets no odds, and BetOn later recognises the bet by that.
  Remember(player, {.period = round, .betType = type, .betUid = on, .betNum = row->bettingNum}, pairing);
  Reply(GC_AllStar_Bet_Msg{});
}
ON(AllstarCGMessage::CG_AllStar_BetLog, Shared<AllStars> all, AllStarPlayer& player) {
  Update(*all);
  Reply(GC_AllStar_BetLog_Msg{.betLogList = player.bets});
}
