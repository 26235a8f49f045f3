#pragma once
#include "net/messages.h"

// Offers at certain levels: a recommended purchase, and an exchange of the points that purchases bring.
struct LvPreferential {
  int32_t lv = 0;  // a level whose offer was taken
  uint8_t status = 0;
  Extension extension;
};
struct GC_Show_Recommend_Preferential_Msg {
  static constexpr int16_t wireId = 13021;
  int32_t feedback = 0;
  uint8_t lvRecommend = 0;     // LevelOffers::Recommendation
  uint8_t lvPreferential = 0;  // LevelOffers::Exchange
  Extension extension;
};
struct GC_Update_Level_Recommend_Msg {
  static constexpr int16_t wireId = 13022;
  int32_t feedback = 0;
  uint8_t lvRecommend = 0;
  Extension extension;
};
struct GC_Show_Level_Preferential_Msg {
  static constexpr int16_t wireId = 13024;
  int32_t feedback = 0;
  Countdown preferentialTime;
  int32_t preferentialLv = 0;  // the highest level with an offer
  std::vector<LvPreferential> list;
  Extension extension;
};
struct GC_Reward_Level_Preferential_Msg {
  static constexpr int16_t wireId = 13026;
  int32_t feedback = 0;
  Countdown preferentialTime;
  LvPreferential lvPreferential;
  Extension extension;
};
class LevelOfferCGMessage : CGMessage {
 public:
  static constexpr Request<13023> CG_Show_Level_Preferential{};
  static constexpr Request<13025, int32_t> CG_Reward_Level_Preferential{"level"};
};
namespace LevelOffers {
enum Recommendation : uint8_t {
  LvRecommend_None,
  LvRecommend_Cannot,
  LvRecommend_Can,
  LvRecommend_Already
};  // LvRecommend_Cannot: the reward waits for the purchase
enum Exchange : uint8_t { LvPreferential_None, LvPreferential_Show };
}  // namespace LevelOffers

namespace OperationActivityDataCenter {
void ShowRecommendPreferential(const GC_Show_Recommend_Preferential_Msg& message);
void UpdateLevelRecommend(int state);
void ShowLevelPreferential(const GC_Show_Level_Preferential_Msg& message);
void UpdateLevelPreferential(const GC_Reward_Level_Preferential_Msg& message);
int64_t GetLevelPreferentialRemainTime();  // ms
bool IsLevelPreferentialItemAvaliable(int level);
}  // namespace OperationActivityDataCenter
