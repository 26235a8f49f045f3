/*
 * Draws the red packet screens from redPackets and turns taps into requests to the server.
 * ClubRedPacketPanel follows the data events and redraws its slots, counters and grids from the
 * stored state, not from what an event carries. Taps on packets ask for a share or for the list of
 * shares, and a slot for sending opens the choose panel, whose items call Send. Replies don't come
 * back to these classes directly: the data center stores them, publishes news and opens the
 * ranking panel with finished rows.
 */
#include "club/ids.h"
#include "club/red_packet/ids.h"
#include "club/red_packet/red_packet.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "core/text.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/anim_center.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/counted.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/reward_panel.h"
#include "ui/tabs.h"

using namespace ClubRedPacketDataCenter;
using NorvikLocalization::Get;

// While the club's own data is absent, the level comes from the player's data instead.
static int ClubLevel() {
  auto& own = ClubDataCenter::club->clubInfo;
  return own ? own->lv : RoleDataCenter::Info().clubLv;
}
// Gives null for a giftId that the table doesn't have, so callers test the result before they use
// it.
static Row<ClubFeeTemplateVO> RowOf(int giftId) { return ClubFeeTemplateVODataCenter::GetTemplateVO(giftId, true); }
static CommonItemInfoBundle ContentOf(const ClubFeeTemplateVO& packet) {
  return GetCommonItemInfo(packet.content.kind, packet.content.id);
}
// Shows what is left, not what is taken: with feeNum 10 and 3 taken, the text is "7/10".
static std::string SharesOf(const ClubFeeTemplateVO& packet, int taken) { return Str(packet.feeNum - taken, '/', packet.feeNum); }

// A kind of packet, and whether the club has reached the level for it.
class ClubRedPacketSlot : public Component {
 public:
  CHILD(UIImageCtrl, imgRPTypeIcon);
  CHILD(Label, lblRPName);
  CHILD(SceneObject, objRPOpenTips);
  CHILD(Label, lblRPOpenLevel);

 protected:
  // Returns whether the club's level is high enough, so that subclasses can go on from there. A
  // null packet hides the slot and also clears row_, which makes IsOpened false and leaves taps
  // without effect. row_ has to be set before IsOpened is called, since that reads it.
  bool ShowKind(Row<ClubFeeTemplateVO> packet, const CommonItemInfoBundle& content) {
    row_ = packet;
    Owner().SetActive(static_cast<bool>(packet));
    if (!packet) return false;
    imgRPTypeIcon->SetImage(content.iconID);
    lblRPName->SetText(Str(content.myName, ' ', Get("Club_RedPackage")));
    lblRPOpenLevel->SetText(Get("Club_OpenLevel{0}", packet->openLevel));
    objRPOpenTips->SetActive(!IsOpened());
    return IsOpened();
  }
  // The level is read anew at each call, so a tap goes by the current one. With openLevel 3, a
  // club of level 2 is refused and one of level 3 is accepted.
  bool IsOpened() const { return row_ && ClubLevel() >= row_->openLevel; }
  Row<ClubFeeTemplateVO> row_;
};
COMPONENT(ClubRedPacketSlot, Component);

// One of the club's own packets.
class ClubRedPacketClubCtrl : public ClubRedPacketSlot {
 public:
  CHILD(Label, lblRPAwardNum);
  CHILD(Label, lblRPNum);
  CHILD(Label, lblRPGetMostName);
  CHILD(SceneObject, objAlreadyPick);

  void SetServerData(const Ptr<ClubGiftInfoBean>& gift) {
    gift_ = gift;
    // Both a missing gift and an unknown giftId give a null row, and ShowKind then hides the slot.
    auto row = gift ? RowOf(gift->giftId) : nullptr;
    bool isOpened = ShowKind(row, row ? ContentOf(*row) : CommonItemInfoBundle());
    // Comes before the early return and before the test that starts the animation, so a slot that
    // is now hidden or already picked doesn't go on pulsing from an earlier call.
    UIAnimCenter::StopAnim(this);
    if (!row_) return;
    // A kind that the club hasn't reached yet is shown as untouched: with feeNum 10 and useNum 4
    // the slot still says "10/10" and names no luckiest member.
    int taken = isOpened ? gift->useNum : 0;
    lblRPAwardNum->SetText(Str(row_->content.count, ' ', ContentOf(*row_).myName));
    lblRPNum->SetText(SharesOf(*row_, taken));
    // The label can hold a name that a player has chosen, so tags in it must appear as plain text.
    lblRPGetMostName->markup = false;
    lblRPGetMostName->SetText(taken > 0 ? gift->MaxRoleName : Get("Club_No_Top_LuckyRole"));
    objAlreadyPick->SetActive(isOpened && gift->isGet == 1);
    constexpr float breath = 1.5f;
    if (isOpened && gift->isGet == 0)
      UIAnimCenter::StartAnim(this, &imgRPTypeIcon->Owner(), CurveMethod::Scale_Breath, breath, {}, true);
  }
  void OnRedPacketClicked() {
    // Also protects the uses of gift_ and row_ below: IsOpened needs a row, and SetServerData
    // finds a row only for a gift that isn't null.
    if (!IsOpened()) return;
    // A packet that the player has already picked shows who got what; otherwise the tap asks for a
    // share. The row's feeType goes along as the request's clubGiftType.
    gift_->isGet == 1 ? ClubGiftCGMessage::CG_Show_GiftRewardInfo(gift_->giftKey, row_->feeType)
                      : ClubGiftCGMessage::CG_GetClubGift(gift_->giftKey, row_->feeType);
  }

