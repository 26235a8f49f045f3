#include "servers/pvp/all_stars.h"

#include <numeric>

#include "hero/lineup/common_formation.h"
#include "player/role_records.h"
#include "servers/pvp/duel.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

namespace {
enum Steps { Rest = 1, WarmUp, FirstRound };
enum Phase { LineUps, Bets, FirstFight, SecondFight, ThirdFight, Results, phases };  // of a knockout round
constexpr int64_t second = 1000;
constexpr int finalGroup = 15;
constexpr size_t inGroups = 32, inKnockout = 16;
const AllStarConstantTemplateVO& Rules() { return *StaticDataCenter::GetAllStarVO(); }

struct AllStarPlayer {
  int32_t edition = 0;
  int32_t fought = 0, bought = 0;  // challenges of the first stage
  int64_t restsUntil = 0;
  std::set<int64_t> worshipped;
  std::vector<AllStarBetLog> bets;  // the newest last
};
AllStarPlayer& Of(AllStarPlayer& player, const AllStars& all) {
  if (std::exchange(player.edition, all.now.number) != all.now.number) player = {.edition = all.now.number, .bets = std::move(player.bets)};
  return player;
}

Duelist FighterOf(int64_t key, const AllStarEdition& edition = {}) {
  static const int32_t lineup = CommonFormation::ConvertTag(CommonFormation::AllStarFormationTag);
  auto fighter = key < firstRobot ? Duelist::Of(Players().at(static_cast<int32_t>(key)), lineup) : DuelistOf(key);
  if (auto worships = edition.worships.find(key); worships != edition.worships.end())
    for (auto& hero : fighter.heroes) hero.attack += hero.attack * worships->second * Rules().inspireRatio / 100;
  return fighter;
}
Player* PlayerOf(int64_t key) {
  auto player = Players().find(static_cast<int32_t>(key));
  return key >= firstRobot || player == Players().end() ? nullptr : &player->second;
}
void SendPrizes(int stage, const std::vector<int64_t>& order) {
  for (size_t i = 0; i < order.size(); ++i) {
    int32_t rank = static_cast<int32_t>(i) + 1;
    auto* player = PlayerOf(order[i]);
    auto row = AllStarRewardTemplateVODataCenter::First(
        [&](auto& one) { return one.activeStage == stage && one.topLimit <= rank && rank <= one.lowerLimit; });
    if (!player || !row) continue;
    Email mail{.title = "Mail_AllStar_Title", .content = "Mail_AllStar", .contentParamList = {std::to_string(rank)}};
    for (auto& item : row->items)
      if (item) mail.rewardDataList.push_back({item.kind, item.id, item.count});
    SendMail(*player, mail);
  }
}

// The second stage: rounds of one length, in each of which neighbours in the standings fight.
int64_t RoundLength() { return (Rules().selectRelevancyTime + Rules().selectWaitFightingTime + Rules().selectFightingTime) * second; }
int64_t OpponentOf(const AllStarEdition& edition, int64_t key) {
  size_t place = static_cast<size_t>(PlaceOf(edition.points, key)) - 1;
  return OrderOf(edition.points).at(place ^ 1);
}
int RoundsFought(const AllStarEdition& edition) { return edition.groupFights.empty() ? 0 : edition.groupFights.back().round; }
void FightGroupRound(AllStarEdition& edition) {
  int32_t round = RoundsFought(edition) + 1;
  auto order = OrderOf(edition.points);
  for (size_t i = 0; i + 1 < order.size(); i += 2) {
    auto home = FighterOf(order[i], edition), guest = FighterOf(order[i + 1], edition);
    auto record = Fight(home, guest);
    bool hasWon = record.iswin == 1;
    WarLogBean log{.roleKey = order[i], .name = home.name, .image = home.image, .lv = home.lv, .fightPower = home.Power(),
                   .targetRoleKey = order[i + 1], .targetName = guest.name, .targetImage = guest.image, .targetLv = guest.lv,
                   .targetFightPower = guest.Power(), .result = hasWon, .round = round};
    log.score = edition.points[order[i]] += hasWon ? Rules().winGetScore : Rules().failGetScore;
    log.targetScore = edition.points[order[i + 1]] += hasWon ? Rules().failGetScore : Rules().winGetScore;
    for (int64_t key : {order[i], order[i + 1]})
      if (auto* player = PlayerOf(key); player && !LivesHere(*player)) log.logId = player->Get<FoughtDuels>().Keep(record);
    edition.groupFights.push_back(log);
  }
}

// The knockout.
int RoundOf(int group) { return group <= 8 ? 1 : group <= 12 ? 2 : group < finalGroup ? 3 : 4; }
void TakePlace(AllStarEdition& edition, int64_t key, const AllStarKnockoutGroupTemplateVO& place) {
  auto& pairing = edition.bracket[place.groupID];
  (place.groupPlace == 1 ? pairing.home : pairing.guest) = key;
}
std::vector<const AllStarKnockoutGroupTemplateVO*> FreePlaces(AllStarEdition& edition) {
  std::vector<const AllStarKnockoutGroupTemplateVO*> free;
  for (auto* row : AllStarKnockoutGroupTemplateVODataCenter::Rows())
    if (RoundOf(row->groupID) == 1 && (row->groupPlace == 1 ? edition.bracket[row->groupID].home : edition.bracket[row->groupID].guest) == 0)
      free.push_back(row);
  return free;
}
bool HasDrawn(const AllStarEdition& edition, int64_t key) {
  return std::ranges::any_of(edition.bracket, [&](auto& one) { return one.second.home == key || one.second.guest == key; });
}
int32_t Draw(AllStarEdition& edition, int64_t key) {
  auto free = FreePlaces(edition);
  auto& place = *free.at(static_cast<size_t>(Roll(0, static_cast<int>(free.size()) - 1)));
  TakePlace(edition, key, place);
  return place.ID;
}
void DrawForOthers(AllStarEdition& edition, bool forAll) {
  for (int64_t key : edition.finalists)
    if (auto* player = PlayerOf(key); !HasDrawn(edition, key) && (forAll || !player || LivesHere(*player))) Draw(edition, key);
}
void FightOut(AllStarEdition& edition, AllStarPairing& pairing) {
  constexpr int victories = 2;
  constexpr size_t kept = 100;  // with those of other tournaments
  auto home = FighterOf(pairing.home, edition), guest = FighterOf(pairing.guest, edition);
  std::map<int64_t, int> won;
  while (pairing.winner == 0) {
    auto record = Fight(home, guest);
    pairing.fights.push_back({Shared<PublicDuels>()->duels.Keep(record, kept), record.iswin == 1});
    int64_t winner = record.iswin == 1 ? pairing.home : pairing.guest;
    if (++won[winner] == victories) pairing.winner = winner;
  }
}
void PayBets(const AllStarEdition& edition, int group, int64_t winner) {
  for (auto& [id, player] : Players())
    for (auto& bet : player.Get<AllStarPlayer>().bets) {
      bool isOnThis = bet.period == RoundOf(group) && (bet.homeRoleKey == winner || bet.guestRoleKey == winner);
      if (!isOnThis || bet.resultStatus != AllStarBetLog::Waiting) continue;
      bet.resultStatus = bet.betUid == winner ? AllStarBetLog::Right : AllStarBetLog::Wrong;
      auto row = AllstarBettingTemplateVODataCenter::First([&](auto& one) { return one.BettingRotation == bet.period && one.bettingType == bet.betType; });
      if (bet.resultStatus != AllStarBetLog::Right || !row) continue;
      Email mail{.title = "Mail_AllStarBet_Title", .content = "Mail_AllStarBet", .contentParamList = {FighterOf(winner, edition).name}};
      for (auto& item : row->items)
        if (item) mail.rewardDataList.push_back({item.kind, item.id, item.count});
      SendMail(player, mail);
    }
}
void FightKnockoutRound(AllStarEdition& edition, int round) {
  static const std::map<int, std::pair<int, int>> fedBy = {{9, {1, 3}}, {10, {2, 4}}, {11, {5, 7}}, {12, {6, 8}}, {13, {9, 11}}, {14, {10, 12}}, {15, {13, 14}}};
  DrawForOthers(edition, true);
  for (int group = 1; group <= finalGroup; ++group) {
    auto& pairing = edition.bracket[group];
    if (RoundOf(group) != round || pairing.winner != 0) continue;
    FightOut(edition, pairing);
    PayBets(edition, group, pairing.winner);
  }
  for (auto& [group, from] : fedBy)
    if (RoundOf(group) == round + 1) edition.bracket[group].home = edition.bracket[from.first].winner, edition.bracket[group].guest = edition.bracket[from.second].winner;
}
std::vector<int64_t> FinalOrder(const AllStarEdition& edition) {
  std::vector<int64_t> order;
  for (int group = finalGroup; group >= 1; --group) {
    auto& pairing = edition.bracket.at(group);
    if (pairing.winner == 0) return {};
    if (group == finalGroup) order.push_back(pairing.winner);
    order.push_back(pairing.winner == pairing.home ? pairing.guest : pairing.home);
  }
  return order;
}

// Brings an edition to a moment of its own.
void Play(AllStarEdition& edition, int32_t step, int64_t since) {
  auto isAfter = [&](int seconds) { return step > WarmUp || (step == WarmUp && since >= seconds * second); };
  if (step == Rest) return;
  if (edition.places.empty()) {
    ArenaPoints powers;
    for (auto& [id, player] : Players()) powers[id] = static_cast<int32_t>(Duelist::Of(player).Power());
    for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows()) powers[SeasonRobot(robot->ID)] = static_cast<int32_t>(DuelistOf(SeasonRobot(robot->ID)).Power());
    edition.places = OrderOf(powers);
  }
  if (isAfter(Rules().stageSecondStart)) {
    if (edition.points.empty()) {
      SendPrizes(AllStarStage::TopTen, edition.places);
      for (size_t i = 0; i < std::min(inGroups, edition.places.size()); ++i) edition.points[edition.places[i]] = Rules().selectInitialScore;
    }
    int64_t over = step > WarmUp ? Rules().selectFightingTimes : (since - Rules().stageSecondStart * second) / RoundLength();
    while (RoundsFought(edition) < std::min<int64_t>(over, Rules().selectFightingTimes)) FightGroupRound(edition);
  }
  if (isAfter(Rules().stageThirdStart) && edition.finalists.empty()) {
    edition.finalists = OrderOf(edition.points);
    SendPrizes(AllStarStage::TopThirtyTwo, edition.finalists);
    edition.finalists.resize(inKnockout);
    DrawForOthers(edition, false);
  }
  if (step < FirstRound) return;
  int round = (step - FirstRound) / phases + 1, phase = (step - FirstRound) % phases;
  for (int fought = 1; fought <= round; ++fought)
    if (fought < round || phase >= FirstFight) FightKnockoutRound(edition, fought);
}
int64_t Length() { return std::accumulate(Rules().stages.begin(), Rules().stages.end(), int64_t()); }
void Finish(AllStarEdition& edition) {
  Play(edition, static_cast<int32_t>(Rules().stages.size()), 0);
  SendPrizes(AllStarStage::Champion, FinalOrder(edition));
}
AllStarMoment Update(AllStars& all) {
  auto moment = MomentOf(all);
  if (all.now.number != moment.edition) {
    if (all.now.number != 0) Finish(all.now);
    if (all.now.number != moment.edition - 1) Finish(all.now = {.number = moment.edition - 1});  // nobody has looked for so long
    all.last = std::exchange(all.now, {.number = moment.edition});
  }
  Play(all.now, moment.step, moment.since);
  return moment;
}
// Of the present edition; afterwards the last one stands until the next has its own.
const AllStarEdition& ShownBracket(const AllStars& all, const AllStarMoment& moment) { return moment.step < FirstRound ? all.last : all.now; }
int32_t StageOf(const AllStarMoment& moment) {
  if (moment.step != WarmUp) return AllStarStage::Champion;
  return moment.since >= Rules().stageThirdStart * second ? AllStarStage::TopSixteen :
         moment.since >= Rules().stageSecondStart * second ? AllStarStage::TopThirtyTwo : AllStarStage::TopTen;
}

