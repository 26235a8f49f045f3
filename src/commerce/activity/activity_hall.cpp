/*
 * Runs the activity screen: a list of activities and, for the selected one, a page that fits its
 * modelType. Select stores the choice in currySelect, asks the server for the detail and opens the
 * page at once; the events that _OnOpen follows later draw the list or the page again from the
 * same pointer. currySelect is null while the list is empty or the screen is closed, so the event
 * handlers test it before they open a page.
 */
#include "commerce/activity/activity_hall.h"

#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/ids.h"
#include "core/analytics.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "player/functions.h"
#include "player/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIOperationItem, UISuperGridItemCtrl);
COMPONENT(UIOperationActivityPanel, UIPanelCtrlBase, OnActivityItemClick, OnFetchDailyGiftBtnClicked, OnOpenGoldenLeafShop);
PANEL(UIOperationActivityPanel, UIPanelDefine::OperationActivityPanel);

void UIOperationItem::Show() {
  auto& row = data->activityListData;
  title->SetText(Get(row.activityName + "_01"));
  enum { Hot = 1, GoodPrice, NotForLong };
  hot->SetActive(row.isHot == Hot);
  chaozhi->SetActive(row.isHot == GoodPrice);
  xianshi->SetActive(row.isHot == NotForLong);

  // With more than DayTime left the text is empty, so an activity that ends in a week shows no
  // clock yet.
  countDownTimer->SetShowTimeFunc(
      [](int64_t left) { return left > UICountDownTimer::DayTime ? "" : MUtils::GetHourMinuteSecondString(left); });
  countDownTimer->CountDownTo(data->IsResident() ? data->EndTime() : row.endTime);
  SetRedpoint();
}
void UIOperationItem::SetSelectedState(bool tf) {
  UISuperGridItemCtrl::SetSelectedState(tf);
  if (!data) return;
  // The list uses the second number, and the third while the item is selected: "11|12|13" gives 12
  // or 13, "11|12" gives 12 in both states, and a single number leaves the icon as it was.
  auto pictures = MUtils::SplitToIntList(data->activityListData.activityPic, "|");
  if (pictures.size() >= 2) normalIcon->SetImage(pictures[tf && pictures.size() >= 3 ? 2 : 1]);
}
void UIOperationItem::SetRedpoint() {
  static const std::map<int, std::string> keys = {{RECRUIT_GOAL, "ActivityRecruit"},
                                                  {SUBSTITUTION, "CampRecruit"},
                                                  {HERO_ACTIVITY, "HeroMiracleActivity"},
                                                  {LEVEL_GOAL, "LEVEL_GOAL"},
                                                  {LOGIN_GOAL, "LOGIN_GOAL"}};
  // The old registration goes first, as the cell may have stood for another type before. A type
  // without a key ends with its dot hidden and unregistered; for the others eventkey must be set
  // before Register.
  redpoint->UnRegister();
  redpoint->redPointImage->SetActive(false);
  auto key = keys.find(data->activityListData.type);
  if (key == keys.end()) return;
  redpoint->eventkey = key->second;
  redpoint->Register();
}

void UIOperationActivityPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto& reviewed = StaticDataCenter::GetConstVO()->role.auditServiceID_IOS;
  bool isReviewed = std::ranges::count(reviewed, Session::serverID) > 0;
  title->SetText(Get(isReviewed ? "OperationActivity_title_iOSPreview" : "OperationActivity_title"));
  goldenLeafObj->SetActive(RoleDataCenter::IsFunctionOpened(Functions::GoldenLeaf));
  activityItemGrid->SetCallBackFunction(this, &UIOperationActivityPanel::OnActivityItemClick);
  CloseAllTemplate();
  Follow(EmDataType::OperationActivityShowItemDetail, &UIOperationActivityPanel::RefreshItemDetail);
  Follow(EmDataType::OperationActivityShowList, &UIOperationActivityPanel::RefreshList);
  Follow(EmDataType::ITEM_IN_SLOT, &UIOperationActivityPanel::RefreshPurse);
  if (auto arena = GetActivityByTYpe(ARENA_RANK)) AskUntilTold(*this, [arena] { return arena->AskForDetail(true); });
  AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Activity_Box(); });
  AskUntilTold(*this, [] { return ActivityCGMessage::CG_Resident_Info(); });
}
// The player may come back from a screen where a condition was met, so the list is refreshed.
void UIOperationActivityPanel::_OnResume() {
  UIPanelCtrlBase::_OnResume();
  RefreshList();
}
void UIOperationActivityPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  CloseAllTemplate();
  if (!RedPointManager::HasServerPoints("OperationActivity")) RedPointManager::Publish("OperationActivity", HasReward());
  currySelect = nullptr;
  activityItemGrid->ClearSelectState();  // next time the first activity is selected
}

