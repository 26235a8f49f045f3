/*
 * Fills the pages of the activity hall from the data of one activity. OnOpen stores the activity
 * and calls the virtual Init; a derived Init runs the base one first, for the title, notice,
 * picture and countdown, and then adds its own list, days or picture. The detail records can be
 * null, in which case lists stay empty and the parts that depend on them are blank or hidden.
 * OnOpen must set isAnother before Init, because Init passes it on to the grids.
 */
#include "commerce/activity/activity_views.h"

#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "net/server_time.h"
#include "staticdata/static_data_center.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIOperationActivityTemplate, Component);
COMPONENT(UIOperationActivityTemplateCommon, UIOperationActivityTemplate);
COMPONENT(UIOperationActivityTemplateDaily, UIOperationActivityTemplate, OnTodayBtnClick);
COMPONENT(UIOperationActivityTemplateExchange, UIOperationActivityTemplate);
COMPONENT(UIOperationActivityTemplateJump, UIOperationActivityTemplate, OnJumpClick);
COMPONENT(UIOperationActivityTemplateDailyRecharge, UIOperationActivityTemplate);

constexpr int64_t day = 86'400'000;

void UIOperationActivityTemplate::OnOpen(OperationActivityPtr activity) {
  // Compared before the move, which overwrites the old activity. OnClose leaves activityData null,
  // so a page opened after it counts as showing another activity, while a second OnOpen with the
  // same pointer keeps isAnother false.
  isAnother = activity != activityData;
  activityData = std::move(activity);
  Owner().SetActive(true);
  Init();
}
void UIOperationActivityTemplate::OnClose() {
  Owner().SetActive(false);
  activityData = nullptr;
}
void UIOperationActivityTemplate::Init() {
  auto& row = activityData->activityListData;
  titleLabel->SetText(Get(row.activityName + "_02"));
  // A type without a gradient still gets plain colours and no outline, because the labels may
  // carry the look of the activity shown before.
  auto* colors = GetGradientColor(row.type);
  titleLabel->topColor = colors ? colors->top : Color();
  titleLabel->bottomColor = colors ? colors->bottom : Color();
  titleLabel->effect = colors ? "outline" : "";
  if (colors) titleLabel->effectColor = GetEffectColor(row.type);
  activityNotice->SetText(Get(row.activityNotice));
  if (row.activityPic.empty()) Log::Error("activityPic is empty");
  // Only the first id is used here: "12|15" gives texture 12, and a list without ids gives -1.
  auto pictures = MUtils::SplitToIntList(row.activityPic, "|");
  picture->SetTexture(pictures.empty() ? -1 : pictures[0]);
  countDownTimer->SetShowTimeFunc(ShowTimeLabel);
  countDownTimer->CountDownTo(activityData->EndTime(), Bound(this, &UIOperationActivityTemplate::endTimer));
}
void UIOperationActivityTemplate::endTimer() {
  // activityData is null once the page has closed, so a countdown that ends after that changes
  // nothing.
  if (activityData && activityData->WasLookedAt()) RemoveActivityFromList(*activityData);
}
// For example, 90,061,000 ms is one day and 3,661,000 ms, so the text has 1, the word for days and
// the time 01:01:01.
std::string DaysAndTime(int64_t milliseconds) {
  return Str(milliseconds / day, Get("Id_General_Day"), " ", MUtils::GetHourMinuteSecondString(milliseconds % day));
}
std::string UIOperationActivityTemplate::ShowTimeLabel(int64_t milliseconds) {
  if (milliseconds <= day) return MUtils::GetHourMinuteSecondString(milliseconds);
  // Above one day the seconds are dropped: 183,900,000 ms is 3,065 minutes, so 2 days, 51 % 24 = 3
  // hours and 5 minutes. Exactly one day still takes the branch above.
  int64_t minutes = milliseconds / 60'000;
  return MUtils::Format("{0}{1} {2:00} : {3:00}", minutes / 1440, Get("ActivityDayLanguage"), minutes / 60 % 24, minutes % 60);
}

