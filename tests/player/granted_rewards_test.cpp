/*
 * Sends reward messages the way the net does, written to bytes and read by the observer registered
 * for 13400, and looks whether the common reward panel opens. The type of the message decides,
 * along with new heroes being presented and the compound screen being open.
 */
#include "player/granted_rewards.h"

#include <gtest/gtest.h>

#include "engine/frame.h"
#include "net/messages.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace {
int composed = 0;
class Composing : public UIPanelCtrlBase {
 public:
  // Adds up the counts, so a message that was delivered twice would show.
  void OnComposeRebackMsg(const Ptr<GC_Sys_Reward_Msg>& msg) { composed += msg->rewardList.at(0)->rewardCount; }
};
COMPONENT(Composing, UIPanelCtrlBase, OnComposeRebackMsg);

TEST(GrantedRewards, EachKindOfRewardIsShownByItsOwnScreen) {
  Scene::Clear();
  auto* global = SceneObject::Create("global")->Add<UIPanelManagerGlobal>();
  SceneObject::Create("local")->Add<UIPanelManagerLocal>();
  auto shown = [&](int type) {
    BytesWriter writer;
    writer.Write(GC_Sys_Reward_Msg{.feedback = 1000, .type = type, .rewardList = {Make<RewardData>(1, 0, 500)}});
    MsgReader reader(writer.Bytes());
    GCMessage::GetObservers().at(13400).read(reader);
    bool open = global->IsPanelOpen(UIPanelDefine::CommonRewardPanel);
    // Closed again, so that the next call doesn't find this one's panel.
    global->ClosePanel(UIPanelDefine::CommonRewardPanel);
    return open;
  };
  EXPECT_TRUE(shown(1));
  EXPECT_TRUE(shown(18));
  // Types that the common panel leaves to other screens.
  for (int type : {3, 23, 26}) EXPECT_FALSE(shown(type)) << type;

  // While new heroes are waited for, even type 1 is held back.
  SystemGCHandler::waitForNewHeroes = [](auto&) { return true; };
  EXPECT_FALSE(shown(1));
  SystemGCHandler::waitForNewHeroes = [](auto&) { return false; };

  auto* panel = OpenPanel(UIPanelDefine::heroCompoundPanel);
  ASSERT_TRUE(panel);
  panel->Owner().Add<Composing>();
  EXPECT_TRUE(shown(26)) << "nobody is being presented there, after whom it would be shown";
  // The 500 of the single reward, so the message arrived exactly once.
  EXPECT_EQ(composed, 500);
  Scene::Clear();
}
}  // namespace
