/*
 * Shows friends, recommended players and applicants on three pages and sends the player's
 * operations to the server. Choosing a tab asks for its list; the answer goes into
 * FriendDataBuffer, and an event from there calls FriendPanel::Refresh, which fills the page in
 * view. The pages and cells read the buffer directly, so they may be refreshed only once it
 * exists, which FriendPanel::Refresh checks for them. Clicks are first compared with the lists
 * held here, so that needless requests get a short notice instead.
 */
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "hero/ids.h"
#include "player/absence.h"
#include "player/ids.h"
#include "player/player_face.h"
#include "social/friends/friend_data_center.h"
#include "social/friends/ids.h"
#include "social/ids.h"
#include "staticdata/shared/texts.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/money_bar.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace FriendDataCenter;
using NorvikLocalization::Get;
using enum FriendOperation;

namespace {
void Say(const char* key) { Tip(key); }
void Operate(FriendOperation operation, int64_t roleId = 0) { NewfriendCGMessage::CG_Friend_Operate(operation, roleId, true); }
const SocialConstants& Limits() { return StaticDataCenter::GetConstVO()->social; }
void ShowFace(PlayerFaceCtrl& face, const FriendBean& bean) {
  face.Show({bean.roleId, bean.name, bean.headIcon, bean.headFrameId, bean.level});
}

// The limit is 300000 ms: 299999 still counts as online, 300000 doesn't.
bool IsOnline(const FriendBean& one) { return one.lastLoginTime < 5 * 60'000; }
std::string TimeAway(const FriendBean& one) {
  return IsOnline(one) ? Get("Friend_friendOnline") : TellAbsence(one.lastLoginTime);
}

// A greeting for an application; 0: a random one.
Row<FriendApplyMsgTemplateVO> Greeting(int id = 0) {
  // An id above 0 brings back a greeting chosen earlier. The row can be missing, so callers check
  // the result.
  auto count = static_cast<int>(FriendApplyMsgTemplateVODataCenter::Rows().size());
  return FriendApplyMsgTemplateVODataCenter::GetTemplateVO(id > 0 ? id : MUtils::GetRandomInt(1, count + 1));
}
}  // namespace

// Shows how close the friend is. While the player presses the bar, it also shows the points as a number.
class FriendshipBar : public ProgressBar {
 public:
  CHILD(SceneObject, friendshipTipsObj);
  CHILD(Label, friendshipTipLab);
  CHILD(SceneObject, friendshipFullObj);
  // Hides the number again if the bar was switched off while it was pressed.
  void OnEnabled() override { OnPress(false); }
  void OnPress(bool down) { friendshipTipsObj->SetActive(down); }
  void Show(int points) {
    constexpr float least = 0.13f;
    // At least 1, so that the division below can't be by zero.
    int most = std::max(Limits().maxfriendshipnum, 1);
    // The bar never gets shorter than 0.13, so that a little of it is visible even at 0 points.
    // With a maximum of 100, 5 points give 0.13 and not 0.05, 50 give 0.5, and 120 are cut to 1.
    // The text below still shows the real points.
    value = std::clamp(static_cast<float>(points) / static_cast<float>(most), least, 1.f);
    friendshipFullObj->SetActive(points >= most);
    friendshipTipLab->SetText(Get("Friend_friendshipTip", points, most));
  }
};
COMPONENT(FriendshipBar, ProgressBar, OnPress);

class FriendPanel_FriendItem : public UISuperGridCell<FriendBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, playerLogStateLab);
  CHILD(FriendshipBar, friendshipSp);
  CHILD(Sprite, sendFirendshipBtn);
  CHILD(Sprite, getFriendshipBtn);

  void Show() override {
    ShowFace(*player, data);
    playerLogStateLab->SetText(TimeAway(data));
    friendshipSp->Show(data.privity);
    sendFirendshipBtn->grey = IsSendFriendship(data.roleId);
    getFriendshipBtn->grey = IsReceivedFriendship(data.roleId);
    // A grey button means taken, a coloured one means waiting. If the friend has sent nothing,
    // neither holds and the button is hidden.
    getFriendshipBtn->Owner().SetActive(getFriendshipBtn->grey || IsCanReceivedFriendship(data.roleId));
  }
  void OnSendClick() {
    if (IsSendFriendship(data.roleId)) return Say("have_send_friend_ship");
    // The buffer is used without a check because these cells are filled from it. sendCount covers
    // gifts to all friends, so the limit can be reached although this friend has got none.
    if (friends->FriendDataBuffer->sendCount >= Limits().maxsendhart) return Say("send_friend_ship_max");
    Operate(SendGift, data.roleId);
  }
  void OnGetClick() {  // after one gift the friend's second may be waiting, as gifts of two days can arrive on one
    IsCanReceivedFriendship(data.roleId) ? Operate(ReceiveGift, data.roleId) : Say("have_receieve_friend_ship");
  }
};
COMPONENT(FriendPanel_FriendItem, UISuperGridItemCtrl, OnSendClick, OnGetClick);

