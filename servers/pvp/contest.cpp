/*
 * Plays a daily tournament as a timetable of steps: the field is filled, pairing rounds award
 * points, the best eight go through knockout rounds, and prizes follow. No timer runs here;
 * FollowClock catches up on the steps that have come due, and Take carries them out on the shared
 * DailyContest. A handler that works with the day's state therefore calls Enter first, which also
 * empties the player's own ContestPlayer when the date has changed. Later steps build on what
 * earlier ones left behind, including the sorted order of the entrants, so the steps can't be
 * rearranged freely.
 */
#include "servers/pvp/contest.h"

#include "core/time.h"
#include "pvp/contest/contest.h"
#include "pvp/contest/contest_messages.h"
#include "servers/club/clubs.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/favourites.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

COMES_UNASKED(GC_TopOne_Info_Msg);

// The daily contest. Each request first calculates the contest up to now. Residents take part automatically, and computer players
// fill the free places.

namespace {
using enum EmCompetitionStatus;
using Info = ContestBattleInfo;
using Entrant = DailyContest::Entrant;
// Eight seats need three knockout rounds, 8 to 4 to 2 to 1, and the seating table in SeatTheBest
// is written for eight. All auditions together bring at most 8 points, less than the 10 for one
// knockout victory; Honour relies on that to find the champion.
constexpr int32_t teams = 4, seats = 8, auditions = 8, knockouts = 3;

// Counts for `date` alone. Enter replaces it at the first request of a new day; until then it can
// hold bets and claims from an older contest, so Honour and SendUnclaimed compare the date before
// they use them.
struct ContestPlayer {  // for one day
  int64_t date = 0;
  int64_t cheered = 0;
  std::vector<ContestBetting> bets;
  std::set<int32_t> claimed;  // rows of CompetitionRewardTemplateVO
  int32_t Bets() const {
    int32_t all = 0;
    for (auto& bet : bets) all += bet.bettingCount;
    return all;
  }
};
struct ContestScores {
  std::map<int64_t, int64_t> all;  // points of all days
};
const CompetitionConstantsTemplateVO& ContestRules() { return *CompetitionConstantsTemplateVODataCenter::GetTemplateVO(1, true); }

struct Step {
  int64_t at = 0;  // milliseconds since midnight
  EmCompetitionStatus status = NONE;
  int32_t stage = 0, round = 0;
};
// Lists the steps in the order in which FollowClock takes them. It stops at the first step that is
// still to come, so the times in the rules must rise along the list, or a late step would hold
// back the ones after it.
std::vector<Step> Schedule() {
  auto& rules = ContestRules();
  std::vector<Step> steps{{rules.signupStart, CONTEST_STATUS_SIGNUP},
                          {rules.signupEnd, CONTEST_STATUS_SIGNUP_END, Info::Audition}};
  auto add = [&](int64_t from, int32_t rounds, Info::Stage stage, EmCompetitionStatus begins, EmCompetitionStatus ends) {
    // The fights of a round are decided in the middle of its time. With a start at 36,000,000 and
    // a roundTime of 600,000, round 2 begins at 36,600,000 and its fights end at 36,900,000.
    for (int32_t round = 1; round <= rounds; ++round, from += rules.roundTime) {
      steps.push_back({from, begins, stage, round});
      steps.push_back({from + rules.roundTime / 2, ends, stage, round});
    }
  };
  add(rules.auditionStart, auditions, Info::Audition, CONTEST_STATUS_AUDITION_START_BATTLE, CONTEST_STATUS_AUDITION_END_BATTLE);
  steps.push_back({rules.auditionEnd, CONTEST_STATUS_AUDITION_ALLBATTLE_END, Info::Audition, auditions});
  steps.push_back({rules.bettingStart, CONTEST_STATUS_BETTING_BUFF, Info::Knockout});
  add(rules.startOfTheFinal, knockouts, Info::Knockout, CONTEST_STATUS_ELIMINATE_START_BATTLE,
      CONTEST_STATUS_ELIMINATE_END_BATTLE);
  steps.push_back({rules.endOfTheFinal, CONTEST_STATUS_ELIMINATE_END, Info::Knockout, knockouts});
  steps.push_back({rules.endOfTheFinal + rules.delay, CONTEST_STATUS_BEGIN_SETTLEMENT});
  return steps;
}

// Null if the key doesn't take part. The pointer leads into the vector, so don't keep it across a
// push_back or a sort of the entrants.
Entrant* Find(DailyContest::Day& day, int64_t key) {
  auto one = std::ranges::find(day.entrants, key, &Entrant::key);
  return one == day.entrants.end() ? nullptr : &*one;
}
template <class Call>
void EachAccount(Call call) {
  for (auto& [id, player] : Players())
    if (!LivesHere(player)) call(player);
}

int32_t DrawBuff() {
  return Draw(CompetitionBuffTemplateVODataCenter::Rows(), [](auto* row) { return row->weight; })->ID;
}
// The buff changes a copy, so it lasts for one fight. buffId is a share of the attack in
// ten-thousandths, and libraryId makes it a gain or a loss: an attack of 2000 with a buffId of 500
// becomes 2100 or 1900.
Duelist FighterOf(const Entrant& entrant) {
  auto fighter = DuelistOf(entrant.key);
  constexpr int helps = 1;
  if (auto buff = entrant.buff > 0 ? CompetitionBuffTemplateVODataCenter::GetTemplateVO(entrant.buff) : nullptr)
    for (auto& hero : fighter.heroes) hero.attack += hero.attack * buff->buffId / 10000 * (buff->libraryId == helps ? 1 : -1);
  return fighter;
}

// Two computer players who are about as strong as the best resident. Others are chosen each day.
std::vector<int32_t> EqualsOf(const Duelist& best) {
  constexpr size_t guests = 2;
  constexpr int least = 110, most = 125;  // in percent of his power; above 100, because they wear less equipment
  std::vector<int32_t> equals, chosen;
  for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows()) {
    // Power is multiplied by 100 to compare it with percentages in whole numbers. If the best
    // resident has 2000, computer players from 2200 to 2500 are candidates.
    int64_t power = DuelistOf(SeasonRobot(robot->ID)).Power() * 100;
    if (best.Power() * least <= power && power <= best.Power() * most) equals.push_back(robot->ID);
  }
  while (chosen.size() < guests && !equals.empty()) {
    auto one = equals.begin() + Roll(0, static_cast<int>(equals.size()) - 1);
    chosen.push_back(*one);
    equals.erase(one);
  }
  return chosen;
}
// Enters the participants. The strongest resident stays away: he would beat all computer players and win each day, so betting on
// him would be free of risk.
void FillField(DailyContest::Day& today) {
  // A multimap, because residents of equal power must all stay in the list. The strongest comes
  // first and is taken out below; the next one is then the measure for EqualsOf.
  std::multimap<int64_t, int32_t, std::greater<>> living;  // by power
  for (auto& [id, player] : Players())
    if (LivesHere(player)) living.emplace(DuelistOf(id).Power(), player.id);
  if (!living.empty()) living.erase(living.begin());
  for (auto& [power, id] : living) today.entrants.push_back({.key = id, .team = id % teams + 1});

  auto join = [&](int32_t robot) { today.entrants.push_back({.key = SeasonRobot(robot), .team = robot % teams + 1}); };
  if (!living.empty()) std::ranges::for_each(EqualsOf(DuelistOf(living.begin()->second)), join);
  // Fills the field to one more than satisfyCount: with 16, a robot still joins at 16 entrants,
  // and the loop adds nobody at 17. A field that is already larger gets no more.
  for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows() | std::views::reverse)  // weakest first
    // Their number is odd, so that the first player who signs up has an opponent.
    if (std::ssize(today.entrants) <= ContestRules().satisfyCount) join(robot->ID);
}
// Adds an undecided fight, which FightOut settles later. `sides` holds two keys, or one if there
// is no opponent. As accounts move to the front, the first side alone tells whether a real player
// takes part.
void Meet(DailyContest::Day& today, int32_t stage, int32_t round, int32_t group, std::vector<int64_t> sides) {
  std::ranges::stable_partition(sides, AccountOf);  // in a replay the player stands on the left
  today.fights.push_back({.stage = stage, .round = round, .group = group, .sides = std::move(sides)});
}
bool IsIn(const DailyContest::Fight& fight, int64_t key) { return std::ranges::count(fight.sides, key) > 0; }
// Pairs players with the same number of victories. If two have met before, they swap opponents with the nearest suitable pair.
void PairUp(DailyContest::Day& today, int32_t round) {
  std::ranges::stable_sort(today.entrants, std::greater<>(), &Entrant::points);
  std::vector<int64_t> order;
  for (auto& one : today.entrants) order.push_back(one.key);
  // Takes positions in `order`, not keys. After a swap the same question is about the new
  // opponent, which is how the search below ends once it has succeeded.
  auto haveMet = [&](size_t one, size_t other) {
    return std::ranges::any_of(today.fights, [&](auto& fight) { return IsIn(fight, order[one]) && IsIn(fight, order[other]); });
  };
  // Positions 0 and 1, 2 and 3 and so on are pairs, and i is the second of a pair. Steps of 2 lead
  // to the second of another pair: for i = 5, positions 7 and 3, then 9 and 1. Where no pair lies
  // above, order.size() is used, because i - away would wrap around. If no swap gives both pairs
  // new opponents, the two meet again.
  for (size_t i = 1; i < order.size(); i += 2)
    for (size_t away = 2; away < order.size() && haveMet(i - 1, i); away += 2)
      for (size_t other : {i + away, i >= away ? i - away : order.size()})
        if (other < order.size() && !haveMet(i - 1, other) && !haveMet(other - 1, i)) {
          std::swap(order[i], order[other]);
          break;
        }
  // In an odd field the last player gets a fight with a single side. The swaps touch odd positions
  // alone, so this falls to the one sorted last.
  for (size_t i = 0; i < order.size(); i += 2)
    Meet(today, Info::Audition, round, 0, {order.begin() + i, order.begin() + std::min(i + 2, order.size())});
}
// Needs at least eight entrants, otherwise at() throws. The sorted order lasts until the final is
// over, and BetForOthers uses it: the first eight entrants are the seated ones.
void SeatTheBest(DailyContest::Day& today) {
  std::ranges::stable_sort(today.entrants, std::greater<>(), &Entrant::points);
  // Places from 0, by seat. Counted from 1, the first round is 1 against 8, 4 against 5, 2 against
  // 7 and 3 against 6. If the better players win, 1 then meets 4, and 2 meets 3.
  constexpr size_t order[seats] = {0, 7, 3, 4, 1, 6, 2, 5};  // so that the two best players can only meet in the final
  for (int32_t seat = 1; seat <= seats; seat += 2) {
    auto &one = today.entrants.at(order[seat - 1]), &other = today.entrants.at(order[seat]);
    one.seat = seat;
    other.seat = seat + 1;
    Meet(today, Info::Knockout, 1, seat / 2 + 1, {one.key, other.key});
  }
}
void FightOut(DailyContest::Day& today, int32_t stage, int32_t round) {
  for (auto& fight : today.fights) {
    if (fight.stage != stage || fight.round != round || fight.winner != 0) continue;
    // This stands if there is no opponent or the first side wins. When both teams fall, iswin
    // isn't 1, and the second side goes on.
    fight.winner = fight.sides[0];
    if (fight.sides.size() > 1) {
      auto record = Fight(FighterOf(*Find(today, fight.sides[0])), FighterOf(*Find(today, fight.sides[1])));
      if (record.iswin != 1) fight.winner = fight.sides[1];
      // Knockout fights and those with a real player keep a record. For the other auditions it
      // stays 0, which RewardOf takes as no reward. Testing side 0 is enough, because Meet has put
      // accounts first.
      if (stage == Info::Knockout || AccountOf(fight.sides[0])) fight.record = Shared<PublicDuels>()->Keep(record);
    }
    Find(today, fight.winner)->points += stage == Info::Knockout ? 10 : 1;
  }
}
void MeetNext(DailyContest::Day& today, int32_t round) {
  // Copies, because Meet appends to today.fights and could invalidate references into it. Four
  // fights lead to two, two to one, and the final to none, as it has no neighbour to pair with.
  std::vector<DailyContest::Fight> won;
  for (auto& fight : today.fights)
    if (fight.stage == Info::Knockout && fight.round == round) won.push_back(fight);
  // Neighbouring winners meet, and the first fight's group gives the new one: groups 1 and 3
  // become SemiFinals + 0 and SemiFinals + 1.
  for (size_t i = 0; i + 1 < won.size(); i += 2)
    Meet(today, Info::Knockout, round + 1, Info::SemiFinals + won[i].group / 2, {won[i].winner, won[i + 1].winner});
}

