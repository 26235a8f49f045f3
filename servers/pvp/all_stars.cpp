/*
 * Runs all-star tournaments by the clock. Update turns the time into an edition and a step, closes
 * an edition that has ended, and has Play catch up on whatever is due. Play leads from the ranking
 * by power through group rounds among the best 32 to a bracket of 16, each part reading what the
 * former left in AllStarEdition. Since Play runs again on each Update, finished work must be
 * recognisable: filled containers, the round of the last log, a pairing's winner and a bet's
 * status are the marks.
 */
#include "servers/pvp/all_stars.h"

#include <numeric>

#include "hero/lineup/common_formation.h"
#include "servers/player/functions.h"
#include "servers/presence.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/favourites.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

// The course of an all-star tournament.

namespace {
constexpr int finalGroup = 15;
constexpr size_t inGroups = 32, inKnockout = 16;
// Steps count from 1, so this adds up the stages before the given one: with stages of 10, 20 and
// 5, step 3 begins at 30, and step 4 gives the whole length.
int64_t Begins(int32_t step) {
  return std::accumulate(AllStarRules().stages.begin(), AllStarRules().stages.begin() + step - 1, int64_t());
}
int64_t Length() { return Begins(static_cast<int32_t>(AllStarRules().stages.size()) + 1); }

// Computer players and unknown keys give null, so whole rankings can be passed to SendPrizes.
Player* PlayerOf(int64_t key) {
  auto player = Players().find(key);
  return key >= firstRobot || player == Players().end() ? nullptr : &player->second;
}
template <class Items>
void SendPrize(Player& player, const char* text, std::vector<std::string> about, const Items& items) {
  Email mail{
      .title = Str(text, "_Title"), .content = text, .contentParamList = std::move(about), .rewardDataList = Rewards(items)};
  SendMail(player, std::move(mail));
}
// The position in the order gives the rank, from 1. A row covers topLimit to lowerLimit, both
// included; a rank without a row gets no mail.
void SendPrizes(int stage, const std::vector<int64_t>& order) {
  for (size_t i = 0; i < order.size(); ++i) {
    int32_t rank = static_cast<int32_t>(i) + 1;
    auto row = AllStarRewardTemplateVODataCenter::First(
        [&](auto& one) { return one.activeStage == stage && one.topLimit <= rank && rank <= one.lowerLimit; });
    if (auto* player = PlayerOf(order[i]); player && row)
      SendPrize(*player, "Mail_AllStar", {std::to_string(rank), Str('$', AllStarStage::Name(stage))}, row->items);
  }
}

// Only players who have been online since the last tournament began take part. Others would find their mailbox full of prizes.
// The function must be open to them too.
bool TakesPart(Player& player) {
  return HasReached(player.Get<RoleInfoBean>(), Functions::AllStar) && Now() - player.Get<Presence>().seen < Length();
}
// The order at the beginning of the first stage: by power.
std::vector<int64_t> ByPower(bool hasAccounts = true) {
  ArenaPoints powers;
  auto enter = [&](int64_t key) { powers[key] = static_cast<int32_t>(DuelistOf(key).Power()); };
  for (auto& [id, player] : Players())
    if (LivesHere(player) || (hasAccounts && TakesPart(player))) enter(id);
  for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows()) enter(SeasonRobot(robot->ID));
  return OrderOf(powers);
}
// Before the second stage each resident worships a player. The choice changes with each tournament.
void CheerForOthers(AllStarEdition& edition) {
  for (auto& [id, player] : Players())
    if (LivesHere(player)) ++edition.worships[edition.places[FavouriteOf(id + edition.number, inGroups)]];
}
// Each worship raises a fighter's attack, up to the final.
Duelist Cheered(Duelist fighter, int64_t key, const AllStarEdition& edition) {
  // With an attack of 1000, 5 worships and a ratio of 2, the bonus is 1000 * 5 * 2 / 100 = 100.
  // Only the returned copy has it.
  if (auto worships = edition.worships.find(key); worships != edition.worships.end())
    for (auto& hero : fighter.heroes) hero.attack += hero.attack * worships->second * AllStarRules().inspireRatio / 100;
  return fighter;
}
// In each round neighbours in the ranking fight each other, with their main line-ups. Only the knockout stage has line-ups of its
// own.
void FightGroupRound(AllStarEdition& edition) {
  int32_t round = edition.RoundsFought() + 1, won = AllStarRules().winGetScore, lost = AllStarRules().failGetScore;
  // The order is fixed before the first fight, because the points change inside the loop and must
  // not alter the pairs of this round.
  auto order = OrderOf(edition.points);
  for (size_t i = 0; i + 1 < order.size(); i += 2) {
    int64_t home = order[i], guest = order[i + 1];
    auto one = Cheered(DuelistOf(home), home, edition), other = Cheered(DuelistOf(guest), guest, edition);
    auto record = Fight(one, other);
    bool hasWon = record.iswin == 1;
    // The += books the points and at the same time puts the new total into the log. The same goes
    // for targetScore below.
    WarLogBean log{
        home, one.name, one.image, one.lv, AdornmentsOf(home).vip, one.Power(), edition.points[home] += hasWon ? won : lost};
    log.targetRoleKey = guest;
    log.targetName = other.name;
    log.targetImage = other.image;
    log.targetLv = other.lv;
    log.targetVip = AdornmentsOf(guest).vip;
    log.targetFightPower = other.Power();
    log.targetScore = edition.points[guest] += hasWon ? lost : won;
    log.result = hasWon;
    // RoundsFought reads the round of the last log, so this is what moves the edition on to its
    // next round.
    log.round = round;
    if (AccountOf(home) || AccountOf(guest)) log.logId = Shared<AllStarDuels>()->Keep(record);
    edition.groupFights.push_back(log);
  }
}

