/*
 * Receives the server's recruit messages and hands each to the part that needs it.
 * CollectObservers binds the message types to the handlers, which either go through
 * RecruitDataCenter or announce the data on DynamicDataCenter.
 */
#include "hero/recruit/recruit_messages.h"

#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/panel.h"

namespace RecruitGCHandler {
static void GC_Show_Recruit(GC_Show_Recruit_Msg message) { RecruitDataCenter::ShowRecruit(std::move(message)); }
static void GC_Hero_Recruit_Specially() { DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SPECIALLY_HERO); }
static void GC_Hero_Recruit(Ptr<GC_Hero_Recruit_Msg> message) {
  // Heroes from a gift bag use the same message but skip the shuffle and the recruit listeners.
  // The false passed to the result panel leaves only its OK button. Without a panel manager they
  // take the ordinary path.
  bool isFromGift = BagDataCenter::bag->heroGiftBag.IsBeingAnswered() && UIPanelManagerLocal::instance;
  if (isFromGift)
    OpenPanel(UIPanelDefine::RecruitResultPanel, message, false);
  else
    RecruitDataCenter::HeroRecruit(std::move(message));
  if (!isFromGift) RecruitCGMessage::CG_Show_Recruit(false);  // the free draw may have been used
}
static void GC_Hero_Substitution_Info(Ptr<GC_Hero_Substitution_Info_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SUBSTITUTION_HERO, message);
}
static void GC_Hero_Substitution() { DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SUBSTITUTION_CONFIRM); }
}  // namespace RecruitGCHandler

MESSAGES(RecruitGCMessage);
void RecruitGCMessage::CollectObservers() {
  On(RecruitGCHandler::GC_Show_Recruit);
  On<GC_Hero_Recruit_Specially_Msg>(RecruitGCHandler::GC_Hero_Recruit_Specially);
  On(RecruitGCHandler::GC_Hero_Recruit);
  On(RecruitGCHandler::GC_Hero_Substitution_Info);
  On<GC_Hero_Substitution_Msg>(RecruitGCHandler::GC_Hero_Substitution);
  On<GC_Open_Substitution_Msg>();
}