// The reward of a player for a fight. Empty if it isn't decided yet, or if he had no opponent.
Row<CompetitionRewardTemplateVO> RewardOf(const DailyContest::Fight& fight, int64_t key) {
  if (fight.record == 0) return {};
  return CompetitionRewardTemplateVODataCenter::First([&](auto& row) {
    return row.comType == fight.stage && row.comFrequency == fight.round && row.comResult == (fight.winner == key);
  });
}

void SendContestPrize(Player& player, const char* text, std::vector<std::string> about, const auto& prize) {
  SendMail(
      player,
      {.title = "Mail_Contest_Title", .content = text, .contentParamList = std::move(about), .rewardDataList = Rewards(prize)});
}
// The sort ranks by how far a player came: the champion has at least 30 points, the other finalist
// 20, the beaten semi-finalists 10, and everybody else at most 8. The settlement copies this order
// to `last`, whose first three entrants are then shown as the best.
void Honour(DailyContest& contest) {
  auto& today = contest.today;
  std::ranges::stable_sort(today.entrants, std::greater<>(), &Entrant::points);
  Shared<ContestScores> scores;
  int32_t rank = 0;
  for (auto& one : today.entrants) {
    ++rank;
    scores->all[one.key] += one.points;
    if (one.key >= firstRobot) continue;
    auto& player = Players().at(static_cast<int32_t>(one.key));
    // Takes the first row whose limit isn't below the rank, so the rows must be sorted by
    // lowerLimit. With limits of 1, 3 and 10, rank 2 gets the row with 3, and rank 11 gets
    // nothing.
    auto prize = CompetitionRankRewardTemplateVODataCenter::First([&](auto& row) { return rank <= row.lowerLimit; });
    if (prize && !LivesHere(player)) SendContestPrize(player, "Mail_Contest_Rank", {std::to_string(rank)}, prize->items);
  }
  int64_t champion = contest.champion = today.entrants.at(0).key;
  auto name = DuelistOf(champion).name;
  EachAccount([&](Player& player) {
    player.Send(GC_TopOne_Info_Msg{.topOne = name});
    auto& own = player.Get<ContestPlayer>();
    for (auto& bet : own.bets)
      if (own.date == today.date && bet.bettingUid == champion)
        if (auto win = CompetitionbettingTemplateVODataCenter::First([&](auto& row) { return row.bettingType == bet.bettype; }))
          SendContestPrize(player, "Mail_Contest_Bet", {name}, std::array{Times(win->item, bet.bettingCount * win->bonusTimes)});
  });
}

