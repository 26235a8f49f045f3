/*
 * Lets each member throw six dice three times a day, improve a throw by changing dice, and cash it
 * in for rewards. A throw lies open until Settle returns its rewards and adds its heroes to the
 * member's total, and only cashed heroes count in the ranking of the clubs. The first player of a
 * new day sends the prizes for the old one. A leaver's heroes move to a shared record, so his club
 * keeps them.
 */
#include "club/dice/dice.h"

#include "servers/club/clubs.h"
#include "servers/player/bag.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/club_dice.h"

COMES_UNASKED(GC_Club_Dice_Best_Msg);

// The club's dice game. One side of six shows the hero. Each day the clubs are ranked by the heroes that their members have
// thrown.

namespace {
constexpr int32_t allDice = 6, throwsADay = 3;
struct ThrownDice {  // today
  int32_t thrown = 0, changed = 0;
  bool lies = false;  // the dice show a throw that hasn't been cashed in
  int32_t heroes = 0, paidChanges = 0;
  int32_t all = 0;  // heroes of all throws that were cashed in
};
struct DiceDay {
  int64_t day = 0;
  std::map<int32_t, int32_t> ofLeavers;  // heroes thrown by members who have left, by club
};

int32_t Throw(int32_t many) {
  int32_t heroes = 0;
  // allDice is both the number of dice and the highest side, so changing it alters both.
  for (; many > 0; --many) heroes += Roll(1, allDice) == allDice;
  return heroes;
}
int32_t FreeChanges(const ThrownDice& dice) {
  return std::max(StaticDataCenter::GetConstVO()->club.godherochangetime - dice.changed, 0);
}
int32_t HeroesOf(const Club& club) {
  int32_t all = Shared<DiceDay>()->ofLeavers[club.id];
  for (auto* member : MembersOf(club)) all += member->Get<ThrownDice>().all;
  return all;
}
// Cashes in the present throw: returns its rewards, and counts its heroes for the club.
std::vector<RewardSlot> Settle(ThrownDice& dice) {
  std::vector<RewardSlot> won;
  // Heroes are counted from 0 and rows from 1, so a throw without a hero takes row 1 and one with
  // six takes row 7. The row must be read before the heroes are set to 0 below.
  for (auto& reward : ClubDodHeroTemplateVODataCenter::GetTemplateVO(dice.heroes + 1, true)->rewards) AddTo(won, reward);
  dice.lies = false;
  // Prices for paid changes start afresh with the next throw, while free changes stay used up for
  // the day.
  dice.paidChanges = 0;
  dice.all += std::exchange(dice.heroes, 0);
  return won;
}
std::vector<ClubDiceRankBean> RankClubs() {
  std::vector<ClubDiceRankBean> ranks;
  for (auto& club : Shared<Clubs>()->all) {
    auto members = MembersOf(club);
    if (members.empty()) continue;
    auto& leader = Role(*members[0]);
    ranks.push_back({.clubId = club.id,
                     .clubName = club.name,
                     .clubLevel = club.lv,
                     .clubImageCount = HeroesOf(club),
                     .leadName = leader.name,
                     .leadVip = SeenVip(leader),
                     .memberNum = static_cast<int32_t>(members.size())});
  }
  RankBy(ranks, &ClubDiceRankBean::clubImageCount, &ClubDiceRankBean::rank);
  return ranks;
}
void SendPrizes() {
  for (auto& rank : RankClubs())
    if (auto prize = ClubDodHeroRankTemplateVODataCenter::GetTemplateVO(rank.rank); prize && rank.clubImageCount > 0) {
      Email mail{.title = "Mail_ClubDice_Title",
                 .content = "Mail_ClubDice",
                 .contentParamList = {std::to_string(rank.rank)},
                 .rewardDataList = Rewards(prize->rewards)};
      // Whoever belongs to the club when the prizes are sent gets one, whether he has thrown or
      // not.
      for (auto& [id, player] : Players())
        if (Role(player).clubId == rank.clubId && !LivesHere(player)) SendPay(player, mail);
    }
}
}  // namespace

// The first player who is online begins the day for everybody. Residents throw without being seen.
EVERY_DAY(Shared<DiceDay> last) {
  auto today = Realm::Running().Day();
  if (last->day == today) return;
  int64_t before = std::exchange(last->day, today);
  // The ranking reads the members' totals and ofLeavers, so the prizes go out before both are
  // cleared. If `before` is 0, no earlier day was begun and there is nothing to reward.
  if (before != 0) SendPrizes();
  last->ofLeavers.clear();
  for (auto& [id, player] : Players()) {
    auto& dice = player.Get<ThrownDice>();  // a throw that is still open is cashed in today
    // thrown and changed go back to 0, while an open throw keeps its heroes and its count of paid
    // changes. A resident throws all 3 * 6 = 18 dice at once.
    dice = {.lies = dice.lies,
            .heroes = dice.heroes,
            .paidChanges = dice.paidChanges,
            .all = LivesHere(player) ? Throw(throwsADay * allDice) : 0};
  }
}