class FriendPanel_SearchItem : public UISuperGridCell<FriendBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  void Show() override { ShowFace(*player, data); }
  void OnApplyClick() {
    if (IsMyFriend(data.roleId)) return Say("have_friend");
    Operate(Apply, data.roleId);
    // The player leaves the list at once, without waiting for the answer. The event sent by this
    // call can refill the grid and so this cell, so it comes last, after the other uses of `data`.
    DeleteSearchListData(data.roleId);
  }
};
COMPONENT(FriendPanel_SearchItem, UISuperGridItemCtrl, OnApplyClick);

class FriendPanel_ApplyListItem : public UISuperGridCell<FriendBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, playerApplyInfoLab);
  void Show() override {
    ShowFace(*player, data);
    auto greeting = Greeting(PlayerPreferEntries::GetApplyFriendTextID(data.roleId));
    // Storing the id keeps a randomly chosen greeting the same whenever the applicant is shown
    // again. It is deleted once the application is accepted or refused.
    if (greeting) PlayerPreferEntries::SetApplyFriendTextID(data.roleId, greeting->ID);
    playerApplyInfoLab->SetText(greeting ? Get(greeting->msgKey) : "");
  }
  void OnAcceptClick() { Operate(Accept, data.roleId); }
  void OnRefuseClick() { Operate(Refuse, data.roleId); }
};
COMPONENT(FriendPanel_ApplyListItem, UISuperGridItemCtrl, OnAcceptClick, OnRefuseClick);

class FriendPanel_Friend : public Component {
 public:
  CHILD(UISuperGrid, friendListGrid);
  TEMPLATE(FriendPanel_FriendItem, friendListItem);
  CHILD(SceneObject, getAndSendFriendshipBtn);
  CHILD(UIMoneyCtrl, friendshipCtrl);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override { friendshipCtrl->InitMoney(ItemKinds::FriendShip); }
  void Refresh(bool startsAnew) {
    // A copy is sorted, so the order in the buffer stays as the server sent it.
    auto list = friends->FriendDataBuffer->friendList;
    std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) {
      auto place = [](const FriendBean& one) {
        // False sorts before true, hence the negations: friends with a waiting gift come first,
        // then those online, then those with the shortest absence. A friend with a gift who left
        // an hour ago thus stands above one who is online without a gift. The level and finally
        // the id decide between equals, so the order doesn't change from one refresh to the next.
        return std::tuple(!IsCanReceivedFriendship(one.roleId), !IsOnline(one), one.lastLoginTime, MUtils::Falling(one.level),
                          one.roleId);
      };
      return place(a) < place(b);
    });
    friendListGrid->SetInfoList(list, friendListItem, false, startsAnew);
    getAndSendFriendshipBtn->SetActive(!list.empty());
    emptyObj->SetActive(list.empty());
  }
  void OnSendAndReceiveAllClick() {
    auto& held = friends->FriendDataBuffer;
    // Nothing is left to do if no gift waits and every friend has got one today. While the buffer
    // is null this can't be known, so the request is sent.
    bool isDone = held && held->canReceieveFriendShipList.empty() &&
                  std::ranges::all_of(held->friendList, [](auto& one) { return IsSendFriendship(one.roleId); });
    isDone ? Say("Friend_sendFriendshipSucceed") : Operate(SendAndReceiveAll);
  }
};
COMPONENT(FriendPanel_Friend, Component, OnSendAndReceiveAllClick);

class FriendPanel_Search : public Component {
 public:
  CHILD(UISuperGrid, searchListGrid);
  TEMPLATE(FriendPanel_SearchItem, searchListItem);
  CHILD(TextInput, uidInput);

  void Refresh(bool startsAnew) {
    searchListGrid->SetInfoList(friends->FriendDataBuffer->findFriendBean, searchListItem, false, startsAnew);
  }
  void OnSearchClick() {
    auto roleId = MUtils::Parse<int64_t>(uidInput->value).value_or(0);
    if (uidInput->value.empty()) return Say("Friend_inputIdIsEmpty");
    // The player's own id and those of friends are turned down here, without a request. Other ids
    // go out as an application, just like a click on a recommended player.
    if (roleId == Session::roleKey) return Say("friend_addOwn");
    if (IsMyFriend(roleId)) return Say("have_friend");
    Operate(Apply, roleId);
    uidInput->value.clear();
  }
  void OnInviteClick() { OpenPanel(UIPanelDefine::InviteActivePanel); }
};
COMPONENT(FriendPanel_Search, Component, OnSearchClick, OnInviteClick);

