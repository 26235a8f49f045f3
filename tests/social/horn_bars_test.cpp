/*
 * Opens the bars that show notices and checks their backgrounds and how long a notice stands. Both
 * tests keep the bar that the first Tell returned and look at it after a second Tell, so they rely
 * on the same bar being used again.
 */
#include "player/horns.h"
#include "social/chat/ids.h"
#include "tests/playing_screens.h"

// Opens a bar with a notice of a kind, and tells which of its parts are seen.
struct HornBars : PlayingScreens {
  // The text is the same each time, so only the type makes a difference. The wait lets the bar
  // show the notice before its parts are looked at.
  UIPanelCtrlBase* Tell(const char* bar, int type) {
    auto notice = Make<Broadcast>(Broadcast{.type = type, .triggerid = "Notice_Market"});
    auto* panel = UIPanelManagerGlobal::instance->OpenPanelIndependent(bar, Args::Of(notice));
    Run(1);
    return panel;
  }
};

TEST_F(HornBars, ARedPacketHasABackgroundOfItsOwn) {
  auto seen = [](UIPanelCtrlBase* bar, const char* ground) { return bar->Owner().Descendant(ground)->ActiveSelf(); };
  auto* bar = Tell(UIPanelDefine::UIPlayerHornPanel, 3);
  EXPECT_TRUE(seen(bar, "redpacketBackBg"));
  EXPECT_FALSE(seen(bar, "backBg"));
  // Long enough for the first notice to be over, so the second isn't left waiting behind it.
  Run(30);
  Tell(UIPanelDefine::UIPlayerHornPanel, 1);
  EXPECT_FALSE(seen(bar, "redpacketBackBg"));
  EXPECT_TRUE(seen(bar, "backBg"));
}
TEST_F(HornBars, InTheCommonBarANoticeStandsForAWhile) {
  auto* bar = Tell(UIPanelDefine::UICombineHornPanel, 2);
  auto* ground = bar->Owner().Descendant("backBg");
  // Gives a copy of the place of the innermost part of the newest notice, so a later call can be
  // compared with it.
  auto place = [&] { return ground->Children().back()->Children().back()->position; };
  auto at = place();
  Run(3);
  // Compared exactly: in this bar the text must not creep while it stands.
  EXPECT_EQ(place(), at);
  Run(3);
  EXPECT_FALSE(ground->ActiveSelf());
  Tell(UIPanelDefine::UICombineHornPanel, 2);
  EXPECT_TRUE(ground->ActiveSelf()) << "news end the pause";
}