// The knockout stage.
void DrawForOthers(AllStarEdition& edition, bool forAll) {
  for (int64_t key : edition.finalists)
    if (edition.MayDraw(key) && (forAll || !AccountOf(key))) edition.Draw(key);
}
// The first side with two victories wins, so home, guest, home ends after three fights. Both keys
// must be set before, as a winner of 0 means that the pairing is still open.
void FightOut(const AllStarEdition& edition, AllStarPairing& pairing) {
  constexpr int victories = 2;
  auto home = AllStarFighter(pairing.home, edition), guest = AllStarFighter(pairing.guest, edition);
  std::map<int64_t, int> won;
  while (pairing.winner == 0) {
    auto record = Fight(home, guest);
    bool isHomes = record.iswin == 1;
    pairing.fights.push_back({Shared<AllStarDuels>()->Keep(record), isHomes});
    int64_t winner = isHomes ? pairing.home : pairing.guest;
    ++won[winner];
    if (won[winner] == victories) pairing.winner = winner;
  }
}
// The row of AllStarScoreTemplateVO for the pairing's final score, with the victories of this player on the left.
int32_t ScoreOf(const AllStarPairing& pairing, int64_t onTheLeft) {
  // Counts the fights won by the player on the left. If home won 2 to 1, home on the left gives 2
  // and 1, guest on the left 1 and 2.
  auto left = std::ranges::count(pairing.fights, onTheLeft == pairing.home, &AllStarPairing::Fight::isHomes),
       right = std::ssize(pairing.fights) - left;
  auto row = AllStarScoreTemplateVODataCenter::First([&](auto& one) { return one.scoreLeft == left && one.scoreRight == right; });
  return row ? row->ID : 0;
}
// Play calls this on each update for all rounds already revealed. Only bets that are still Waiting
// are settled, so none is paid twice.
void PayBets(int round, const AllStarPairing& pairing) {
  constexpr int whole = 10000;  // the unit of AllStarBetLog::odds
  int64_t winner = pairing.winner;
  for (auto& [id, player] : Players())
    for (auto& bet : player.Get<AllStarPlayer>().bets) {
      bool isOnThis = bet.period == round && (bet.homeRoleKey == winner || bet.guestRoleKey == winner);
      if (!isOnThis || bet.resultStatus != AllStarBetLog::Waiting) continue;
      // A bet with a scoreBetId is on the exact score, seen from the side that the bet calls home.
      // Otherwise only the winner counts.
      bool isRight = bet.scoreBetId > 0 ? bet.scoreBetId == ScoreOf(pairing, bet.homeRoleKey) : bet.betUid == winner;
      bet.resultStatus = isRight ? AllStarBetLog::Right : AllStarBetLog::Wrong;
      if (!isRight) continue;
      auto name = DuelistOf(winner).name;
      auto row = AllstarBettingTemplateVODataCenter::First(
          [&](auto& one) { return one.BettingRotation == round && one.bettingType == bet.betType; });
      // 50 vouchers at odds of 15000 bring 50 * 15000 / 10000 = 75. Bets without odds get the
      // items of the row for their round and type, or nothing if there is no such row.
      if (bet.odds > 0)
        SendPrize(player, "Mail_AllStarBet", {name},
                  std::vector<RewardSlot>{{ItemKinds::NormalItem, AllStarRules().voucherID, bet.betNum * bet.odds / whole}});
      else if (row)
        SendPrize(player, "Mail_AllStarBet", {name}, row->items);
    }
}
void FightKnockoutRound(AllStarEdition& edition, int round) {
  // The two groups whose winners meet in a later group, the first as home and the second as guest:
  // the winners of 1 and 3 fight in 9.
  static const std::map<int, std::pair<int, int>> fedBy = {{9, {1, 3}},   {10, {2, 4}},   {11, {5, 7}},  {12, {6, 8}},
                                                           {13, {9, 11}}, {14, {10, 12}}, {15, {13, 14}}};
  for (auto& [group, pairing] : edition.bracket)
    if (AllStarPairing::RoundOf(group) == round && pairing.winner == 0) FightOut(edition, pairing);
  for (auto& [group, from] : fedBy) {
    if (AllStarPairing::RoundOf(group) != round + 1) continue;
    edition.bracket[group].home = edition.bracket[from.first].winner;
    edition.bracket[group].guest = edition.bracket[from.second].winner;
  }
}

