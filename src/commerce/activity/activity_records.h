#pragma once
#include "net/reward_data.h"

// Activities in the server's messages. Times are server times in ms.

// An activity of the list.
struct ActivityList {
  enum Kind { ForEveryone = 1, OfHall, OfBlueDiamond };  // all other kinds are for members of a platform
  int32_t operType = 0;                                  // 0 ends it, 1 adds it, 2 changes it
  int32_t modelType = 0;                                 // ActivtyTemplateType
  int32_t activityKind = 0;                              // Kind
  int32_t activityId = 0;                                // -1: the client knows it from its own tables
  int32_t isHot = 0;                                     // 1: hot, 2: a good price, 3: for a short time only
  int32_t activityType = 0;                              // place in the list; requests for a resident activity name it
  int32_t type = 0;                                      // ActivityType
  std::string activityName, activityNotice;              // keys of texts; to activityName some pages add an ending like "_02"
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

// A condition of an activity, and its reward.
struct ActivityItemBean {
  enum State { NotReached, Reached, Taken };
  int32_t activityItemId = 0;
  std::string progress;  // usually the key of a text, the goal and the player's progress, divided by #
  int32_t rewardState = NotReached;
  std::string jumpTo;  // the screen where the player can do it; for paid offers the product
  std::string param;
  std::vector<RewardData> itemRewardList;
  Extension extension;
};
struct GC_Show_ActivityDetail_Msg {
  static constexpr int16_t wireId = 10002;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  int32_t curDay = 0;             // in a daily activity the id of today's condition
  int32_t globalRewardState = 0;  // State of the reward for reaching all conditions, see ActivityItemBean
  std::vector<ActivityItemBean> activityItemBeanList;
  std::vector<RewardData> globalRewardList;
  Extension extension;
};

struct ExchangeActivityItemBean {
  int32_t itemId = 0;
  int32_t canExchangeTimes = 0;  // above 9999: as often as the player likes
  int32_t getExchangeTimes = 0;
  int32_t resetType = 0;                      // 0: the limit counts for the whole activity
  std::vector<RewardData> beforeConsumeList;  // the usual price
  std::vector<RewardData> afterConsumeList;   // the price now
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
  uint8_t doubleWar = 0, doubleEliteWar = 0, doubleClimb = 0, doubleTrial = 0;  // factors of the rewards; only 2 and 3 count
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

// Resident activities, which belong to functions, and their offers.
struct GC_Resident_Info_Msg {
  static constexpr int16_t wireId = 10080;
  int32_t feedback = 0;
  std::vector<int32_t> functionIdList;
  std::vector<int64_t> endTime;  // one for each function
  Extension extension;
};
struct ActivityGiftbean {
  int32_t id = 0;      // a row of GiftsTemplateVO
  int32_t status = 0;  // 3 and 4 aren't shown
  int32_t getBugTimes = 0;
  int64_t surplusTime = 0;  // when the offer ends
  Extension extension;
};
struct GC_Resident_Activity_Msg {
  static constexpr int16_t wireId = 10076, answers[] = {10044};
  int32_t feedback = 0;
  int32_t activityId = 0;  // the activityType of the activity
  int64_t startTime = 0, endTime = 0;
  std::vector<ActivityGiftbean> activityGiftBeanList;
  Extension extension;
};

// Exchanges that have panels of their own.
struct ExchangeInfo {
  int32_t activityId = 0;
  int32_t exchangeId = 0;  // a row of ActivityExchangeTemplateVO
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
  int32_t id = 0;  // a row of EquipExchangeTemplateVO
  std::vector<RewardData> rewardList;
  Extension extension;
};

// Pictures that advertise activities.
struct AdvFigureBean {
  int64_t picId = 0;  // a row of TextureData
  int32_t orders = 0;
  Extension extension;
};
struct GC_Get_AdvFigure_Msg {
  static constexpr int16_t wireId = 13020;
  int32_t feedback = 0;
  std::vector<AdvFigureBean> advFigureList;
  Extension extension;
};
