/*
 * Checks how orders that are still open are remembered, asked about and dropped, without any
 * server. SetUp plants a stored list of orders and sets role and clocks, AddOrder reports one as
 * paid, and UpdateOrderStatus plays the server's answer. Whether the player is made to wait is
 * seen by counting how often the sign for it is shown.
 */
#include <gtest/gtest.h>

#include "commerce/payment/recharge_manager.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "host/secrets.h"
#include "net/server_time.h"
#include "net/service.h"
#include "net/system_module.h"
#include "tests/errors.h"
#include "tests/instead.h"

// Nobody answers here: what is asked waits.
struct OpenOrders : testing::Test {
  static inline int heldBack = 0;
  void SetUp() override {
    heldBack = 0;
    NetService::SetUrl("http://127.0.0.1:1/hr");
    Session::roleKey = 4711;
    constexpr int64_t now = 1'700'000'000, day = 86'400;
    SystemDataCenter::ServerTime({.feedback = 1000, .time = now * 1000});
    // By this clock all orders would be older than a week, so their age has to be measured by the
    // server's time.
    Clock::SetUtc((now + 30 * day) * 1000);  // the player's own clock is wrong
    // Each record begins with the order's number, its role and its time in seconds. Orders 7 and 9
    // are this role's, 8 is another role's, and 6 is eight days old.
    Host::SetSecret("orders", Str("7|4711|", now, "|0|gem.1|6;8|4712|", now, "|0|gem.1|6;9|4711|", now, "|0|gem.1|6;6|4711|",
                                  now - 8 * day, "|0|gem.1|6;"));
  }
  void TearDown() override {
    Host::SetSecret("orders", "");
    Session::Leave();
  }
  // Hiding the sign adds 0, so only its showing is counted.
  Instead<void, bool> sign{NetService::screens::showFlower, [](bool show) { heldBack += show; }};
};

TEST_F(OpenOrders, OfEarlierDaysHoldBackNoTouches) {
  RechargeManager::AskForOpenOrders();
  EXPECT_EQ(heldBack, 0);
  RechargeManager::AddOrder(7);
  EXPECT_EQ(heldBack, 1) << "for what he pays now the player waits";
  EXPECT_FALSE(RechargeManager::FindOrder(6)) << "nobody pays after a week";
}

TEST_F(OpenOrders, BelongToTheRoleThatHasOrdered) {
  RechargeManager::AddOrder(8);
  EXPECT_EQ(heldBack, 0) << "another role's";
  EXPECT_TRUE(RechargeManager::FindOrder(8)->isPaid) << "asked for when that role plays again";
  // Status 1 closes order 7. Order 8 isn't mentioned in the answer and therefore stays.
  RechargeManager::UpdateOrderStatus({{.chargeNo = 7, .status = 1}});
  EXPECT_FALSE(RechargeManager::FindOrder(7));
  EXPECT_TRUE(RechargeManager::FindOrder(8));
}

TEST_F(OpenOrders, AreAskedForUntilTheyAreDelivered) {
  ExpectError("/hr Error:Couldn't connect to server");
  auto wait = [](int seconds) {
    for (int frames = seconds * 10; frames > 0; --frames) Frame::Step(0.1);
  };
  RechargeManager::AddOrder(9);
  RechargeManager::AddOrder(7);
  wait(1);
  RechargeManager::UpdateOrderStatus({{.chargeNo = 7}, {.chargeNo = 9, .status = 1}});
  EXPECT_FALSE(RechargeManager::FindOrder(9));
  // With the second before, 24 seconds have passed, which is 48 questions. The fiftieth comes at
  // 25.
  wait(23);
  EXPECT_TRUE(RechargeManager::FindOrder(7)->isPaid);
  wait(1);
  EXPECT_FALSE(RechargeManager::FindOrder(7)->isPaid) << "after fifty questions, two a second, only its next login asks again";
}
