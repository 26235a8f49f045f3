/*
 * Gives a palace guest several gifts at once, or sells the gift to a player who has run out. Both
 * panels are opened with the hero's id and log an error without it. HaremQuickBuyPanel buys
 * through the shop, redraws itself on news of the bag or the shop, and hands its hero id on to
 * HaremBatchUsePanel, whose Confirm sends the chosen number to the server.
 */
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "gear/palace/ids.h"
#include "gear/palace/palace.h"
#include "hero/bag/count_panels.h"
#include "player/ids.h"
#include "player/palace_tab.h"
#include "player/shops/ids.h"
#include "player/shops/shop_data_center.h"
#include "ui/purse.h"

using namespace HaremDataCenter;
using NorvikLocalization::Get;

// Asks how many gifts a guest of the palace gets. A tab beside it shows what the guest's favour is good for. Opened with the
// hero's id.
class HaremBatchUsePanel : public UICountPanel {
 public:
  CHILD(SingleTabPanel, tab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("There is wrong params for HaremBatchUsePanel");
    guest_ = GetGuest(args.Get<int>(0));
    tab->SetAttributesList(*guest_.haremdata, guest_.fitNum);
    Ask(Gift(), OwnedGifts(), 1);
  }
  void OnAddClick() { AddCount(1); }
  void OnAddTenClick() { AddCount(10); }
  void OnReduceClick() { AddCount(-1); }
  void OnReduceTenClick() { AddCount(-10); }

 private:
  static constexpr int MaxSellNum = 50;
  // The smaller of stock and limit: 12 owned gifts allow 12, 70 allow 50. The comparison is done
  // in 64 bits and the result is at most 50, so the cast can't cut off a large stock.
  int Most() const override { return static_cast<int>(std::min<int64_t>(OwnedGifts(), MaxSellNum)); }
  std::string Note() const override { return Get("BagBatchMaxUse", MaxSellNum); }
  void Confirm() override { HaremCGMessage::CG_Harem_Award(guest_.haremdata->heroID, sellNum, true); }
  SingleHaremData guest_;
};
COMPONENT(HaremBatchUsePanel, UICountPanel, OnAddClick, OnAddTenClick, OnReduceClick, OnReduceTenClick);
PANEL(HaremBatchUsePanel, UIPanelDefine::HaremBatchUsePanel);

// Offers a gift to a player who has none. Opened with the id of the hero whom it is for.
class HaremQuickBuyPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, itemIcon);
  CHILD(Label, lblName);
  CHILD(Label, labelTip);
  CHILD(Label, labelItemCount);
  CHILD(Label, labelPrice);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("There is wrong params for HaremQuickBuyPanel");
    hero_ = args.Get<int>(0);
    // News of the bag changes the owned count, news of the shop the offer and its price, so a
    // purchase shows up while the panel stays open.
    for (auto news : {EmDataType::ITEM_IN_SLOT, EmDataType::SHOP_BUY, EmDataType::SHOP_SHOW_LIST})
      Follow(news, &HaremQuickBuyPanel::Refresh, false);
    Refresh();
  }
  void OnBuyBtnClicked() {
    if (auto good = Good()) good->Buy();
  }
  void OnUseBtnClicked() {
    // Buying doesn't give the gift to the guest. At least one has to be in the bag before the
    // panel for the number can open, and this one then makes way for it.
    if (OwnedGifts() < 1) return Tip("Id_General_InsufficientItem");
    OpenPanel(UIPanelDefine::HaremBatchUsePanel, hero_);
    CloseClick();
  }

 private:
  // Looked up anew for each use, so that it follows the shop's current state. It may be null: then
  // the tip stays empty, the price reads "-" and the buy button does nothing.
  static Ptr<ShopData> Good() { return ShopDataCenter::QuickShopBuyInfo(Gift().kind, Gift().id); }
  void Refresh() {
    auto info = GetCommonItemInfo(Gift().kind, Gift().id);
    itemIcon->SetInfoWithJudge(info);
    lblName->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
    auto good = Good();
    labelTip->SetText(good ? Get(good->tmpl->buyDescribe) : "");
    labelItemCount->SetText(Get("Id_General_OwnCount2", Str(OwnedGifts() < 1 ? "[ff0000]" : "[ffd535]", OwnedGifts(), "[-]")));
    labelPrice->SetText(good ? std::to_string(good->GetPrice().count) : "-");
  }
  int hero_ = 0;
};
COMPONENT(HaremQuickBuyPanel, UIPanelCtrlBase, OnBuyBtnClicked, OnUseBtnClicked);
PANEL(HaremQuickBuyPanel, UIPanelDefine::HaremQuickBuyPanel);
