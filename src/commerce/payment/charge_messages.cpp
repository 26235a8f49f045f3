/*
 * Passes the server's replies about purchases on: offers and cards go to ChargeDataCenter, order
 * states and finished direct charges to RechargeManager.
 */
#include "commerce/payment/charge_messages.h"

#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/notices.h"
#include "net/messages.h"

static void GC_Check_Charge_Status(const GC_Check_Charge_Status_Msg& message) {
  RechargeManager::UpdateOrderStatus(message.chargeNoStateInfoList);
}
static void GC_Charge_Direct() {
  UIPopTipsManager::PopText(NorvikLocalization::Get("Charge_Direct_Done"));
  RechargeManager::OnBuySuccess("success");
}

MESSAGES(ChargeGCMessage);
void ChargeGCMessage::CollectObservers() {
  // Listed without a handler, as the reply carries nothing but its result code.
  On<GC_Charge_Info_Msg>();
  On(ChargeDataCenter::ReceiveFirstRechargeInfo);
  On(ChargeDataCenter::ReceiveFirstRechargeDoubleInfo);
  On(ChargeDataCenter::UpdateFirstRechargeDoubleInfo);
  On(GC_Check_Charge_Status);
  // The handler takes no message, so the message type has to be named.
  On<GC_Charge_Direct_Msg>(GC_Charge_Direct);
  On(ChargeDataCenter::ReceiveBestSellInfo);
  On<GC_Get_SeckillReward_Msg>(ChargeDataCenter::ReceiveBestSellRewardResult);
  On(ChargeDataCenter::ReceiveMonthCardInfo);
  On(ChargeDataCenter::UpdateMonthCardInfo);
}
