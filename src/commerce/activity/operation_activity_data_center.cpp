/*
 * Keeps the list of running activities for each player and tells the rest of the game when one
 * begins, changes or ends. List messages go through ShowAcitivity; resident activities are added
 * by UpdateResidentOperationActivityData from the function table, with the id -1. Details come
 * separately: they are stored in the listed activity they belong to, then published, and its red
 * dot is worked out anew. The queries read the same list, so they know an activity only after it
 * has been listed. Two flags carry the wish to open a panel from a request to its answer.
 */
#include "commerce/activity/operation_activity_data_center.h"

#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/limit_offers.h"
#include "commerce/ids.h"
#include "core/bounds.h"
#include "core/text.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/function_switches.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "pve/campaign/ids.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/red_points.h"

using namespace ActivityTypes;

OFFERED(Functions::Activity, OperationActivityDataCenter::IsShowActivityBtn(Functions::Activity));
OFFERED(Functions::OperationActivity, OperationActivityDataCenter::IsOperationVisiable());
// Entering the city only refreshes the resident activities: both flags are false, so the answer
// opens no panel.
ENTERS(GS_CITY, OperationActivityDataCenter::RequestOperationActivityStaticData(false, false));
// Lit once a day until the player opens the activity hall. Dots from the server have another key.
static const RedPointRule newDayDot("OperationActivityNewDay", {EmDataType::OperationActivityShowList}, [] { return true; },
                                    {.seenIn = UIPanelDefine::OperationActivityPanel,
                                     .shownAt = "operationActivityRedPointShowTime"});
LEADS_TO("City/ActivityPanel", [](const Args&) {
  return OperationActivityDataCenter::IsShowActivityBtn(Functions::Activity) && OpenPanel(UIPanelDefine::ActivityPanel);
});

// The details are asked in a fixed order before the list's own time. activityDailyRecharge isn't
// consulted, so an activity with only those details ends when its list row says.
int64_t OperationActiviyData::EndTime() const {
  if (activityItemDetail) return activityItemDetail->endTime;
  if (activityExchangeDetail) return activityExchangeDetail->endTime;
  if (activityJumpDetail) return activityJumpDetail->endTime;
  return activityListData.endTime;
}
void OperationActiviyData::EndAt(int64_t time) {
  // Only a new time in the list is copied to the details. If the list says 500 and a message
  // repeats 500, a detail that says 450 keeps it; if the message says 600, the list and these
  // three details become 600.
  if (std::exchange(activityListData.endTime, time) == time) return;  // the details may tell another time
  if (activityItemDetail) activityItemDetail->endTime = time;
  if (activityExchangeDetail) activityExchangeDetail->endTime = time;
  if (activityJumpDetail) activityJumpDetail->endTime = time;
}
bool OperationActiviyData::WasLookedAt() const {
  return activityItemDetail || activityExchangeDetail || activityJumpDetail || activityDailyRecharge;
}
Asked OperationActiviyData::AskForDetail(bool needWait) const {
  return IsResident() ? ActivityCGMessage::CG_Resident_Activity(activityListData.activityType, needWait)
                      : ActivityCGMessage::CG_Show_ActivityDetail(activityListData.activityId, needWait);
}
// Reads progress as "low#high" with both ends included: for 7, "1#5" fails and "6#10" matches.
// Conditions with another number of parts are passed over, and the first match wins. The pointer
// leads into the stored details, so it must not outlive them.
const ActivityItemBean* OperationActiviyData::GetBeanInRange(int value) const {
  if (!activityItemDetail) return nullptr;
  for (auto& condition : activityItemDetail->activityItemBeanList) {
    auto range = MUtils::SplitToIntList(condition.progress, "#");
    if (range.size() == 2 && range[0] <= value && value <= range[1]) return &condition;
  }
  return nullptr;
}
// Reads progress as "goal:current". From "100:40" and "300:40" come the steps 100 and 300, current
// 40 and max 300. The last condition with two parts sets current, and a part that can't be parsed
// counts as 0. The steps point into the stored details and must not outlive them.
OperationActiviyData::MyReward OperationActiviyData::MyRewardData() const {
  MyReward reward;
  if (!activityItemDetail) return reward;
  for (auto& condition : activityItemDetail->activityItemBeanList) {
    auto parts = MUtils::Split(condition.progress, ":");
    if (parts.size() != 2) continue;
    auto number = [&](size_t at) { return MUtils::Parse<int64_t>(parts[at]).value_or(0); };
    reward.steps.emplace_back(number(0), &condition);
    reward.current = number(1);
    reward.max = std::max(reward.max, number(0));
  }
  return reward;
}