AllStarRoleInfo RoleOf(int64_t key) {
  if (key == 0) return {};
  auto one = FighterOf(key);
  return {.roleKey = key, .serverId = 1, .roleName = one.name, .roleLevel = one.lv, .image = one.image, .headframeId = one.headFrame, .battlevalue = one.Power()};
}

// The first stage. Everybody climbs by beating somebody better, as in the arena.
int32_t RankOf(AllStarEdition& edition, int64_t key) {
  auto at = std::ranges::find(edition.places, key);
  if (at == edition.places.end()) edition.places.push_back(key), at = std::prev(edition.places.end());
  return static_cast<int32_t>(at - edition.places.begin()) + 1;
}
std::vector<ArenaInfo> Opponents(AllStarEdition& edition) {
  constexpr int ahead = 6, reach = 4;
  int rank = RankOf(edition, Me().id);
  std::set<int> places;
  for (int i = 1; i <= ahead; ++i) places.insert(std::max(rank - Roll((i - 1) * reach + 1, i * reach), 1));
  places.insert(rank);
  std::vector<ArenaInfo> infos;
  for (int place : places) {
    int64_t key = edition.places[static_cast<size_t>(place - 1)];
    auto one = DuelistOf(key);
    infos.push_back({.roleKey = key, .name = one.name, .image = one.image, .lv = one.lv, .fightPower = one.Power(), .rank = place});
  }
  return infos;
}
int32_t ChallengesLeft(const AllStarPlayer& player) { return Rules().arenaFightingTimes + player.bought - player.fought; }
void RequireTopTen(const AllStarMoment& moment) {
  if (moment.step != WarmUp || StageOf(moment) != AllStarStage::TopTen) throw std::runtime_error("the first stage doesn't run");
}
}  // namespace

