#pragma once
#include "net/messages.h"

// All that activities ask of the server, those too whose screens and replies belong to features of their own.
class ActivityCGMessage : CGMessage {
 public:
  // An activity by its activityId; a resident one by its activityType.
  static void CG_Show_ActivityDetail(int32_t activityId, bool needWait = true) { Send(10001, needWait, activityId); }
  static void CG_Resident_Activity(int32_t activityType, bool needWait = true) { Send(10044, needWait, activityType); }
  static void CG_Resident_Info(bool needWait = true) { Send(10079, needWait); }
  static void CG_Resident_GiftBuy(int32_t statusId, bool needWait = true) { Send(10077, needWait, statusId); }
  // `count` is of exchanges.
  static void CG_Get_ActivityReward(int32_t activityId, int32_t conditionId, int32_t count, bool needWait = true) {
    Send(10005, needWait, activityId, conditionId, count);
  }
  static void CG_Activity_GetReward(int32_t activityType, int32_t activityItemId, bool needWait = true) {
    Send(10084, needWait, activityType, activityItemId);
  }
  static void CG_Show_Activity_Box(bool needWait = true) { Send(10022, needWait); }
  static void CG_Get_Activity_Box(bool needWait = true) { Send(10024, needWait); }
  static void CG_Exchange_Data(bool needWait = true) { Send(10012, needWait); }
  static void CG_Request_Exchange(int32_t exchangeId, bool needWait = true) { Send(10014, needWait, exchangeId); }
  static void CG_Do_Equip_Exchage(int32_t id, bool needWait = true) { Send(10049, needWait, id); }
  static void CG_Exchange_Activity(int32_t index, bool needWait = true) { Send(10082, needWait, index); }
  static void CG_Activity_Plane(int32_t activityId, bool needWait = true) { Send(10081, needWait, activityId); }
  static void CG_Gift_Chain(bool needWait = true) { Send(10086, needWait); }

  static void CG_Show_LimitRecruitDetail(bool needWait = true) { Send(10007, needWait); }
  static void CG_Activity_Pvp(int32_t heroId, int32_t type, bool needWait = true) { Send(10011, needWait, heroId, type); }
  static void CG_Show_NewLimitRecruitDetail(bool needWait = true) { Send(10032, needWait); }

  static void CG_GET_STARGIFTBAG_DATA(bool needWait = true) { Send(10016, needWait); }
  static void CG_GET_STARGIFTBAG(int32_t itemId, bool needWait = true) { Send(10018, needWait, itemId); }
  static void CG_GET_RECHARGE_GIFT_DATA(bool needWait = true) { Send(10020, needWait); }
  static void CG_Show_SeckillGift(int32_t isShow, bool needWait = true) { Send(10035, needWait, isShow); }
  static void CG_Show_Hero_Gift_Data(bool needWait = true) { Send(10045, needWait); }
  static void CG_Get_Hero_Gift_Award(bool needWait = true) { Send(10047, needWait); }
  static void CG_Show_Favorable_Data(bool needWait = true) { Send(10051, needWait); }
  static void CG_Buy_Favorable_Item(int32_t buy, bool needWait = true) { Send(10053, needWait, buy); }
  static void CG_Comeback_Role(int32_t comebackId, bool needWait = true) { Send(10069, needWait, comebackId); }
  static void CG_Show_FeedBack_Data(bool needWait = true) { Send(10071, needWait); }
  static void CG_Get_FeedBack_Award(int32_t type, bool needWait = true) { Send(10073, needWait, type); }
  static void CG_Complete_Questionnaire(bool needWait = true) { Send(30012, needWait); }

  static void CG_Show_Egg_Data(bool needWait = true) { Send(10026, needWait); }
  static void CG_Refresh_Egg_Data(bool needWait = true) { Send(10028, needWait); }
  static void CG_Egg_Frenzy(int32_t seat, bool needWait = true) { Send(10030, needWait, seat); }  // 0: all
  static void CG_HappyGo_Finger_Guessing(bool needWait = true) { Send(10038, needWait); }
  static void CG_HappyGo_Dice(bool needWait = true) { Send(10040, needWait); }
  static void CG_Show_Year_World_Boss_Data(bool needWait = true) { Send(20116, needWait); }
  static void CG_Fight_Year_World_Boss(int32_t bossId, bool needWait = true) { Send(10313, needWait, bossId); }
  static void CG_Buy_Fight_Boss(bool needWait = true) { Send(10315, needWait); }

  static void CG_Show_Treasure_Data(bool needWait = true) { Send(10055, needWait); }
  static void CG_Select_Hero(int64_t heroKey, bool needWait = true) { Send(10057, needWait, heroKey); }
  static void CG_Play_Dice(bool needWait = true) { Send(10059, needWait); }
  static void CG_Play_Blocking(int32_t point, bool needWait = true) { Send(10061, needWait, point); }
  static void CG_Select_Incident(int32_t point, int32_t moldeId, int32_t C_result, bool needWait = true) {
    Send(10063, needWait, point, moldeId, C_result);
  }
  static void CG_Reset_Treasure(bool needWait = true) { Send(10065, needWait); }
  static void CG_Buy_Treasure(int32_t buyNum, bool needWait = true) { Send(10067, needWait, buyNum); }
};
