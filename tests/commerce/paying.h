/*
 * Prepares a player whose purchases go to the test server: SetUp points the payment login at it,
 * and TearDown puts the former one back before the screens go. Tests then buy by product status
 * and confirm the question as a player would.
 */
#pragma once
#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "tests/playing_screens.h"

// A player who can buy for money.
struct PayingPlayer : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    before_ = RechargeManager::login.answer();
    // The address is read only when the login is asked for, so it may be set afterwards. It is
    // static because the lambda captures nothing.
    RechargeManager::login = [] { return RechargeManager::Login{address}; };
    address = servers.AddressOf(Host::Login) + "/";
  }
  void TearDown() override {
    RechargeManager::login = before_;
    PlayingScreens::TearDown();
  }
  void Buy(int product) {
    ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(product));
    Run(1);
    auto* question = manager->TryGetPanel(UIPanelDefine::RECHRGERESULTPANEL);
    ASSERT_TRUE(question && question->isUIActive());
    question->Call("OnSuccessBtnClick");
    Run(1);
  }
  // Leaves what lies over the panel.
  void Uncover(const UIPanelCtrlBase* panel) {
    auto top = [] { return UIPanelManagerBase::Topmost([](auto&) { return true; }); };
    // Closes one window after another, ten at most, so that a window that won't go fails the check
    // below.
    for (int windows = 0; windows < 10 && top() != panel; ++windows) {
      top()->CloseClick();
      Run(0.5);
    }
    EXPECT_EQ(top(), panel);
  }
  static inline std::string address;

 private:
  decltype(RechargeManager::login)::Answer before_;
};