namespace OperationActivityDataCenter {
PerPlayer<ActivityState> activities;

namespace {
auto& All() { return activities->activityList; }
// Resident activities share the id -1, so this test can't tell them apart; they are looked up by
// type or activityType instead.
auto WithId(int64_t id) {
  return [id](const OperationActivityPtr& one) { return one->activityListData.activityId == id; };
}
template <class... Message>
void TellList(const Message&... message) {
  MainCityUIPanel::RefreshOffers();
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivityShowList, message...);
}
void Announce(const OperationActivityPtr& activity) {
  bool isLimited = IsLimitActivity(activity->activityListData.type);
  DynamicDataCenter::ReceiveData(
      isLimited ? EmDataType::OperationActivityShowItemDetail_limitActivity : EmDataType::OperationActivityShowItemDetail,
      activity);
  if (isLimited) LimitOffers::ReceiveAndRefresh();
}
// Empty args mean that the activity has ended. Then the mark of an exchange is taken back, the
// event goes out without data and the handlers of the type get false; otherwise they get true.
void TellChange(const OperationActivityPtr& activity, const Args& args) {
  auto& row = activity->activityListData;
  int type = row.type;
  if (args.empty() && row.modelType == static_cast<int>(ActivtyTemplateType::Exchange))
    RedPointManager::OperationActiviyModeExchange(row.activityId, false);
  activities->eventDispatcher.DispatchEvent(NameOf(type), args);
  auto [tell, last] = whenActivityChanges.equal_range(type);
  for (; tell != last; ++tell) tell->second(!args.empty());
}
void Remove(auto&& isWanted) {
  auto activity = std::ranges::find_if(All(), isWanted);
  if (activity != All().end()) {
    // The copy is needed because erase invalidates the iterator, while TellChange still has to
    // read the activity. Handlers already see the list without it.
    auto ended = *activity;
    All().erase(activity);
    TellChange(ended, {});
  }
  TellList();
}

void TellReward(int type) { RedPointManager::Publish(RedPointOf(type), HasReward(type)); }

// The overloads pick the field by the type of the message; the second parameter serves only for
// that choice. A new type of details needs an overload here and an instantiation of
// ShowActivityDetail below.
Ptr<GC_Show_ActivityDetail_Msg>& PlaceOf(OperationActiviyData& activity, GC_Show_ActivityDetail_Msg&) {
  return activity.activityItemDetail;
}
Ptr<GC_Show_ExchangeDetail_Msg>& PlaceOf(OperationActiviyData& activity, GC_Show_ExchangeDetail_Msg&) {
  return activity.activityExchangeDetail;
}
Ptr<GC_Show_GodGamblingDetail_Msg>& PlaceOf(OperationActiviyData& activity, GC_Show_GodGamblingDetail_Msg&) {
  return activity.activityJumpDetail;
}
Ptr<GC_Show_Daily_Deal_Detail_Msg>& PlaceOf(OperationActiviyData& activity, GC_Show_Daily_Deal_Detail_Msg&) {
  return activity.activityDailyRecharge;
}
}  // namespace

bool IsLimitActivity(int type) { return std::ranges::count(LimitActivityID, type) > 0; }

