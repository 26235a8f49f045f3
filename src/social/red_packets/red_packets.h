#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// Red packets are gifts that players put into the chat. The first players who open one share its contents.

struct ChargeFeeRewardBean {  // the share that a player has got
  int64_t uid = 0;
  int32_t headIcon = 0;
  int32_t lv = 0;
  int32_t vipLv = 0;
  std::string roleName;
  int64_t robTime = 0;  // ms since 1970
  int32_t itemType = 0;
  int32_t itemId = 0;
  int32_t itemNum = 0;
  int32_t robBest = 0;    // 1: the largest share
  int32_t clickBest = 0;  // 1: this player has thanked the sender
  Extension extension;
};
struct GC_Show_ChargeFee_Msg {
  static constexpr int16_t wireId = 15101;
  int32_t feedback = 0;
  int32_t chargeFeeRobState = 0;  // 0: no share is left, 1: a share waits for the player, 2: the player has taken it
  Extension extension;
};
struct GC_Rob_ChargeFee_Msg {
  static constexpr int16_t wireId = 15103;
  int32_t feedback = 0;
  int32_t chargeFeeCount = 0;  // number of shares; robCount of them are taken
  int32_t robCount = 0;
  int32_t robCostTime = 0;  // ms until all shares were taken; 0: some are left
  std::vector<ChargeFeeRewardBean> chargeFeeRewardList;
  RewardData rewardData;
  Extension extension;
};
struct GC_ChargeFee_Time_Msg {
  static constexpr int16_t wireId = 15106;
  int32_t feedback = 0;
  int64_t chargeFeeTime = 0;
  Extension extension;
};

// A packet of real money holds a code that the player redeems outside the game. The code is empty while the player's level is too
// low for it.
struct GC_FeeRmb_Info_Msg {  // a packet that somebody's purchase has brought
  static constexpr int16_t wireId = 15107;
  int32_t feedback = 0;
  std::string feeCode;
  int64_t uid = 0;
  int32_t headIcon = 0, lv = 0, vipLv = 0;
  std::string roleName;
  Extension extension;
};
struct RoleFeeLvBean {  // a player who has had such a packet
  std::string feeRoleName;
  int32_t feeRoleCast = 0;  // hundredths
  Extension extension;
};
struct GC_FeeLv_Info_Msg {  // the packet for reaching a level
  static constexpr int16_t wireId = 15109;
  int32_t feedback = 0;
  int32_t isOpen = 0;
  int32_t feeRoleNum = 0;  // how many players have had such a packet
  int64_t feeLvOverTime = 0;
  std::string feeCode;
  std::vector<RoleFeeLvBean> roleFeeLvList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Click_Best_ChargeFee_Msg = BareReply<15105>;

class ChargefeeCGMessage : CGMessage {
 public:
  enum Operation : int32_t { Take = 1, Look = 2 };
  static constexpr Request<15100, int64_t> CG_Show_ChargeFee{"giftKey"};
  static constexpr Request<15102, int64_t, Operation> CG_Rob_ChargeFee{"giftKey", "chargeFeeOper"};
  static constexpr Request<15108> CG_FeeLv_Info{};
  static constexpr Request<15104, int64_t, std::string> CG_Click_Best_ChargeFee{"giftKey", "bestContext"};
};
