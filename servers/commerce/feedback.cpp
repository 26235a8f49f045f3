/*
 * Keeps one record per player for a round of 14 days. The daily handler closes a finished round,
 * mails what was left and opens the next. Both this mail and the award handler take the fixed
 * rewards from Due, so they agree on what a player can still get.
 */
#include "commerce/gifts/feedback.h"
#include "commerce/activity/activity_requests.h"

#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/player/functions.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/commerce/anniversary.h"

// The feedback event: rewards for days, level and VIP level once a round, and a draw each day.

namespace {
struct Thanks {
  int64_t ends = 0;
  std::vector<int32_t> taken;  // values of Feedback::Kind
  int32_t draws = 0;
  bool hasDrawn = false;  // today
  std::vector<RewardData> places;
};
// Counts from 1: a role made 1.5 days ago gets 1 + 1 = 2.
int32_t DaysOf(const RoleInfoBean& role) { return static_cast<int32_t>((Now() - role.creatTime) / day) + 1; }
// The reward of this kind. Empty if it was taken, or can't be taken yet.
std::vector<RewardSlot> Due(const Thanks& thanks, const RoleInfoBean& role, int32_t kind) {
  std::vector<RewardSlot> rewards;
  // The box also needs at least Feedback::draws draws in this round.
  bool isDue = std::ranges::count(thanks.taken, kind) == 0 && (kind != Feedback::Box || thanks.draws >= Feedback::draws);
  // The factor for the row's item. VIP level 0 still gives 0 + 1 = 1, so such a player isn't left
  // without a reward.
  int32_t times = kind == Feedback::Time    ? DaysOf(role)
                  : kind == Feedback::Level ? role.lv
                  : kind == Feedback::Vip   ? role.vipLv + 1
                                            : 1;
  for (auto* row : AnniversaryTemplateVODataCenter::Rows())
    if (isDue && row->activityType == kind) rewards.push_back(Times(row->item, times));
  return rewards;
}
}  // namespace

EVERY_DAY(Thanks& thanks, const RoleInfoBean& role) {
  // Must come before the return below, since the draw is renewed each day and not only with a new
  // round.
  thanks.hasDrawn = false;
  constexpr int64_t days = 14;
  auto& realm = Realm::Running();
  if (thanks.ends > Now()) return;
  std::vector<RewardSlot> left;
  // A new record has ends at 0 and no round behind it, so nothing is collected for it.
  if (thanks.ends > 0 && HasReached(role, Functions::Feedback))
    for (int32_t kind : {Feedback::Time, Feedback::Level, Feedback::Vip, Feedback::Box})
      for (auto& reward : Due(thanks, role, kind)) AddTo(left, reward);
  SendLeft(Me(), "The great thanks", left);
  // Resets all other fields too, so it has to follow the loop, which still reads taken and draws.
  thanks = {.ends = realm.BeginOf(realm.Day() + days)};
}
ON(ActivityCGMessage::CG_Show_FeedBack_Data, const Thanks& thanks, const RoleInfoBean& role) {
  auto isTaken = [&](int32_t kind) { return static_cast<int32_t>(std::ranges::count(thanks.taken, kind)); };
  Reply(GC_Show_FeedBack_Data_Msg{.timeDay = DaysOf(role),
                                  .drawNum = thanks.draws,
                                  .timeStatus = isTaken(Feedback::Time),
                                  .levelStatus = isTaken(Feedback::Level),
                                  .vipStatus = isTaken(Feedback::Vip),
                                  .drawStatus = thanks.hasDrawn,
                                  .giftStatus = isTaken(Feedback::Box),
                                  .lastTime = thanks.ends - Now(),
                                  .drawRewardList = thanks.places});
}
ON(ActivityCGMessage::CG_Get_FeedBack_Award, Thanks& thanks, const RoleInfoBean& role, int32_t kind) {
  std::vector<RewardSlot> rewards;
  if (kind != Feedback::Draw) {
    rewards = Due(thanks, role, kind);
    // Marked only if something was due, so a box asked for too early can still be taken later.
    if (!rewards.empty()) thanks.taken.push_back(kind);
  } else if (!thanks.hasDrawn && thanks.draws < Feedback::draws) {
    thanks.hasDrawn = true;
    ++thanks.draws;
    // The count was raised before, so the first draw gives one reward and the third gives three.
    for (int32_t i = 0; i < thanks.draws; ++i)
      rewards.push_back(Draw(WinAnniversaryTemplateVODataCenter::Rows(), [](auto* row) { return row->chance; })->item);
    thanks.places = Shown(rewards);
  }
  if (rewards.empty()) return Reply(GC_Get_FeedBack_Award_Msg{.feedback = Refused::AlreadyTaken});
  for (auto& reward : rewards) Give(reward);
  Reply(GC_Get_FeedBack_Award_Msg{.type = kind, .drawRewardList = Shown(rewards)});
}
