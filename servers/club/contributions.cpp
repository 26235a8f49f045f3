/*
 * Takes the members' offers to their club and gives out the boxes that the resulting score opens.
 * A paid offer goes through GiveToClub, which changes log, score, contribution and experience
 * together, for players and residents alike. Each player's record lists the offers and boxes he
 * has used on one day, while the shared records let the first arrival of a day or week do the work
 * for all clubs.
 */
#include "club/hall/club_messages.h"
#include "club/score/contribution.h"

#include "club/war/club_war.h"
#include "servers/club/clubs.h"
#include "servers/guidance/tasks.h"
#include "servers/player/bag.h"
#include "servers/player/vip.h"
#include "servers/pvp/adornments.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"

// The members' daily contributions. They raise the day's score, which opens boxes. Each member can take each box once.

namespace {
struct GivenToClub {  // on the last day when the member was online
  int64_t day = 0;
  std::vector<int32_t> offers, boxes;
};
struct ScoreDay {
  int64_t day = 0;
};
struct ClubWeeks {
  int64_t week = 0;
  std::map<int32_t, int32_t> atStart, last;  // atStart: total contributions when the week began; last: contributions of last week
};

// Checks neither payment nor the limit of once a day, which is left to the caller. The score is
// raised before Contribute, whose message to the members already carries it.
void GiveToClub(Club& club, Player& member, const OfferTemplateVO& offer) {
  WriteLog(club, GaveToClub, {Role(member).name, offer.nameID});
  club.score += offer.score;
  Contribute(member, offer.ownOffer);
  GainExp(club, offer.clubExp);
}
bool CanOpen(const Club& club, const GivenToClub& given, int32_t id) {
  auto box = ClubScoreTemplateVODataCenter::GetTemplateVO(id);
  return box && club.score >= box->scoreGrade && std::ranges::count(LevelOf(club).scoreBoxes, id) > 0 &&
         std::ranges::count(given.boxes, id) == 0;
}
// Sends the boxes that a member could have opened on an earlier day.
void SendBoxes(const Club& club, Player& member, int64_t day) {
  auto& given = member.Get<GivenToClub>();
  // The record stays as it was on the member's last day online. If that isn't the day asked for,
  // his list of boxes doesn't belong to the club's score, and nothing is sent.
  if (LivesHere(member) || given.day != day) return;
  std::vector<RewardSlot> left;
  for (int32_t id : LevelOf(club).scoreBoxes)
    if (CanOpen(club, given, id)) {
      // Noted as taken, so that a box mailed to a leaver can't be opened again the same day in his
      // next club.
      given.boxes.push_back(id);
      for (auto& reward : ClubScoreTemplateVODataCenter::GetTemplateVO(id)->rewards) AddTo(left, reward);
    }
  SendLeft(member, "Club_Building_Contribution", left);
}
}  // namespace

// The first player who is online begins the day or week for all clubs. Residents contribute a little.
EVERY_DAY(Shared<ClubWeeks> weeks) {
  auto week = Realm::Running().Week();
  int64_t before = std::exchange(weeks->week, week);
  if (before == week) return;
  for (auto& club : Shared<Clubs>()->all) {
    // With a total of 900 now and 600 when the week began, the club gave 300, and 900 becomes the
    // new start. The start moves on even if the 300 isn't used below.
    int32_t gave = club.contribute - std::exchange(weeks->atStart[club.id], club.contribute);
    weeks->last[club.id] = before == week - 1 ? gave : 0;  // 0 if nobody was online last week
  }
}
EVERY_DAY(Shared<ScoreDay> last) {
  auto today = Realm::Running().Day();
  auto little = OfferTemplateVODataCenter::GetTemplateVO(1);
  if (last->day == today) return;
  int64_t before = std::exchange(last->day, today);
  // CanOpen compares the score, so the boxes have to be sent before the scores return to 0. The
  // day in `before` is the last one that was begun, which may be further back than yesterday.
  for (auto& club : Shared<Clubs>()->all)
    for (auto* member : MembersOf(club)) SendBoxes(club, *member, before);
  for (auto& [id, player] : Players()) {
    auto& deeds = player.Get<ClubDeeds>();
    // If the last day was 41 and today is 42, the number moves over; if it was 39, yesterday
    // becomes 0.
    deeds.yesterday = before == today - 1 ? deeds.today : 0;
    deeds.today = 0;
  }
  if (!little) return;
  for (auto& club : Shared<Clubs>()->all) {
    club.score = 0;
    for (auto* member : MembersOf(club))
      if (LivesHere(*member)) GiveToClub(club, *member, *little);
    TellClub(club);  // also if no resident has contributed
  }
}
// SendBoxes needs the old day and boxes, so it has to run before this wipes them.
EVERY_DAY(GivenToClub& given) { given = {.day = Realm::Running().Day()}; }
void SendOpenBoxes(const Club& club, Player& leaver) { SendBoxes(club, leaver, Realm::Running().Day()); }
bool HasGiven(Player& member) { return !member.Get<GivenToClub>().offers.empty(); }

