#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// The smelter gives things back for what the player no longer wants: it splits them up, or returns one to its first state.

enum class ERetrieveType { Split, Rebron };
enum class ERetrieveItemType { Hero = 1, Equip, Ornament };

struct SmelterInfo {
  int64_t key = 0;
  int32_t itemType = 0;  // an EItemType
  int32_t count = 0;
  Extension extension;
};
struct GC_Smelter_Decompose_Msg {
  int32_t feedback = 0;
  int32_t smelter = 0;
  Extension extension;
};
using GC_Smelter_Recover_Msg = GC_Smelter_Decompose_Msg;
struct GC_Smelter_Show_Decompose_Msg {
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> rewardList;
  Extension extension;
};
using GC_Smelter_Show_Recover_Msg = GC_Smelter_Show_Decompose_Msg;

class SmelterCGMessage : CGMessage {
 public:
  using List = std::vector<SmelterInfo>;
  static Asked CG_Smelter_Decompose(ERetrieveItemType smelter, const List& smelterList, bool needWait);
  static Asked CG_Smelter_Recover(ERetrieveItemType smelter, const List& smelterList, bool needWait);
  // What that would give.
  static Asked CG_Smelter_Show_Decompose(ERetrieveItemType smelter, const List& smelterList, bool needWait);
  static Asked CG_Smelter_Show_Recover(ERetrieveItemType smelter, const List& smelterList, bool needWait);
};
