#include "hero/recruit/recruit_messages.h"

#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/bare_reply.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/panel.h"

Asked RecruitCGMessage::CG_Show_Recruit(bool needWait) { return Send(12800, needWait); }
Asked RecruitCGMessage::CG_Hero_Recruit(int32_t recruitId, int32_t recruitType, int32_t isFree, int32_t isDiamond,
                                        bool needWait) {
  return Send(12803, needWait, recruitId, recruitType, isFree, isDiamond);
}
Asked RecruitCGMessage::CG_Hero_Substitution_Info(int64_t heroKey, int32_t substitutionType, bool needWait) {
  return Send(12805, needWait, heroKey, substitutionType);
}
Asked RecruitCGMessage::CG_Hero_Substitution(int64_t heroKey, int32_t newHeroId, bool needWait) {
  return Send(12807, needWait, heroKey, newHeroId);
}
Asked RecruitCGMessage::CG_Open_Substitution(bool needWait) { return Send(12809, needWait); }

namespace RecruitGCHandler {
static void GC_Show_Recruit(GC_Show_Recruit_Msg message) { RecruitDataCenter::ShowRecruit(std::move(message)); }
static void GC_Hero_Recruit_Specially() { DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SPECIALLY_HERO); }
static void GC_Hero_Recruit(Ptr<GC_Hero_Recruit_Msg> message) {
  bool isFromGift = std::exchange(BagDataCenter::bag->isHeroGiftBagUsed, false) && UIPanelManagerLocal::instance;
  if (isFromGift)
    OpenPanel(UIPanelDefine::RecruitResultPanel, message, false);
  else
    RecruitDataCenter::HeroRecruit(std::move(message));
}
static void GC_Hero_Substitution_Info(Ptr<GC_Hero_Substitution_Info_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SUBSTITUTION_HERO, message);
}
static void GC_Hero_Substitution() { DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SUBSTITUTION_CONFIRM); }
}  // namespace RecruitGCHandler

MESSAGES(RecruitGCMessage);
void RecruitGCMessage::CollectObservers() {
  On(12801, RecruitGCHandler::GC_Show_Recruit);
  On(12802, Bare<RecruitGCHandler::GC_Hero_Recruit_Specially>);
  On(12804, RecruitGCHandler::GC_Hero_Recruit);
  On(12806, RecruitGCHandler::GC_Hero_Substitution_Info);
  On(12808, Bare<RecruitGCHandler::GC_Hero_Substitution>);
  On(12810);
}