// Applies the rows one by one according to operType. Rows that end or change an unlisted activity
// are ignored. A row that begins a listed one updates it without TellChange, so a repeated list
// doesn't set off the handlers again.
void ShowAcitivity(Ptr<GC_Show_Activity_Msg> message) {
  enum { Ends, Begins, Changes };
  for (auto row : message->activityList) {
    // This type gets its template here, whatever modelType the server sent. The row is a copy, so
    // the message itself keeps the server's value.
    if (row.activityType == DAILY_RECHARGE) row.modelType = static_cast<int>(ActivtyTemplateType::DailyRecharge);
    auto known = std::ranges::find_if(All(), WithId(row.activityId));
    bool isKnown = known != All().end();
    if (row.operType == Ends && isKnown) {
      auto ended = *known;
      All().erase(known);
      TellChange(ended, {});
    } else if (row.operType == Begins && !isKnown) {
      All().push_back(Make<OperationActiviyData>(OperationActiviyData{.activityListData = row}));
      TellChange(All().back(), Args::Of(All().back()));
    } else if ((row.operType == Begins || row.operType == Changes) && isKnown) {
      (*known)->EndAt(row.endTime);
      (*known)->activityListData = row;
      // EndAt had to run before the row was replaced: it compares the new time with the one in the
      // list, and after the assignment it would find them equal and leave the details unchanged.
      if (row.operType == Changes) TellChange(*known, Args::Of(*known));
    }
  }
  // Sorting waits until the loop is done, as the loop appends new activities at the end. Being
  // stable, it keeps activities of equal activityType in their order.
  std::ranges::stable_sort(All(), [](auto& one, auto& other) { return SortActivityList(*one, *other) < 0; });
  TellList(message);
  // The screens of fights show double rewards, so these details are requested at once.
  if (auto doubled = GetActivityByTYpe(WAR_REWARD_DOUBLE))
    AskUntilTold([doubled] {
      // Checked anew at each call: once details have arrived or the activity has left the list, an
      // empty Asked is returned instead of another request.
      bool isOpen = !doubled->WasLookedAt() && IsRunning(doubled->activityListData.activityId);
      return isOpen ? doubled->AskForDetail(false) : Asked();
    });

  if (activities->areExchangesMarked) return;
  activities->areExchangesMarked = true;
  // With its default argument this list leaves out limited offers and activities with a screen of
  // their own, so those get no mark here.
  for (auto& one : GetOperationActivityListShowInPanel())
    if (one->activityListData.modelType == static_cast<int>(ActivtyTemplateType::Exchange))
      RedPointManager::OperationActiviyModeExchange(one->activityListData.activityId, true);
}

void RequestOperationActivityStaticData(bool openActivityPanel, bool isOpenLimitPanel) {
  // The flags wait here for UpdateResidentOperationActivityData. isOpenLimitPanel counts only
  // together with openActivityPanel: true and true open the limited offers, true and false the
  // activity hall, and a false first flag opens nothing.
  activities->_OpenActivityPanel = openActivityPanel;
  activities->_OpenLimitPanel = isOpenLimitPanel;
  auto ask = [] { return ActivityCGMessage::CG_Resident_Info(); };
  openActivityPanel ? ask() : AskUntilTold(ask);  // without repetition for a panel, as players don't expect it to open later
}
void UpdateResidentOperationActivityData(const GC_Resident_Info_Msg& message) {
  // The two lists belong together by index, so entries beyond the end of the shorter one are
  // ignored.
  for (size_t i = 0; i < std::min(message.functionIdList.size(), message.endTime.size()); ++i) {
    int type = message.functionIdList[i];
    // A type that is already listed gets no second entry, and a type without a template gets none
    // at all. The loop below then sets the end time for new and known activities alike.
    if (auto row = IsActivityOpen(type) ? nullptr : FunctionTemplateVODataCenter::GetTemplateVO(type))
      All().push_back(
          Make<OperationActiviyData>(OperationActiviyData{.activityListData = {.modelType = row->statusID,
                                                                               .activityKind = ActivityList::ForEveryone,
                                                                               .activityId = -1,
                                                                               .activityType = row->TypeID,
                                                                               .type = row->FunctionID,
                                                                               .activityName = row->ActivityName,
                                                                               .activityNotice = row->langActivityName3,
                                                                               .activityPic = row->pictureID}}));
    for (auto& one : All())
      if (one->activityListData.type == type) one->EndAt(message.endTime[i]);
  }
  TellList();
  // Both flags are cleared even if nothing opens, so that a later answer can't open a panel nobody
  // asked for. The list has been published by now, so the panel opens on current data.
  bool isLimited = std::exchange(activities->_OpenLimitPanel, false);
  bool opens = std::exchange(activities->_OpenActivityPanel, false);
  if (opens && UIPanelManagerLocal::instance)
    OpenPanel(isLimited ? UIPanelDefine::OperationLimitActivityPanel : UIPanelDefine::OperationActivityPanel);
  LimitOffers::RequestLimitActivityData();
}