AllStarMoment MomentOf(AllStars& all) {
  auto& steps = Rules().stages;
  if (all.began == 0) all.began = Now() - Length() - steps[0];  // one edition is over, and another begins
  int64_t time = Now() - all.began;
  AllStarMoment moment{.edition = static_cast<int32_t>(time / Length()) + 1, .step = 1, .since = time % Length()};
  for (; moment.since >= steps[static_cast<size_t>(moment.step - 1)]; ++moment.step) moment.since -= steps[static_cast<size_t>(moment.step - 1)];
  moment.left = steps[static_cast<size_t>(moment.step - 1)] - moment.since;
  return moment;
}
void GoToStep(AllStars& all, int32_t step, int64_t since) {
  auto moment = MomentOf(all);
  auto begins = [](int32_t one) { return std::accumulate(Rules().stages.begin(), Rules().stages.begin() + one - 1, int64_t()); };
  all.began -= begins(step) + since - begins(moment.step) - moment.since;
}

static void TellStep(AllStars& all) {
  auto moment = MomentOf(all);
  Reply(10836, GC_AllStar_GetStep_Msg{.sortId = moment.edition, .stage = moment.step, .countDown = moment.left});
}
AT_LOGIN(Shared<AllStars> all) {
  if (Length() > 0) TellStep(*all);  // there may be no timetable
}
ON(10835, Shared<AllStars> all) { TellStep(*all); }
ON(10825, Shared<AllStars> all) { Reply(10826, GC_AllStar_Entrance_Msg{.period = StageOf(MomentOf(*all))}); }

