/*
 * Shows one item with the number owned, its price and the purchases left, and buys or uses it.
 * Opening stores the item's id, fills the fixed texts and then follows bag, shop and player data,
 * so that SetData redraws the rest after a change. The offer isn't stored but looked up for each
 * redraw and each tap on the buy button, and it may be missing.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "player/shops/shop_data_center.h"
#include "player/vip_widgets.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/price.h"

// Opens when stamina or energy is short, and lets the player use or buy what restores it. Opened with the item's id and, if a
// higher VIP level allows more, the privilege.
class StrengthEnergyBuyPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLabel);
  CHILD(Label, ownedLabel);
  CHILD(PriceCtrl, price);
  CHILD(Label, title);
  CHILD(Label, buyTimes);  // how often the item can still be bought
  CHILD(Label, labelTip);  // what the item restores
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(VipPrivilegeTipCtrl, vipPrivilegeCtrl);
  SETTING(bool, showVipInfo, false);  // shows what a higher VIP level would allow

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("There is no params for StrengthEnergyBuyPanel");
    itemId = args.Get<int>(0);
    // Has to be set before SetData, whose RefreshVip makes the widget look up this privilege.
    // Without a second argument the widget keeps the one from its own setting.
    if (args.size() > 1) vipPrivilegeCtrl->vipPrivilege = args.Get<EmVipPriVilege>(1);
    auto row = ItemTemplateVODataCenter::GetTemplateVO(itemId, true);
    if (!row) return;
    icon->SetInfo(itemId, ItemKinds::NormalItem);
    nameLabel->SetText(NorvikLocalization::Get(row->nameID));
    title->SetText(NorvikLocalization::Get("id_item_buy_item"));
    SetData();
    for (auto type : {EmDataType::ITEM_IN_SLOT, EmDataType::SHOP_BUY, EmDataType::SHOP_SHOW_LIST, EmDataType::PLAYERINFO})
      Follow(type, &StrengthEnergyBuyPanel::SetData);
  }
  void OnBuyBtnClicked() {
    // The limit isn't checked here, because Buy tells the player itself why a purchase isn't
    // possible.
    if (auto good = Good())
      good->Buy();
    else
      Tip("Shop_NotSold");
  }
  void OnUseBtnClicked() {
    auto item = BagDataCenter::GetItemByID(itemId);
    if (!item || !item->itemTemplateVO) return Tip("Id_General_InsufficientItem");
    auto& kind = *item->itemTemplateVO;
    // The order matters: an item with a panel of its own is never used directly from here. Of the
    // others, a stack goes to the batch panel and a single item is used at once.
    if (!kind.usePanel.empty() && !RoleDataCenter::IsFunctionOpened(kind.usePanelID))
      Tip("BagItemFunctionOpen");
    else if (!kind.usePanel.empty())
      GoToPanel(kind.usePanel);
    else if (item->itemBagInfo.count > 1)
      OpenPanel(UIPanelDefine::BagBatchUse, item);
    else
      BagInfoCGMessage::CG_UseItem_BagInfo(item->Key(), 1, true);
    // Also reached after the notice about a locked function; only a missing item leaves this panel
    // open.
    CloseClick();
  }

 private:
  Ptr<ShopData> Good() const { return ShopDataCenter::QuickShopBuyInfo(ItemKinds::NormalItem, itemId); }
  void SetData() {
    auto count = BagDataCenter::GetItemNumByID(itemId);
    ownedLabel->SetText(NorvikLocalization::Get("Id_General_OwnCount2", Str(count < 1 ? "[ff0000]" : "[ffd535]", count, "[-]")));
    auto good = Good();
    labelTip->SetText(good ? NorvikLocalization::Get(good->tmpl->buyDescribe) : "");
    price->SetPrice(good ? good->GetPrice() : RewardSlot());
    // A limit of -1 means that there is none, so there would be nothing to count.
    RefreshVip(showVipInfo && good && good->GetLimitBuyNum() >= 0 ? good : nullptr);
  }
  void RefreshVip(const Ptr<ShopData>& limited) {
    vipCtrl->SetVIP(RoleDataCenter::Info().vipLv);
    vipPrivilegeCtrl->SetCtrl();
    // Comes after SetVIP and SetCtrl, since both set the visibility themselves and could show the
    // widgets again.
    if (!limited) {
      vipCtrl->Owner().SetActive(false);
      vipPrivilegeCtrl->Owner().SetActive(false);
    }
    auto times = NorvikLocalization::Get("id_item_vip_buytime");
    buyTimes->SetText(limited && !FunctionOpenMgr::hideInReview
                          ? MUtils::Format(times, limited->GetCanBuyNum(), limited->GetLimitBuyNum())
                          : "");
  }
  int itemId = 0;
};
COMPONENT(StrengthEnergyBuyPanel, UIPanelCtrlBase, OnBuyBtnClicked, OnUseBtnClicked);
PANEL(StrengthEnergyBuyPanel, UIPanelDefine::StrengthEnergyBuyPanel);