// Residents bet as often as allowed, on different fighters each day.
void BetForOthers(DailyContest::Day& today) {
  for (auto& [id, player] : Players())
    for (int32_t bet = 0; LivesHere(player) && bet < ContestRules().bettingTimes; ++bet)
      ++today.entrants.at(FavouriteOf(id + today.date + bet, seats)).bets;
}
// Residents worship one of the three best players.
void CheerForOthers(DailyContest::Day& last) {
  constexpr int best = 3;
  for (auto& [id, player] : Players())
    if (LivesHere(player)) ++last.entrants.at(FavouriteOf(id + last.date, best)).cheers;
}

// Sends rewards that players haven't taken.
void SendUnclaimed(const DailyContest::Day& past) {
  // Runs when a day is finished, before `today` is replaced. The rows carry no date, so without
  // comparing it a claim from another contest would cost the player this reward.
  EachAccount([&](Player& player) {
    auto& own = player.Get<ContestPlayer>();
    Rewards left;
    for (auto& fight : past.fights) {
      auto reward = IsIn(fight, player.id) ? RewardOf(fight, player.id) : nullptr;
      bool isClaimed = reward && own.date == past.date && own.claimed.contains(reward->comRewardID);
      if (reward && !isClaimed) left.AddItem(reward->reward.kind, reward->reward.id, reward->reward.count);
    }
    if (!left.empty()) SendContestPrize(player, "Mail_Contest_Left", {}, left);
  });
}

