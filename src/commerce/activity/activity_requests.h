#pragma once
#include "net/messages.h"

// All that activities ask of the server, those too whose screens and replies belong to features of their own.
class ActivityCGMessage : CGMessage {
 public:
  // An activity by its activityId; a resident one by its activityType.
  static Asked CG_Show_ActivityDetail(int32_t activityId, bool needWait = true) { return Send(10001, needWait, activityId); }
  static Asked CG_Resident_Activity(int32_t activityType, bool needWait = true) { return Send(10044, needWait, activityType); }
  static Asked CG_Resident_Info(bool needWait = true) { return Send(10079, needWait); }
  static Asked CG_Resident_GiftBuy(int32_t statusId, bool needWait = true) { return Send(10077, needWait, statusId); }
  // `count` is of exchanges.
  static Asked CG_Get_ActivityReward(int32_t activityId, int32_t conditionId, int32_t count, bool needWait = true) {
    return Send(10005, needWait, activityId, conditionId, count);
  }
  static Asked CG_Activity_GetReward(int32_t activityType, int32_t activityItemId, bool needWait = true) {
    return Send(10084, needWait, activityType, activityItemId);
  }
  static Asked CG_Show_Activity_Box(bool needWait = true) { return Send(10022, needWait); }
  static Asked CG_Get_Activity_Box(bool needWait = true) { return Send(10024, needWait); }
  static Asked CG_Exchange_Data(bool needWait = true) { return Send(10012, needWait); }
  static Asked CG_Request_Exchange(int32_t exchangeId, bool needWait = true) { return Send(10014, needWait, exchangeId); }
  static Asked CG_Do_Equip_Exchage(int32_t id, bool needWait = true) { return Send(10049, needWait, id); }
  static Asked CG_Exchange_Activity(int32_t index, bool needWait = true) { return Send(10082, needWait, index); }
  static Asked CG_Activity_Plane(int32_t activityId, bool needWait = true) { return Send(10081, needWait, activityId); }
  static Asked CG_Gift_Chain(bool needWait = true) { return Send(10086, needWait); }

  static Asked CG_Show_LimitRecruitDetail(bool needWait = true) { return Send(10007, needWait); }
  static Asked CG_Activity_Pvp(int32_t heroId, int32_t type, bool needWait = true) { return Send(10011, needWait, heroId, type); }
  static Asked CG_Show_NewLimitRecruitDetail(bool needWait = true) { return Send(10032, needWait); }

  static Asked CG_GET_STARGIFTBAG_DATA(bool needWait = true) { return Send(10016, needWait); }
  static Asked CG_GET_STARGIFTBAG(int32_t itemId, bool needWait = true) { return Send(10018, needWait, itemId); }
  static Asked CG_GET_RECHARGE_GIFT_DATA(bool needWait = true) { return Send(10020, needWait); }
  static Asked CG_Show_SeckillGift(int32_t isShow, bool needWait = true) { return Send(10035, needWait, isShow); }
  static Asked CG_Show_Hero_Gift_Data(bool needWait = true) { return Send(10045, needWait); }
  static Asked CG_Get_Hero_Gift_Award(bool needWait = true) { return Send(10047, needWait); }
  static Asked CG_Show_Favorable_Data(bool needWait = true) { return Send(10051, needWait); }
  static Asked CG_Buy_Favorable_Item(int32_t buy, bool needWait = true) { return Send(10053, needWait, buy); }
  static Asked CG_Comeback_Role(int32_t comebackId, bool needWait = true) { return Send(10069, needWait, comebackId); }
  static Asked CG_Show_FeedBack_Data(bool needWait = true) { return Send(10071, needWait); }
  static Asked CG_Get_FeedBack_Award(int32_t type, bool needWait = true) { return Send(10073, needWait, type); }
  static Asked CG_Complete_Questionnaire(bool needWait = true) { return Send(30012, needWait); }

  static Asked CG_Show_Egg_Data(bool needWait = true) { return Send(10026, needWait); }
  static Asked CG_Refresh_Egg_Data(bool needWait = true) { return Send(10028, needWait); }
  static Asked CG_Egg_Frenzy(int32_t seat, bool needWait = true) { return Send(10030, needWait, seat); }  // 0: all
  static Asked CG_HappyGo_Finger_Guessing(bool needWait = true) { return Send(10038, needWait); }
  static Asked CG_HappyGo_Dice(bool needWait = true) { return Send(10040, needWait); }
  static Asked CG_Show_Year_World_Boss_Data(bool needWait = true) { return Send(20116, needWait); }
  static Asked CG_Fight_Year_World_Boss(int32_t bossId, bool needWait = true) { return Send(10313, needWait, bossId); }
  static Asked CG_Buy_Fight_Boss(bool needWait = true) { return Send(10315, needWait); }

  static Asked CG_Show_Treasure_Data(bool needWait = true) { return Send(10055, needWait); }
  static Asked CG_Select_Hero(int64_t heroKey, bool needWait = true) { return Send(10057, needWait, heroKey); }
  static Asked CG_Play_Dice(bool needWait = true) { return Send(10059, needWait); }
  static Asked CG_Play_Blocking(int32_t point, bool needWait = true) { return Send(10061, needWait, point); }
  static Asked CG_Select_Incident(int32_t point, int32_t moldeId, int32_t C_result, bool needWait = true) {
    return Send(10063, needWait, point, moldeId, C_result);
  }
  static Asked CG_Reset_Treasure(bool needWait = true) { return Send(10065, needWait); }
  static Asked CG_Buy_Treasure(int32_t buyNum, bool needWait = true) { return Send(10067, needWait, buyNum); }
};