static GC_Club_Enter_Dice_Msg TableOf(const ThrownDice& dice) {
  return {.gameStatus = dice.lies,
          .gameTimes = throwsADay - dice.thrown,
          .changeShakeTimes = FreeChanges(dice),
          .payChangeShakeTimes = dice.paidChanges,
          .imageCount = dice.heroes};
}
void SendThrow(Player& leaver) {
  auto& dice = leaver.Get<ThrownDice>();
  // Settle adds the open throw to dice.all, so it must come first: 4 heroes cashed in and 2 lying
  // give the club 6. The exchange below leaves 0, so they don't count for his next club as well.
  // He must still have his old clubId here.
  if (dice.lies) SendLeft(leaver, "Club_Building_Dice", Settle(dice));
  Shared<DiceDay>()->ofLeavers[Role(leaver).clubId] += std::exchange(dice.all, 0);
}

ON(ClubDiceCGMessage::CG_Club_Enter_Dice, const ThrownDice& dice, int32_t, int64_t) {
  AnswerMember(nullptr, [&](Club&) { return TableOf(dice); });
}
ON(ClubDiceCGMessage::CG_Club_Start_Dice, ThrownDice& dice, int32_t, int64_t) {
  AnswerMember(nullptr, [&](Club&) -> GC_Club_Start_Dice_Msg {
    if (dice.lies || dice.thrown >= throwsADay) return {.feedback = Refused::NotNow};
    ++dice.thrown;
    dice.lies = true;
    dice.heroes = Throw(allDice);
    return {.gameStatus = 1, .gameTimes = throwsADay - dice.thrown, .imageCount = dice.heroes};
  });
}
ON(ClubDiceCGMessage::CG_Club_Change_Dice, ThrownDice& dice, int32_t, int64_t, int32_t isFree) {
  AnswerMember(nullptr, [&](Club&) -> GC_Club_Change_Dice_Msg {
    // Six heroes can't get better, so that change is refused before it could cost anything.
    if (!dice.lies || dice.heroes == allDice || (isFree && FreeChanges(dice) < 1)) return {.feedback = Refused::NotNow};
    int price = isFree ? 0 : RepeatPrice<ClubDodHeroChangeTemplateVO>(dice.paidChanges + 1);
    if (!Pay({ItemKinds::Diamond, 0, price})) return {.feedback = Refused::TooFewDiamonds};
    ++(isFree ? dice.changed : dice.paidChanges);
    // Only the dice without a hero are thrown again: with 2 heroes these are 4 dice, so the number
    // never falls.
    dice.heroes += Throw(allDice - dice.heroes);
    return {.changeShakeTimes = FreeChanges(dice), .payChangeShakeTimes = dice.paidChanges, .imageCount = dice.heroes};
  });
}
ON(ClubDiceCGMessage::CG_Club_Accounts_Dice, Player& player, ThrownDice& dice, int32_t, int64_t) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Club_Accounts_Dice_Msg {
    constexpr int32_t worthTelling = 3;
    if (!dice.lies) return {.feedback = Refused::NotNow};
    // Kept aside because Settle sets dice.heroes to 0 before the members are told.
    int32_t heroes = dice.heroes;
    GiveAndShow(Settle(dice));
    if (heroes >= worthTelling) TellMembers(club, GC_Club_Dice_Best_Msg{.roleName = Role(player).name, .imageCount = heroes});
    return {};
  });
}
ON(ClubDiceCGMessage::CG_Club_Dice_Rank) { Reply(GC_Club_Dice_Rank_Msg{.clubDiceRankList = RankClubs()}); }
ON(ClubDiceCGMessage::CG_Club_Show_Image, int32_t) {
  AnswerMember(nullptr, [](Club& club) {
    GC_Club_Show_Image_Msg told;
    for (auto* member : MembersOf(club)) {
      auto& role = Role(*member);
      // A throw that still lies open isn't in this number, so it can't be seen here before it is
      // cashed in.
      told.clubDiceRoleList.push_back({.roleKey = member->id,
                                       .roleName = role.name,
                                       .roleLevel = role.lv,
                                       .roleVip = SeenVip(role),
                                       .image = role.image,
                                       .roleImageCount = member->Get<ThrownDice>().all});
    }
    RankBy(told.clubDiceRoleList, &ClubDiceRoleBean::roleImageCount, &ClubDiceRoleBean::rank);
    return told;
  });
}
