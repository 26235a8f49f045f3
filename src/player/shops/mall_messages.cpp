/*
 * Hands the server's shop messages to ShopDataCenter, which stores the offers and informs the
 * screens.
 */
#include "player/shops/mall_messages.h"

#include "net/messages.h"
#include "player/shops/shop_data_center.h"

MESSAGES(MallGCMessage);
void MallGCMessage::CollectObservers() {
  On(ShopDataCenter::ShowMallList);
  On(ShopDataCenter::BuyMall);
  On<GC_War_BlackMarketeer_Msg>(ShopDataCenter::OnBlackMarketOpened);
}