void Take(DailyContest& contest, const Step& step) {
  auto& today = contest.today;
  switch (step.status) {
    case CONTEST_STATUS_SIGNUP:
      return FillField(today);
    case CONTEST_STATUS_AUDITION_START_BATTLE:
      return PairUp(today, step.round);
    case CONTEST_STATUS_AUDITION_END_BATTLE:
      return FightOut(today, step.stage, step.round);
    case CONTEST_STATUS_AUDITION_ALLBATTLE_END:
      return SeatTheBest(today);
    case CONTEST_STATUS_BETTING_BUFF:
      // Seated entrants without an account draw at once. A player draws for himself with
      // CG_Select_Buff during this phase, and fights without a buff if he doesn't.
      for (auto& one : today.entrants)
        if (one.seat > 0 && !AccountOf(one.key)) one.buff = DrawBuff();
      return BetForOthers(today);
    case CONTEST_STATUS_ELIMINATE_END_BATTLE:
      FightOut(today, step.stage, step.round);
      return MeetNext(today, step.round);
    case CONTEST_STATUS_ELIMINATE_END:
      return Honour(contest);
    case CONTEST_STATUS_BEGIN_SETTLEMENT:
      contest.last = today;
      return CheerForOthers(contest.last);
    // The other steps change only the status. When a knockout round starts, its fights exist
    // already, made by SeatTheBest or MeetNext.
    default:
      return;
  }
}
Step FollowClock(DailyContest& contest) {
  static const Step closed{.status = CONTEST_STATUS_BEGIN_SETTLEMENT};
  int64_t now = TimeOfRealm().Milliseconds() + contest.ahead;
  auto steps = Schedule();
  auto& today = contest.today;
  // `done` is raised before Take runs, so a step is taken once, and one that throws isn't tried
  // again.
  auto goOn = [&](int64_t until) {
    while (today.done < std::ssize(steps) && steps[static_cast<size_t>(today.done)].at <= until)
      Take(contest, steps[static_cast<size_t>(today.done++)]);
  };
  // If the contest was last calculated on day 100 and it is now day 103, day 100 is finished, 101
  // is left out, 102 is played from nothing, and 103 begins empty. At the very first call, with
  // date 0, yesterday is played too, so there is a champion to show.
  if (int64_t date = now / day; today.date != date) {
    auto finish = [&] {
      goOn(day);
      SendUnclaimed(today);
    };
    if (today.date != 0) finish();
    if (today.date != date - 1) {  // nobody was online yesterday, so that contest is calculated without players
      today = {.date = date - 1};
      finish();
    }
    today = {.date = date};
  }
  goOn(now % day);
  auto present = today.done > 0 ? steps[static_cast<size_t>(today.done - 1)] : closed;
  // From here on `at` is the time left until the next step. After the last one, that is tomorrow's
  // first: with a first step at 10 hours and a time of 23 hours, 24 + 10 - 23 = 11 hours.
  present.at = (today.done < std::ssize(steps) ? steps[static_cast<size_t>(today.done)].at : day + steps[0].at) - now % day;
  return present;
}
// The present phase and its remaining time.
Step Enter(DailyContest& contest, ContestPlayer& player) {
  // Must come first: finishing the old day pays out the player's bets and unclaimed rewards, and
  // the next line empties them.
  auto present = FollowClock(contest);
  if (player.date != contest.today.date) player = {.date = contest.today.date};
  return present;
}

