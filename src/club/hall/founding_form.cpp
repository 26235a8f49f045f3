#include "club/hall/founding_form.h"

#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/ids.h"
#include "player/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/purse.h"

COMPONENT(ClubFoundingForm, UIPanelCtrlBase, OnBtnRandomNameClicked);

void ClubFoundingForm::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  lblCreatConsume->SetText(StaticDataCenter::GetClubConstVO()->createMoney);
  settingCtrl->SetData(ClubDataCenter::ALLOW_ANYONE_ENTER, 1);
  RefreshName("", "");
  knownClub_ = ClubDataCenter::ClubId();
  Follow(EmDataType::PLAYERINFO, &ClubFoundingForm::FollowIntoClub, false);
}
// Leads into the club whose leader has accepted the player while the form was open.
void ClubFoundingForm::FollowIntoClub() {
  int32_t club = ClubDataCenter::ClubId();
  if (std::exchange(knownClub_, club) == club || club < 1) return;
  AskUntilTold(*this, [] { return ClubCGMessage::CG_Get_Club_Id(true); });
}
void ClubFoundingForm::RefreshName(const std::string& name, const std::string& flag) {
  inputName->value = name;
  inputFlag->value = flag;
}
void ClubFoundingForm::OnBtnRandomNameClicked() { ClubCGMessage::CG_ReFresh_Club_Name(true); }
void ClubFoundingForm::Found() {
  if (MUtils::CheckUserDiamondAndShowNotice(StaticDataCenter::GetClubConstVO()->createMoney))
    ClubCGMessage::CG_Create_Club(inputName->value, inputFlag->value, settingCtrl->limitType, settingCtrl->limitLevel, 0, true);
}

// A proposed name goes into the form that is open. If none is open, a form opens.
namespace ClubGCHandler {
static void GC_ReFresh_Club_Name(const GC_ReFresh_Club_Name_Msg& msg) {
  auto& screens = *UIPanelManagerLocal::instance;
  for (auto* id : {UIPanelDefine::ClubJoinPanel, UIPanelDefine::ClubCreateUIPanel}) {
    auto* form = screens.TryGetPanelCtrl<ClubFoundingForm>(id);
    if (!form || !screens.IsPanelOpen(id)) continue;
    // The form in the panel with the club list has no field for a flag. There inputFlag holds the player's text about the club.
    return form->RefreshName(msg.clubName, id == UIPanelDefine::ClubJoinPanel ? form->inputFlag->value : msg.clubFlag);
  }
  OpenPanel(UIPanelDefine::ClubCreateUIPanel, msg.clubName, msg.clubFlag);
}
}  // namespace ClubGCHandler
MESSAGES(ClubNameGCMessage);
void ClubNameGCMessage::CollectObservers() { On(ClubGCHandler::GC_ReFresh_Club_Name); }
