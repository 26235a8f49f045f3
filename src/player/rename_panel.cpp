/*
 * Lets the player enter a name or ask for a random one, checks it and sends it to the server. The
 * name changes when the answer arrives: GC_Rename stores it, through the panel if that is open,
 * and then reports it. The price is worked out from the role's info at each use, as it can change
 * while the panel is open.
 */
#include "player/rename_panel.h"

#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/utf8.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "scene/guide_event.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/purse.h"

COMPONENT(UIRenamePanel, UIPanelCtrlBase, OnRandomNameClicked, OnSaveNameClicked);
PANEL(UIRenamePanel, UIPanelDefine::RenamePanel);

// Counts 4 for letters above 0xffff, 2 for others above 254 and 1 for the rest, so "A中" has a
// width of 1 + 2 = 3. NextLetter has to shorten name, or the loop wouldn't end.
int NameWidth(std::string_view name) {
  int width = 0;
  while (!name.empty()) {
    auto letter = NextLetter(name);
    width += letter > 0xffff ? 4 : letter > 254 ? 2 : 1;
  }
  return width;
}

// In diamonds. Empty if the player can't rename himself any more.
static std::optional<int> Price() {
  int names = RoleDataCenter::Info().renamecount;
  // The number of earlier renames is the key of the row. With 0 the rename is free; a number
  // without a row means that none is left.
  auto row = names > 0 ? PlayerRenameTemplateVODataCenter::GetTemplateVO(names) : nullptr;
  return row ? std::optional(row->cost) : names > 0 ? std::nullopt : std::optional(0);
}
// On merged servers names begin with the old server: "s12.Bob". This is the name without it.
static std::string CurrentName() {
  auto& name = RoleDataCenter::Info().name;
  auto dot = name.find('.');
  // Cuts at the first dot only: "s12.A.B" gives "A.B".
  return SystemDataCenter::isCombineServer > 0 && dot != std::string::npos ? name.substr(dot + 1) : name;
}

void UIRenamePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto name = args.empty() ? std::string() : args.Get<std::string>(0);
  SetName(name);
  // The server's answer fills the name in later, through SetName.
  if (name.empty()) OnRandomNameClicked();
  ShowPrice();
  Follow(EmDataType::PLAYERINFO, &UIRenamePanel::ShowPrice);
}
void UIRenamePanel::CloseClick() {
  // A player who has no name yet can't close the panel this way.
  if (!RoleDataCenter::Info().name.empty()) UIPanelCtrlBase::CloseClick();
}

void UIRenamePanel::ShowPrice() {
  auto price = Price();
  // An empty price doesn't compare as above 0, so the label hides both for a free rename and when
  // none is left.
  lblConsumeDiamond->Owner().SetActive(price > 0);
  if (price) lblConsumeDiamond->SetText(*price);
  objRenameTimesUsedUp->SetActive(!price);
  btnRenameOK->SetState(price.has_value());
}

void UIRenamePanel::OnRandomNameClicked() { RoleCGMessage::CG_ReFreshname(true); }
void UIRenamePanel::OnSaveNameClicked() {
  auto& name = inputName->value;
  auto price = Price();
  if (!price) return;
  // True for an empty name as well as for one made of spaces.
  if (name.find_first_not_of(' ') == name.npos) return MUtils::ShowNoticeWithoutCancel("name_is_denied");
  auto refuse = [](const char* why) { Tip(why); };
  if (NameWidth(name) > StaticDataCenter::GetConstVO()->role.player_name_max) return refuse("Rename_Long_Name");
  // The player types no server prefix, so the comparison uses the name without it.
  if (name == CurrentName()) return refuse("RoleRename_SameWithCur");
  // After the request the panel stays open until GC_Rename closes it.
  if (CanPay({ItemKinds::Diamond, 0, *price}))
    RoleCGMessage::CG_Rename(name, true);
  else
    ClosePanel();
}
void UIRenamePanel::RenameOK(const std::string& name) {
  RoleDataCenter::UpdateRoleName(name);
  ClosePanel();
}

namespace RoleGCHandler {
static UIRenamePanel* Open() {
  auto* panel = ManagerOf(UIPanelDefine::RenamePanel)->TryGetPanelCtrl<UIRenamePanel>(UIPanelDefine::RenamePanel);
  // A panel that exists but is hidden counts as closed.
  return panel && panel->isUIActive() ? panel : nullptr;
}
static void GC_ReFreshname(const GC_ReFreshname_Msg& message) {
  // A name that arrives while the panel is closed opens it, with the name filled in.
  if (auto* panel = Open())
    panel->SetName(message.name);
  else
    OpenPanel(UIPanelDefine::RenamePanel, message.name);
}
static void GC_Rename(const GC_Rename_Msg& message) {
  // Both ways store the name; RenameOK also closes the panel.
  if (auto* panel = Open())
    panel->RenameOK(message.name);
  else
    RoleDataCenter::UpdateRoleName(message.name);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::Renamed);
  SivaroSDK::ChangePlayerName(message.name);
  TellGuide(EmGuideEvent::NameFinished);
}
}  // namespace RoleGCHandler

MESSAGES(RenameGCMessage);
void RenameGCMessage::CollectObservers() {
  On(RoleGCHandler::GC_ReFreshname);
  On(RoleGCHandler::GC_Rename);
}
