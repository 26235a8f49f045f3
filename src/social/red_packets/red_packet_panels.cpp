/*
 * Shows a red packet in two steps: first whether a share can be taken, then the list of shares.
 * The opening screen sends a request to take or to look and closes; the reply, handled in
 * red_packets.cpp, opens the result screen. The sender and the gift key come from the packet last
 * touched in the chat, not from the server's messages, so both screens depend on that shared
 * selection. The result screen keeps its last message, because a reply to thanks carries no list
 * of its own.
 */
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "player/world_chat.h"
#include "social/red_packets/ids.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/world/thanks.h"
#include "ui/panel.h"
#include "ui/rewards.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// The packet that the player has touched in the chat.
static const WorldOut& Packet() {
  // Stands in while no packet is touched, so that callers can read the fields without a null
  // check. It is static because a reference to it is returned.
  static const WorldOut none;
  auto& touched = SystemDataCenter::chat->curPickingRedInfo;
  return touched ? *touched : none;
}
static PlayerFaceCtrl::Player Sender() {
  auto& packet = Packet();
  return {packet.uid, packet.name, packet.image, packet.headFrameId, packet.lv, packet.vip};
}

class UIRedPacketOpenPanel : public UIPanelCtrlBase {
 public:
  CHILD(PlayerFaceCtrl, sender);
  CHILD(SceneObject, objAlreadyPickedOut);
  CHILD(SceneObject, objCanPick);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto told = args.Get<Ptr<GC_Show_ChargeFee_Msg>>(0);
    sender->Show(Sender());
    // State 1 turns on objCanPick and state 0 objAlreadyPickedOut. State 2, or a null message,
    // leaves both off.
    objCanPick->SetActive(told && told->chargeFeeRobState == 1);
    objAlreadyPickedOut->SetActive(told && told->chargeFeeRobState == 0);
  }
  void OnOpenRedPacketClicked() { Ask(ChargefeeCGMessage::Take); }
  void OnViewRedPacketDetailClicked() { Ask(ChargefeeCGMessage::Look); }

 private:
  // Taking and looking differ only in the operation sent with the same request. The shares come
  // back in GC_Rob_ChargeFee_Msg.
  void Ask(ChargefeeCGMessage::Operation operation) {
    CloseClick();
    ChargefeeCGMessage::CG_Rob_ChargeFee(Packet().giftKey, operation, true);
  }
};
COMPONENT(UIRedPacketOpenPanel, UIPanelCtrlBase, OnOpenRedPacketClicked, OnViewRedPacketDetailClicked);
PANEL(UIRedPacketOpenPanel, UIPanelDefine::UIGetRedPacketPanel);

class UIRedPacketResultItem : public UISuperGridCell<ChargeFeeRewardBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, lblGetTime);
  CHILD(Label, lblGetResourceNum);
  CHILD(UIImageCtrl, imgGetResource);
  CHILD(SceneObject, objBest);
  CHILD(Button, thanksBtn);

  void Show() override {
    // A share carries no head frame, so 0 goes where Sender() passes headFrameId.
    player->Show({data.uid, data.roleName, data.headIcon, 0, data.lv, data.vipLv});
    lblGetTime->SetText(MUtils::GetTime(data.robTime));
    lblGetResourceNum->SetText(data.itemNum);
    imgGetResource->SetImage(GetCommonItemInfo(data.itemType, data.itemId).iconID);
    objBest->SetActive(data.robBest == 1);
    thanksBtn->Owner().SetActive(data.uid == RoleDataCenter::Info().roleKey);
    // Once clickBest is 1 the button stays visible but can't be pressed. The result panel sets
    // that mark itself after the thanks are confirmed.
    thanksBtn->SetInteractable(data.clickBest == 0);
  }
  // Sends a random line of thanks, already translated. Nothing is sent if the table has no rows or
  // the lookup returns null.
  void OnThanksBtnClicked() {
    int count = static_cast<int>(std::ranges::ssize(ThanksTemplateVODataCenter::Rows()));
    auto words = count > 0 ? ThanksTemplateVODataCenter::GetTemplateVO(Random::Seen().Whole(1, count + 1), true) : nullptr;
    if (words) ChargefeeCGMessage::CG_Click_Best_ChargeFee(Packet().giftKey, Get(words->thanksDes), true);
  }
};
COMPONENT(UIRedPacketResultItem, UISuperGridItemCtrl, OnThanksBtnClicked);

// The shares of a red packet. After the player has thanked the sender it opens again without a message and shows the last one.
class UIRedPacketResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(PlayerFaceCtrl, sender);
  CHILD(Label, lblResourceNum);  // the player's own share
  CHILD(UIImageCtrl, imgResource);
  CHILD(Label, lblResourceDes);
  CHILD(UISuperGrid, gridRedPacket);
  TEMPLATE(UIRedPacketResultItem, prefabRedPacket);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.Has<Ptr<GC_Rob_ChargeFee_Msg>>(0)) told_ = args.Get<Ptr<GC_Rob_ChargeFee_Msg>>(0);
    if (!told_) return;
    // A reference, not a copy: the change to clickBest below has to stay in the kept message for
    // later openings.
    auto& shares = told_->chargeFeeRewardList;
    auto own = std::ranges::find(shares, RoleDataCenter::Info().roleKey, &ChargeFeeRewardBean::uid);
    bool hasOwn = own != shares.end();
    // GC_Click_Best_ChargeFee opens the screen with empty args, which is how the confirmed thanks
    // are recognised. The mark must be set before the grid gets the list, or the button would
    // still look usable.
    if (args.empty() && hasOwn) own->clickBest = 1;
    sender->Show(Sender());
    lblResourceNum->SetText(hasOwn ? std::to_string(own->itemNum) : "");
    imgResource->Owner().SetActive(hasOwn);
    if (hasOwn) imgResource->SetImage(GetCommonItemInfo(own->itemType, own->itemId).iconID);
    // The division drops the rest of a second: 95500 ms is shown as 95 s. A time of 0 means that
    // shares are left, so the text tells how many of them are taken instead.
    lblResourceDes->SetText(told_->robCostTime != 0 ? Get("RedPacket_RobOverInfo", told_->chargeFeeCount,
                                                          MUtils::GetTimeString(static_cast<float>(told_->robCostTime / 1000)))
                                                    : Get("RedPacket_RobOverHave", told_->chargeFeeCount, told_->robCount));
    gridRedPacket->SetInfoList(shares, prefabRedPacket);
  }

 private:
  Ptr<GC_Rob_ChargeFee_Msg> told_;
};
COMPONENT(UIRedPacketResultPanel, UIPanelCtrlBase);
PANEL(UIRedPacketResultPanel, UIPanelDefine::UIRedPacketDetailPanel);
