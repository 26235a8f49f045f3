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

// An activity that runs for the player, with the details that the server has told of it so far: each kind has its own.
struct OperationActiviyData {
  ActivityList activityListData;
  Ptr<GC_Show_ActivityDetail_Msg> activityItemDetail;
  Ptr<GC_Show_ExchangeDetail_Msg> activityExchangeDetail;
  Ptr<GC_Show_GodGamblingDetail_Msg> activityJumpDetail;
  Ptr<GC_Show_Daily_Deal_Detail_Msg> activityDailyRecharge;

  bool IsResident() const { return activityListData.activityId == -1; }
  int64_t EndTime() const;   // by the newest detail
  void EndAt(int64_t time);  // called when the activity was prolonged or begins anew
  bool WasLookedAt() const;  // whether the server has told any of its details
  Asked AskForDetail(bool needWait) const;
  const ActivityItemBean* GetBeanInRange(int value) const;  // the condition for a rank, for one

  // How far the player is on the way that the conditions divide.
  struct MyReward {
    std::vector<std::pair<int64_t, const ActivityItemBean*>> steps;  // from which value each is reached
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
  // An activity that begins or changes, by the name of its type; without it when it ends. Nobody listens yet.
  EventDispatcher eventDispatcher;
  bool hasGetDailyGift = false;
  bool areExchangesMarked = false;                           // the red dots of exchanges light once in a visit
  bool isNewDayTold = false;                                 // by a dot on each activity
  bool _OpenActivityPanel = false, _OpenLimitPanel = false;  // once the resident activities are known
};
extern PerPlayer<ActivityState> activities;
// Which fights pay double or triple. Some servers tell it only to who looks at the event, so it is kept from login to login.
inline GC_Show_DoubleWarDetail_Msg doubleWar;

// Runs whenever an activity of a type begins, changes or ends:
//   AT_START { whenActivityChanges.emplace(STAGEGIFT, [](bool runs) { ... }); }
inline std::multimap<int, void (*)(bool runs)> whenActivityChanges;
// Some servers tell when an offer ends, others how many ms are left of it.
int64_t EndTimeOf(int64_t told);

// What the panel of limited offers shows, in its order; the first purchase is among them without being an activity.
constexpr int FirstChargeTempId = 999999;
using namespace ActivityTypes;
constexpr int LimitActivityID[] = {LEVEL_GIFT,        COPY_GIFT,  FirstChargeTempId, GROWTH_GIFT1,   GROWTH_GIFT2,
                                   BARGAINPRICE_GIFT, ELITE_GIFT, SMALLMONTHCARD,    CLIMBTOWER_GIFT};
bool IsLimitActivity(int type);

void ShowAcitivity(Ptr<GC_Show_Activity_Msg> message);
// Asks which resident activities are on; a screen of activities, or the one of limited offers, can open with the answer.
void RequestOperationActivityStaticData(bool openActivityPanel, bool isOpenLimitPanel);
void UpdateResidentOperationActivityData(const GC_Resident_Info_Msg& message);
void ShowStaticDataActivityDetail(const GC_Resident_Activity_Msg& message);
// Takes what meeting a condition gives, or so many exchanges, and asks how things stand then.
void ClaimReward(int32_t activityId, int32_t conditionId, int32_t count);
void RemoveActivityFromList(const OperationActiviyData& activity);  // called when the activity's time is over
void RemoveActivityFromList(int activityId);                        // the first one with it
template <class Detail>
void ShowActivityDetail(Ptr<Detail> detail);
void ShowActivityDetailByCache(int type);  // tells the views once more what is known of it
void ReceiveDoubleWar(const GC_Show_DoubleWarDetail_Msg& message);
void OnDailyGiftReceived(const GC_Show_Activity_Box_Msg& message);

const std::vector<OperationActivityPtr>& GetAllOperationActiveityList();
int SortActivityList(const OperationActiviyData& one, const OperationActiviyData& other);  // below 0: `one` stands first
bool IsActivityOpen(int type);
bool IsRunning(int activityId);
OperationActivityPtr GetActivityByTYpe(int type);                       // null when none runs
bool CheckActivityIsShowInPanel(const OperationActiviyData& activity);  // not when it has a screen of its own
std::vector<OperationActivityPtr> GetOperationActivityListShowInPanel(
    bool isOperationActivity = true);  // false: limited ones too
std::vector<OperationActivityPtr> GetLimitOperationActivityList();
std::vector<OperationActivityPtr> GetOperationTencentActivity();      // for players of the game hall
std::vector<OperationActivityPtr> GetOperationBlueDiamondActivity();  // for members of its blue diamond
std::vector<int> GetAllActivityType();
bool IsRechargeActivity(int type);  // whether its goals are reached by purchases
bool IsOperationVisiable();
bool IsShowActivityBtn(int functionID);  // whether the function is open and the list of activities has an entry for it

std::string NameOf(int type);  // "LEVEL_GOAL"; of a type without a name its number

// Whether the player can take something. Of an activity that wasn't looked at yet that is supposed on a new day.
bool HasReward(int type);
bool HasReward();
std::string RedPointOf(int type);  // the dot that tells so
void TellNewDay();                 // lights them all, once

void Jump(const std::string& target);  // where a condition can be met

const ActivityItemBean* GetActivityItemBeanById(const GC_Show_ActivityDetail_Msg& detail, int id);  // null when it has none
std::string GetProgressText(const ActivityItemBean& condition);
std::string GetSpecialProgressText(const ActivityItemBean& condition);  // about a camp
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
Color GetEffectColor(int type);                                           // of the outline; white: none
Row<FunctionTemplateVO> GetFunctionTemplateVOByFuncId(int activityType);  // of a resident activity
}  // namespace OperationActivityDataCenter

// An entry of the list of activities that are always there.
namespace ActivityTemplateVOExpand {
bool IsFunctionOpen(const ActivityTemplateVO& entry);
}
