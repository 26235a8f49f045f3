#pragma once
#include "net/reward_data.h"

// What the server says of its activities. Times are on its clock, in ms.

// An activity of the list.
struct ActivityList {
  enum Kind { ForEveryone = 1, OfHall, OfBlueDiamond };  // the others are the privileges of a platform's members
  int32_t operType = 0;                                  // 0 ends it, 1 adds it, 2 changes it
  int32_t modelType = 0;                                 // ActivtyTemplateType
  int32_t activityKind = 0;                              // Kind
  int32_t activityId = 0;                                // -1: the client knows it from its own tables
  int32_t isHot = 0;                                     // 1 hot, 2 a good price, 3 not for long
  int32_t activityType = 0;                              // the list's order; what requests for a resident activity name
  int32_t type = 0;                                      // ActivityType
  std::string activityName, activityNotice;              // keys of texts; the first with an ending
  std::string activityPic;                               // the page's picture and the list's two icons, divided by |
  int64_t startTime = 0, endTime = 0;
  Extension extension;
};
struct GC_Show_Activity_Msg {
  static constexpr int16_t wireId = 10000;
  int32_t feedback = 0;
  std::vector<ActivityList> activityList;
  Extension extension;
};

// What the player has to do, and what it brings.
struct ActivityItemBean {
  enum State { NotReached, Reached, Taken };
  int32_t activityItemId = 0;
  std::string progress;  // mostly a text's key, the goal and how far the player is, divided by #
  int32_t rewardState = NotReached;
  std::string jumpTo;  // where to do it; of what costs money the product
  std::string param;
  std::vector<RewardData> itemRewardList;
  Extension extension;
};
struct GC_Show_ActivityDetail_Msg {
  static constexpr int16_t wireId = 10002;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  int32_t curDay = 0;             // of a daily activity: the condition of today
  int32_t globalRewardState = 0;  // of the reward for all conditions together, ActivityItemBean::State
  std::vector<ActivityItemBean> activityItemBeanList;
  std::vector<RewardData> globalRewardList;
  Extension extension;
};

struct ExchangeActivityItemBean {
  int32_t itemId = 0;
  int32_t canExchangeTimes = 0;  // above 9999: as often as the player likes
  int32_t getExchangeTimes = 0;
  int32_t resetType = 0;                      // 0: they count for the whole activity
  std::vector<RewardData> beforeConsumeList;  // the usual price
  std::vector<RewardData> afterConsumeList;   // and what is paid
  std::vector<RewardData> itemRewardList;
  Extension extension;
};
struct GC_Show_ExchangeDetail_Msg {
  static constexpr int16_t wireId = 10003, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  std::vector<ExchangeActivityItemBean> exchangeActivityItemList;
  Extension extension;
};
struct GC_Show_GodGamblingDetail_Msg {
  static constexpr int16_t wireId = 10004, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  std::string jumpTo;
  Extension extension;
};
using GC_Show_GoldTreeDetail_Msg = GC_Show_GodGamblingDetail_Msg;
struct GC_Show_DoubleWarDetail_Msg {
  static constexpr int16_t wireId = 10075, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  uint8_t doubleWar = 0, doubleEliteWar = 0, doubleClimb = 0, doubleTrial = 0;  // 2 doubles, 3 triples
  std::string jumpTo;
  Extension extension;
};
struct GC_Show_Daily_Deal_Detail_Msg {
  static constexpr int16_t wireId = 10042, answers[] = {10001};
  int32_t feedback = 0;
  int64_t activityId = 0;
  std::vector<int32_t> charge;  // the rows of DayRechargeTemplateVO that were bought today
  Extension extension;
};
struct GC_Trigger_Daily_Deal_Msg {
  static constexpr int16_t wireId = 10043;
  int32_t feedback = 0;
  int32_t charge = 0;
  Extension extension;
};
struct GC_Get_ActivityReward_Msg {
  static constexpr int16_t wireId = 10006;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Show_Activity_Box_Msg {
  static constexpr int16_t wireId = 10023;
  int32_t feedback = 0;
  int32_t box_state = 0;  // 1: today's gift was taken
  Extension extension;
};

// Resident activities: functions that are on, and what they sell.
struct GC_Resident_Info_Msg {
  static constexpr int16_t wireId = 10080;
  int32_t feedback = 0;
  std::vector<int32_t> functionIdList;
  std::vector<int64_t> endTime;  // of each
  Extension extension;
};
struct ActivityGiftbean {
  int32_t id = 0;      // of GiftsTemplateVO
  int32_t status = 0;  // 3 and 4 aren't shown
  int32_t getBugTimes = 0;
  int64_t surplusTime = 0;  // when the offer ends
  Extension extension;
};
struct GC_Resident_Activity_Msg {
  static constexpr int16_t wireId = 10076, answers[] = {10044};
  int32_t feedback = 0;
  int32_t activityId = 0;  // its activityType
  int64_t startTime = 0, endTime = 0;
  std::vector<ActivityGiftbean> activityGiftBeanList;
  Extension extension;
};

// Exchanges that have panels of their own.
struct ExchangeInfo {
  int32_t activityId = 0;
  int32_t exchangeId = 0;  // of ActivityExchangeTemplateVO
  int32_t exchangeNum = 0;
  Extension extension;
};
struct GC_Exchange_Data_Msg {
  static constexpr int16_t wireId = 10013;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int32_t lastTime = 0;  // seconds
  std::vector<ExchangeInfo> infoList;
  Extension extension;
};
struct GC_Request_Exchange_Msg {
  static constexpr int16_t wireId = 10015;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int32_t exchangeId = 0;
  Extension extension;
};
struct GC_Do_Equip_Exchage_Msg {
  static constexpr int16_t wireId = 10050;
  int32_t feedback = 0;
  int32_t id = 0;  // of EquipExchangeTemplateVO
  std::vector<RewardData> rewardList;
  Extension extension;
};

// What is on, in pictures.
struct AdvFigureBean {
  int64_t picId = 0;  // TextureData
  int32_t orders = 0;
  Extension extension;
};
struct GC_Get_AdvFigure_Msg {
  static constexpr int16_t wireId = 13020;
  int32_t feedback = 0;
  std::vector<AdvFigureBean> advFigureList;
  Extension extension;
};
