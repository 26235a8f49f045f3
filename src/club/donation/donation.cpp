#include "club/donation/donation.h"

#include "city/level_manager_city.h"
#include "club/donation/ids.h"
#include "club/ids.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"

namespace ClubDataCenter {
void GetDonationMainInfo(const Ptr<GC_Show_DonateData_Msg>& told) {
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_DONATION_MAINDATA, told);
  *todayDonationCount = told->donateNum;
  // If the player's own request is complete, fetch the result.
  auto own = std::ranges::find(told->requestList, RoleDataCenter::Info().roleKey, &DonateRequestInfo::requestUid);
  auto row = own == told->requestList.end() ? nullptr : HeroFragmentTemplateVODataCenter::GetTemplateVO(own->chipId, true);
  if (row && row->Donation > 0 && own->status == 0 && own->donate >= row->Donation)
    ClubDonationCGMessage::CG_Show_GetChipData(true);
}
void GetDonationDebrisInfo(const Ptr<GC_Show_ChipData_Msg>& told) {
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_DONATION_DEBRISDATA, told);
}
}  // namespace ClubDataCenter

// Opens a panel that the player hasn't asked for. In the city it waits until other such windows are closed.
static void Open(const char* panel, const Args& args) {
  auto& screens = UIPanelManagerLocal::instance;
  if (!screens || !(Main::IsInCity() || Main::IsInClub())) return;  // the server tells it again on the next visit to the city
  if (Main::IsInCity() && !screens->IsPanelOpen(UIPanelDefine::ClubDonationPanel))
    LevelManagerCity::ShowInTurn(panel, args);
  else
    OpenPanel(panel, args);
}

// Shows who has given fragments to the player. The server tells it only once, so it is kept until the panel has opened.
static void ShowDonation() {
  auto& unseen = *ClubDataCenter::unseenDonation;
  if (unseen) Open(UIPanelDefine::ClubDonationReceivedDebrisPanel, Args::Of(unseen));
}

static void GC_Show_DonateData(const Ptr<GC_Show_DonateData_Msg>& msg) {
  ClubDataCenter::GetDonationMainInfo(msg);
  if (!msg->uidList.empty()) Open(UIPanelDefine::ClubDonationThanksPanel, Args::Of(msg->uidList, msg->nameList));
  ShowDonation();
}
static void GC_Show_ChipData(const Ptr<GC_Show_ChipData_Msg>& msg) { ClubDataCenter::GetDonationDebrisInfo(msg); }
static void GC_Answer_Donate(const GC_Answer_Donate_Msg& msg) {
  auto row = msg.chipId != 0 ? HeroFragmentTemplateVODataCenter::GetTemplateVO(msg.chipId, true) : nullptr;
  if (row) ShowRewards(std::array{row->donorReward});
}
static void GC_Show_GetChipData(const Ptr<GC_Show_GetChipData_Msg>& msg) {
  auto& screens = UIPanelManagerLocal::instance;
  bool isSeen = screens && screens->IsPanelOpen(UIPanelDefine::ClubDonationReceivedDebrisPanel);
  if (msg->nameList.empty() || isSeen) return;
  *ClubDataCenter::unseenDonation = msg;
  ShowDonation();
}
MESSAGES(ClubDonationGCMessage);
void ClubDonationGCMessage::CollectObservers() {
  On(GC_Show_DonateData);
  On(GC_Show_ChipData);
  On<GC_Request_Donate_Msg>();
  On(GC_Answer_Donate);
  On(GC_Show_GetChipData);
  On<GC_Acknowledge_Msg>();
  On<GC_Close_Acknowledge_Msg>();
}

// The player also gets thanks and donations while he is in the city.
WHEN_OPENED(Functions::Club,
            if (ClubDataCenter::IsClubFunctionOpened(ClubFunctions::Donation)) ClubDonationCGMessage::CG_Show_DonateData(false));
