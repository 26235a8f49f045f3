#pragma once
#include "player/shops/shop_data_center.h"
#include "ui/images.h"
#include "ui/item_icon.h"
#include "ui/super_grid.h"

// A good as its card shows it, whatever shop it is from.
struct ShopGood {
  RewardSlot item;
  std::string name;  // none: the item's own
  RewardSlot price;
  std::string priceText;      // in place of the price: money, or that it is sold out
  int64_t originalPrice = 0;  // the price without this offer's discount
  std::string gain;           // shown in place of the original price: the bonus that comes with the purchase
  std::string mark;           // on a ribbon
  std::string praise;         // on a second ribbon below the first
  std::string note;
  std::string left;             // how many can still be bought, where that is limited
  std::function<void()> press;  // none: it can't be bought
};

class UIShopItemDetail : public UISuperGridCell<ShopGood> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, promptLabel);
  CHILD(SceneObject, discountGo);
  CHILD(Label, discountLabel);
  CHILD(Label, originPriceLbl);
  CHILD(SceneObject, hotGo);
  CHILD(Label, hotLabel);
  CHILD(Label, limitNum);
  CHILD(Button, buyBtn);
  CHILD(UIImageCtrl, costImage);
  CHILD(Label, costNum);
  CHILD(Label, buyLabel);
  void Show() override;
  void OnButtonClick() {
    if (data.press) data.press();
  }
};

// The card of a good with a fixed place in a shop. Pressing it buys one, or asks how many.
ShopGood CardOf(const Ptr<ShopData>& good);
int PercentOff(int part, int whole = 10000);  // the discount in percent if `part` of `whole` is to be paid

// The greatest number that the player is allowed to buy and can pay.
int MostOf(const ShopData& good);
