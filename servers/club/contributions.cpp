#include "club/score/contribution.h"

#include "servers/club/clubs.h"
#include "servers/guidance/tasks.h"
#include "servers/player/bag.h"
#include "servers/realm.h"

// What members give each day. The day's score opens boxes, which each member takes once.

namespace {
struct GivenToClub {  // today
  std::vector<int32_t> offers, boxes;
};
struct ScoreDay {
  int64_t day = 0;
};
enum ClubGameEvent { GaveToClub = 20 };

void GiveToClub(Club& club, Player& member, const OfferTemplateVO& offer) {
  club.score += offer.score;
  Contribute(member, offer.ownOffer);
  GainExp(club, offer.clubExp);
}
}  // namespace

// The first player of a day begins it for all clubs. Those who live here give a little.
EVERY_DAY(Shared<ScoreDay> last) {
  auto today = Realm::Running().Day();
  auto little = OfferTemplateVODataCenter::GetTemplateVO(1);
  if (std::exchange(last->day, today) == today || !little) return;
  for (auto& club : Shared<Clubs>()->all) {
    club.score = 0;
    for (auto* member : MembersOf(club))
      if (LivesHere(*member)) GiveToClub(club, *member, *little);
  }
}
EVERY_DAY(GivenToClub& given) { given = {}; }
bool HasGiven(Player& member) { return !member.Get<GivenToClub>().offers.empty(); }

ON(20034, const GivenToClub& given, int32_t) {
  AnswerMember(20035, nullptr, [&](Club& club) {
    return GC_Get_Contribute_State_Msg{
        .rewardScoreIdList = given.boxes, .scoreLv = club.lv, .contributeFinishIdList = given.offers};
  });
}
ON(20036, GivenToClub& given, int32_t id, int32_t) {
  AnswerMember(20037, nullptr, [&](Club& club) -> GC_Get_Score_Reward_Msg {
    auto& boxes = ClubTemplateVODataCenter::GetTemplateVO(club.lv, true)->scoreBoxes;
    auto box = ClubScoreTemplateVODataCenter::GetTemplateVO(id);
    if (!box || std::ranges::count(boxes, id) == 0 || std::ranges::count(given.boxes, id) > 0 || club.score < box->scoreGrade)
      return {.feedback = -7};
    given.boxes.push_back(id);
    GiveAndShow({box->rewards.begin(), box->rewards.end()});
    return {.scoreId = id};
  });
}
ON(20038, Player& player, GivenToClub& given, int32_t id, int32_t) {
  AnswerMember(20039, nullptr, [&](Club& club) -> GC_Contribution_Msg {
    auto offer = OfferTemplateVODataCenter::GetTemplateVO(id);
    auto& role = player.Get<RoleInfoBean>();
    if (!offer || role.vipLv < offer->vipLevel || std::ranges::count(given.offers, id) > 0) return {.feedback = -7};
    if (!Pay(offer->item)) return {.feedback = -3};
    given.offers.push_back(id);
    Light(ClubDot::Contribute, false);
    GiveToClub(club, player, *offer);
    GiveAndShow({offer->reward});
    CountDeed(Deed::GiveToClub);
    WriteLog(club, GaveToClub, {role.name, offer->nameID});
    return {.contributeId = id};
  });
}
