#pragma once
#include "commerce/shops/market_messages.h"
#include "commerce/shops/shop_good.h"
#include "engine/routine.h"
#include "net/data_bus.h"
#include "player/shops/combine_shops.h"
#include "ui/countdown.h"
#include "ui/slide_message.h"

int ClubLevelOfPlayer();  // 0: the player has no club

// A page of a shop screen. It follows its data only while it is visible.
class UIShopPage : public Component {
 public:
  virtual void OnOpen(int) {}  // the page is opened for one of the shops that it can show
  void OnClose() { Owner().SetActive(false); }
  void OnDisabled() override;

 protected:
  void Follow(DataType type, DynamicDataCenter::DataReceiveDelegate news);
  UIPanelCtrlBase& Shop() const { return *Owner().GetInParents<UIPanelCtrlBase>(); }

 private:
  std::vector<std::pair<DataType, DynamicDataCenter::DataReceiveDelegate>> followed_;
};

// A page with a list of goods.
class UIShopTab : public UIShopPage {
 public:
  CHILD(UISuperGrid, shopItemGrid);
  TEMPLATE(UIShopItemDetail, shopItemPerfab);
  OPTIONAL_CHILD(SceneObject, emptyObj);

 protected:
  void ShowGoods(const std::vector<ShopGood>& goods);
  void SpringUp();
  bool entering_ = false;  // the next goods are a new list, which appears with an animation
};

// A shop with a fixed list of goods.
class UIGoodsTab : public UIShopTab {
 public:
  CHILD(UICountDownTimer, refreshTime);  // time until the stock changes
  CHILD(SceneObject, leftBtn);
  CHILD(SceneObject, rightBtn);
  CHILD(UISuperGrid, dotGrid);
  TEMPLATE(UIDotItem, dotPerfab);
  int perPage = 0;  // 0: all in one list
  void OnOpen(int shop) override;
  void OnLeftPageClick() { TurnPage(-1); }
  void OnRightPageClick() { TurnPage(1); }

 private:
  void TurnPage(int by);
  void OnBuy(const Args& args);
  void Refresh(const Args& = {});
  void ShowPage(std::vector<ShopGood>& goods);
  int shop_ = 0, page_ = 0;
};

// The special prices: a stock that all players share, which changes every few hours.
class UIPriceShopTab : public UIShopTab {
 public:
  enum ForWhom { Everybody = 1, Clubs };
  CHILD(UICountDownTimer, refreshTime);
  CHILD(SceneObject, priceShopPrompt);  // explains the special prices
  void OnOpen(int shopType) override;

 private:
  void OnShow(const Args& = {});
  void OnBuy(const Args& args);
  void Refresh();
  bool IsClubRefreshHour() const;
  Routine AskAgain();
  Routine asking_;
  std::map<int, int> asked_;  // how often new offers were requested, by shop
  int shopType_ = Everybody;
  Ptr<GC_Show_SpecialPriceShop_Msg> shown_;  // the data on the screen; right after the page has opened, the last known data
  std::vector<SpecialPriceShopInfo> offers_;
};

// The mystery shop and the black market: a few offers for this player, who can refresh them.
class UIMysteryShopPanel : public UIShopTab {
 public:
  CHILD(Label, vipDesc);
  CHILD(Label, tadayrfresh);
  CHILD(Label, freerefresh);
  CHILD(UICountDownTimer, countDownTimer);        // until the next free refresh
  CHILD(UICountDownTimer, blackMarketCountDown);  // time until the black market closes
  CHILD(UIImageCtrl, refreshMoneyIcon);
  CHILD(Label, refreshMoney);
  CHILD(UIImageCtrl, refreshIcon);  // the item that pays for a refresh instead of money
  CHILD(Label, refreshNumLabel);    // how many of these items the player has

  void OnOpen(int page) override;
  void OnRefreshBtnClick();
  void OnGetHeroSoulClick();

 private:
  void OnShow(const Args& args);
  void OnList(const Args& args);
  void OnBuy(const Args& args);
  void ShowRefreshes(const Args& = {});
  void OnVipLevel(const Args& args);
  void Ask();
  void Close();
  void Refresh();
  RewardSlot RefreshPrice() const;  // none: it is free
  int page_ = MYSTERY;
  int refreshesLeft_ = -1, freeLeft_ = 0;  // -1: unknown until the server answers
  std::vector<MysteryShopInfo> offers_;
};
