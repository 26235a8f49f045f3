/*
 * Declares the requests about activities as constants that are called like functions. The number
 * is the request's id on the wire, the types are those of its arguments, and the strings name
 * these in the same order, so the three must be changed together. A reply usually has the next
 * number, as with 10024 and 10025; otherwise it can list its request in `answers`. What a call
 * returns has a Then() for the step that follows the reply.
 */
#pragma once
#include "net/messages.h"

// Replies that bring nothing but their result code.
using GC_Get_Activity_Box_Msg = BareReply<10025>;
using GC_Show_SeckillGift_Msg = BareReply<10036>;
using GC_Resident_GiftBuy_Msg = BareReply<10078>;
using GC_Exchange_Activity_Msg = BareReply<10083>;
using GC_Complete_Questionnaire_Msg = BareReply<30013>;

// All requests about activities, even if other features handle the screens and the replies.
class ActivityCGMessage : CGMessage {
 public:
  // Ordinary activities are requested by activityId, resident ones by activityType.
  static constexpr Request<10001, int32_t> CG_Show_ActivityDetail{"activityId"};
  // The reply, 10076, brings this activityType back in a field called activityId, so don't look it
  // up among the ids of ordinary activities.
  static constexpr Request<10044, int32_t> CG_Resident_Activity{"activityType"};
  static constexpr Request<10079> CG_Resident_Info{};
  static constexpr Request<10077, int32_t> CG_Resident_GiftBuy{"statusId"};
  // `count`: the number of exchanges.
  static constexpr Request<10005, int32_t, int32_t, int32_t> CG_Get_ActivityReward{"activityId", "conditionId", "count"};
  // The rows with a progress bar pass activityListData.type here, not its field activityType, and
  // an activityItemId of 100 for the reward for all conditions.
  static constexpr Request<10084, int32_t, int32_t> CG_Activity_GetReward{"activityType", "activityItemId"};
  static constexpr Request<10022> CG_Show_Activity_Box{};
  // The reply has no box_state, so CG_Show_Activity_Box has to follow to learn the new state.
  static constexpr Request<10024> CG_Get_Activity_Box{};
  // The reply gives lastTime in seconds, while the start and end times of activities are in ms.
  static constexpr Request<10012> CG_Exchange_Data{};
  // The reply repeats the exchangeId, by which its handler finds the reward to show.
  static constexpr Request<10014, int32_t> CG_Request_Exchange{"exchangeId"};
  static constexpr Request<10049, int32_t> CG_Do_Equip_Exchage{"id"};
  static constexpr Request<10082, int32_t> CG_Exchange_Activity{"index"};
  static constexpr Request<10081, int32_t> CG_Activity_Plane{"activityId"};
  static constexpr Request<10086> CG_Gift_Chain{};

  static constexpr Request<10007> CG_Show_LimitRecruitDetail{};
  static constexpr Request<10011, int32_t, int32_t> CG_Activity_Pvp{"heroId", "type"};
  static constexpr Request<10032> CG_Show_NewLimitRecruitDetail{};

  static constexpr Request<10016> CG_GET_STARGIFTBAG_DATA{};
  static constexpr Request<10018, int32_t> CG_GET_STARGIFTBAG{"itemId"};
  static constexpr Request<10020> CG_GET_RECHARGE_GIFT_DATA{};
  static constexpr Request<10035, int32_t> CG_Show_SeckillGift{"isShow"};
  static constexpr Request<10045> CG_Show_Hero_Gift_Data{};
  static constexpr Request<10047> CG_Get_Hero_Gift_Award{};
  static constexpr Request<10051> CG_Show_Favorable_Data{};
  static constexpr Request<10053, int32_t> CG_Buy_Favorable_Item{"buy"};
  static constexpr Request<10069, int32_t> CG_Comeback_Role{"comebackId"};
  static constexpr Request<10071> CG_Show_FeedBack_Data{};
  static constexpr Request<10073, int32_t> CG_Get_FeedBack_Award{"type"};
  static constexpr Request<30012> CG_Complete_Questionnaire{};

  static constexpr Request<10026> CG_Show_Egg_Data{};
  static constexpr Request<10028> CG_Refresh_Egg_Data{};
  static constexpr Request<10030, int32_t> CG_Egg_Frenzy{"seat"};  // 0: all
  static constexpr Request<10038> CG_HappyGo_Finger_Guessing{};
  static constexpr Request<10040> CG_HappyGo_Dice{};
  static constexpr Request<20116> CG_Show_Year_World_Boss_Data{};
  static constexpr Request<10313, int32_t> CG_Fight_Year_World_Boss{"bossId"};
  static constexpr Request<10315> CG_Buy_Fight_Boss{};

  static constexpr Request<10055> CG_Show_Treasure_Data{};
  // heroKey has 64 bits, unlike the other arguments here, and must not pass through an int.
  static constexpr Request<10057, int64_t> CG_Select_Hero{"heroKey"};
  static constexpr Request<10059> CG_Play_Dice{};
  static constexpr Request<10061, int32_t> CG_Play_Blocking{"point"};
  static constexpr Request<10063, int32_t, int32_t, int32_t> CG_Select_Incident{"point", "moldeId", "C_result"};
  static constexpr Request<10065> CG_Reset_Treasure{};
  static constexpr Request<10067, int32_t> CG_Buy_Treasure{"buyNum"};
};