class FriendPanel_ApplyList : public Component {
 public:
  CHILD(UISuperGrid, applyListGrid);
  TEMPLATE(FriendPanel_ApplyListItem, applyListItem);
  CHILD(Label, applyCountLab);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, notEmptyObj);

  void Refresh(bool startsAnew) {
    auto& list = friends->FriendDataBuffer->applyList;
    applyListGrid->SetInfoList(list, applyListItem, false, startsAnew);
    applyCountLab->SetText(Get("Friend_ApplyCount", list.size()));
    emptyObj->SetActive(list.empty());
    notEmptyObj->SetActive(!list.empty());
  }
  void OnRefuseAllClick() {
    // Must come before the request: the answer clears applyList, and with it the ids by which the
    // greetings are found.
    DeleteAllApplyList();
    Operate(RefuseAll);
  }
  // Opens the chat with a text that asks for friends.
  void OnFindFriendsClick() {
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::FriendPanel);
    // The chat gets the text as its argument. Without a greeting it isn't opened, though this
    // panel is closed by then.
    if (auto greeting = Greeting()) OpenPanel(UIPanelDefine::TalkPanel, Get(greeting->msgKey));
  }
};
COMPONENT(FriendPanel_ApplyList, Component, OnRefuseAllClick, OnFindFriendsClick);

class FriendPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, friendFuncTabCtrl);
  CHILD(FriendPanel_Friend, friendPage);
  CHILD(FriendPanel_Search, searchPage);
  CHILD(FriendPanel_ApplyList, applyListPage);
  CHILD(Label, friendTitle);

  void OnCreate() override {
    // The order of the tabs is fixed: 0 friends, 1 search, 2 applications. The requests in
    // OnTabSelected and the pages in Refresh are chosen by these numbers.
    friendFuncTabCtrl->SetTabs({{Get("Friend_tab_Friends"), &friendPage->Owner()},
                                {Get("Friend_searchFriend"), &searchPage->Owner()},
                                {Get("Friend_applyList"), &applyListPage->Owner()}});
    // Hidden until the server has sent the lists.
    friendPage->getAndSendFriendshipBtn->SetActive(false);
    applyListPage->notEmptyObj->SetActive(false);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto type : {EmDataType::FriendListData, EmDataType::FriendApplyListData, EmDataType::FriendSearchData})
      Follow(type, &FriendPanel::Refresh, false);
    // Without this, OnTabSelected would take tab 0 for the one already in view after a second
    // opening, and would not ask for the friends.
    curSelTab = -1;
    friendFuncTabCtrl->SelectTab(0);
  }
  void OnTabSelected(int index) {
    if (index == curSelTab) return;
    curSelTab = index;
    // Stays set until the next Refresh that finds a buffer. Later updates of the same tab pass
    // false, so a sent gift doesn't count as a new start of the list.
    startsAnew_ = true;
    // The title changes at once, with the numbers held so far; Refresh corrects it when the answer
    // comes.
    ShowTitle();
    AskUntilTold(*this, [list = std::array{ShowFriends, ShowRecommended, ShowApplications}.at(index)] {
      return NewfriendCGMessage::CG_Friend_Operate(list, 0, true);
    });
  }

 private:
  // The friends' tab shows the number of friends and its limit, such as 12 and 50, and stays
  // without a title while no list has arrived. The other titles don't depend on the buffer.
  void ShowTitle() {
    auto& held = friends->FriendDataBuffer;
    if (curSelTab == 0)
      friendTitle->SetText(held ? Get("Friend_friendList", held->friendList.size(), Limits().maxfriendnum) : "");
    else
      friendTitle->SetText(Get(curSelTab == 1 ? "Friend_searchFriend" : "Friend_applyList"));
  }
  void Refresh() {
    auto& held = friends->FriendDataBuffer;
    // Returns before startsAnew_ is reset, so the mark isn't lost while there is nothing to show.
    if (!held) return;
    bool startsAnew = std::exchange(startsAnew_, false);
    if (curSelTab == 0) friendPage->Refresh(startsAnew);
    if (curSelTab == 1) searchPage->Refresh(startsAnew);
    if (curSelTab == 2) applyListPage->Refresh(startsAnew);
    // The number of friends may have changed with this update, for example after a deletion.
    ShowTitle();
  }
  int curSelTab = -1;
  bool startsAnew_ = false;
};
COMPONENT(FriendPanel, UIPanelCtrlBase, OnTabSelected);
PANEL(FriendPanel, UIPanelDefine::FriendPanel);

// A plain list of players. No screen uses it yet.
class UICommunityListPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(FriendPanel_SearchItem, item);
};
COMPONENT(UICommunityListPanel, UIPanelCtrlBase);