ON(ClubCGMessage::CG_Get_Contribute_State, const GivenToClub& given, int32_t) {
  AnswerMember(nullptr, [&](Club& club) {
    return GC_Get_Contribute_State_Msg{
        .rewardScoreIdList = given.boxes, .scoreLv = club.lv, .contributeFinishIdList = given.offers};
  });
}
ON(ClubContributionCGMessage::CG_Get_Score_Reward, GivenToClub& given, int32_t id, int32_t) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Get_Score_Reward_Msg {
    if (!CanOpen(club, given, id)) return {.feedback = Refused::AlreadyTaken};
    given.boxes.push_back(id);
    auto& rewards = ClubScoreTemplateVODataCenter::GetTemplateVO(id)->rewards;
    GiveAndShow({rewards.begin(), rewards.end()});
    return {.scoreId = id};
  });
}
ON(ClubContributionCGMessage::CG_Contribution, Player& player, GivenToClub& given, int32_t id, int32_t) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Contribution_Msg {
    auto offer = OfferTemplateVODataCenter::GetTemplateVO(id);
    auto& role = Role(player);
    if (!offer || role.vipLv < offer->vipLevel || std::ranges::count(given.offers, id) > 0)
      return {.feedback = Refused::AlreadyTaken};
    // Payment comes after all other checks, and the offer is noted only once it is paid, so a
    // refusal leaves it open for another try.
    if (!Pay(offer->item))
      return {.feedback = offer->item.kind == ItemKinds::Silver ? Refused::TooLittleGold : Refused::TooFewDiamonds};
    given.offers.push_back(id);
    Light(ClubDot::Contribute, false);
    GiveToClub(club, player, *offer);
    GiveAndShow({offer->reward});
    CountDeed(Deed::GiveToClub);
    return {.contributeId = id};
  });
}

// The clubs sorted by the contributions of this or the last week. Clubs without contributions aren't listed.
ON(ClubfightCGMessage::CG_Show_Week_Contribute_Rank, Shared<ClubWeeks> weeks, int32_t type) {
  GC_Show_Week_Contribute_Rank_Msg told{.rankType = type};
  for (auto& club : Shared<Clubs>()->all) {
    auto members = MembersOf(club);
    if (members.empty()) continue;
    // Type 0 is the present week, everything else the last one. A club without an entry in atStart
    // gets 0 there, so its whole contribution counts.
    int32_t gave = type == 0 ? club.contribute - weeks->atStart[club.id] : weeks->last[club.id];
    // Set before clubs without contributions are skipped, so the player also learns of a 0.
    if (club.id == Role(Me()).clubId) told.contribute = gave;
    if (gave < 1) continue;
    told.rankList.push_back({.clubId = club.id,
                             .contribute = gave,
                             .clubLevel = club.lv,
                             .vipLevel = SeenVip(Role(*members[0])),
                             .clubName = club.name,
                             .leaderName = Role(*members[0]).name});
    Adorn(told.rankList.back(), members[0]->id);
  }
  RankBy(told.rankList, &ClubWarRankInfo::contribute, &ClubWarRankInfo::clubRank);
  Reply(told);
}