ContestRoleInfo RoleOf(const Entrant& entrant, const ContestPlayer& asks) {
  auto one = DuelistOf(entrant.key);
  ContestRoleInfo info{.roleKey = entrant.key,
                       .roleName = one.name,
                       .roleLevel = one.lv,
                       .image = one.image,
                       .battlevalue = one.Power(),
                       .indexEliminate = entrant.seat,
                       .buffId = entrant.buff,
                       .clickWonderfulCount = entrant.cheers,
                       .bettingCount = entrant.bets};
  Adorn(info, entrant.key);
  auto pet = AdornmentsOf(entrant.key).pet;
  info.petId = pet.petId;
  info.petFashionDressId = pet.dressId;
  if (entrant.key < firstRobot)
    if (auto* club = ClubOf(Players().at(static_cast<int32_t>(entrant.key)))) info.clubName = club->name;
  info.heroInfoList = HeroesOf(one);
  for (auto& bet : asks.bets)
    if (bet.bettingUid == entrant.key) info.betting.push_back(bet);
  return info;
}
std::vector<Info> FightsOf(DailyContest::Day& day, const ContestPlayer& player, auto isWanted) {
  std::vector<Info> fights;
  for (auto& fight : day.fights) {
    if (!isWanted(fight)) continue;
    fights.push_back(
        {.stage = fight.stage, .round = fight.round, .group = fight.group, .winuid = fight.winner, .battleinfoid = fight.record});
    for (int64_t key : fight.sides) {
      auto role = RoleOf(*Find(day, key), player);
      auto reward = key == Me().id ? RewardOf(fight, key) : nullptr;
      role.givereward = reward && player.claimed.contains(reward->comRewardID);
      fights.back().contestRoleList.push_back(role);
    }
  }
  return fights;
}
bool IsMine(const DailyContest::Fight& fight) { return IsIn(fight, Me().id); }
bool IsKnockout(const DailyContest::Fight& fight) { return fight.stage == Info::Knockout; }
template <class Message>
Message ScheduleOf(std::vector<Info> fights) {
  Message told;
  for (auto& fight : fights)
    if (fight.winuid != 0) ++(fight.winuid == Me().id ? told.wincount : told.failcount);
  if constexpr (requires { told.battleInfoList; })
    told.battleInfoList = std::move(fights);
  else
    told.histroyEliminateInfoList = std::move(fights);
  return told;
}
void TellMain(DailyContest& contest, ContestPlayer& player) {
  auto* me = Find(contest.today, Me().id);
  GC_Get_MainContestInfo_Msg told{.hadsignup = me != nullptr,
                                  .teamNum = me ? me->team : 0,
                                  .buffId = me ? me->buff : 0,
                                  .clickWonderfulId = player.cheered,
                                  .bettingList = player.bets};
  for (int32_t team = 1; team <= teams; ++team)
    told.teamGroupList.push_back({team, std::ranges::count(contest.today.entrants, team, &Entrant::team)});
  Reply(told);
  GC_Get_HistroyHigh_Msg best;
  for (size_t i = 0; i < std::min<size_t>(contest.last.entrants.size(), 3); ++i)
    best.roleInfo.push_back(RoleOf(contest.last.entrants[i], {}));
  Reply(best);
  Reply(GC_Get_Eliminate_Msg{.histroyEliminateInfoList = FightsOf(contest.today, player, IsKnockout)});
}
}  // namespace