ON(10800, Shared<AllStars> all, AllStarPlayer& record) {
  auto moment = Update(*all);
  auto& player = Of(record, *all);
  GC_Show_AllStar_Msg told{.period = GC_Show_AllStar_Msg::IsOver, .leftBattleNum = ChallengesLeft(player), .buyNum = player.bought};
  if (moment.step == Rest) told.period = GC_Show_AllStar_Msg::NotStarted, told.periodCountdown = moment.left;
  else told.rank = RankOf(all->now, Me().id);
  if (moment.step == WarmUp && StageOf(moment) == AllStarStage::TopTen) {
    told.period = GC_Show_AllStar_Msg::Runs, told.periodCountdown = Rules().stageSecondStart * second - moment.since;
    told.arenaInfoList = Opponents(all->now);
  }
  Reply(10801, told);
}
ON(10803, Shared<AllStars> all) {
  RequireTopTen(Update(*all));
  Reply(10804, GC_Update_AllStarList_Msg{.arenaInfoList = Opponents(all->now)});
}
ON(10163, Shared<AllStars> all, AllStarPlayer& record, FoughtDuels& duels, int32_t place) {
  RequireTopTen(Update(*all));
  auto& player = Of(record, *all);
  int32_t rank = RankOf(all->now, Me().id);
  auto& places = all->now.places;
  if (place < 1 || place > std::ssize(places) || place == rank) throw std::invalid_argument("there is nobody to fight");
  if (ChallengesLeft(player) <= 0 || Now() < player.restsUntil) throw std::runtime_error("the player can't fight now");
  ++player.fought;
  player.restsUntil = Now() + Rules().arenaFightingCD * second;
  auto& rival = places[static_cast<size_t>(place - 1)];
  auto fight = Fight(Duelist::Of(Me()), DuelistOf(rival));
  duels.Keep(fight);
  enum { Won = 1, Lost = 2 };
  if (fight.iswin == 1 && place < rank) std::swap(rival, places[static_cast<size_t>(rank - 1)]);
  Reply(12419, GC_Grab_Result_Msg{.status = fight.iswin == 1 ? Won : Lost});
  Reply(12601, fight);
}
ON(10827, Shared<AllStars> all, AllStarPlayer& record) {
  Update(*all);
  auto& player = Of(record, *all);
  auto rows = AllStarBuyTemplateVODataCenter::Rows();
  auto next = AllStarBuyTemplateVODataCenter::GetTemplateVO(player.bought + 1);
  if (!Pay({ItemKinds::Diamond, 0, next ? next->price : rows.back()->price})) return Reply(10828, GC_AllStar_BuyBattle_Msg{.feedback = -3});
  ++player.bought;
  Reply(10828, GC_AllStar_BuyBattle_Msg{.leftBattleNum = ChallengesLeft(player), .buyNum = player.bought});
}

