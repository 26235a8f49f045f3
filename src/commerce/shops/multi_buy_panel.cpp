#include "commerce/ids.h"
#include "commerce/shops/shop_good.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/bag/count_panels.h"
#include "player/shops/ids.h"
#include "player/vip_widgets.h"
#include "ui/ids.h"
#include "ui/purse.h"

// Asks how many of a good to buy. Opened with the good and, if wanted, the number to begin with.
class UIShopMulBuy : public UICountPanel {
 public:
  CHILD(VipPrivilegeTipCtrl, vipPrivilegeCtrl);  // for goods that higher VIP levels can buy more often

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    good = args.Get<Ptr<ShopData>>(0);
    if (!good) return CloseClick();
    AskFor(std::max(1, args.Get<int>(1)));
    // The player may come back with more money or a higher VIP level, and the shop may change its prices.
    for (auto news : {EmDataType::PLAYERINFO, EmDataType::SHOP_SHOW_LIST}) Follow(news, &UIShopMulBuy::Refresh, false);
  }

 private:
  void Refresh() { AskFor(sellNum); }
  void AskFor(int count) {
    AskToBuy(good->tmpl->item, count);
    vipPrivilegeCtrl->SetCtrl();
    if (good->tmpl->isGrowth < 1) vipPrivilegeCtrl->Owner().SetActive(false);
  }
  int Most() const override { return good ? MostOf(*good) : 0; }
  std::string Note() const override {
    auto price = good->GetPrice(sellNum);
    auto cost =
        NorvikLocalization::Get("Shop_Costs", MUtils::FormatNumber(price.count), GetCommonItemInfo(price.kind, price.id).myName);
    int left = good->GetCanBuyNum();
    return left < 0 ? cost : Str(cost, "   ", NorvikLocalization::Get("shop_mulbuy_canbuy_times", left, good->GetLimitBuyNum()));
  }
  void Confirm() override {
    if (good) good->Buy(sellNum);
  }
  Ptr<ShopData> good;
};
COMPONENT(UIShopMulBuy, UICountPanel);
PANEL(UIShopMulBuy, UIPanelDefine::ShopMulBuy);
