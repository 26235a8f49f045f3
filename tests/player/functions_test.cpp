#include "player/functions.h"

#include <gtest/gtest.h>

#include "core/per_player.h"

namespace {
using namespace RoleDataCenter;

TEST(FunctionGates, AreOpenedByTheServer) {
  FunctionOpenMgr::ReceiveFunctionList({.offOnDataList = {{5, 0}, {601, 0}, {13, 1}, {13, 0}}});
  Session::Leave();
  for (int always : {0, -5, 11, 35, 130, 205, 611}) EXPECT_TRUE(IsFunctionOpened(always)) << always;
  EXPECT_FALSE(IsFunctionOpened(616));

  struct Case {
    std::vector<int32_t> told;
    int asked;
    bool isOpen;
  };
  for (auto& [told, asked, isOpen] : std::vector<Case>{{{3}, 3, true}, {{3}, 4, false}, {{5}, 5, false}, {{}, 616, true},
                                                       {{111}, 601, true}, {{22}, 601, true}, {{601}, 601, false},
                                                       {{93}, 602, true}, {{13}, 603, true}}) {
    OnOpenedFunctionDataReceived(told);
    EXPECT_EQ(IsFunctionOpened(asked), isOpen) << asked;
  }
  OnNewFunctionOpened({4});
  EXPECT_TRUE(IsFunctionOpened(4) && IsFunctionOpened(13)) << "what was open stays so";
  Session::Leave();
  EXPECT_FALSE(IsFunctionOpened(4)) << "the next player's are others";

  // A switch that wasn't in the list isn't added by a change, and a new list begins anew.
  using namespace FunctionOpenMgr;
  UpdateFunctionOffon({5, 1}), UpdateFunctionOffon({6, 0});
  EXPECT_FALSE(CheckFunctionOffByGM(5) || CheckFunctionOffByGM(6) || hideInReview);
  for (int list : {9999, 7}) ReceiveFunctionList({.offOnDataList = {{list, 1}}});
  EXPECT_TRUE(hideInReview) << "once for the whole run";
  EXPECT_FALSE(CheckFunctionOffByGM(601));
  hideInReview = false;
}
}  // namespace
