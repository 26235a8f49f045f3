#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// A gift that is bought up to four times: each time one of five boxes is drawn, and at the end the sixth, the large one, is free.
struct HeroGiftBean {
  int32_t id = 0;
  int32_t odds = 0;
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Show_Hero_Gift_Data_Msg {
  static constexpr int16_t wireId = 10046;
  int32_t feedback = 0;
  int32_t buyNUm = 0;
  int32_t modelId = 0;    // the box that was drawn last
  int32_t status = 0;     // 1: nothing more is sold
  int32_t boxStatus = 0;  // 0: the large box wasn't taken
  Countdown lastTime;
  std::vector<HeroGiftBean> list;
  Extension extension;
};
struct GC_Get_Hero_Gift_Award_Msg {
  static constexpr int16_t wireId = 10048;
  int32_t feedback = 0;
  int32_t id = 0;    // the box
  int32_t type = 0;  // 2: the large one
  std::vector<RewardData> rewardList;
  Extension extension;
};
namespace HeroGift {
constexpr int mostPurchases = 4, drawBoxes = 5;
}
namespace HeroGiftDataCenter {
void ReceiveHeroGiftData(const GC_Show_Hero_Gift_Data_Msg& msg);
void ReceiveHeroGiftLargeAwardData(const Ptr<GC_Get_Hero_Gift_Award_Msg>& msg);  // for the other boxes too
}  // namespace HeroGiftDataCenter