void UIOperationActivityTemplateCommon::Init() {
  UIOperationActivityTemplate::Init();
  auto& row = activityData->activityListData;
  auto& detail = activityData->activityItemDetail;
  std::vector<OperationCondition> conditions;
  if (detail)
    for (auto& condition : detail->activityItemBeanList) conditions.push_back({condition, activityData});

  // The total is the param of the first condition in the order of the detail. It has to be read
  // before the sort below, which can put another condition first.
  bool hasTotal = row.type == RECRUIT_GOAL || row.type == SUBSTITUTION;
  totalProgressLbl->Owner().SetActive(hasTotal && !conditions.empty());
  if (hasTotal && !conditions.empty())
    totalProgressLbl->SetText(Get("ActivityAllProgress", conditions[0].activityItemBean.param));
  settleGroup->SetActive(row.type == ARENA_RANK);
  if (row.type == ARENA_RANK) {
    arenaSettleTimer->SetShowTimeFunc(ShowTimeLabel);
    // StartCountDown takes a length of time, whereas CountDownTo in the base Init takes the moment
    // of the end.
    arenaSettleTimer->StartCountDown(ArenaSettles(), Bound(this, &UIOperationActivityTemplateCommon::endTimer));
  }

  std::ranges::sort(conditions, std::less<>());
  // The next rows may use another template.
  if (isAnother) conditionGrid->SetInfoList(std::vector<OperationCondition>(), conditionPerfab);
  if (row.modelType == static_cast<int>(ActivtyTemplateType::CommonWithProgressBar))
    conditionGrid->SetInfoList(conditions, conditionPrefabWithProgressbar, false, isAnother);
  else
    conditionGrid->SetInfoList(conditions, conditionPerfab, false, isAnother);
}
// ms until the last settlement hour before the activity ends.
int64_t UIOperationActivityTemplateCommon::ArenaSettles() const {
  int hour = StaticDataCenter::GetConstVO()->commerce.settlementTime1;
  auto end = SystemDataCenter::InServerZone(activityData->EndTime());
  // If the activity ends earlier in the day than the settlement hour, the settlement of the day
  // before counts. With hour 21, an end at 23:30 gives 21:00 on the same day and an end at 05:00
  // gives 21:00 on the previous day. A settlement that has passed gives 0.
  int64_t settles = MUtils::ChangeTime(end, hour, 0, 0, 0).Milliseconds() - (end.hour <= hour ? day : 0);
  return std::max<int64_t>(0, settles - SystemDataCenter::GetRemoteServerDateTime().Milliseconds());
}

