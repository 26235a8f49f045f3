#pragma once
#include "net/messages.h"

// Purchases for money: orders, cards, and special offers.

struct ChargeNoInfo {
  int64_t chargeNo = 0;  // number of the order
  Extension extension;
};
struct ChargeStateInfo {
  int64_t chargeNo = 0;
  int32_t status = 0;  // 1: the player has got what was ordered
  Extension extension;
};
struct GC_Check_Charge_Status_Msg {
  static constexpr int16_t wireId = 10607;
  int32_t feedback = 0;
  std::vector<ChargeStateInfo> chargeNoStateInfoList;
  Extension extension;
};

struct GC_Charge_First_Msg {
  static constexpr int16_t wireId = 10603;
  int32_t feedback = 0;
  int32_t chargeFirst = 0;  // 0 before the first purchase, 1 after it, 2 once the offer is over
  int64_t surplusTime = 0;  // server time at which the offer ends
  Extension extension;
};

// Whether the first purchase of a product still brings a bonus.
struct ChargeFirstDoubleInfo {
  int32_t chargeId = 0;  // the product's statusID
  int32_t isDraw = 0;
  Extension extension;
};
struct GC_Charge_First_Double_Msg {
  static constexpr int16_t wireId = 10604;
  int32_t feedback = 0;
  std::vector<ChargeFirstDoubleInfo> chargeFirstDoubleList;
  Extension extension;
};
struct GC_Update_Charge_First_Double_Msg {
  static constexpr int16_t wireId = 10605;
  int32_t feedback = 0;
  ChargeFirstDoubleInfo chargeFirstDouble;
  Extension extension;
};

// An offer for a limited time. Players who buy something in this time can take a reward.
struct GC_Get_SeckillCharge_Msg {
  static constexpr int16_t wireId = 10612;
  int32_t feedback = 0;
  int32_t seckillid = -1;  // its row of SaleList; -1: none
  Countdown surplustime;
  int32_t status = 0;  // 1: the player has yet to buy something, 2: the reward can be taken, 3: the offer is over
  Extension extension;
};

// A month or week card of the player.
struct MonthCardInfo {
  int32_t rechargeId = 0;  // the product, by its statusID
  int32_t status = 0;      // 1: it runs
  int64_t endTime = 0;     // server time
  int32_t historyBuyTimes = 0;
  Extension extension;
};
struct GC_Show_MonthCard_Info_Msg {
  static constexpr int16_t wireId = 12000;
  int32_t feedback = 0;
  std::vector<MonthCardInfo> monthCardList;
  Extension extension;
};
struct GC_Update_MonthCard_Info_Msg {
  static constexpr int16_t wireId = 12002;
  int32_t feedback = 0;
  MonthCardInfo monthCardList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Charge_Info_Msg = BareReply<10601>;
using GC_Charge_Direct_Msg = BareReply<10609>;
using GC_Get_SeckillReward_Msg = BareReply<10614>;

class ChargeCGMessage : CGMessage {
 public:
  static constexpr Request<10600> CG_Charge_Info{};
  static constexpr Request<10602> CG_Charge_First_Draw{};  // takes the gift for the first purchase
  static constexpr Request<10606, std::vector<ChargeNoInfo>> CG_Check_Charge_Status{"chargeNoInfoList"};
  static constexpr Request<10608, int32_t> CG_Charge_Direct{"chargeId"};
  static constexpr Request<10610> CG_Open_First_Charge{};  // reports a press on the city's button for the first purchase
  static constexpr Request<10611> CG_Open_Charge{};        // reports a press on the city's button for purchases
  static constexpr Request<10613> CG_Get_SeckillReward{};
};
class MonthCardCGMessage : CGMessage {
 public:
  static constexpr Request<12001, int32_t> CG_Get_MonthCard{"rechargeId"};  // takes the diamonds that the card pays today
};