// Turns the gifts of a resident activity into the same details that other activities have. The
// message's activityId is matched with activityType, because the activity's own id is just -1.
void ShowStaticDataActivityDetail(const GC_Resident_Activity_Msg& message) {
  auto activity = std::ranges::find_if(
      All(), [&](auto& one) { return one->IsResident() && one->activityListData.activityType == message.activityId; });
  if (activity == All().end()) return;
  if (!GetFunctionTemplateVOByFuncId(message.activityId))
    Log::Error(Str("FunctionTemplateVO doesn't excisted ID ", message.activityId));
  auto detail = Make<GC_Show_ActivityDetail_Msg>();
  detail->startTime = message.startTime;
  detail->endTime = message.endTime;
  for (auto gift : message.activityGiftBeanList) {
    gift.surplusTime = EndTimeOf(gift.surplusTime);
    // Gifts with status 3 or 4 are left out, and so are gifts without a template row.
    auto row = gift.status == 3 || gift.status == 4 ? nullptr : GiftsTemplateVODataCenter::GetTemplateVO(gift.id, true);
    if (!row) continue;
    // Eight values are packed into one string and have no names in it, so whoever reads them
    // depends on this order.
    ActivityItemBean condition{.progress = Str(gift.getBugTimes, '#', row->Limit, '#', row->vipExp, '#', gift.surplusTime, '#',
                                               message.startTime, '#', message.endTime, '#', row->ID, '#', row->openCondition),
                               .rewardState = gift.status,
                               .jumpTo = std::to_string(row->statusID)};
    for (auto& item : row->items)
      if (item) condition.itemRewardList.push_back({item.kind, item.id, item.count});
    detail->activityItemBeanList.push_back(std::move(condition));
    // With a limit of 3, a gift bought twice is still offered until its end time, and one bought 3
    // times isn't. surplusTime can be compared with the clock because EndTimeOf has converted it
    // above.
    bool isOffered = gift.getBugTimes < row->Limit && gift.surplusTime > SystemDataCenter::Now();
    if (isOffered) LimitOffers::OnGiftOpened((*activity)->activityListData.type, row->statusID, row->openCondition);
  }
  (*activity)->activityItemDetail = detail;
  Announce(*activity);
  // HasReward is false for a resident activity with stored details, so this puts out the dot that
  // TellNewDay may have lit.
  TellReward((*activity)->activityListData.type);
}

// Compares addresses, which also works for resident activities, whose ids are equal. Even if
// nothing is found, Remove publishes the list.
void RemoveActivityFromList(const OperationActiviyData& activity) {
  Remove([&](auto& one) { return one.get() == &activity; });
}
void RemoveActivityFromList(int activityId) { Remove(WithId(activityId)); }

template <class Detail>
void ShowActivityDetail(Ptr<Detail> detail) {
  auto activity = std::ranges::find_if(All(), WithId(detail->activityId));
  if (activity == All().end()) return;
  // The details must be in place before TellReward, since HasReward reads them from the activity.
  PlaceOf(**activity, *detail) = detail;
  Announce(*activity);
  TellReward((*activity)->activityListData.type);
}
// The template is defined in this file, so other files can only link to the types that are
// instantiated here.
template void ShowActivityDetail(Ptr<GC_Show_ActivityDetail_Msg>);
template void ShowActivityDetail(Ptr<GC_Show_ExchangeDetail_Msg>);
template void ShowActivityDetail(Ptr<GC_Show_GodGamblingDetail_Msg>);
template void ShowActivityDetail(Ptr<GC_Show_Daily_Deal_Detail_Msg>);

void ShowActivityDetailByCache(int type) {
  auto known =
      std::ranges::find_if(All(), [&](auto& one) { return one->activityListData.type == type && one->activityItemDetail; });
  if (known != All().end()) Announce(*known);
}
void OnDailyGiftReceived(const GC_Show_Activity_Box_Msg& message) { activities->hasGetDailyGift = message.box_state == 1; }

// The message is kept in doubleWar even if its activity isn't listed. For a listed one it fills
// two fields: item details without conditions, which make HasReward judge by details instead of by
// the new day, and jump details with the target. The item details are set first because
// ShowActivityDetail publishes the activity at once.
void ReceiveDoubleWar(const GC_Show_DoubleWarDetail_Msg& message) {
  doubleWar = message;
  auto activity = std::ranges::find_if(All(), WithId(message.activityId));
  if (activity == All().end()) return;
  (*activity)->activityItemDetail = Make<GC_Show_ActivityDetail_Msg>(
      GC_Show_ActivityDetail_Msg{.activityId = message.activityId, .startTime = message.startTime, .endTime = message.endTime});
  ShowActivityDetail(Make<GC_Show_GodGamblingDetail_Msg>(GC_Show_GodGamblingDetail_Msg{
      .activityId = message.activityId, .startTime = message.startTime, .endTime = message.endTime, .jumpTo = message.jumpTo}));
}

