/*
 * Shows the warehouse of the club's boss and leads an item from there to a member. A click in the
 * grid opens the details panel; from there a stack goes through the count panel, while a single
 * piece goes straight to the choice of a member. The panels hand over their data as positional
 * arguments, so order and types at OpenPanel must match the Args::Get calls of the receiver. The
 * warehouse page redraws from boss->wareHouseList when either of its two events arrives.
 */
#include "club/boss/club_boss_data_center.h"
#include "club/boss/ids.h"
#include "club/ids.h"
#include "club/members/club_pages.h"
#include "club/members/member_item.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/bag/count_panels.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/item_icon.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace ClubBossDataCenter;
using NorvikLocalization::Get;

// The warehouse with the rewards of the club's boss, and the panels with which a leader gives an item to a member.

namespace {
Row<ItemTemplateVO> RowOf(const ClubBossItem& item) { return ItemTemplateVODataCenter::GetTemplateVO(item.itemId, true); }
void ShowIcon(UIIconCtrl& icon, const ClubBossItem& item) {
  auto row = RowOf(item);
  // An item whose id has no table row gets an empty icon, because its type can't be read.
  row ? icon.SetInfo(item.itemId, row->type, item.count) : icon.SetNone();
}
// Opens the list of members. Some items can only be given to members who did well in the club war.
void ChooseMember(const ClubBossItem& item, int count) {
  constexpr int byClubWar = 2;
  // The row is used unchecked, so callers must pass an item that has one. Both panels are given
  // the same two arguments, the count first and the key second.
  bool isForWar = RowOf(item)->itemWay == byClubWar;
  OpenPanel(isForWar ? UIPanelDefine::ClubWarAllotPanel : UIPanelDefine::ClubAssignTheTreasurePanel, count, item.key);
}
}  // namespace

class ClubBossWarehouseItemUI : public UISuperGridCell<ClubBossItem> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  void Show() override { ShowIcon(*iconCtrl, data); }
};
COMPONENT(ClubBossWarehouseItemUI, UISuperGridItemCtrl);

class ClubBossWarehousePage : public ClubPage {
 public:
  CHILD(UISuperGrid, logGrid);
  TEMPLATE(ClubBossWarehouseItemUI, logPerfab);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, lblLimitCount);
  void OnCreate() override { logGrid->SetCallBackFunction(this, &ClubBossWarehousePage::OnSendItem); }
  void OnEnabled() override {
    // Both events lead to the same redraw. OnDisabled removes the same callback for the same
    // types, or a hidden page would go on being called.
    for (auto type : events) DynamicDataCenter::RequestData(type, Bound(this, &ClubBossWarehousePage::UpdateWarehouseInfo));
  }
  void OnDisabled() override {
    for (auto type : events) DynamicDataCenter::RemoveCallBack(type, Bound(this, &ClubBossWarehousePage::UpdateWarehouseInfo));
  }
  void Open() override {
    AskUntilTold(*this, [] { return ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List(true); });
  }
  void Show() override {
    auto& items = boss->wareHouseList;
    logGrid->SetInfoList(items, logPerfab);
    emptyObj->SetActive(items.empty());
    // Counts the entries in the list, not the pieces in each: two stacks of 10 with a bagCap of 50
    // read 2/50.
    lblLimitCount->SetText(Str(items.size(), '/', StaticDataCenter::GetConstVO()->club.bagCap));
  }
  void OnSendItem(ClubBossWarehouseItemUI* item) { OpenPanel(UIPanelDefine::ArmyBossDistributeItemPanel, item->data); }

 private:
  static constexpr DataType events[] = {EmDataType::ARMY_BOSS_WAREHOUSE, EmDataType::ARMY_BOSS_FENFAITEM};
  void UpdateWarehouseInfo(const Args&) { Show(); }
};
COMPONENT(ClubBossWarehousePage, ClubPage);