// The second one.
static void TellStandings(const AllStars& all, const AllStarPlayer& player) {
  auto& edition = all.now.points.empty() ? all.last : all.now;
  GC_AllStar_War_Info_Msg told{.worshipNum = static_cast<int32_t>(player.worshipped.size())};
  bool canWorship = &edition == &all.now && edition.finalists.empty() && told.worshipNum < Rules().inspireTimes;
  for (int64_t key : OrderOf(edition.points)) {
    auto one = FighterOf(key);
    int fought = 0, won = 0;
    for (auto& log : edition.groupFights)
      if (key == log.roleKey || key == log.targetRoleKey) ++fought, won += (log.result != 0) == (key == log.roleKey);
    auto worships = edition.worships.find(key);
    told.allStarWarInfoList.push_back({.roleKey = key, .name = one.name, .image = one.image, .lv = one.lv, .fightPower = one.Power(),
                                       .rank = static_cast<int32_t>(told.allStarWarInfoList.size()) + 1, .score = edition.points.at(key),
                                       .worshipStatus = !canWorship || player.worshipped.contains(key),
                                       .winRate = std::to_string(fought == 0 ? 0 : won * 100 / fought),
                                       .attackAdd = std::to_string(worships == edition.worships.end() ? 0 : worships->second * Rules().inspireRatio)});
  }
  Reply(10808, told);
}
ON(10807, Shared<AllStars> all, AllStarPlayer& record) {
  Update(*all);
  TellStandings(*all, Of(record, *all));
}
ON(10809, Shared<AllStars> all, AllStarPlayer& record, int64_t key) {
  Update(*all);
  auto& player = Of(record, *all);
  bool isOpen = all->now.points.contains(key) && all->now.finalists.empty() && std::ssize(player.worshipped) < Rules().inspireTimes;
  if (!isOpen || !player.worshipped.insert(key).second) throw std::runtime_error("this player can't be cheered");
  ++all->now.worships[key];
  Reply(10810, Done{});
  TellStandings(*all, player);
}
ON(10811, Shared<AllStars> all) {
  auto moment = Update(*all);
  int64_t me = Me().id;
  auto& edition = all->now.points.empty() ? all->last : all->now;
  GC_AllStar_SelfWar_Msg told{.period = GC_AllStar_SelfWar_Msg::IsOver, .countdown = -1};
  for (auto& log : edition.groupFights)
    if (me == log.roleKey || me == log.targetRoleKey) told.warLogList.push_back(log);
  auto points = edition.points.find(me);
  if (points == edition.points.end()) return Reply(10812, told);
  told.score = points->second, told.riseScore = points->second - Rules().selectInitialScore;
  if (StageOf(moment) == AllStarStage::TopThirtyTwo && RoundsFought(edition) < Rules().selectFightingTimes) {
    int64_t inRound = (moment.since - Rules().stageSecondStart * second) % RoundLength();
    int64_t ends = 0;
    for (int seconds : {Rules().selectRelevancyTime, Rules().selectWaitFightingTime, Rules().selectFightingTime})
      if (++told.period, ends += seconds * second; ends > inRound) break;
    told.countdown = ends - inRound;
    auto other = FighterOf(told.uid = OpponentOf(edition, me));
    told.name = other.name, told.image = other.image, told.fightPower = other.Power(), told.targetScore = edition.points.at(told.uid);
  }
  Reply(10812, told);
}

