#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// Gold lists rank players by what they have paid or spent. There is a list for the day, and one for each tier of the season.

enum class GoldRankingType { CHARGE = 1, CONSUME };
enum GoldListRankingStageType {
  TYPE_CHARGE_DAY = 1,
  TYPE_CONSUME_DAY,
  TYPE_CHARGE_FINALIMPERIAL,  // the season's tiers, the highest first
  TYPE_CHARGE_METROPOLITAN,
  TYPE_CHARGE_PROVINCIAL,
  TYPE_CONSUME_FINALIMPERIAL,
  TYPE_CONSUME_METROPOLITAN,
  TYPE_CONSUME_PROVINCIAL
};

struct CatonRankInfo {
  int64_t uid = 0;
  int32_t image = 0, level = 0, vipLevel = 0;
  int32_t value = 0;
  int32_t buleVipState = 0, buleVipLevel = 0, yellowVipState = 0, yellowVipLevel = 0;
  std::string name;
  Extension extension;
};
struct CatonAwardInfo {
  int32_t rank = 0;  // the best place that gets this reward
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Show_Caton_Data_Msg {
  static constexpr int16_t wireId = 10620;
  int32_t feedback = 0;
  int32_t type = 0;  // a GoldListRankingStageType
  int32_t myRank = 0, value = 0;
  int32_t palace = 0, metropolitan = 0, provincial = 0;  // the least payments that belong to each tier
  int64_t lastTime = 0;                                  // ms that are left
  std::vector<CatonRankInfo> list;
  Extension extension;
};
struct GC_Show_Caton_Award_Msg {
  static constexpr int16_t wireId = 10622;
  int32_t feedback = 0;
  int32_t type = 0;
  std::vector<CatonAwardInfo> list;
  Extension extension;
};
struct GC_Show_Caton_Open_Data_Msg {
  static constexpr int16_t wireId = 10624;
  int32_t feedback = 0;
  int32_t recharge = 0, cost = 0;  // 1: the list is open
  Extension extension;
};

class GoldListCGMessage : CGMessage {
 public:
  static constexpr Request<10619, int32_t> CG_Show_Caton_Data{"type"};
  static constexpr Request<10621, int32_t> CG_Show_Caton_Award{"type"};
  static constexpr Request<10623> CG_Show_Caton_Open_Data{};
};
