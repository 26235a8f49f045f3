/*
 * Keeps a score per player for the present round of a recruiting activity and pays prizes from two
 * tables, one by points and one by place. The whenRecruited callback adds the points and then
 * sends the new ranking around; opened boxes are noted in the same RecruitScore. ScoreOf starts a
 * fresh score as soon as the activity's begin time differs from the stored one, so the daily
 * PayLastRound has to read the old points before calling it. Residents, for whom LivesHere is
 * true, fill places in the ranking but are sent no prizes.
 */
#include "commerce/gifts/limit_recruit.h"
#include "commerce/activity/activity_requests.h"

#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/hero/recruit.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/duel.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/recruit.h"

COMES_UNASKED(GC_Update_LimitRecruitRank_Msg);
COMES_WITH(GC_Update_LimitRecruitGetScore_Msg, ActivityCGMessage::CG_Get_ActivityReward);

// The limited recruit. Draws give points, which open boxes and count for a ranking. The player can try its heroes in a duel.

namespace {
using namespace ItemKinds;
// The begin time of the activity serves as the key of the round. The opened set holds box ids,
// which count from 1 and are the index in boxes plus 1.
struct RecruitScore {
  int64_t round = 0;
  int32_t points = 0;
  std::set<int32_t> opened;
};
// All prizes together are worth less than the draws that they need.
const std::vector<std::pair<int32_t, std::vector<RewardSlot>>> boxes{{10, {{Diamond, 0, 50}}},
                                                                     {100, {{NormalItem, 50002, 1}}},
                                                                     {200, {{Diamond, 0, 300}, {NormalItem, 50005, 10}}},
                                                                     {350, {{NormalItem, 50002, 5}}},
                                                                     {500, {{Diamond, 0, 1500}, {Silver, 0, 100000}}}};
struct PlacePrize {
  int32_t from, to;
  RewardSlot reward;
};
// Both ends of a row are inclusive. The rows must stay sorted and without gaps, because
// PayLastRound looks only at the upper end.
const PlacePrize forPlaces[] = {{1, 1, {Diamond, 0, 2000}}, {2, 3, {Diamond, 0, 1000}}, {4, 20, {Diamond, 0, 100}}};

// Returns the score for the present round, replacing one from another round together with its
// opened boxes. Whoever still needs the old points must read them before this call. Players start
// at 0, residents at 0 to 360 by their id: 10 % 7 is 3, which gives 180.
RecruitScore& ScoreOf(Player& player, const ServerActivity& activity) {
  auto& score = player.Get<RecruitScore>();
  constexpr int32_t some = 60;  // points of residents
  if (score.round != activity.Begins())
    score = {.round = activity.Begins(), .points = LivesHere(player) ? player.id % 7 * some : 0};
  return score;
}
using Ranked = std::vector<std::pair<int32_t, Player*>>;  // points and player
// Highest points first. The sort is stable, so players with equal points keep the order of
// Players() and still get different places.
void SortByPoints(Ranked& all) { std::ranges::stable_sort(all, std::greater(), &Ranked::value_type::first); }
void PayLeft(Player& to, const RecruitScore& score) {
  std::vector<RewardSlot> left;
  for (int32_t id = 1; id <= std::ssize(boxes); ++id) {
    auto& [points, items] = boxes[static_cast<size_t>(id) - 1];
    // With 120 points and box 1 opened, only box 2 is left: box 1 is in the set and box 3 needs
    // 200.
    if (score.points < points || score.opened.contains(id)) continue;
    for (auto& item : items) AddTo(left, item);
  }
  SendLeft(to, "Function_LimitRecruit", left);
}
// When the first player comes in a new round, maybe days later, all players get the rewards for their places in the last one.
void PayLastRound(const ServerActivity& activity) {
  Ranked all;
  int64_t ended = 0;
  for (auto& [id, player] : Players()) {
    auto& score = player.Get<RecruitScore>();
    // After ScoreOf has run for the new round this is false, so the daily calls that follow pay
    // nothing twice.
    if (score.round != activity.Begins() && score.points > 0) {
      all.emplace_back(score.points, &player);
      // Only the begin of the old round is stored, so its end is reckoned with the length of the
      // present one: a round begun at 1000 ended at 1700 if the present one goes from 5000 to
      // 5700.
      ended = score.round + activity.Ends() - activity.Begins();
      // Has to come before ScoreOf below, which clears the points and the opened boxes.
      if (!LivesHere(player)) PayLeft(player, score);
    }
    ScoreOf(player, activity);
  }
  SortByPoints(all);
  int32_t place = 0;
  for (auto& [points, player] : all) {
    ++place;
    auto prize = std::ranges::find_if(forPlaces, [=](auto& row) { return place <= row.to; });
    // Place 3 skips the first row and takes the second; place 21 finds none. All later places are
    // higher still, so the whole loop can end here.
    if (prize == std::end(forPlaces)) return;
    if (!LivesHere(*player))
      SendMail(*player, {.title = "Function_LimitRecruit",
                         .content = "Mail_Race",
                         .contentParamList = {std::to_string(place)},
                         .createtime = ended,
                         .rewardDataList = Shown({prize->reward})});
  }
}
// Returns everybody with points and fills mine for the player that Me() stands for. Without points
// he isn't in the list, and his rank stays -1.
std::vector<LimitRecruitRankBean> RankingOf(const ServerActivity& activity, LimitRecruitMyRankInfoBean& mine) {
  Ranked all;
  for (auto& [id, player] : Players())
    if (auto& score = ScoreOf(player, activity); score.points > 0) all.emplace_back(score.points, &player);
  SortByPoints(all);
  std::vector<LimitRecruitRankBean> ranking;
  mine = {.rank = -1, .score = ScoreOf(Me(), activity).points};
  for (auto& [points, player] : all) {
    auto rank = static_cast<int32_t>(ranking.size()) + 1;
    if (player == &Me()) mine.rank = rank;
    ranking.push_back({rank, player->Get<RoleInfoBean>().name, points});
  }
  return ranking;
}

// Sends the ranking to players who are online, since their places may have changed.
void TellRanking(const ServerActivity& activity) {
  for (auto& [id, player] : Players()) {
    if (LivesHere(player) || SincePlaying(player) > minute) continue;
    // RankingOf and Reply both work for the current player, so he must be switched first, and the
    // ranking is built anew for each receiver.
    AskingAs as(player);
    GC_Update_LimitRecruitRank_Msg ranks;
    ranks.limitRecruitRankRewardList = RankingOf(activity, ranks.limitRecruitMyRankInfoBean);
    Reply(ranks);
  }
}

const std::vector<int32_t> itsHeroes{10060, 10050, 10040};
bool IsItsDraw(int32_t recruitId) {
  return recruitId == RecruitTypes::LimitRecruitOne || recruitId == RecruitTypes::LimitRecruitTen;
}
AT_START {
  whoIsCalled.push_back([](int32_t recruitId) { return IsItsDraw(recruitId) ? itsHeroes : std::vector<int32_t>(); });
}
AT_START {
  whenRecruited.push_back([](int32_t recruitId, GC_Hero_Recruit_Msg& result) {
    auto* activity = FindActivity(ActivityTypes::LIMIT_RECRUIT);
    constexpr int32_t each = 10;
    if (!activity || !IsItsDraw(recruitId)) return;
    // Counts the heroes in the result, not the draws: a list of ten heroes adds 100 points.
    ScoreOf(Me(), *activity).points += each * static_cast<int32_t>(result.recruitHeroList.size());
    TellRanking(*activity);
  });
}
}  // namespace

