/*
 * Receives the server's messages about red packets and opens the screen that belongs to each,
 * handing the message on as its argument. The time message opens nothing and is stored for the
 * world chat.
 */
#include "social/red_packets/red_packets.h"

#include "net/messages.h"
#include "player/world_chat.h"
#include "social/red_packets/ids.h"
#include "ui/panel.h"

namespace ChargefeeGCHandler {
// Without a panel manager the message is dropped, not kept for later.
static void Open(const char* panel, const Args& args) {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->OpenPanel(panel, args);
}
static void GC_Show_ChargeFee(Ptr<GC_Show_ChargeFee_Msg> message) { Open(UIPanelDefine::UIGetRedPacketPanel, Args::Of(message)); }
static void GC_Rob_ChargeFee(Ptr<GC_Rob_ChargeFee_Msg> message) {
  Open(UIPanelDefine::UIRedPacketDetailPanel, Args::Of(message));
}
static void GC_ChargeFee_Time(const GC_ChargeFee_Time_Msg& message) {
  SystemDataCenter::SetworldRedPacketRequestTime(message.chargeFeeTime);
}
// The empty args tell the result screen to reuse its last message.
static void GC_Click_Best_ChargeFee() { Open(UIPanelDefine::UIRedPacketDetailPanel, {}); }
}  // namespace ChargefeeGCHandler

MESSAGES(ChargefeeGCMessage);
void ChargefeeGCMessage::CollectObservers() {
  On(ChargefeeGCHandler::GC_Show_ChargeFee);
  On(ChargefeeGCHandler::GC_Rob_ChargeFee);
  On<GC_Click_Best_ChargeFee_Msg>(ChargefeeGCHandler::GC_Click_Best_ChargeFee);
  On(ChargefeeGCHandler::GC_ChargeFee_Time);
}