// Details of an item in the warehouse.
class ClubBossPropsUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, itemIconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, lblContent);
  CHILD(SceneObject, sendBtn);
  CHILD(Label, lblBtnContent);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    item_ = args.Get<ClubBossItem>(0);
    auto row = RowOf(item_);
    ShowIcon(*itemIconCtrl, item_);
    nameLabel->SetText(row ? Get(row->nameID) : "");
    lblContent->SetText(row ? Get(row->displayID) : "");
    sendBtn->SetActive(boss->canSentItem);
    // An item that can be given away says Club_Send, otherwise one with use == 1 says
    // Bag_button_Use. Everything else, including an item without a table row, gets Id_General_Ok.
    lblBtnContent->SetText(Get(MayBeSent() ? "Club_Send" : row && row->use == 1 ? "Bag_button_Use" : "Id_General_Ok"));
  }
  // If the item can't be given away, the button only closes the panel.
  void ClickOnDistribute() {
    // An item without a table row only gives a tip and leaves the panel open.
    if (!RowOf(item_)) return Tip("Club_ItemCannotSend");
    // A stack of 5 first asks how many to give; a single piece skips that question. With a count
    // of 0 neither panel opens.
    if (MayBeSent() && item_.count > 1)
      OpenPanel(UIPanelDefine::ArmyBossSendItemPanel, item_);
    else if (MayBeSent() && item_.count == 1)
      ChooseMember(item_, 1);
    ClosePanel();
  }

 private:
  bool MayBeSent() const {
    auto row = RowOf(item_);
    return row && row->isDistribution == 1;
  }
  ClubBossItem item_;
};
COMPONENT(ClubBossPropsUIPanel, UIPanelCtrlBase, ClickOnDistribute);
PANEL(ClubBossPropsUIPanel, UIPanelDefine::ArmyBossDistributeItemPanel);

// Asks how many of an item the member gets.
class ClubBossSendItemPanel : public UICountPanel {
 public:
  void _OnOpen(const Args& args) override {
    UICountPanel::_OnOpen(args);
    // Most, Note and Confirm read item_, so it is stored before Ask is called.
    item_ = args.Get<ClubBossItem>(0);
    auto row = RowOf(item_);
    if (!row) return;
    Ask({row->type, item_.itemId, item_.count}, RoleDataCenter::GetMoneyNum(row->type, item_.itemId), 1);
    ShowIcon(*iconCtrl, item_);  // the icon shows how many are in the warehouse
  }

 private:
  int Most() const override { return item_.count; }
  std::string Note() const override { return Get("ClubBoss_InWarehouse", item_.count); }
  void Confirm() override { ChooseMember(item_, sellNum); }
  ClubBossItem item_;
};
COMPONENT(ClubBossSendItemPanel, UICountPanel);
PANEL(ClubBossSendItemPanel, UIPanelDefine::ArmyBossSendItemPanel);

// Asks which member gets the item.
class ClubAssignTheTreasurePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, allClubMemberGrid);
  TEMPLATE(ClubMemberItemCtrl, prefabMemberItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    count_ = args.Get<int>(0);
    key_ = args.Get<int64_t>(1);
    allClubMemberGrid->SetCallBackFunction(this, &ClubAssignTheTreasurePanel::OnClubMemberItemClicked);
    Follow(EmDataType::CLUB_MEMBER_INFO, &ClubAssignTheTreasurePanel::UpdateClubMemberGridUI, false);
    // Draws the members already known, then asks for the list; the event followed above redraws
    // the grid later.
    UpdateClubMemberGridUI();
    AskUntilTold(*this, [] { return ClubDataCenter::RequestClubMemberLstInfo(false); });
  }
  void OnClubMemberItemClicked(ClubMemberItemCtrl* member) {
    // The key goes first here, the reverse of the order in which the panel received the two
    // numbers.
    SendItem(key_, count_, member->data.uid);
    CloseClick();
  }

 private:
  void UpdateClubMemberGridUI() {
    allClubMemberGrid->SetInfoList(ClubDataCenter::club->myClubMemberList, prefabMemberItem, false, true);
  }
  int count_ = 0;
  int64_t key_ = 0;
};
COMPONENT(ClubAssignTheTreasurePanel, UIPanelCtrlBase);
PANEL(ClubAssignTheTreasurePanel, UIPanelDefine::ClubAssignTheTreasurePanel);
