#include "player/shops/mall_messages.h"

#include "net/bare_reply.h"
#include "player/shops/shop_data_center.h"

Asked MallCGMessage::CG_Buy_Mall(int32_t mallType, int32_t shopId, int32_t count, bool needWait) {
  return Send(11801, needWait, mallType, shopId, count);
}
Asked MallCGMessage::CG_Request_Mall_List(bool needWait) { return Send(11803, needWait); }

MESSAGES(MallGCMessage);
void MallGCMessage::CollectObservers() {
  On(11800, ShopDataCenter::ShowMallList);
  On(11802, ShopDataCenter::BuyMall);
  On(12112, Bare<ShopDataCenter::OnBlackMarketOpened>);
}