const std::vector<OperationActivityPtr>& GetAllOperationActiveityList() { return All(); }
int SortActivityList(const OperationActiviyData& one, const OperationActiviyData& other) {
  int first = one.activityListData.activityType, second = other.activityListData.activityType;
  return first < second ? -1 : first > second;
}
// Despite the name, the search goes by TypeID, which a resident activity keeps in activityType.
// Its FunctionID is in type.
Row<FunctionTemplateVO> GetFunctionTemplateVOByFuncId(int activityType) {
  return RowsBy<&FunctionTemplateVO::TypeID>::First(activityType);
}
OperationActivityPtr GetActivityByTYpe(int type) {
  auto found = std::ranges::find_if(All(), [&](auto& one) { return one->activityListData.type == type; });
  return found == All().end() ? nullptr : *found;
}
bool IsActivityOpen(int type) { return GetActivityByTYpe(type) != nullptr; }
bool IsRunning(int activityId) { return std::ranges::any_of(All(), WithId(activityId)); }
int64_t EndTimeOf(int64_t told) {
  // In ms. A told value of 3,600,000 is far below this, so it is taken as an hour that is left and
  // added to the present time; 1,700,000,000,000 is above it and returned unchanged. So a time
  // that has already been converted can pass through again, and 0 becomes the present moment.
  constexpr int64_t tenYears = 315'576'000'000;
  return told < tenYears ? MUtils::Sum(SystemDataCenter::Now(), told) : told;
}

bool CheckActivityIsShowInPanel(const OperationActiviyData& activity) {
  static const std::set<int> haveTheirOwn = {
      ROULETTE_ACTIVITY, MYSTERY_LAND,    FEEDBACK,         GOD_GAMBLING,     LIMIT_RECRUIT,    STAR_PACKET,
      SEND_PACKET,       ACTIVITY_EGG,    NEWLIMIT_RECRUIT, STAGEGIFT,        LIMITTIMEOFFER,   HAPPYGO,
      CHAOSBELLE,        CATON_RECHARGES, EQUIP_EXCHANGE,   HUGEAWARD_ARRIVE, PLAYER_BACK,      HITPLANNNER_YEARBOSS,
      ALLSTAR,           RANK_LEVEL,      RANK_POWER,       SURVEY,           THORPOWERACTIVITY};
  return !haveTheirOwn.contains(activity.activityListData.type);
}
// Returns a vector of its own that shares the activities with the list, so a caller can remove
// activities while going through it. GetAllOperationActiveityList returns the list itself and
// doesn't allow that.
static std::vector<OperationActivityPtr> Those(auto&& test) {
  std::vector<OperationActivityPtr> found;
  std::ranges::copy_if(All(), std::back_inserter(found), [&](auto& one) { return test(*one); });
  return found;
}
// Stricter than CheckActivityIsShowInPanel alone, which is all that IsOperationVisiable asks for.
static bool IsListed(const OperationActiviyData& activity) {
  auto& row = activity.activityListData;
  return CheckActivityIsShowInPanel(activity) && row.activityKind == ActivityList::ForEveryone && row.type != RECRUIT_DOUBLE;
}
std::vector<OperationActivityPtr> GetOperationActivityListShowInPanel(bool isOperationActivity) {
  return Those([=](auto& one) { return IsListed(one) && !(isOperationActivity && IsLimitActivity(one.activityListData.type)); });
}
std::vector<OperationActivityPtr> GetLimitOperationActivityList() {
  return Those([](auto& one) { return IsListed(one) && IsLimitActivity(one.activityListData.type); });
}
std::vector<OperationActivityPtr> GetOperationTencentActivity() {
  return Those([](auto& one) { return one.activityListData.activityKind == ActivityList::OfHall; });
}
std::vector<OperationActivityPtr> GetOperationBlueDiamondActivity() {
  return Those([](auto& one) { return one.activityListData.activityKind == ActivityList::OfBlueDiamond; });
}
void ClaimReward(int32_t activityId, int32_t conditionId, int32_t count) {
  // The details are requested only after the answer, since an earlier request could bring back the
  // state from before the claim.
  ActivityCGMessage::CG_Get_ActivityReward(activityId, conditionId, count).Then([activityId] {
    // Until this answer the reward looks as if the player could take it again.
    ActivityCGMessage::CG_Show_ActivityDetail(activityId);
  });
}
std::vector<int> GetAllActivityType() {
  std::vector<int> types;
  for (auto& one : All()) types.push_back(one->activityListData.type);
  return types;
}
bool IsRechargeActivity(int type) { return type == GIFT_ACTIVITY; }
bool IsOperationVisiable() {
  return std::ranges::any_of(All(), [](auto& one) { return CheckActivityIsShowInPanel(*one); });
}
bool IsShowActivityBtn(int functionID) {
  return RoleDataCenter::IsFunctionOpened(functionID) && std::ranges::any_of(ActivityTemplateVODataCenter::Rows(), [](auto* row) {
           return ActivityTemplateVOExpand::IsFunctionOpen(*row);
         });
}