// Calculates a tournament up to the given moment.
void Play(AllStarEdition& edition, const AllStarMoment& moment) {
  if (moment.step == AllStarMoment::Rest) return;
  if (edition.places.empty()) edition.places = ByPower();
  if (moment.Stage() >= AllStarStage::STATUS_TOP32_ING) {
    if (edition.points.empty()) {
      SendPrizes(AllStarStage::STATUS_TOP10_ING, edition.places);
      for (int64_t key : edition.places | std::views::take(inGroups)) edition.points[key] = AllStarRules().selectInitialScore;
      CheerForOthers(edition);
    }
    // During the warm-up only whole rounds since the start of the second stage are due: with
    // rounds of 100 seconds, 250 seconds make 2. Afterwards all of them are.
    int64_t due = AllStarRules().selectFightingTimes;
    if (moment.step == AllStarMoment::WarmUp)
      due = std::min(due, (moment.since - AllStarRules().stageSecondStart * second) / GroupRoundLength());
    while (edition.RoundsFought() < due) FightGroupRound(edition);
  }
  if (moment.Stage() >= AllStarStage::STATUS_TOP16_ING && edition.finalists.empty()) {
    edition.finalists = OrderOf(edition.points);
    // Must come before the list is cut, since the prizes are for everybody in the second stage.
    SendPrizes(AllStarStage::STATUS_TOP32_ING, edition.finalists);
    edition.finalists.resize(inKnockout);
    DrawForOthers(edition, false);
  }
  // A round is calculated as a whole when its first fight begins. During the bets of round 2 only
  // round 1 is due, from FirstFight on also round 2.
  int due = moment.Round() - (moment.GetPhase() < AllStarMoment::FirstFight);
  if (moment.step > AllStarMoment::FirstRound) DrawForOthers(edition, true);  // players who haven't drawn get a place now
  for (int round = 1; round <= due; ++round) FightKnockoutRound(edition, round);
  int told = moment.Round() - (moment.GetPhase() < AllStarMoment::Results);  // results are kept secret until the round is over
  for (auto& [group, pairing] : edition.bracket)
    if (int round = AllStarPairing::RoundOf(group); round <= told) PayBets(round, pairing);
}
void Finish(AllStarEdition& edition) {
  Play(edition, {.step = static_cast<int32_t>(AllStarRules().stages.size())});
  SendPrizes(AllStarStage::STATUS_CHAMPION_ING, edition.FinalOrder());
}
}  // namespace