 private:
  Ptr<ClubGiftInfoBean> gift_;
};
COMPONENT(ClubRedPacketClubCtrl, ClubRedPacketSlot, OnRedPacketClicked);

// What members can put into a packet, in the order of the packets' kinds.
static constexpr std::array contents{int{ItemKinds::Silver}, int{ItemKinds::Diamond}, int{ItemKinds::Energy}};
// The index in contents is added to the first kind for members: Silver gives 4 + 0 =
// REDPACKET_ROLE_COIN, Diamond 5 and Energy 6. The content must be one of these three, since any
// other would give 7, which is no kind. Changing the order of contents or of the enum breaks this
// match.
static const std::vector<Row<ClubFeeTemplateVO>>& PacketsWith(int content) {
  auto place = std::ranges::find(contents, content) - contents.begin();
  return StaticDataCenter::GetClubFeeTemplateVOByType(REDPACKET_ROLE_COIN + static_cast<int>(place));
}

// A kind of packet that members can buy.
class ClubRedPacketSendCtrl : public ClubRedPacketSlot {
 public:
  void Show(int content) {
    content_ = content;
    auto& packets = PacketsWith(content);
    constexpr int any = -1;
    // The first packet stands for the whole kind, so its openLevel decides whether the slot is
    // open. A kind without packets hides the slot.
    ShowKind(packets.empty() ? nullptr : packets[0], GetCommonItemInfo(content, any));
  }
  void OnSendRedPackageClicked() {
    // The choose panel reads this argument as an int, so content_ has to keep that type.
    if (IsOpened()) OpenPanel(UIPanelDefine::ClubRedPacketSendChoosePanel, content_);
  }

 private:
  int content_ = 0;
};
COMPONENT(ClubRedPacketSendCtrl, ClubRedPacketSlot, OnSendRedPackageClicked);

class ClubRPPickMyLogItem : public UISuperGridCell<MyGiftInfoBean> {
 public:
  CHILD(Label, lblPickLog);
  void Show() override {
    // Only the giver's name is made literal, because it is put into a sentence with other text and
    // the label's markup isn't switched off here.
    lblPickLog->SetText(Get("Club_Pick_ReapacketNumber{0}Own{1}{2}", MUtils::Literal(data.giftRoleName), data.itemCount,
                            GetCommonItemInfo(data.itemType, data.itemId).myName));
  }
};
COMPONENT(ClubRPPickMyLogItem, UISuperGridItemCtrl);

// A packet that a member has bought. A tap shows who has got how much of it.
class ClubRPPickRoleSendLogItem : public UISuperGridCell<Ptr<RoleGiftInfoBean>> {
 public:
  CHILD(UIImageCtrl, imgRPIcon);
  CHILD(UIImageCtrl, imgRPGrade);
  CHILD(Label, lblSendRoleName);
  CHILD(Label, lblSendNumber);
  CHILD(Button, btnPick);
  CHILD(SceneObject, btnAlreadyPick);
  CHILD(SceneObject, objOutOfDate);

  void Show() override {
    lblSendRoleName->markup = false;
    lblSendRoleName->SetText(data->giftRoleName);
    // At most one of the three marks is visible. A packet that is both taken and too old counts as
    // taken. One that is neither, but has no shares left, shows none of them, only "0/10" for a
    // feeNum of 10.
    btnPick->Owner().SetActive(CanBePicked(*data));
    btnAlreadyPick->SetActive(data->isGet == 1);
    objOutOfDate->SetActive(data->isGet == 0 && data->giftState == 1);
    auto row = RowOf(data->giftId);
    // The name and the marks don't need the row and are already set. The pick button is hidden in
    // this case, because CanBePicked finds no shares without a row.
    if (!row) return;
    imgRPIcon->SetImage(ContentOf(*row).iconID);
    imgRPGrade->SetImage(row->packetPic);
    lblSendNumber->SetText(SharesOf(*row, data->useNum));
    lblSendNumber->color = data->useNum < row->feeNum ? CommonDefine::sufficientColor : CommonDefine::insufficientColor;
  }
  void OnBtnPickClicked() { Ask(ClubGiftCGMessage::CG_GetClubGift); }
  void OnClick() override { Ask(ClubGiftCGMessage::CG_Show_GiftRewardInfo); }

