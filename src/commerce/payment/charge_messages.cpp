#include "commerce/payment/charge_messages.h"

#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/notices.h"
#include "net/bare_reply.h"

Asked ChargeCGMessage::CG_Charge_Info(bool needWait) { return Send(10600, needWait); }
Asked ChargeCGMessage::CG_Charge_First_Draw(bool needWait) { return Send(10602, needWait); }
Asked MonthCardCGMessage::CG_Get_MonthCard(int32_t rechargeId, bool needWait) { return Send(12001, needWait, rechargeId); }
Asked ChargeCGMessage::CG_Check_Charge_Status(const std::vector<ChargeNoInfo>& chargeNoInfoList, bool needWait) {
  return Send(10606, needWait, chargeNoInfoList);
}
Asked ChargeCGMessage::CG_Charge_Direct(int32_t chargeId, bool needWait) { return Send(10608, needWait, chargeId); }
Asked ChargeCGMessage::CG_Open_First_Charge(bool needWait) { return Send(10610, needWait); }
Asked ChargeCGMessage::CG_Open_Charge(bool needWait) { return Send(10611, needWait); }
Asked ChargeCGMessage::CG_Get_SeckillReward(bool needWait) { return Send(10613, needWait); }

static void GC_Check_Charge_Status(const GC_Check_Charge_Status_Msg& message) {
  RechargeManager::UpdateOrderStatus(message.chargeNoStateInfoList);
}
static void GC_Charge_Direct() {
  Tip("Charge_Direct_Done");
  RechargeManager::OnBuySuccess("success");
}

MESSAGES(ChargeGCMessage);
void ChargeGCMessage::CollectObservers() {
  On(10601);
  On(10603, ChargeDataCenter::ReceiveFirstRechargeInfo);
  On(10604, ChargeDataCenter::ReceiveFirstRechargeDoubleInfo);
  On(10605, ChargeDataCenter::UpdateFirstRechargeDoubleInfo);
  On(10607, GC_Check_Charge_Status);
  On(10609, Bare<GC_Charge_Direct>);
  On(10612, ChargeDataCenter::ReceiveBestSellInfo);
  On(10614, Bare<ChargeDataCenter::ReceiveBestSellRewardResult>);
  On(12000, ChargeDataCenter::ReceiveMonthCardInfo);
  On(12002, ChargeDataCenter::UpdateMonthCardInfo);
}