std::vector<std::pair<int64_t, int64_t>> ContestRanking() {
  Shared<ContestScores> scores;
  std::vector<std::pair<int64_t, int64_t>> ranking(scores->all.begin(), scores->all.end());
  // The map gives rising keys and the sort is stable, so players with equal points are listed by
  // key, in the same order at each call.
  std::ranges::stable_sort(ranking, std::greater<>(), &std::pair<int64_t, int64_t>::second);
  return ranking;
}

AT_LOGIN(Shared<DailyContest> contest) {
  if (contest->champion != 0) Reply(GC_TopOne_Info_Msg{.topOne = DuelistOf(contest->champion).name});
}
ON(ContestCGMessage::CG_Get_MainContestInfo, ContestPlayer& player, Shared<DailyContest> contest) {
  Enter(*contest, player);
  TellMain(*contest, player);
}
ON(ContestCGMessage::CG_Get_ContestOpen) {
  Reply(GC_Get_ContestOpen_Msg{.isopen = std::ssize(Duelist::Of(Me()).heroes) >= ContestRules().minHeroCount});
}
ON(ContestCGMessage::CG_Get_ContestStatus, ContestPlayer& player, Shared<DailyContest> contest) {
  auto now = Enter(*contest, player);
  Reply(GC_Get_ContestStatus_Msg{
      .status = static_cast<int32_t>(now.status), .round = now.round, .stage = now.stage, .countdown = now.at});
}
ON(ContestCGMessage::CG_ContestSignup, ContestPlayer& player, Shared<DailyContest> contest, int32_t team) {
  auto now = Enter(*contest, player);
  if (team < 1 || team > teams || Find(contest->today, Me().id)) throw std::runtime_error("the player can't sign up");
  if (now.status != CONTEST_STATUS_SIGNUP) return Reply(GC_ContestSignup_Msg{.feedback = TooLate});
  contest->today.entrants.push_back({.key = Me().id, .team = team});
  Reply(GC_ContestSignup_Msg{.teamNum = team});
}