 private:
  // Serves both requests, since they take the same key and kind. Without a row the kind is
  // unknown, and nothing is sent.
  void Ask(const auto& ask) const {
    if (auto row = RowOf(data->giftId)) ask(data->giftKey, row->feeType, true);
  }
};
COMPONENT(ClubRPPickRoleSendLogItem, UISuperGridItemCtrl, OnBtnPickClicked);

// The club's packets, those that the player can send, and those that can be picked.
class ClubRedPacketPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, clubRedPackagePage);
  CHILDREN(ClubRedPacketClubCtrl, clubPackets, 3);
  CHILD(SceneObject, sendRedPackagePage);
  CHILDREN(ClubRedPacketSendCtrl, sendPackets, 3);
  CHILD(Label, lblSendTimes);
  CHILD(SceneObject, pickRedPackagePage);
  CHILD(Label, lblPickTimes);
  CHILD(UISuperGrid, myGiftInfoGrid);
  TEMPLATE(ClubRPPickMyLogItem, myGift);
  CHILD(UISuperGrid, clubGiftInfoGrid);
  TEMPLATE(ClubRPPickRoleSendLogItem, clubGift);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    tabCtrl->SetTabs(
        {{Get("Club"), clubRedPackagePage}, {Get("Send"), sendRedPackagePage}, {Get("Members"), pickRedPackagePage}});
    tabCtrl->SelectTab(0);
    // The club's level decides which slots are open, so news of the club redraws them too.
    Follow(EmDataType::CLUB_PUBLIC_INFO, &ClubRedPacketPanel::ShowKinds, false);
    Follow(EmDataType::CLUB_CLUB_REDPACKET_INFO, &ClubRedPacketPanel::ShowKinds, false);
    Follow(EmDataType::CLUB_REDPACKET_SEND_TIMES, &ClubRedPacketPanel::ShowTimes, false);
    Follow(EmDataType::CLUB_REDPACKET_PICK_TIMES, &ClubRedPacketPanel::ShowTimes, false);
    Follow(EmDataType::CLUB_MY_REDPACKET_INFO, &ClubRedPacketPanel::UpdateMembersPackets, false);
    Follow(EmDataType::CLUB_ROLE_REDPACKET_INFO, &ClubRedPacketPanel::UpdateMembersPackets, false);
    // These three calls draw the first state; the followers above take care of later changes.
    ShowKinds();
    ShowTimes();
    ShowMembersPackets(true);
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubReadPacketSend_Help")); }
  void OnSendRankBtnClicked() { ClubGiftCGMessage::CG_Show_RoleSendGiftRank(ClubGiftCGMessage::Senders, true); }
  void ShowPickRPResult() {  // shows the player's last share again
    if (redPackets->picked.rewardCount > 0) ShowRewards({redPackets->picked});
  }
  void OnPickRankBtnClicked() { ClubGiftCGMessage::CG_Show_RoleSendGiftRank(ClubGiftCGMessage::Pickers, true); }

 private:
  // Fills the slots by index. With two gifts the third slot gets null and hides; with four the
  // surplus is logged and only the first three are shown. One index runs through clubPackets,
  // sendPackets and contents, so all three need the same length.
  void ShowKinds() {
    auto& gifts = redPackets->clubGiftInfoList;
    if (gifts.size() > clubPackets.size())
      Log::Error(Str("（BUG！！）服务器发过来的公会红包个数不是三个，而是", gifts.size(), "个"));
    for (size_t i = 0; i < clubPackets.size(); ++i) {
      clubPackets[i]->SetServerData(i < gifts.size() ? gifts[i] : nullptr);
      sendPackets[i]->Show(contents[i]);
    }
  }
  // Shows what is left for today: with a limit of 5 and 2 packets sent, the text is "3/5".
  void ShowTimes() {
    auto limits = StaticDataCenter::GetClubConstVO();
    lblSendTimes->SetText(Str(limits->sendFeeLimit - redPackets->sendTimes, '/', limits->sendFeeLimit));
    lblPickTimes->SetText(Str(limits->getFeeLimit - redPackets->getTimes, '/', limits->getFeeLimit));
  }
  // Follow gets a method without arguments. Unlike the first drawing, an update passes false for
  // fromTop, so news doesn't send the grids back to their start.
  void UpdateMembersPackets() { ShowMembersPackets(false); }
  void ShowMembersPackets(bool fromTop) {
    myGiftInfoGrid->SetInfoList(redPackets->myGiftInfoList, myGift, false, fromTop);
    clubGiftInfoGrid->SetInfoList(redPackets->roleGiftInfoList, clubGift, false, fromTop);
  }
};
COMPONENT(ClubRedPacketPanel, UIPanelCtrlBase, OnHelpBtnClicked, OnSendRankBtnClicked, OnPickRankBtnClicked, ShowPickRPResult);
PANEL(ClubRedPacketPanel, UIPanelDefine::ClubRedPacket);
BELONGS_TO(UIPanelDefine::ClubRedPacket, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::ClubRedPacket, ClubFunctions::RedEnvelope);