// The last one.
static int PhaseOf(const AllStarMoment& moment) { return moment.step < FirstRound ? Results : (moment.step - FirstRound) % phases; }
ON(10823, Shared<AllStars> all) {
  auto moment = Update(*all);
  auto& edition = ShownBracket(*all, moment);
  bool isOver = moment.step < FirstRound;
  int phase = PhaseOf(moment);
  GC_AllStar_ChampionGame_Msg told{.championStatus = phase < FirstFight ? GC_AllStar_ChampionGame_Msg::BeforeFights :
                                                     phase < Results ? GC_AllStar_ChampionGame_Msg::Fights : GC_AllStar_ChampionGame_Msg::RoundOver,
                                   .curRound = isOver ? 5 : (moment.step - FirstRound) / phases + 1,
                                   .championBttleNum = phase < FirstFight ? 0 : std::min<int>(phase, ThirdFight) - Bets,
                                   .battleCountdown = moment.left,
                                   .stage = moment.step};
  told.isDraw = moment.step == FirstRound && std::ranges::count(edition.finalists, Me().id) > 0 && !HasDrawn(edition, Me().id);
  for (auto& [group, pairing] : edition.bracket) {
    bool isTold = RoundOf(group) < told.curRound || phase == Results;
    told.championGameList.push_back({.round = RoundOf(group), .group = group, .winuid = isTold ? pairing.winner : 0,
                                     .allStarRoleList = {RoleOf(pairing.home), RoleOf(pairing.guest)}});
  }
  Reply(10824, told);
}
ON(10829, Shared<AllStars> all) {
  auto moment = Update(*all);
  bool mayDraw = moment.step == FirstRound && std::ranges::count(all->now.finalists, Me().id) > 0 && !HasDrawn(all->now, Me().id);
  if (!mayDraw) throw std::runtime_error("there is no place to draw");
  Reply(10830, GC_AllStar_Draw_Msg{.location = Draw(all->now, Me().id)});
}
ON(10831, Shared<AllStars> all, int32_t group) {
  auto moment = Update(*all);
  auto& edition = ShownBracket(*all, moment);
  auto& pairing = edition.bracket.at(group);
  auto home = RoleOf(pairing.home), guest = RoleOf(pairing.guest);
  bool isNow = moment.step >= FirstRound && RoundOf(group) == (moment.step - FirstRound) / phases + 1;
  size_t told = isNow ? static_cast<size_t>(std::max(PhaseOf(moment) - FirstFight, 0)) : pairing.fights.size();  // that are over
  GC_AllStar_GroupLog_Msg log;
  for (size_t i = 0; i < std::min(told, pairing.fights.size()); ++i)
    log.warLogList.push_back({.roleKey = home.roleKey, .name = home.roleName, .image = home.image, .lv = home.roleLevel, .fightPower = home.battlevalue,
                              .targetRoleKey = guest.roleKey, .targetName = guest.roleName, .targetImage = guest.image, .targetLv = guest.roleLevel,
                              .targetFightPower = guest.battlevalue, .result = !pairing.fights[i].isHomes, .logId = pairing.fights[i].duel,
                              .round = static_cast<int32_t>(i) + 1});
  Reply(10832, log);
}
ON(10833, Shared<AllStars> all) {
  auto moment = Update(*all);
  constexpr size_t told = 8;
  GC_AllStar_EightStrong_Msg best{.sortId = all->last.number, .stage = moment.step};
  auto order = all->last.number == 0 ? std::vector<int64_t>() : FinalOrder(all->last);
  for (int64_t key : order | std::views::take(told)) {
    auto one = FighterOf(key);
    best.rankList.push_back({.roleKey = key, .serverId = 1, .roleName = one.name, .roleLevel = one.lv, .image = one.image, .headframeId = one.headFrame,
                             .heroCode = one.heroes.empty() ? 0 : one.heroes[0].heroId, .rank = static_cast<int32_t>(best.rankList.size()) + 1,
                             .battlevalue = one.Power()});
  }
  Reply(10834, best);
}
ON(10805, Shared<AllStars> all) {
  Update(*all);
  GC_AllStar_Rank_List_Msg told;
  for (auto* edition : {&all->now, &all->last}) {
    if (edition->places.empty()) continue;
    constexpr size_t best = 10;
    AllStarGameBean game{.sortId = edition->number};
    auto tell = [&](int stage, const std::vector<int64_t>& order, size_t most) {
      AllStarLevelBean level{.rankType = stage};
      for (int64_t key : order | std::views::take(most)) {
        auto one = FighterOf(key);
        level.rankList.push_back({.roleKey = key, .name = one.name, .serverId = 1, .image = one.image, .lv = one.lv, .fightPower = one.Power(),
                                  .rank = static_cast<int32_t>(level.rankList.size()) + 1});
      }
      game.allStarLevelList.push_back(level);
    };
    tell(AllStarStage::TopTen, edition->places, best);
    tell(AllStarStage::TopThirtyTwo, OrderOf(edition->points), inGroups);
    tell(AllStarStage::TopSixteen, edition->finalists, inKnockout);
    tell(AllStarStage::Champion, edition->bracket.size() < finalGroup ? std::vector<int64_t>() : FinalOrder(*edition), inKnockout);
    told.allStarList.push_back(game);
  }
  Reply(10806, told);
}

