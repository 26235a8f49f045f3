/*
 * Shows what the player can earn by sharing links and inviting friends, and sends the requests for
 * it. Stored shares and table rows are turned into Deeds, which DeedItem draws in the same way on
 * all three screens. A press on its button goes up to the screen's OnStepClick, which sends a
 * request or a link. The screens don't change the stored data themselves: the handlers in
 * share_data_center.cpp do so and raise events, and the screens that follow these draw themselves
 * again.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "host/android_intraction.h"
#include "social/facebook/facebook_friends.h"
#include "social/facebook/ids.h"
#include "social/ids.h"
#include "social/login_centre.h"
#include "social/sharing/ids.h"
#include "social/sharing/share_data_center.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using InviteDataCenter::invitations;
using NorvikLocalization::Get;

namespace {
// Something that the player can do, its reward, and a button for the next step.
struct Deed {
  // The order matters twice: Show() uses the step as an index into its texts, and DeedOf() adds
  // NotYet to a Share status. CanTake, which is 2, becomes 3, which is Take.
  enum Step : int { None, NotYet, Share, Take, Taken };
  std::string text;
  Rewards rewards;
  Step step = None;
  int id = 0;
};
}  // namespace

// One row with a text, rewards and a button. It serves as a grid cell and also stands alone in
// UIShareJumpPanel, which fills data and calls Show() itself.
class DeedItem : public UISuperGridCell<Deed> {
 public:
  CHILD(Label, prompt);
  CHILD(AwardGridCtrl, shareRewards);
  CHILD(UIButton3, nextStep);
  void Show() override {
    static constexpr const char* steps[] = {"", "Deed_NotYet", "Deed_Share", "Deed_Take", "Deed_Taken"};
    prompt->SetText(data.text);
    // Works on a copy, so that dropping the empty rewards leaves the deed as it was.
    auto given = data.rewards;
    std::erase_if(given, [](auto& reward) { return reward.rewardCount <= 0; });
    shareRewards->ShowAwards(given);
    nextStep->Owner().SetActive(data.step != Deed::None);
    nextStep->normalText = nextStep->disabledText = steps[data.step];
    // The button can be pressed just for sharing and taking. NotYet and Taken show their text on a
    // disabled button.
    nextStep->SetState(data.step == Deed::Share || data.step == Deed::Take);
  }
  // Passes the cell itself, so that the screen can read the deed from its data.
  void OnNextClick() { CallAbove(*this, "OnStepClick", Store(this)); }
};
COMPONENT(DeedItem, UISuperGridItemCtrl, OnNextClick);

// Gives nothing for a share without a table row; callers must then leave it out or hide the item.
static std::optional<Deed> DeedOf(const Share& share) {
  auto row = ShareTemplateVODataCenter::GetTemplateVO(share.shareid, true);
  if (!row) return std::nullopt;
  // Checked before the cast, as the status comes from the server. An unknown number gives None,
  // which hides the button, instead of an index outside the texts.
  bool isKnown = share.status >= Share::NotReached && share.status <= Share::Taken;
  auto step = isKnown ? static_cast<Deed::Step>(share.status + Deed::NotYet) : Deed::None;
  return Deed{Get(row->shareName), row->rewards, step, share.shareid};
}
// Shares a link, or takes the reward for it.
static void GoOnWithShare(const Deed& deed) {
  int id = deed.id;
  if (deed.step == Deed::Take) {
    ShareCGMessage::CG_Give_ShareReward(id, true);
    return;
  }
  auto row = ShareTemplateVODataCenter::GetTemplateVO(id);
  auto link = LoginCentre::downloadAddress();
  // The table's link is used only if the login centre has no download address.
  if (link.empty()) link = Get(row->sharelink);
  // Reports the share to the server once the device has confirmed the message, not when it is
  // sent. The id is captured by value because the deed belongs to a cell that may show something
  // else by then.
  WeiXinUtil::SendLinkMessage(Get(row->shareDes), Get(row->shareDes), link, WeiXinUtil::WXSceneTimeline, [id] {
    Tip("Share_Sent");
    ShareCGMessage::CG_Share(id, true);
  });
}

// Links to share, each with its reward.
class UIShareFundPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(DeedItem, itemPerfab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Both events lead to the same redraw: one brings a whole new list, the other a changed status
    // and with it a new order.
    Follow(EmDataType::ShareList, &UIShareFundPanel::RefreshGrid, false);
    Follow(EmDataType::UpdateShare, &UIShareFundPanel::RefreshGrid, false);
    grid->StartAnew();
    RefreshGrid();
  }
  void OnStepClick(DeedItem* cell) { GoOnWithShare(cell->data); }

 private:
  void RefreshGrid() {
    std::vector<Deed> deeds;
    for (auto& share : ShareDataCenter::shares->shareList)
      if (auto deed = DeedOf(share)) deeds.push_back(*deed);
    grid->SetInfoList(deeds, itemPerfab);
  }
};
COMPONENT(UIShareFundPanel, UIPanelCtrlBase, OnStepClick);
PANEL(UIShareFundPanel, UIPanelDefine::UIShareFundPanel);

// A single link to share. Opened with a Share; without one it shows the first of the list.
class UIShareJumpPanel : public UIPanelCtrlBase {
 public:
  CHILD(DeedItem, item);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::UpdateShare, &UIShareJumpPanel::Refresh, false);
    auto& all = ShareDataCenter::shares->shareList;
    if (args.Has<Share>(0))
      SetInfo(args.Get<Share>(0));
    else if (!all.empty())
      SetInfo(all.front());
  }
  void SetInfo(const Share& share) {
    share_ = share;
    auto deed = DeedOf(share);
    item->Owner().SetActive(deed.has_value());
    if (!deed) return;
    item->data = *deed;
    item->Show();
  }
  void OnStepClick(DeedItem*) { GoOnWithShare(item->data); }
  void OnClick() { CloseClick(); }

 private:
  // Looks the share up again by its id, since an update can move it within the sorted list. If it
  // is no longer there, the screen keeps what it shows.
  void Refresh() {
    auto& all = ShareDataCenter::shares->shareList;
    auto now = std::ranges::find(all, share_.shareid, &Share::shareid);
    if (now != all.end()) SetInfo(*now);
  }
  Share share_;
};
COMPONENT(UIShareJumpPanel, UIPanelCtrlBase, OnStepClick, OnClick);
PANEL(UIShareJumpPanel, UIPanelDefine::UIShareJumpPanel);

// The player's invitation code and the rewards for invited friends.
class InviteMainUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, facebookObj);  // shown if the device has the social network's application
  CHILD(SceneObject, codePage);
  CHILD(Label, lblinviteCode);
  CHILD(Label, lblCount);
  CHILD(UISuperGrid, grid);
  TEMPLATE(DeedItem, item);
  CHILD(SceneObject, enterCodePage);
  CHILD(UIIconCtrl, rewardIcon);
  CHILD(SceneObject, codeInput);  // shown until the player has entered a code
  CHILD(SceneObject, codeTaken);  // shown after that
  CHILD(TextInput, inputCode);

  void OnCreate() override {
    tabCtrl->SetTabs({{Get("Invite_tab_Friends")}, {Get("Invite_tab_Active")}, {Get("Invite_tab_Code")}});
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto type : {EmDataType::InviteActiveMainInfo, EmDataType::InviteRewardidInfo, EmDataType::InviteActiveCountInfo})
      Follow(type, &InviteMainUIPanel::Refresh, false);
    Follow(EmDataType::FBInvitation_GameFriendList, &InviteMainUIPanel::ShowNetwork, false);
    // Shows at once what is already known about the network; the event followed above corrects it
    // after the search.
    ShowNetwork();
    FBInviteDataCenter::LookForNetwork();
    // OnTabSelected ignores the tab that is already selected. Without this, opening the screen
    // again on the first tab would skip the reset and the new request.
    curSelTab = -1;
    tabCtrl->SelectTab(Friends);
  }
  void OnTabSelected(int index) {
    if (index == curSelTab) return;
    curSelTab = index;
    codePage->SetActive(index != EnterCode);
    enterCodePage->SetActive(index == EnterCode);
    inputCode->value.clear();
    grid->StartAnew();
    if (index == Friends) AskUntilTold(*this, [] { return ShareCGMessage::CG_Get_Invitation(true); });
    if (index == Active) AskUntilTold(*this, [] { return ShareCGMessage::CG_Get_ActionCount(true); });
    // Draws the stored numbers without waiting for the answer, whose event draws them again.
    Refresh();
  }
  // A reward for invited friends is asked for by its row id. The one for active friends has no id
  // in its request, and if it is refused, the counts are fetched anew so that the buttons match
  // the server's state.
  void OnStepClick(DeedItem* cell) {
    if (curSelTab == Friends)
      ShareCGMessage::CG_Get_InvitationReward(cell->data.id, true);
    else
      ShareCGMessage::CG_Get_ActionReward(true).IfRefused([] { ShareCGMessage::CG_Get_ActionCount(true); });
  }
  void OnCopyClick() {
    AndroidIntraction::CopyText(invitations->inviteActiveData.invitationnum);
    Tip("InviteCode_Copy_OK");
  }
  void OnFacebookClick() { OpenPanel(UIPanelDefine::FB_invite_PopPanel); }
  void OnShareClick() { OpenPanel(UIPanelDefine::UIShareFundPanel); }
  void OnOkClick() {
    if (inputCode->value.empty())
      Tip("InviteCode_Cannot_NULL");
    else
      ShareCGMessage::CG_Invitation(inputCode->value, true);
  }

 private:
  // Must keep the order of the tabs set in OnCreate, as the tab's index is compared with these
  // values.
  enum Page { Friends, Active, EnterCode };
  int curSelTab = -1;
  void ShowNetwork() { facebookObj->SetActive(FBInviteDataCenter::facebook->isSupported); }
  void Refresh() {
    auto& own = invitations->inviteActiveData;
    auto& active = invitations->actionCountInfo;
    lblinviteCode->SetText(own.invitationnum);
    codeInput->SetActive(own.invitationstatus == 0);
    codeTaken->SetActive(own.invitationstatus != 0);
    rewardIcon->SetInfo(StaticDataCenter::GetConstVO()->commerce.invitegift, ItemKinds::GoodieBag, 1);
    std::vector<Deed> deeds;
    if (curSelTab == Friends) {
      lblCount->SetText(Get("Invite_Count", own.invitationcount));
      for (auto* row : InviteTemplateVODataCenter::Rows()) {
        auto& taken = invitations->inviteRewardidlist;
        bool isTaken = std::count(taken.begin(), taken.end(), row->id) > 0;
        // The count is tested before the taken list. For a row that needs 5 friends, 4 give
        // NotYet; 5 or more give Take until the row's id is in inviteRewardidlist, then Taken.
        deeds.push_back({Get("Invite_Friends", row->inviteNum), row->rewards,
                         own.invitationcount < row->inviteNum ? Deed::NotYet
                         : isTaken                            ? Deed::Taken
                                                              : Deed::Take,
                         row->id});
      }
    } else {
      lblCount->SetText(Get("Invite_ActiveCount", active.yestodayactivecount, active.todayactivecount));
      for (auto* row : ActiveTemplateVODataCenter::Rows()) {
        // A row applies to a range of yesterday's count, both ends included. With 3 and 5 as its
        // bounds, 2 gives NotYet, 3 to 5 give Take or Taken, and 6 gives None, so the row has no
        // button. Today's count is displayed but decides nothing here, and the single
        // getactionstatus holds for whichever row applies.
        auto step = active.yestodayactivecount < row->activeNum1   ? Deed::NotYet
                    : active.yestodayactivecount > row->activeNum2 ? Deed::None
                    : active.getactionstatus == 0                  ? Deed::Take
                                                                   : Deed::Taken;
        deeds.push_back({Get("Invite_Active", row->activeNum1, row->activeNum2), row->rewards, step, row->id});
      }
    }
    grid->SetInfoList(deeds, item);
  }
};
COMPONENT(InviteMainUIPanel, UIPanelCtrlBase, OnTabSelected, OnStepClick, OnCopyClick, OnShareClick, OnFacebookClick, OnOkClick);
PANEL(InviteMainUIPanel, UIPanelDefine::InviteActivePanel);
