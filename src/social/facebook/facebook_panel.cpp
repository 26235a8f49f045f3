/*
 * Shows the network's friends on three tabs and starts the action of the tab in view. The panel
 * keeps no lists itself: Refresh reads the shared state in `facebook`, builds the lines from it
 * and sets labels and buttons. It runs after a tab change, a click on a friend or an event from
 * the data centre. Opening the panel asks for new lists or, without a bound name, checks for one.
 * Closing it drops the invitation lists and with them the player's choice.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "social/facebook/facebook_friends.h"
#include "social/facebook/ids.h"
#include "social/ids.h"
#include "staticdata/shared/social.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using FBInviteDataCenter::facebook;
using NorvikLocalization::Get;

namespace {
struct FBLine {
  std::string name;
  int stamina = 0;
  bool isOn = false;  // chosen for an invitation, or today's stamina was sent or taken
  int invite = -1;    // index in fbInviteNoList; -1 on the other tabs
};
}  // namespace
class FBFriendItem : public UISuperGridCell<FBLine> {
 public:
  CHILD(Label, lblFBName);
  CHILD(Label, lblPhysicalNum);
  CHILD(SceneObject, mark);
  void Show() override {
    // The name comes from outside the game, so it is shown as plain text and signs in it don't act
    // as markup.
    lblFBName->markup = false;
    lblFBName->SetText(data.name);
    lblPhysicalNum->SetText(Str("+", data.stamina));
    mark->SetActive(data.isOn);
  }
};
COMPONENT(FBFriendItem, UISuperGridItemCtrl);

// Three lists of friends: to invite, to send stamina to, and to take stamina from.
class FBInviteMainUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, friendsObj);
  CHILD(UISuperGrid, fbFriendGrid);
  TEMPLATE(FBFriendItem, fbFriendItem);
  CHILD(Label, lblPhysicalNum);
  CHILD(Label, lblInviteAwardPhysicalTip);
  CHILD(UIButton3, btnGo);
  CHILD(SceneObject, bindObj);
  CHILD(SceneObject, btnAllCheck);

  void OnCreate() override {
    tabCtrl->SetTabs({{Get("FBInvite_tab_Invite")}, {Get("FBInvite_tab_Send")}, {Get("FBInvite_tab_Take")}});
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    fbFriendGrid->SetCallBackFunction(this, &FBInviteMainUIPanel::OnFriendClick);
    Follow(EmDataType::FBInvitation_GameFriendList, &FBInviteMainUIPanel::Refresh, false);
    Follow(EmDataType::FBInvitation_CanGetPhysicFriendList, &FBInviteMainUIPanel::Refresh);
    // If the check finds a bound name, its answer calls FBFriendFromServer too, so both ways lead
    // to the same lists.
    facebook->isBind ? FBInviteDataCenter::FBFriendFromServer() : FBInviteDataCenter::CheckFaceBook();
    tabCtrl->SelectTab(Invite);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    FBInviteDataCenter::ClearFBInviteList();
  }
  void OnTabSelected(int page) {
    fbFriendGrid->StartAnew();
    // This list comes from the game server, not from the login centre, so it is asked for here and
    // not on opening.
    if (page == Take) AskUntilTold(*this, [] { return FriendCGMessage::CG_Show_Draw_Data(true); });
    Refresh();
  }
  void OnBindClick() { FBInviteDataCenter::FBBind(); }
  void OnFriendClick(FBFriendItem* cell) {
    if (cell->data.invite < 0) return;
    // The index fits only while the lines match fbInviteNoList, so a change of that list has to be
    // followed by Refresh. An index past the end makes `at` throw.
    auto& one = facebook->fbInviteNoList.at(static_cast<size_t>(cell->data.invite));
    one.isCheck = !one.isCheck;
    Refresh();
  }
  void OnAllClick() {
    auto& all = facebook->fbInviteNoList;
    // If one friend is still unmarked, the click marks all; only a fully marked list is unmarked.
    bool isAll = std::all_of(all.begin(), all.end(), [](auto& one) { return one.isCheck; });
    for (auto& one : all) one.isCheck = !isAll;
    Refresh();
  }
  void OnGoClick() {
    if (tabCtrl->curSelect == Send) return FBInviteDataCenter::FBPhysicalSendAll();
    if (tabCtrl->curSelect == Take) return FBInviteDataCenter::FBPhysicalGet();
    if (std::ssize(facebook->fbInviteHasList) < Rules()->friendMaxNum) return FBInviteDataCenter::FaceBookInvite();
    Tip("Facebook_invite_upper_limit");
  }
  void OnHelpClick() { UIHelpPanel::Show(Get("FBInvitePopPanel_HelpInfo")); }

 private:
  // The values serve as tab numbers and as index for the button's texts, so the tabs in OnCreate
  // and the array in Refresh must keep this order.
  enum Page { Invite, Send, Take };
  static Row<FBInvitationTemplateVO> Rules() { return FBInvitationTemplateVODataCenter::GetTemplateVO(1, true); }
  void Refresh() {
    auto rules = Rules();
    std::vector<FBLine> lines;
    int page = tabCtrl->curSelect, done = page == Send ? facebook->physicalSend : facebook->physicalGet;
    // Sending and taking have separate daily limits. On the invitation tab neither `done` nor
    // `most` is used.
    int most = page == Send ? rules->dayMaxNum1 : rules->dayMaxNum;
    if (page == Invite)
      for (auto& one : facebook->fbInviteNoList)
        lines.push_back({one.fbName, rules->oneInvitationGiveNum, one.isCheck, static_cast<int>(lines.size())});
    else
      for (auto& one : page == Send ? facebook->fbFriendPhysicalSendList : facebook->fbFriendPhysicalGetList)
        lines.push_back({one.fbName, rules->oneGiveNum, one.isComplete});
    // Taking works without a bound name, as the game server handles it. The other two tabs show
    // the binding part instead of the list.
    bool isUnknown = !facebook->isBind && page != Take;
    bindObj->SetActive(isUnknown);
    friendsObj->SetActive(!isUnknown);
    fbFriendGrid->SetInfoList(lines, fbFriendItem);
    btnAllCheck->SetActive(page == Invite && !lines.empty());
    auto chosen = std::count_if(lines.begin(), lines.end(), [](auto& line) { return line.isOn; });
    // Two chosen friends at 10 each show "+20"; the other tabs show today's sum and the limit,
    // such as "15/50".
    lblPhysicalNum->SetText(page == Invite ? Str("+", chosen * rules->oneInvitationGiveNum) : Str(done, "/", most));
    lblInviteAwardPhysicalTip->SetText(page == Invite ? Get("FBInvite_Success_Get_Physical", rules->invitationSuccessNum) : "");
    btnGo->normalText = btnGo->disabledText =
        std::array{"FBInvite_Invite", "FBInvite_Send", "FBInvite_Take"}[static_cast<size_t>(page)];
    // Inviting needs at least one chosen friend. On the other tabs a mark means done, so the
    // button needs an unmarked line and a sum below the limit: with 15 of 50 and 3 of 4 lines
    // marked it is on, with 4 of 4 it is off.
    btnGo->SetState(page == Invite ? chosen > 0 : done < most && chosen < std::ssize(lines));
  }
};
COMPONENT(FBInviteMainUIPanel, UIPanelCtrlBase, OnTabSelected, OnBindClick, OnAllClick, OnGoClick, OnHelpClick);
PANEL(FBInviteMainUIPanel, UIPanelDefine::FB_invite_PopPanel);