// Looks up the condition whose id equals curDay. Callers must expect null, both before the detail
// is there and when no condition has that id.
const ActivityItemBean* UIOperationActivityTemplateDaily::Today() const {
  auto& detail = activityData->activityItemDetail;
  return detail ? GetActivityItemBeanById(*detail, detail->curDay) : nullptr;
}
void UIOperationActivityTemplateDaily::Init() {
  UIOperationActivityTemplate::Init();
  using enum ActivityItemBean::State;
  auto* today = Today();
  int state = today ? today->rewardState : -1;
  todayGetBtn->SetActive(state == Reached);
  todayOverBtn->SetActive(state == Taken);
  todayNooverBtn->SetActive(state == NotReached);
  todayAwardList->ShowAwards(today ? Rewards(today->itemRewardList) : Rewards());
  todayNotice->SetText(today ? GetProgressText(*today) : "");
  // The label gets what follows the last "#", so "5#12" shows 12. The parts are views into
  // today->progress, hence the copy into a string.
  auto parts = today ? MUtils::Split(today->progress, "#") : std::vector<std::string_view>();
  rechargeNum->SetText(parts.empty() ? "" : std::string(parts.back()));

  auto days =
      activityData->activityItemDetail ? activityData->activityItemDetail->activityItemBeanList : std::vector<ActivityItemBean>();
  // daysList has only mostDays cells, so further days get none.
  int count = std::min(static_cast<int>(days.size()), mostDays);
  slider->value = 0;
  for (int i = 0; i < mostDays; ++i) {
    auto& cell = daysList[static_cast<size_t>(i)];
    cell->Owner().SetActive(i < count);
    if (i >= count) continue;
    auto& condition = days[static_cast<size_t>(i)];
    constexpr int mark = 9007005;  // id of the icon for a gift; the next id is for a taken one
    cell->SetRewardData({ItemKinds::ActivityCondition, condition.rewardState == Taken ? mark + 1 : mark, 1});
    cell->qualityBg->Owner().SetActive(false);  // shows only the gift
    cell->lblNumber->Owner().SetActive(false);
    constexpr float wide = 10;  // this many gifts fit in a row at full size
    // Up to ten gifts keep their full size; 20 gifts are scaled to 0.5.
    cell->Owner().scale = glm::vec3(std::min(1.f, wide / static_cast<float>(count)));
    // The lambda keeps its own copy of the condition, because the vector days is gone when Init
    // returns and the click comes later.
    cell->SetOnClickFunc([shown = OperationCondition{condition, activityData}](const RewardData&) {
      OpenPanel(UIPanelDefine::OperationDayDetail, shown);
    });
    // The step is a whole number: 7 days in a width of 900 are 128 apart, so the third gift is at
    // 256. The slider stops at about the same point, at 2/7 of its length when that day is today.
    // count can't be 0 here, as the loop has already skipped the cell.
    cell->Owner().position.x = static_cast<float>(i * (sliderWidth / count));
    if (today && condition.activityItemId == today->activityItemId)
      slider->value = static_cast<float>(i) / static_cast<float>(count);
  }
  auto& detail = activityData->activityItemDetail;
  // Must follow the loop, since a taken final reward fills the slider whatever today's place in it
  // is.
  if (detail && detail->globalRewardState == Taken) slider->value = 1;
  bool hasFinal = detail && !detail->globalRewardList.empty();
  finalGroup->SetActive(hasFinal);
  if (hasFinal) finalAward->SetRewardData(detail->globalRewardList[0]);
  prompt->SetText(count > 0 ? Get("Operation_activity_daily_prompt", count) : "");
}
void UIOperationActivityTemplateDaily::OnTodayBtnClick() {
  if (auto* today = Today())
    OperationActivityDataCenter::ClaimReward(activityData->activityListData.activityId, today->activityItemId, 0);
}

void UIOperationActivityTemplateExchange::Init() {
  UIOperationActivityTemplate::Init();
  std::vector<OperationExchange> exchanges;
  if (auto& detail = activityData->activityExchangeDetail)
    for (auto& item : detail->exchangeActivityItemList) exchanges.push_back({item, detail->activityId});
  // Moves exchanges that are used up to the end and keeps the order within both groups: with 3, 0
  // and 2 left, the list shows 3, 2, 0.
  std::ranges::stable_partition(exchanges, [](auto& one) { return one.Left() > 0; });
  conditionGrid->SetInfoList(exchanges, conditionPerfab, false, isAnother);
}

void UIOperationActivityTemplateJump::Init() {
  UIOperationActivityTemplate::Init();
  // Reuses the picture chosen by the base Init, which therefore has to run first.
  largePicture->SetTexture(picture->originId);
  int kind = activityData->activityListData.activityType;
  timeGroup->SetActive(kind != EXCHANGE_ACTIVITY && kind != ROULETTE_ACTIVITY);
}
void UIOperationActivityTemplateJump::OnJumpClick() {
  if (auto& detail = activityData->activityJumpDetail) Jump(detail->jumpTo);
}

void UIOperationActivityTemplateDailyRecharge::Init() {
  UIOperationActivityTemplate::Init();
  timeGroup->SetActive(false);  // without a countdown, as the deals change every day
  std::vector<OperationActivityDailyRechargeItemData> deals;
  // The deals are the table's rows in their order. One is marked as recharged if its ID occurs in
  // detail->charge.
  if (auto& detail = activityData->activityDailyRecharge)  // unknown until the server has sent which deals were bought
    for (auto* row : DayRechargeTemplateVODataCenter::Rows())
      deals.push_back({row, std::ranges::count(detail->charge, row->ID) > 0});
  listGrid->SetInfoList(deals, itemPerfab, false, isAnother);
}
