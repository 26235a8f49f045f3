#pragma once
#include "net/messages.h"
#include "staticdata/shared/reward.h"

// The roulette: a ring of prizes beside a pool of diamonds that all players fill. The server decides each draw.

// A prize that a player has won.
struct TurnTableRewardData {
  std::string humanName;
  int32_t record = 0;
  int32_t rewardKind = 0, rewardId = 0, rewardCount = 0;
  Extension extension;
};
// A prize on the ring, or one that was drawn.
struct RewardItemData {
  int32_t flicker = 0;  // 1: a great prize
  int32_t rewardKind = 0, rewardId = 0;
  int32_t rewardCount = 0;  // for diamonds on the ring their share of the pool, in ten-thousandths
  Extension extension;
};
struct GC_Show_TurnTable_Msg {
  static constexpr int16_t wireId = 14214, answers[] = {14500};
  int32_t feedback = 0;
  int32_t trurnTableScore = 0;
  int64_t freeTime = 0;  // ms until the event ends
  int32_t poolDiamond = 0;
  int32_t remainFreeTime = 0;                // ms until the next free draw
  int32_t oneTurnCost = 0, tenTurnCost = 0;  // tickets
  int32_t oneTurnScore = 0, oneTurnGivePool = 0;
  std::vector<TurnTableRewardData> personRecordList, serverRecordList;
  std::vector<RewardItemData> rewardItemDataList;  // the ring
  Extension extension;
};
struct GC_Play_TurnTable_Msg {
  static constexpr int16_t wireId = 14215, answers[] = {14501};
  int32_t feedback = 0;
  int32_t trurnTableScore = 0;
  int64_t freeTime = 0;
  int32_t poolDiamond = 0;
  int32_t remainFreeTime = 0;
  std::vector<TurnTableRewardData> personRecordList, serverRecordList;
  std::vector<RewardItemData> rewardItemDataList;  // the prizes that were won; the ring stops on the last one
  Extension extension;
};

class TurntableCGMessage : CGMessage {
 public:
  static constexpr Request<14500> CG_Show_TurnTable{};
  static constexpr Request<14501, int32_t> CG_Play_TurnTable{"playCount"};
};

namespace RouletteLogic {
// The index of the won prize on the ring; -1: none. Diamonds are a share of the pool, so `pool` is its amount before the draw.
int GetIndex(const std::vector<RewardItemData>& ring, const RewardItemData& won, int pool);
}  // namespace RouletteLogic
