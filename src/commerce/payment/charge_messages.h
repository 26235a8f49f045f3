#pragma once
#include "net/messages.h"

// What is bought for money: orders, cards, and the offers around them.

struct ChargeNoInfo {
  int64_t chargeNo = 0;  // of an order
  Extension extension;
};
struct ChargeStateInfo {
  int64_t chargeNo = 0;
  int32_t status = 0;  // 1: the player has got what was ordered
  Extension extension;
};
struct GC_Check_Charge_Status_Msg {
  int32_t feedback = 0;
  std::vector<ChargeStateInfo> chargeNoStateInfoList;
  Extension extension;
};

struct GC_Charge_First_Msg {
  int32_t feedback = 0;
  int32_t chargeFirst = 0;  // 0 before the first purchase, 1 after it, 2 once the offer is over
  int64_t surplusTime = 0;  // when it ends, by the server's clock
  Extension extension;
};

// Whether a product still brings more at its first purchase.
struct ChargeFirstDoubleInfo {
  int32_t chargeId = 0;  // its statusID
  int32_t isDraw = 0;
  Extension extension;
};
struct GC_Charge_First_Double_Msg {
  int32_t feedback = 0;
  std::vector<ChargeFirstDoubleInfo> chargeFirstDoubleList;
  Extension extension;
};
struct GC_Update_Charge_First_Double_Msg {
  int32_t feedback = 0;
  ChargeFirstDoubleInfo chargeFirstDouble;
  Extension extension;
};

// A timed offer: who spends enough may take a reward.
struct GC_Get_SeckillCharge_Msg {
  int32_t feedback = 0;
  int32_t seckillid = -1;  // its row of SaleList; -1: none
  Countdown surplustime;
  int32_t status = 0;  // 1 waits for the purchase, 2 for the player to take the reward, 3 is over
  Extension extension;
};

// A month or week card of the player.
struct MonthCardInfo {
  int32_t rechargeId = 0;  // the product, by its statusID
  int32_t status = 0;      // 1: it runs
  int64_t endTime = 0;     // by the server's clock
  int32_t historyBuyTimes = 0;
  Extension extension;
};
struct GC_Show_MonthCard_Info_Msg {
  int32_t feedback = 0;
  std::vector<MonthCardInfo> monthCardList;
  Extension extension;
};
struct GC_Update_MonthCard_Info_Msg {
  int32_t feedback = 0;
  MonthCardInfo monthCardList;
  Extension extension;
};

class ChargeCGMessage : CGMessage {
 public:
  static Asked CG_Charge_Info(bool needWait);
  static Asked CG_Charge_First_Draw(bool needWait);  // the first purchase's gift
  static Asked CG_Check_Charge_Status(const std::vector<ChargeNoInfo>& chargeNoInfoList, bool needWait);
  static Asked CG_Charge_Direct(int32_t chargeId, bool needWait);
  static Asked CG_Open_First_Charge(bool needWait);  // the player looks at the offer,
  static Asked CG_Open_Charge(bool needWait);        // or at what is sold
  static Asked CG_Get_SeckillReward(bool needWait);
};
class MonthCardCGMessage : CGMessage {
 public:
  static Asked CG_Get_MonthCard(int32_t rechargeId, bool needWait);  // what a card pays today
};