EVERY_DAY() {
  if (auto* activity = FindActivity(ActivityTypes::LIMIT_RECRUIT)) PayLastRound(*activity);
}
static void TellDetail(const ServerActivity& activity) {
  auto& score = ScoreOf(Me(), activity);
  GC_Show_LimitRecruitDetail_Msg told{.activityId = activity.id,
                                      .startTime = activity.Begins(),
                                      .endTime = activity.Ends(),
                                      .rewardScoreIdList = {score.opened.begin(), score.opened.end()},
                                      .heroId = itsHeroes};
  for (auto& [from, to, reward] : forPlaces) told.limitRecruitRankRewardList.push_back({from, to, Shown({reward})});
  // The size before the push gives the ids 1, 2, 3 and so on, the same that OpenRecruitBox and
  // PayLeft use as index plus 1.
  for (auto& [points, items] : boxes)
    told.limitRecruitScoreRewardList.push_back(
        {static_cast<int32_t>(told.limitRecruitScoreRewardList.size()) + 1, points, Shown(items)});
  told.limitRecruitRankList = RankingOf(activity, told.limitRecruitMyRankInfoBean);
  Reply(told);
}
ON(ActivityCGMessage::CG_Show_LimitRecruitDetail) {
  if (auto* activity = FindActivity(ActivityTypes::LIMIT_RECRUIT)) TellDetail(*activity);
}
// The client requests these boxes like the rewards of any activity.
bool OpenRecruitBox(const ServerActivity& activity, int32_t id) {
  auto& score = ScoreOf(Me(), activity);
  if (id < 1 || id > std::ssize(boxes)) return false;
  auto& [points, items] = boxes[static_cast<size_t>(id) - 1];
  // The points are compared first, so a box that is still too expensive isn't marked as opened.
  // The insertion fails for an id already in the set, which keeps a box from paying twice.
  if (score.points < points || !score.opened.insert(id).second) return false;
  GiveAndShow(items);
  Reply(GC_Update_LimitRecruitGetScore_Msg{.scoreId = id});
  return true;
}

// Stages a fight that changes no score: the chosen hero at level 40 against hero 10010 at level
// 20, both sides with the player's own image.
ON(ActivityCGMessage::CG_Activity_Pvp, const RoleInfoBean& role, int32_t heroId, int32_t type) {
  auto side = [](std::string name, int32_t hero, int32_t image, int32_t level) {
    HeroAttributeBean bean{.key = -1, .heroId = hero, .lv = level};
    FollowTables(bean);
    return Duelist{.name = std::move(name), .lv = level, .image = image, .heroes = {bean}};
  };
  constexpr int32_t level = 40, partners = 20;  // strong enough to show the hero's skills
  auto record = Fight(side(role.name, heroId, role.image, level), side("$HeroName_10010", 10010, role.image, partners));
  constexpr int limited = 33, divine = 45;
  ShowDuel(record, type == 1 ? limited : divine);
}