ON(ContestCGMessage::CG_Get_SignupRoleList, ContestPlayer& player, Shared<DailyContest> contest) {
  Enter(*contest, player);
  GC_Get_SignupRoleList_Msg told{.bettingCount = ContestRules().bettingTimes - player.Bets()};
  for (auto& one : contest->today.entrants)
    if (one.seat > 0) told.signupRoleInfo.push_back(RoleOf(one, player));
  Reply(told);
}
ON(ContestCGMessage::CG_Contest_Betting, ContestPlayer& player, Shared<DailyContest> contest, int64_t key, int32_t type) {
  auto now = Enter(*contest, player);
  auto* one = Find(contest->today, key);
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  bool isCommon = type == ContestBetting::COMMON_BET,
       isAllowed = isCommon || (type == ContestBetting::ADVANCE_BET && vip && vip->goldBetting == 1);
  if (now.status != CONTEST_STATUS_BETTING_BUFF) return Reply(GC_Contest_Betting_Msg{.feedback = TooLate});
  if (!one || one->seat == 0 || !isAllowed) throw std::runtime_error("the player can't bet");
  if (player.Bets() >= ContestRules().bettingTimes) return Reply(GC_Contest_Betting_Msg{.feedback = EnoughForToday});
  // Paying is the last check, so a bet refused for another reason costs nothing.
  if (!(isCommon ? Pay({ItemKinds::Silver, 0, ContestRules().ordinaryBettingGold})
                 : Pay({ItemKinds::Diamond, 0, ContestRules().seniorBettingGold})))
    throw std::runtime_error("the player can't pay the bet");
  auto bet = std::ranges::find_if(player.bets, [&](auto& made) { return made.bettingUid == key && made.bettype == type; });
  if (bet == player.bets.end()) bet = player.bets.insert(bet, {.bettingUid = key, .bettype = type});
  ++bet->bettingCount;
  ++one->bets;
  Reply(GC_Contest_Betting_Msg{.bettingCount = ContestRules().bettingTimes - player.Bets(), .betting = *bet});
}
ON(ContestCGMessage::CG_Select_Buff, ContestPlayer& player, Shared<DailyContest> contest) {
  auto now = Enter(*contest, player);
  auto* me = Find(contest->today, Me().id);
  if (now.status != CONTEST_STATUS_BETTING_BUFF) return Reply(GC_Select_Buff_Msg{.feedback = TooLate});
  if (!me || me->seat == 0 || me->buff != 0) throw std::runtime_error("the player has nothing to draw");
  me->buff = DrawBuff();
  Reply(GC_Select_Buff_Msg{.buffId = me->buff});
}