int32_t AllStarEdition::RankOf(int64_t key) {
  auto at = std::ranges::find(places, key);
  if (at == places.end()) {
    places.push_back(key);
    at = std::prev(places.end());
  }
  return static_cast<int32_t>(at - places.begin()) + 1;
}
int64_t AllStarEdition::OpponentOf(int64_t key) const {
  // Flipping the lowest bit of the index gives the neighbour: third place has index 2 and meets
  // index 3, and the other way round. FightGroupRound forms the same pairs.
  return OrderOf(points).at(static_cast<size_t>(PlaceOf(points, key) - 1) ^ 1);
}
bool AllStarEdition::MayDraw(int64_t key) const {
  bool stands = std::ranges::any_of(bracket, [&](auto& one) { return one.second.home == key || one.second.guest == key; });
  return !stands && std::ranges::count(finalists, key) > 0;
}
int32_t AllStarEdition::Draw(int64_t key) {
  std::vector<std::pair<int32_t, int64_t*>> free;
  for (auto* place : AllStarKnockoutGroupTemplateVODataCenter::Rows()) {
    // Creates a missing pairing with both sides free. The pointers collected here stay valid
    // meanwhile, because std::map doesn't move its elements when others are added.
    auto& pairing = bracket[place->groupID];
    if (auto& who = place->groupPlace == 1 ? pairing.home : pairing.guest; who == 0) free.emplace_back(place->ID, &who);
  }
  auto [id, who] = free.at(static_cast<size_t>(Roll(0, static_cast<int>(free.size()) - 1)));
  *who = key;
  return id;
}
std::vector<int64_t> AllStarEdition::FinalOrder() const {
  auto last = bracket.find(finalGroup);
  if (last == bracket.end() || last->second.winner == 0) return {};
  std::vector<int64_t> order{last->second.winner};
  // From the last group to the first, the losers follow the champion: that of 15 is second, those
  // of 14 and 13 third and fourth, those of 12 to 9 fifth to eighth, then the rest.
  for (auto& [group, pairing] : bracket | std::views::reverse)
    order.push_back(pairing.winner == pairing.home ? pairing.guest : pairing.home);
  return order;
}

int32_t AllStarMoment::Stage() const {
  // Any step but the warm-up counts as the champion stage, even the rest, so Play has to turn the
  // rest away before it asks for the stage.
  if (step != WarmUp || since >= AllStarRules().stageFourthStart * second) return AllStarStage::STATUS_CHAMPION_ING;
  if (since >= AllStarRules().stageThirdStart * second) return AllStarStage::STATUS_TOP16_ING;
  return since >= AllStarRules().stageSecondStart * second ? AllStarStage::STATUS_TOP32_ING : AllStarStage::STATUS_TOP10_ING;
}
AllStarMoment MomentOf(AllStars& all) {
  if (Length() == 0) return {};  // the table has no times
  // Places the beginning in the past, so that there is a last tournament and the next one is just beginning.
  if (all.began == 0) all.began = Now() - Length() - Begins(AllStarMoment::WarmUp);
  int64_t time = Now() - all.began;
  // With stages of 10, 20 and 5 and a time of 47, the length is 35. This is edition 2, 12 into it,
  // so step 2 began 2 ago and has 18 left.
  AllStarMoment moment{.edition = static_cast<int32_t>(time / Length()) + 1, .step = 1, .since = time % Length()};
  while (moment.since >= Begins(moment.step + 1)) ++moment.step;
  moment.left = Begins(moment.step + 1) - moment.since;
  moment.since -= Begins(moment.step);
  return moment;
}
void GoToStep(AllStars& all, int32_t step, int64_t since) {
  auto moment = MomentOf(all);
  // An earlier beginning means a later step. Only the clock is moved: what has been calculated
  // stays, even when going back.
  all.began -= Begins(step) + since - Begins(moment.step) - moment.since;
}
AllStarMoment Update(AllStars& all) {
  auto moment = MomentOf(all);
  if (all.now.number != moment.edition) {
    // If edition 3 was running and it is now 6, 3 is finished here, 4 is passed over, and 5 is
    // calculated to become the last one. At the first call the number is 0 and there is nothing to
    // finish.
    if (all.now.number != 0) Finish(all.now);
    // Nobody was online during the last tournament, so it is calculated without players.
    if (all.now.number != moment.edition - 1) Finish(all.now = {.number = moment.edition - 1, .places = ByPower(false)});
    all.last = std::exchange(all.now, {.number = moment.edition});
  }
  Play(all.now, moment);
  return moment;
}

Duelist AllStarFighter(int64_t key, const AllStarEdition& edition) {
  static const int32_t lineup = CommonFormation::ConvertTag(CommonFormation::AllStarFormationTag);
  return Cheered(DuelistOf(key, lineup), key, edition);
}
int64_t GroupRoundLength() {
  return (AllStarRules().selectRelevancyTime + AllStarRules().selectWaitFightingTime + AllStarRules().selectFightingTime) *
         second;
}
