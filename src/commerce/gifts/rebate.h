#pragma once
#include "net/messages.h"

// Part of the diamonds that the player buys on one day comes back on the next.
struct RechargeGiftbean {
  int32_t day = 0;  // day of the activity, from 1
  int32_t diamond = 0;
  int32_t createTime = 0;
  Extension extension;
};
struct GC_GET_RECHARGE_GIFT_DATA_Msg {
  static constexpr int16_t wireId = 10021;
  int32_t feedback = 0;
  int32_t day = 0;       // number of days
  int32_t afterDay = 0;  // the current day
  int32_t scale = 0, beginTime = 0;
  int32_t lastTime = 0;  // seconds that are left
  std::string desc;      // a text's key
  std::vector<RechargeGiftbean> beanList;
  Extension extension;
};
