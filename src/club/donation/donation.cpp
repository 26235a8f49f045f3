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
  // Is what the player has asked for complete?
  auto own = std::ranges::find(told->requestList, RoleDataCenter::Info().roleKey, &DonateRequestInfo::requestUid);
  auto row = own == told->requestList.end() ? nullptr : HeroFragmentTemplateVODataCenter::GetTemplateVO(own->chipId, true);
  if (row && row->Donation > 0 && own->status == 0 && own->donate >= row->Donation)
    ClubDonationCGMessage::CG_Show_GetChipData(true);
}
void GetDonationDebrisInfo(const Ptr<GC_Show_ChipData_Msg>& told) {
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_DONATION_DEBRISDATA, told);
}
}  // namespace ClubDataCenter

// In the city the window waits for its turn, like all that open without the player having asked for them.
static void Open(const char* panel, const Args& args) {
  auto& screens = UIPanelManagerLocal::instance;
  if (!screens || !(Main::IsInCity() || Main::IsInClub())) return;  // the next visit of the city brings it again
  if (Main::IsInCity() && !screens->IsPanelOpen(UIPanelDefine::ClubDonationPanel))
    LevelManagerCity::ShowInTurn(panel, args);
  else
    OpenPanel(panel, args);
}

// The server says once who has given. The player may leave the city before it is the window's turn.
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

// Thanks and gifts reach the player in the city too.
WHEN_OPENED(Functions::Club,
            if (ClubDataCenter::IsClubFunctionOpened(ClubFunctions::Donation)) ClubDonationCGMessage::CG_Show_DonateData(false));