// Keeps the same activity selected even if its place has changed. If it is gone, the one now at
// its old place is selected, or else the last: with place 4 and three activities left, min(4, 2)
// gives index 2. The empty list is handled first, as the same formula would give -1.
void UIOperationActivityPanel::RefreshList() {
  auto shown = GetOperationActivityListShowInPanel();
  // Read before the grid gets its new list. A negative index, with nothing selected, counts as the
  // first place.
  int place = std::max(0, activityItemGrid->selectedIndex);
  activityItemGrid->SetInfoList(shown, activityItemPerfab);
  emptyObj->SetActive(shown.empty());
  auto same = std::ranges::find(shown, currySelect);
  if (shown.empty()) {
    CloseAllTemplate();
    currySelect = nullptr;
  } else if (same == shown.end())
    Select(std::min(place, static_cast<int>(shown.size()) - 1));
  else
    Select(static_cast<int>(same - shown.begin()), false);  // refreshes the page, as the activity may have changed
  TellNewDay();
}
void UIOperationActivityPanel::OnActivityItemClick(UIOperationItem* item) { Select(item->nDataIndex); }
// The index must exist in the list the grid was given last, because the entry found there is used
// at once.
void UIOperationActivityPanel::Select(int index, bool bringsIntoView) {
  activityItemGrid->SelectItem(index, false, bringsIntoView);
  currySelect = activityItemGrid->GetBaseData<OperationActivityPtr>(index);
  if (int spot = CommonDefine::GetTerranoLogSpot(currySelect->activityListData.type)) SivaroSDK::SendAnalyticsEvt(spot);
  if (currySelect->activityListData.modelType == static_cast<int>(ActivtyTemplateType::Exchange))
    RedPointManager::OperationActiviyModeExchange(currySelect->activityListData.activityId, false);
  // `one` ties the request to this selection. Once the player has moved on to another activity,
  // the lambda returns an empty Asked() and no longer asks for the old one.
  AskUntilTold(*this, [this, one = currySelect] { return one == currySelect ? one->AskForDetail(false) : Asked(); });
  OpenDetailTemplate();  // shows the known data until the answer arrives
}
// A purchase can change several activities at once, but only the last of these events reaches the screen. So it refreshes all
// that is visible.
void UIOperationActivityPanel::RefreshItemDetail(const Args& args) {
  if (args.empty()) return;
  activityItemGrid->RefreshShowingItem();  // a resident activity may have a new end time
  if (currySelect) OpenDetailTemplate();
}
// Exchange pages show how many items the player has, so they follow the bag.
void UIOperationActivityPanel::RefreshPurse() {
  if (currySelect && currySelect->activityExchangeDetail) OpenDetailTemplate();
}

// An unknown modelType gives an empty handle. OpenDetailTemplate then closes the open page and
// shows none.
Handle<UIOperationActivityTemplate> UIOperationActivityPanel::PageOf(int modelType) const {
  using enum ActivtyTemplateType;
  switch (static_cast<ActivtyTemplateType>(modelType)) {
    case Common:
    case CommonWithProgressBar:
      return activityCommon;
    case Daily:
      return activityDaily;
    case Exchange:
      return activityShop;
    case Jump:
      return activityJump;
    case DailyRecharge:
      return activityDailyRecharge;
    case GrowUpGiftBag:
      return activityGrowUpGiftBag;
    case MonthAndWeekGiftBag:
      return activityMonthAndWeekGiftBag;
    case Recruit_HeroAward:
      return activityRecruitHeroAward;
    case LimitRecharge:
      return activityLimitRechargePanel;
    case Change:
      return activityHappyYearPanel;
    default:
      return {};
  }
}
// Needs a currySelect. The wanted page isn't closed first, so for a page that is already open
// OnOpen serves as a redraw with the latest data.
void UIOperationActivityPanel::OpenDetailTemplate() {
  auto page = PageOf(currySelect->activityListData.modelType);
  for (auto* other : Owner().AllBelow<UIOperationActivityTemplate>())
    if (other != page.Get()) other->OnClose();
  if (page) page->OnOpen(currySelect);
}
void UIOperationActivityPanel::CloseAllTemplate() {
  for (auto* page : Owner().AllBelow<UIOperationActivityTemplate>()) page->OnClose();
}

void UIOperationActivityPanel::OnFetchDailyGiftBtnClicked() {
  if (activities->hasGetDailyGift) return Tip("OperationActivity_DailyGiftGotTip");
  // The claim's reply brings only its result code, so the state of the gift is requested
  // separately, and only after that reply.
  ActivityCGMessage::CG_Get_Activity_Box().Then([] { ActivityCGMessage::CG_Show_Activity_Box(); });
}
