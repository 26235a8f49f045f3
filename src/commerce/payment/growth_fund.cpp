/*
 * Keeps what the server tells about the growth fund and turns it into the list of steps for the
 * screen. The three GC handlers write the shared fund state first and then send GROWTHFUND_SHOW,
 * so a follower of this one event learns of each change. GetGrowthFundList and the cells read the
 * same state, and a tap on a cell's button sends the request whose reply ends in GrowthFundAward.
 */
#include "commerce/payment/growth_fund.h"

#include "commerce/payment/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/red_points.h"

PerPlayer<GrowthFundDataCenter::FundState> GrowthFundDataCenter::fund;

COMPONENT(UIGrowthFundItemDetail, UISuperGridItemCtrl, OnRewardBtnClick);

WHEN_OPENED(Functions::GrowthFund, AskUntilTold([] { return LevelupfundCGMessage::CG_Show_LevelUpFund(false); }));

using namespace GrowthFundDataCenter;

static bool CanTake(const Step& step) {
  return fund->IsActive && RoleDataCenter::Info().lv >= step.level && !fund->taken.contains(step.level);
}
// Requests the data for the red dot when the player enters the city, until the server has answered once.
static PerPlayer<Asked> asked;
static void AskOnce() {
  if (RedPointManager::IsShowRedPoint() && !asked->IsOpen() && !asked->WasTaken())
    *asked = LevelupfundCGMessage::CG_Show_LevelUpFund(true);
}
ENTERS(GS_CITY, AskOnce());
// Lit once a day until the player opens the screen.
static const RedPointRule newDayDot("GrowthFoundation", {EmDataType::GROWTHFUND_SHOW}, [] { return true; },
                                    {.seenIn = UIPanelDefine::UIGrowthFundPanel, .shownAt = "growthFoundationRedPointShowTime"});

void GrowthFundDataCenter::GrowthFundShow(const Ptr<GC_Show_LevelUpFund_Msg>& message) {
  fund->isTold = true;
  fund->IsActive = message->isActive > 0;
  // The message brings the whole list of taken levels, so the old set goes first; merely adding
  // would keep levels the server no longer lists.
  fund->taken.clear();
  // std::exchange comes last in the condition, so the one recommendation is used up only if the
  // fund is inactive and the day is new.
  if (!fund->IsActive && SystemDataCenter::newDay && !std::exchange(fund->isRecommended, true))
    RedPointManager::Publish("MonthCardCanAward", 1);
  for (auto& reward : message->fundRewardList) fund->taken.insert(reward.lv);
  DynamicDataCenter::ReceiveData(EmDataType::GROWTHFUND_SHOW, message);
}
void GrowthFundDataCenter::GrowthFundActive(const Ptr<GC_Active_LevelUpFund_Msg>& message) {
  fund->isTold = true;
  fund->IsActive = message->isActive > 0;
  // Sent without the message here, but with it in GrowthFundShow, so a follower must read the fund
  // state instead of relying on the payload.
  DynamicDataCenter::ReceiveData(EmDataType::GROWTHFUND_SHOW);
  DynamicDataCenter::ReceiveData(EmDataType::GROWTHFUND_ACTIVE, message);
}
void GrowthFundDataCenter::GrowthFundAward(const Ptr<GC_Award_LevelUpFund_Msg>& message) {
  fund->taken.insert(message->fundRewardInfo.lv);
  DynamicDataCenter::ReceiveData(EmDataType::GROWTHFUND_SHOW);
  DynamicDataCenter::ReceiveData(EmDataType::GROWTHFUND_AWARD, message);
}
MESSAGES(LevelupfundGCMessage);
void LevelupfundGCMessage::CollectObservers() {
  On(GrowthFundShow);
  On(GrowthFundActive);
  On(GrowthFundAward);
}

std::vector<Step> GrowthFundDataCenter::GetGrowthFundList() {
  std::vector<Step> steps;
  auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1, true);
  if (!row) return steps;
  // Places of the row with level 0 and amount 0 hold no step and are left out.
  for (auto& step : row->steps)
    if (step.level != 0 || step.amount != 0) steps.push_back({step.level, step.amount});
  // false sorts before true, so untaken steps come first, each group by level: with 10 taken,
  // levels 10, 20, 30 become 20, 30, 10.
  std::ranges::stable_sort(steps, {}, [](auto& step) { return std::pair(fund->taken.contains(step.level), step.level); });
  return steps;
}

void UIGrowthFundItemDetail::Show() {
  int level = RoleDataCenter::Info().lv;
  limitLabel->SetText(NorvikLocalization::Get("GrowthFund_reward_lv", data.level));
  award->SetRewardData({ItemKinds::ActivityDiamond, 0, data.diamonds});
  // Float division with a cap: role level 15 of 20 fills 0.75, level 30 of 20 fills 1.
  expSlider->value = std::min(1.f, static_cast<float>(level) / static_cast<float>(data.level));
  expSliderTextLab->SetText(Str(level, "/", data.level));
  bool isTaken = fund->taken.contains(data.level);
  areadyObj->SetActive(isTaken);
  rewardBtn->Owner().SetActive(!isTaken);
  rewardBtn->SetInteractable(CanTake(data));
  rewardBtn->interactable = true;  // a tap on the grey button tells the reason
}