ON(ContestCGMessage::CG_Get_SelfScheduleInfo, ContestPlayer& player, Shared<DailyContest> contest) {
  Enter(*contest, player);
  auto& today = contest->today;
  auto told = ScheduleOf<GC_Get_SelfScheduleInfo_Msg>(FightsOf(today, player, IsMine));
  auto* me = Find(today, Me().id);
  auto& fights = told.battleInfoList;
  if (me && fights.empty())
    // The player's first fight, which is still to come.
    fights.push_back({.stage = Info::Audition, .round = 1, .contestRoleList = {RoleOf(*me, player)}});
  // A player is out if the seats are given and he has none, or if his latest fight is a lost
  // knockout. Fights are appended round by round, so the last in the list is the latest. Lost
  // auditions alone don't put him out.
  bool isSeated = std::ranges::any_of(today.entrants, [](auto& one) { return one.seat > 0; });
  bool hasLost =
      !fights.empty() && fights.back().stage == Info::Knockout && fights.back().winuid != 0 && fights.back().winuid != Me().id;
  told.isout = me && ((isSeated && me->seat == 0) || hasLost);
  Reply(told);
}
ON(ContestCGMessage::CG_Get_ContestReward, ContestPlayer& player, Shared<DailyContest> contest, int32_t stage, int32_t round) {
  Enter(*contest, player);
  auto& fights = contest->today.fights;
  auto fight = std::ranges::find_if(fights, [&](auto& one) { return IsMine(one) && one.stage == stage && one.round == round; });
  if (fight == fights.end())
    return Reply(GC_Get_ContestReward_Msg{.feedback = TooLate});  // the reward is from yesterday and was sent by mail
  auto row = RewardOf(*fight, Me().id);
  // insert both checks and books the claim before the reward is given. A second request throws,
  // and so does one for an undecided fight or one without an opponent.
  if (!row || !player.claimed.insert(row->comRewardID).second) throw std::runtime_error("there is no reward");
  GiveAndShow({row->reward});
  Reply(GC_Get_ContestReward_Msg{});
}

ON(ContestCGMessage::CG_Get_LastContest, ContestPlayer& player, Shared<DailyContest> contest) {
  Enter(*contest, player);
  // An empty ContestPlayer, because today's bets and claims don't belong to the last contest.
  // Claimed row ids have no date and would mark its rewards as taken.
  Reply(GC_Get_LastContest_Msg{.histroyEliminateInfoList = FightsOf(contest->last, {}, IsKnockout)});
}
ON(ContestCGMessage::CG_Get_SelfContest, ContestPlayer& player, Shared<DailyContest> contest) {
  Enter(*contest, player);
  Reply(ScheduleOf<GC_Get_SelfContest_Msg>(FightsOf(contest->last, {}, IsMine)));
}
ON(ContestCGMessage::CG_Click_Wonderful, ContestPlayer& player, Shared<DailyContest> contest, int64_t key) {
  auto now = Enter(*contest, player);
  auto* one = Find(contest->last, key);
  // During sign-up `last` is yesterday's contest, and after the settlement it is today's. The
  // player has one cheer a day for either.
  bool isTime = now.status == CONTEST_STATUS_SIGNUP || now.status == CONTEST_STATUS_BEGIN_SETTLEMENT;
  if (!one || !isTime) return Reply(GC_Click_Wonderful_Msg{.feedback = TooLate});
  if (player.cheered != 0) return Reply(GC_Click_Wonderful_Msg{.feedback = EnoughForToday});
  player.cheered = key;
  ++one->cheers;
  Reply(GC_Click_Wonderful_Msg{});
}
