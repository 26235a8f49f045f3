/*
 * Ties the server's messages about activities to the code that handles them. CollectObservers
 * registers the message types, with handlers from here, from the data center and from LimitOffers.
 * The handlers here update stored data, show a granted reward or pass the message on as an event
 * for the screens. A granted reward is looked up in the static tables by the row number in the
 * message.
 */
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/limit_offers.h"
#include "commerce/activity/material_exchange.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/ids.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/granted_rewards.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/gear/equipment.h"

namespace ActivityGCHandler {
using namespace OperationActivityDataCenter;

static void GC_Resident_Info(const Ptr<GC_Resident_Info_Msg>& message) {
  // Stored before the event goes out, so that whoever hears it already finds the new data.
  UpdateResidentOperationActivityData(*message);
  DynamicDataCenter::ReceiveData(EmDataType::OPERATIONACTIVITYSTATICLIST, message);
}
static void GC_Get_ActivityReward(const Ptr<GC_Get_ActivityReward_Msg>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::OperationActivityReward, message);
}
static void GC_Trigger_Daily_Deal(const GC_Trigger_Daily_Deal_Msg& message) {
  // If no row has this number, no reward is shown, but the lists below are still requested.
  if (auto deal = DayRechargeTemplateVODataCenter::GetTemplateVO(message.charge, true))
    SystemGCHandler::ShowGranted(std::array<RewardSlot, 1>{deal->item});
  for (auto& activity : GetAllOperationActiveityList())  // each deal is sold only once, so the lists are requested again
    if (activity->activityListData.modelType == static_cast<int>(ActivtyTemplateType::DailyRecharge))
      activity->AskForDetail(true);
}
static void GC_Exchange_Data(Ptr<GC_Exchange_Data_Msg> message) {
  ActivitydataCenter::OnMaterialExchangeDataReceived(*message);
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivityExchangeData, message);
}
static void GC_Request_Exchange(const Ptr<GC_Request_Exchange_Msg>& message) {
  if (auto row = ActivityExchangeTemplateVODataCenter::GetTemplateVO(message->exchangeId, true))
    SystemGCHandler::ShowGranted(std::array<RewardSlot, 1>{row->reward});
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivityExchangeRequest, message);
}
static void GC_Do_Equip_Exchage(const Ptr<GC_Do_Equip_Exchage_Msg>& message) {
  // The reward shown comes from the table row, not from the message's own rewardList.
  if (auto row = EquipExchangeTemplateVODataCenter::GetTemplateVO(message->id, true))
    SystemGCHandler::ShowGranted(std::array<RewardSlot, 1>{row->reward});
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivityExchangeEquipData, message);
}
}  // namespace ActivityGCHandler

MESSAGES(ActivityGCMessage);
void ActivityGCMessage::CollectObservers() {
  using namespace ActivityGCHandler;
  On(ShowAcitivity);
  // A request for a detail, 10001, can be answered by several message types, so one template
  // serves most of them and ReceiveDoubleWar takes another.
  On(ShowActivityDetail<GC_Show_ActivityDetail_Msg>);
  On(ShowActivityDetail<GC_Show_ExchangeDetail_Msg>);
  On(ShowActivityDetail<GC_Show_GodGamblingDetail_Msg>);
  On(ShowActivityDetail<GC_Show_Daily_Deal_Detail_Msg>);
  On(ReceiveDoubleWar);
  On(ShowStaticDataActivityDetail);
  On(GC_Resident_Info);
  On(GC_Get_ActivityReward);
  On(GC_Exchange_Data);
  On(GC_Request_Exchange);
  On(OnDailyGiftReceived);
  // Needs no handler, as the reply has only its result code; the hall goes on in the Then() of its
  // request.
  On<GC_Get_Activity_Box_Msg>();
  On(GC_Trigger_Daily_Deal);
  On(GC_Do_Equip_Exchage);
  On<GC_Resident_GiftBuy_Msg>();
  On<GC_Exchange_Activity_Msg>();
  On(LimitOffers::OnReceiveGiftChainMsg);
  On(LimitOffers::OnLimitPackage);
}
