#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// The smelter takes things that the player no longer wants: it breaks them up for materials, or returns one to its first state.

enum class ERetrieveType { Split, Rebron };
enum class ERetrieveItemType { Hero = 1, Equip, Ornament };

struct SmelterInfo {
  int64_t key = 0;
  int32_t itemType = 0;  // an EItemType
  int32_t count = 0;
  Extension extension;
};
// Notes that the server was asked to return these things to their first state. After its answer, heroes have a lower level and
// pieces are no longer refined.
void BeginAnew(const std::vector<SmelterInfo>& things, Asked asked);

template <int16_t number>
struct SmelterMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t smelter = 0;
  Extension extension;
};
using GC_Smelter_Decompose_Msg = SmelterMsg<13201>;
using GC_Smelter_Recover_Msg = SmelterMsg<13203>;
template <int16_t number>
struct SmelterGainMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> rewardList;
  Extension extension;
};
using GC_Smelter_Show_Decompose_Msg = SmelterGainMsg<13205>;
using GC_Smelter_Show_Recover_Msg = SmelterGainMsg<13207>;

class SmelterCGMessage : CGMessage {
 public:
  using List = std::vector<SmelterInfo>;
  static constexpr Request<13200, ERetrieveItemType, List> CG_Smelter_Decompose{"smelter", "smelterList"};
  static constexpr Request<13202, ERetrieveItemType, List> CG_Smelter_Recover{"smelter", "smelterList"};
  // These two only ask what the player would get.
  static constexpr Request<13204, ERetrieveItemType, List> CG_Smelter_Show_Decompose{"smelter", "smelterList"};
  static constexpr Request<13206, ERetrieveItemType, List> CG_Smelter_Show_Recover{"smelter", "smelterList"};
};