static bool HasReward(const OperationActiviyData& activity) {
  auto& detail = activity.activityItemDetail;
  // Without item details, any other details mean that there is no reward; only an activity without
  // details of any kind is judged by the new day.
  if (!detail) return !activity.WasLookedAt() && SystemDataCenter::newDay;
  if (activity.IsResident()) return false;  // resident activities only sell gifts
  constexpr auto ready = ActivityItemBean::Reached;
  // One condition that is ready is enough, and so is the state of the activity as a whole.
  return detail->globalRewardState == ready ||
         std::ranges::count(detail->activityItemBeanList, int{ready}, &ActivityItemBean::rewardState) > 0;
}
bool HasReward(int type) {
  auto activity = GetActivityByTYpe(type);
  return activity && HasReward(*activity);
}
// The first activity that has a reward, or whose details aren't known, decides.
bool HasReward() {
  for (auto& activity : All())
    if (!activity->activityItemDetail || HasReward(*activity)) return HasReward(*activity);
  return false;
}
// TellReward and TellNewDay must use the same key, so that known details can correct the dot of
// the new day. Type 12 gives "OperationActivity12".
std::string RedPointOf(int type) { return Str("OperationActivity", type); }
void TellNewDay() {
  // The flag is set even if the list is empty, so this has to be called after the activities have
  // arrived. On a day that isn't new it stays unset.
  if (!SystemDataCenter::newDay || activities->isNewDayTold) return;
  activities->isNewDayTold = true;
  for (int type : GetAllActivityType()) RedPointManager::Publish(RedPointOf(type), 1);
}

void Jump(const std::string& target) {
  // These panels have scenes of their own, which can only be entered once their function is open.
  struct OwnScene {
    const char* panel;
    int function;
    void (*start)();
  };
  static const std::map<std::string, OwnScene> ownScenes = {
      {"InfiniteTowerPanel", {"City/InfiniteTowerPanel", Functions::InfiniteTower, Main::StartTowerScene}},
      {"ArenaPanel", {UIPanelDefine::ArenaPanel, Functions::Arena, Main::StartArenaScene}},
      {"OrnamentPickPanel",
       {UIPanelDefine::UIOrnamentPickPanel, Functions::OrnamentGrab, [] { Main::StartOrnamentScene(false, false); }}}};
  // Only a target that consists of the bare name is found here. If its panel or function is
  // closed, the jump ends without trying GoToPanel, which would pass by the start of the scene.
  if (auto scene = ownScenes.find(target); scene != ownScenes.end()) {
    auto& [panel, function, start] = scene->second;
    if (UIPanelManagerLocal::instance->IsPanelFunctionOpen(panel, true) && RoleDataCenter::IsFunctionOpenedAndShowTips(function))
      start();
    return;
  }
  auto parts = MUtils::Split(target, ",");
  // -1 stands for a missing or unreadable number. The level panel's name followed by ",1203" gives
  // 1203 and opens that wave; without a number the whole target goes to GoToPanel. A number
  // without a wave in the tables opens nothing.
  int number = parts.size() > 1 ? MUtils::PraseInt(parts[1], -1) : -1;
  if (parts[0] != UIPanelDefine::UIFbLevelPanel || number == -1)
    GoToPanel(target, parts[0] == UIPanelDefine::DirectionalRecruitPanel ? Functions::TreeOfProphet : 0);
  else if (auto wave = StaticDataCenter::GetBattleNormalTemplate(number))
    OpenPanel(UIPanelDefine::UIFbLevelPanel, wave->waveID, wave->waveID);
}
}  // namespace OperationActivityDataCenter

// Both conditions must hold: a function switched off by the GM stays closed even for a player who
// has already opened it.
bool ActivityTemplateVOExpand::IsFunctionOpen(const ActivityTemplateVO& entry) {
  return !FunctionOpenMgr::CheckFunctionOffByGM(entry.functionId) && RoleDataCenter::IsFunctionOpened(entry.functionId);
}