class ClubRedPacketSendChooseItem : public UISuperGridCell<Row<ClubFeeTemplateVO>> {
 public:
  CHILD(UIImageCtrl, imgRPGrade);
  CHILD(UIIconCtrl, content);
  CHILD(Label, lblRPName);
  CHILD(Label, lblRPNumber);
  CHILD(AwardGridCtrl, gainGrid);  // the sender's reward
  CHILD(Label, lblAwardNum3);      // experience for the club
  CHILD(Label, lblSendRPConsume);
  CHILD(Label, lblOpenLevel);
  CHILD(UIButton3, btnSend);

  void Show() override {
    // A player whose VIP level equals the packet's may buy it. Below that, the item shows the
    // level it needs, such as "V3", and the button gets the state false.
    bool isAllowed = RoleDataCenter::Info().vipLv >= data->vipLevel;
    imgRPGrade->SetImage(data->packetPic);
    content->SetInfo(data->content.id, data->content.kind, data->content.count);
    lblRPName->SetText(ContentOf(*data).myName);
    lblRPNumber->SetText(data->feeNum);
    gainGrid->ShowAwards(Counted(data->rewards));
    lblAwardNum3->SetText(Str('+', data->clubexp));
    lblSendRPConsume->SetText(data->costNum);
    lblOpenLevel->SetText(isAllowed ? "" : Str('V', data->vipLevel));
    btnSend->SetState(isAllowed);
  }
  // Send itself checks the day's limit and the price. The panel stays open until the server's
  // reply closes it, so a refused purchase leaves the choice on the screen.
  void OnSendRedPackageBtnClicked() { Send(data); }
};
COMPONENT(ClubRedPacketSendChooseItem, UISuperGridItemCtrl, OnSendRedPackageBtnClicked);

// Base of the lists below. Their templates can have a close button, or close the list at any tap.
class ClubRedPacketList : public UIPanelCtrlBase {
 public:
  void OnClickClose() { CloseClick(); }
  void OnClick() { CloseClick(); }
};
COMPONENT(ClubRedPacketList, UIPanelCtrlBase, OnClickClose, OnClick);

// Lets the player choose a packet of one kind. Opened with the kind of its content.
class ClubRedPacketSendChoosePanel : public ClubRedPacketList {
 public:
  CHILD(UISuperGrid, sendRPGrid);
  TEMPLATE(ClubRedPacketSendChooseItem, item);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Has to come before SetRPItemGridUI, which picks the packets by content_.
    content_ = args.Get<int>(0);
    Follow(EmDataType::PLAYERINFO, &ClubRedPacketSendChoosePanel::SetRPItemGridUI, false);  // a higher VIP level allows more
    SetRPItemGridUI();
  }

 private:
  void SetRPItemGridUI() {
    // This is a copy on purpose: PacketsWith returns a reference to the shared static data, whose
    // order must stay as it is because ClubRedPacketSendCtrl takes its first element.
    auto packets = PacketsWith(content_);
    std::ranges::stable_sort(packets, {}, [](auto& row) { return row->feeLevel; });
    sendRPGrid->SetInfoList(packets, item);
  }
  int content_ = 0;
};
COMPONENT(ClubRedPacketSendChoosePanel, ClubRedPacketList);
PANEL(ClubRedPacketSendChoosePanel, UIPanelDefine::ClubRedPacketSendChoosePanel);

// A ranking: the shares of one packet, or the members who have opened or sent the most. Opened with the rows.
class ClubRPRankPanel : public ClubRedPacketList {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIRankItemDetail, row);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The argument's type must match what ShowRanking passes. The rows are ready for display, with
    // places and amounts filled in, and the panel follows no events, so it keeps showing the state
    // at the time of opening.
    grid->SetInfoList(args.Get<std::vector<RankRow>>(0), row, false, true);
  }
};
COMPONENT(ClubRPRankPanel, ClubRedPacketList);
// One class serves all three panels, as the rankings differ in their rows and not in how they are
// shown.
PANEL(ClubRPRankPanel, UIPanelDefine::ClubRPPickRankListPanel, UIPanelDefine::ClubRPPickTotalRankPanel,
      UIPanelDefine::ClubRPSendTotalRankPanel);
