#include "social/red_packets/red_packets.h"

#include "net/messages.h"
#include "player/world_chat.h"
#include "social/red_packets/ids.h"
#include "ui/panel.h"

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
  On(ChargefeeGCHandler::GC_Show_ChargeFee);
  On(ChargefeeGCHandler::GC_Rob_ChargeFee);
  On<GC_Click_Best_ChargeFee_Msg>(ChargefeeGCHandler::GC_Click_Best_ChargeFee);
  On(ChargefeeGCHandler::GC_ChargeFee_Time);
}
