#pragma once
#include "commerce/activity/activity_records.h"
#include "commerce/activity/activity_types.h"
#include "core/event_dispatcher.h"
#include "core/per_player.h"
#include "engine/color.h"
#include "net/asked.h"
#include "staticdata/table.h"

struct ActivityTemplateVO;
struct FunctionTemplateVO;

// A running activity with the details that the server has sent. Each kind of activity has its own type of details.
struct OperationActiviyData {
  ActivityList activityListData;
  Ptr<GC_Show_ActivityDetail_Msg> activityItemDetail;
  Ptr<GC_Show_ExchangeDetail_Msg> activityExchangeDetail;
  Ptr<GC_Show_GodGamblingDetail_Msg> activityJumpDetail;
  Ptr<GC_Show_Daily_Deal_Detail_Msg> activityDailyRecharge;

  bool IsResident() const { return activityListData.activityId == -1; }
  int64_t EndTime() const;   // from the details, if the server has sent them
  void EndAt(int64_t time);  // called when the activity was prolonged or begins anew
  bool WasLookedAt() const;  // whether the server has told any of its details
  Asked AskForDetail(bool needWait) const;
  // The condition whose range contains the value, for example a rank; null: none.
  const ActivityItemBean* GetBeanInRange(int value) const;

  // The player's progress on a bar that the conditions divide into steps.
  struct MyReward {
    std::vector<std::pair<int64_t, const ActivityItemBean*>> steps;  // the value at which each condition is reached
    int64_t current = 0, max = 0;
  };
  MyReward MyRewardData() const;
};
using OperationActivityPtr = Ptr<OperationActiviyData>;

// The activities that run now. The server names most of them; resident ones stand in the client's tables, and the server only
// says that they are on. An activity runs exactly as long as it is listed, whatever its times say.
namespace OperationActivityDataCenter {
struct ActivityState {
  std::vector<OperationActivityPtr> activityList;
  // Reports activities that begin or change, under the name of their type. At the end of an activity the event has no data. No
  // code listens yet.
  EventDispatcher eventDispatcher;
  bool hasGetDailyGift = false;
  bool areExchangesMarked = false;                           // the red dots of exchanges light once in a visit
  bool isNewDayTold = false;                                 // whether each activity has got its dot for the new day
  bool _OpenActivityPanel = false, _OpenLimitPanel = false;  // opens the screen once the resident activities are known
};
extern PerPlayer<ActivityState> activities;
// The fights with double or triple rewards. Some servers send this only to players who open the activity's page, so it is kept
// from login to login.
inline GC_Show_DoubleWarDetail_Msg doubleWar;

// Runs whenever an activity of a type begins, changes or ends:
//   AT_START { whenActivityChanges.emplace(STAGEGIFT, [](bool runs) { ... }); }
inline std::multimap<int, void (*)(bool runs)> whenActivityChanges;
// The server time at which an offer ends. Some servers send this time, others the ms that are left.
int64_t EndTimeOf(int64_t told);

// The activities in the panel of limited offers, in its order. The first purchase is among them, though it isn't an activity.
constexpr int FirstChargeTempId = 999999;
using namespace ActivityTypes;
constexpr int LimitActivityID[] = {LEVEL_GIFT,        COPY_GIFT,  FirstChargeTempId, GROWTH_GIFT1,   GROWTH_GIFT2,
                                   BARGAINPRICE_GIFT, ELITE_GIFT, SMALLMONTHCARD,    CLIMBTOWER_GIFT};
bool IsLimitActivity(int type);

void ShowAcitivity(Ptr<GC_Show_Activity_Msg> message);
// Asks which resident activities run. The activity hall or the panel of limited offers can open with the answer.
void RequestOperationActivityStaticData(bool openActivityPanel, bool isOpenLimitPanel);
void UpdateResidentOperationActivityData(const GC_Resident_Info_Msg& message);
void ShowStaticDataActivityDetail(const GC_Resident_Activity_Msg& message);
// Takes the reward of a condition, or makes `count` exchanges. Then it asks the server for the new state.
void ClaimReward(int32_t activityId, int32_t conditionId, int32_t count);
void RemoveActivityFromList(const OperationActiviyData& activity);  // called when the activity's time is over
void RemoveActivityFromList(int activityId);                        // removes the first activity with this id
template <class Detail>
void ShowActivityDetail(Ptr<Detail> detail);
void ShowActivityDetailByCache(int type);  // publishes the known details of an activity again
void ReceiveDoubleWar(const GC_Show_DoubleWarDetail_Msg& message);
void OnDailyGiftReceived(const GC_Show_Activity_Box_Msg& message);

const std::vector<OperationActivityPtr>& GetAllOperationActiveityList();
int SortActivityList(const OperationActiviyData& one, const OperationActiviyData& other);  // below 0: `one` stands first
bool IsActivityOpen(int type);
bool IsRunning(int activityId);
OperationActivityPtr GetActivityByTYpe(int type);                       // null when none runs
bool CheckActivityIsShowInPanel(const OperationActiviyData& activity);  // false if it has a screen of its own
std::vector<OperationActivityPtr> GetOperationActivityListShowInPanel(
    bool isOperationActivity = true);  // false: limited ones too
std::vector<OperationActivityPtr> GetLimitOperationActivityList();
std::vector<OperationActivityPtr> GetOperationTencentActivity();      // for players of the game hall
std::vector<OperationActivityPtr> GetOperationBlueDiamondActivity();  // for members of its blue diamond
std::vector<int> GetAllActivityType();
bool IsRechargeActivity(int type);  // whether its goals are reached by purchases
bool IsOperationVisiable();
bool IsShowActivityBtn(int functionID);  // whether the function is open and the list of activities has an entry for it

std::string NameOf(int type);  // "LEVEL_GOAL"; the number if the type has no name

// Whether the player can take a reward. If the details of an activity aren't known yet, this is assumed on a new day.
bool HasReward(int type);
bool HasReward();
std::string RedPointOf(int type);  // key of the red dot for such activities
void TellNewDay();                 // lights the dots of all activities, once

void Jump(const std::string& target);  // opens the screen where a condition can be met

const ActivityItemBean* GetActivityItemBeanById(const GC_Show_ActivityDetail_Msg& detail, int id);  // null when it has none
std::string GetProgressText(const ActivityItemBean& condition);
std::string GetSpecialProgressText(const ActivityItemBean& condition);  // for conditions about a camp
struct Progress {
  int64_t current = 0, goal = 0;
  float Share() const { return goal > 0 ? static_cast<float>(current) / static_cast<float>(goal) : 0; }
  std::string Text() const;
};
Progress GetProgressBarValue(const ActivityItemBean& condition);
Progress GetSpecialProgressBarValue(const ActivityItemBean& condition);
int GetLimitNum(const ActivityItemBean& condition);  // purchases that are left

struct TitleColors {
  Color bottom{1, 1, 1, 1}, top{1, 1, 1, 1}, outline{1, 1, 1, 1};
};
const TitleColors* GetGradientColor(int type);                            // null: as the template says
Color GetEffectColor(int type);                                           // colour of the outline; white: none
Row<FunctionTemplateVO> GetFunctionTemplateVOByFuncId(int activityType);  // the function of a resident activity
}  // namespace OperationActivityDataCenter

// An entry of the list of activities that are always there.
namespace ActivityTemplateVOExpand {
bool IsFunctionOpen(const ActivityTemplateVO& entry);
}
