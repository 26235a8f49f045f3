/*
 * Shows the club's notice on a board in the hall and lets members with the right job edit it.
 * ClubNoticeCtrl takes the text from the shared club object whenever the notice or the player's
 * own data changes, while Step fits the board to the text and switches it on and off by a timer.
 * ClubInputNoticePanel checks a new text and sends it to the server.
 */
#include "club/hall/notice_board.h"

#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_name.h"
#include "club/hall/ids.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "player/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

COMPONENT(ClubNoticeCtrl, Component, OnModifyBtnClicked);

std::string ClubAffiche() {
  // The default covers both a notice that hasn't arrived and one that is empty.
  return club->noticeInfo && !club->noticeInfo->affiche.empty() ? club->noticeInfo->affiche : Get("ClubAffiche_Default");
}

static constexpr std::array news{EmDataType::CLUB_NOTICE_INFO,
                                 EmDataType::CLUB_PERSONAL_INFO};  // a new job can allow or forbid the player to edit the notice
void ClubNoticeCtrl::OnCreate() {
  // Lets the static ShowNotice reach the board of the current scene.
  instance = this;
  for (auto type : news) DynamicDataCenter::RequestData(type, Bound(this, &ClubNoticeCtrl::UpdateClubNoticeInfo), true);
}
void ClubNoticeCtrl::OnDestroyed() {
  // Walks the same array as OnCreate, so each registration is taken back, also for types added
  // later.
  for (auto type : news) DynamicDataCenter::RemoveCallBack(type, Bound(this, &ClubNoticeCtrl::UpdateClubNoticeInfo));
}
void ClubNoticeCtrl::UpdateClubNoticeInfo(const Args&) {
  noticeText->markup = false;
  noticeText->SetText(ClubAffiche());
  modifyBtn->SetActive(MayI(&JobTemplateVO::notice));
}
void ClubNoticeCtrl::Fit() {
  constexpr int highest = 130;
  // Measuring has to start in this mode. If Shrink from an earlier long text stayed on, the label
  // couldn't report the height that the new text needs.
  noticeText->overflow = Label::Overflow::ResizeHeight;
  noticeText->FitContent();
  if (noticeText->height > highest) {
    noticeText->overflow = Label::Overflow::Shrink;
    noticeText->height = highest;
  }
  // With the default margins, a text 200 high is cut to 130 and gives a board of 130 + 10 + 30 =
  // 170.
  int height = noticeText->height + topMargin + bottomMargin;
  // Positions refer to the centre. When the board grows from 100 to 170, the centre moves down by
  // 35 and the top edge stays.
  Owner().position.y -= static_cast<float>(height - Owner().Get<Widget>()->height) / 2;  // keeps the top edge in its place
  for (auto* part : {&Owner(), board.Get()}) part->Get<Widget>()->height = height;
  // The text hangs from the top margin: on a board of 170 it sits at 85 - 10 = 75 above the
  // centre.
  noticeText->Owner().position.y = static_cast<float>(height) / 2 - static_cast<float>(topMargin);
}
void ClubNoticeCtrl::Step() {
  Fit();
  // No change while the player is editing the notice.
  if (UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::ClubInputNoticePanel)) timer_ = 0;
  timer_ += static_cast<float>(Clock::DeltaTime());
  // The limit depends on the current state: by default 3 seconds visible, then 10 hidden.
  if (timer_ >= (isShow_ ? showTime : hideTime)) Show(!isShow_);
}
void ClubNoticeCtrl::Show(bool show) {
  isShow_ = show;
  // Starting from zero gives the board its full time, also when ShowNotice interrupts a hidden
  // phase.
  timer_ = 0;
  // Switches the board and not the component's owner, so Step goes on and can show it again.
  board->SetActive(show);
}
void ClubNoticeCtrl::ShowNotice() {
  if (instance) instance->Show(true);
}
void ClubNoticeCtrl::OnModifyBtnClicked() { OpenPanel(UIPanelDefine::ClubInputNoticePanel); }

// Edits the notice to the members.
class ClubInputNoticePanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputNotice);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    inputNotice->value = inputNotice->placeholder = ClubAffiche();
  }
  void OnModifyOkBtnClicked() {
    // The checks below and the request use the text in one line, not the raw input.
    auto text = ClubNames::OneLine(inputNotice->value);
    if (text.empty()) return Tip("Id_General_InputCannotBeEmpty");
    if (MUtils::GetCharactorCount(text) > StaticDataCenter::GetClubConstVO()->noticeCount) return Tip("ClubAffiche_MaxWords");
    // An unchanged notice counts as a success without asking the server.
    if (text == club->noticeInfo->affiche)
      Tip("ClubRename_Success");
    else
      ClubCGMessage::CG_Modify_Club_Affiche(text, club->clubInfo->id, true);
    CloseClick();
  }
  void OnModifyCancelBtnClicked() { CloseClick(); }
};
COMPONENT(ClubInputNoticePanel, UIPanelCtrlBase, OnModifyOkBtnClicked, OnModifyCancelBtnClicked);
PANEL(ClubInputNoticePanel, UIPanelDefine::ClubInputNoticePanel);

// Shows the notice to the members.
class ClubNoticePanel : public UIHelpPanel {
 public:
  void _OnOpen(const Args& args) override {
    // Set before the base class opens, so that tags in the members' notice aren't interpreted.
    lblHelpInfo->markup = false;
    UIHelpPanel::_OnOpen(args);
  }
};
COMPONENT(ClubNoticePanel, UIHelpPanel);
PANEL(ClubNoticePanel, UIPanelDefine::ClubNoticeUIPanel);
OVER_ANY_SCENE(UIPanelDefine::ClubNoticeUIPanel);
