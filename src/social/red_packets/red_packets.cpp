#include "social/red_packets/red_packets.h"

#include "net/bare_reply.h"
#include "player/world_chat.h"
#include "social/red_packets/ids.h"
#include "ui/panel.h"

Asked ChargefeeCGMessage::CG_Show_ChargeFee(int64_t giftKey, bool needWait) { return Send(15100, needWait, giftKey); }
Asked ChargefeeCGMessage::CG_Rob_ChargeFee(int64_t giftKey, Operation chargeFeeOper, bool needWait) {
  return Send(15102, needWait, giftKey, chargeFeeOper);
}
Asked ChargefeeCGMessage::CG_Click_Best_ChargeFee(int64_t giftKey, const std::string& bestContext, bool needWait) {
  return Send(15104, needWait, giftKey, bestContext);
}
Asked ChargefeeCGMessage::CG_FeeLv_Info(bool needWait) { return Send(15108, needWait); }

namespace ChargefeeGCHandler {
static void GC_Show_ChargeFee(Ptr<GC_Show_ChargeFee_Msg> message) { OpenPanel(UIPanelDefine::UIGetRedPacketPanel, message); }
static void GC_Rob_ChargeFee(Ptr<GC_Rob_ChargeFee_Msg> message) { OpenPanel(UIPanelDefine::UIRedPacketDetailPanel, message); }
static void GC_ChargeFee_Time(const GC_ChargeFee_Time_Msg& message) {
  SystemDataCenter::SetworldRedPacketRequestTime(message.chargeFeeTime);
}
static void GC_Click_Best_ChargeFee() { OpenPanel(UIPanelDefine::UIRedPacketDetailPanel, {}); }
}  // namespace ChargefeeGCHandler

MESSAGES(ChargefeeGCMessage);
void ChargefeeGCMessage::CollectObservers() {
  On(15101, ChargefeeGCHandler::GC_Show_ChargeFee);
  On(15103, ChargefeeGCHandler::GC_Rob_ChargeFee);
  On(15105, Bare<ChargefeeGCHandler::GC_Click_Best_ChargeFee>);
  On(15106, ChargefeeGCHandler::GC_ChargeFee_Time);
}