// Bets.
static AllStarPairing OpenPairing(AllStars& all, int32_t group) {
  auto moment = Update(all);
  bool isOpen = moment.step >= FirstRound && PhaseOf(moment) < FirstFight && RoundOf(group) == (moment.step - FirstRound) / phases + 1;
  auto pairing = all.now.bracket.find(group);
  if (!isOpen || pairing == all.now.bracket.end() || pairing->second.home == 0 || pairing->second.guest == 0)
    throw std::runtime_error("this pairing can't be bet on");
  return pairing->second;
}
static const AllStarBetLog* BetOn(const AllStarPlayer& player, const AllStarPairing& pairing) {
  auto bet = std::ranges::find_if(player.bets, [&](auto& one) {
    return one.resultStatus == AllStarBetLog::Waiting && one.homeRoleKey == pairing.home && one.guestRoleKey == pairing.guest;
  });
  return bet == player.bets.end() ? nullptr : &*bet;
}
ON(10817, Shared<AllStars> all, AllStarPlayer& player, int32_t period, int32_t group, int32_t, int64_t, int64_t) {
  constexpr int32_t even = 10000;
  auto pairing = OpenPairing(*all, group);
  auto home = RoleOf(pairing.home), guest = RoleOf(pairing.guest);
  auto odds = [&](int64_t mine, int64_t other) { return static_cast<int32_t>(even + even * other / std::max<int64_t>(mine + other, 1)); };
  AllStarBetInfo info{.period = period, .groupId = group, .homeUid = pairing.home, .homePowerValue = home.battlevalue, .guestPowerValue = guest.battlevalue};
  if (auto* bet = BetOn(player, pairing)) info.homeUid = bet->betUid, info.betType = bet->betType, info.betNum = 1;
  Reply(10818, GC_AllStar_BetInfo_Msg{.winOdds = odds(home.battlevalue, guest.battlevalue), .loseOdds = odds(guest.battlevalue, home.battlevalue),
                                      .betInfoList = {info}});
}
ON(10819, Shared<AllStars> all, AllStarPlayer& player, int32_t, int32_t group, int32_t, int64_t on, int64_t, int32_t type, int32_t, int32_t) {
  constexpr size_t remembered = 30;
  auto pairing = OpenPairing(*all, group);
  auto row = AllstarBettingTemplateVODataCenter::First([&](auto& one) { return one.BettingRotation == RoundOf(group) && one.bettingType == type; });
  if (!row || BetOn(player, pairing) || (on != pairing.home && on != pairing.guest)) throw std::invalid_argument("there is no such bet");
  bool isGold = type == static_cast<int32_t>(AllStarBet::Gold);
  if (!Pay(isGold ? RewardSlot{ItemKinds::Silver, 0, row->bettingNum} : RewardSlot{ItemKinds::NormalItem, Rules().guessItemId, row->bettingNum}))
    return Reply(10820, Done{.feedback = isGold ? -2 : -4});
  auto home = RoleOf(pairing.home), guest = RoleOf(pairing.guest);
  player.bets.push_back({.period = RoundOf(group), .time = Now(), .betType = type, .betUid = on, .betNum = row->bettingNum,
                         .homeRoleKey = home.roleKey, .homeName = home.roleName, .homeImage = home.image, .homeHeadframeId = home.headframeId,
                         .homeLv = home.roleLevel, .homeFightPower = home.battlevalue, .guestRoleKey = guest.roleKey, .guestName = guest.roleName,
                         .guestImage = guest.image, .guestHeadframeId = guest.headframeId, .guestLv = guest.roleLevel, .guesFightPower = guest.battlevalue});
  if (player.bets.size() > remembered) player.bets.erase(player.bets.begin());
  Reply(10820, Done{});
}
ON(10821, Shared<AllStars> all, AllStarPlayer& player) {
  Update(*all);
  Reply(10822, GC_AllStar_BetLog_Msg{.betLogList = player.bets});
}
