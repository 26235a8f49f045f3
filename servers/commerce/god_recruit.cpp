/*
 * Hooks two events into recruiting. At the start it adds one callback that names the called heroes
 * and one that runs on a recruiting result, where it rolls for lucky gifts, hands out hero gifts
 * and calls Award. Award mails the reward of a matching step and notes the hero in the player's
 * HeroAwards, which the detail message reads later to drop links.
 */
#include "commerce/gifts/god_recruit.h"
#include "commerce/activity/activity_requests.h"

#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "servers/hero/recruit.h"
#include "servers/player/bag.h"
#include "servers/player/functions.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/battle/heroes.h"

// Two recruiting events: heroes who bring a gift, and rewards for the first hero of a kind.

namespace {
using namespace ItemKinds;
// By hero id. The same table names the called heroes, decides the gift and fills the detail
// message, so a new row changes all three.
const std::map<int32_t, RewardData> heroGifts{
    {10010, {Diamond, 0, 100}}, {10020, {NormalItem, 50002, 1}}, {10060, {Diamond, 0, 300}}};
const RewardData luckyGift{NormalItem, 50005, 5};

struct HeroAwards {
  int64_t round = 0;
  std::set<int32_t> had;  // heroes that were recruited in this round
};
void Award(int32_t heroId) {
  auto* activity = FindActivity(ActivityTypes::RECRUIT_HEROAWARD);
  if (!activity) return;
  auto& awards = ThisRound(Me().Get<HeroAwards>(), *activity);
  auto step = std::ranges::find(activity->steps, heroId, &ServerActivity::Step::goal);
  // The step is looked up first, so only heroes with a step are noted. The insert fails for a hero
  // noted before, so a second one in the same round sends no mail.
  if (step == activity->steps.end() || !awards.had.insert(heroId).second) return;
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  SendMail(Me(), {.title = "HeroAwards_02",
                  .content = "Mail_HeroAward",
                  .contentParamList = {"$" + hero->nameType},
                  .rewardDataList = Shown(step->rewards)});
}

bool IsOn() {  // for the present player
  return FindActivity(ActivityTypes::NEWLIMIT_RECRUIT) && HasReached(Me().Get<RoleInfoBean>(), Functions::NewLimitRecruit);
}
AT_START {
  whoIsCalled.push_back([](int32_t) {
    std::vector<int32_t> called;
    for (auto& [hero, gift] : heroGifts)
      if (IsOn()) called.push_back(hero);
    return called;
  });
}
AT_START {
  whenRecruited.push_back([](int32_t, GC_Hero_Recruit_Msg& result) {
    constexpr int oneIn = 5;
    bool isOn = IsOn();
    for (auto& drawn : result.recruitHeroList) {
      // Stands before the filter below, so each drawn entry has its 1 in 5 chance while the event
      // is on.
      if (isOn) result.luckGiftCount += Roll(1, oneIn) == 1;
      if (!drawn.isFragment) continue;
      // Doesn't depend on isOn, because Award looks for its own activity.
      Award(drawn.heroId);
      if (auto gift = heroGifts.find(drawn.heroId); isOn && gift != heroGifts.end()) Give(SlotOf(drawn.heroGift = gift->second));
    }
    // All hits go out as one reward: a count of 3 gives 3 * 5 = 15 of item 50005.
    if (result.luckGiftCount > 0) Give(Times(SlotOf(luckyGift), result.luckGiftCount));
  });
}
}  // namespace

TELLS_DETAIL(NEWLIMIT_RECRUIT, const ServerActivity& activity) {
  GC_Show_NewLimitRecruitDetail_Msg told{.activityId = activity.id,
                                         .startTime = activity.Begins(),
                                         .endTime = activity.Ends(),
                                         .dec = "These heroes answer the call now, and none comes with empty hands.",
                                         .luckGiftReward = luckyGift};
  for (auto& [hero, gift] : heroGifts) told.nsewLimitRecruitHeroList.push_back({hero, gift});
  Reply(told);
}
// Heroes who have brought their gift in this round have no link, since they bring it only once.
TELLS_DETAIL(RECRUIT_HEROAWARD, const ServerActivity& activity) {
  GC_Show_ActivityDetail_Msg told{.activityId = activity.id,
                                  .startTime = activity.Begins(),
                                  .endTime = activity.Ends(),
                                  .activityItemBeanList = ConditionsOf(activity)};
  auto& had = ThisRound(Me().Get<HeroAwards>(), activity).had;
  // Matches both lists by index, so ConditionsOf has to return one entry for each step, in the
  // same order.
  for (size_t i = 0; i < activity.steps.size(); ++i)
    if (had.contains(activity.steps[i].goal)) told.activityItemBeanList[i].jumpTo.clear();
  Reply(told);
}
ON(ActivityCGMessage::CG_Show_NewLimitRecruitDetail) {
  auto* activity = FindActivity(ActivityTypes::NEWLIMIT_RECRUIT);
  if (!activity) return Reply(GC_Show_NewLimitRecruitDetail_Msg{.feedback = Refused::NothingLeft});
  // Calls what TELLS_DETAIL defines above, so a direct request gets the same message.
  tells_NEWLIMIT_RECRUIT(*activity);
}
