#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// A gift that is sold twice; the second purchase brings a much larger one besides.
struct GC_Show_Favorable_Data_Msg {
  static constexpr int16_t wireId = 10052;
  int32_t feedback = 0;
  int32_t day = 0;
  int32_t buyNum = 0;      // purchases so far
  int32_t rechargeId = 0;  // the product's statusID
  int64_t lastTime = 0;    // ms until it can be bought; below 0: it can
  std::string desc;
  std::vector<RewardData> list1;  // the reward of each purchase
  std::vector<RewardData> list2;  // the additional reward of the second purchase
  Extension extension;
};
struct GC_Buy_Favorable_Item_Msg {
  static constexpr int16_t wireId = 10054;
  int32_t feedback = 0;
  int32_t buyNum = 0;
  Extension extension;
};
