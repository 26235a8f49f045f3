#include <gtest/gtest.h>

#include "commerce/payment/recharge_manager.h"
#include "core/per_player.h"
#include "core/text.h"
#include "host/secrets.h"
#include "net/service.h"
#include "tests/instead.h"

TEST(OpenOrders, CheckingOldOrdersDoesntBlockTheScreen) {
  static int heldBack;
  heldBack = 0;
  Instead sign(NetService::screens::showFlower, [](bool show) { heldBack += show; });
  Session::roleKey = 4711;
  NetService::SetUrl("http://127.0.0.1:1/hr");  // nobody answers there
  Host::SetSecret(Str("orders", Session::roleKey), "7");
  RechargeManager::AskForOpenOrders();
  EXPECT_EQ(heldBack, 0);
  RechargeManager::AddOrder(8);
  EXPECT_EQ(heldBack, 1) << "for what he pays now the player waits";
  Host::SetSecret(Str("orders", Session::roleKey), "");
  Session::Leave();
}
