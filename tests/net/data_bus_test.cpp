/*
 * Tests how published data reaches its receivers. Receivers are bound to a data type and write
 * what they hear into one shared string; Frames runs the bus for some frames, then returns that
 * string and empties it. Expected texts therefore show who was told, what and in which order.
 * Leaving the session before and after a test drops what the bus has kept.
 */
#include "net/data_bus.h"

#include <gtest/gtest.h>

#include "commerce/activity/games/ids.h"
#include "core/per_player.h"
#include "engine/scene_object.h"
#include "hero/lineup/ids.h"
#include "social/mail/ids.h"
#include "tests/errors.h"

namespace {
std::string told;
class View : public Component {
 public:
  void OnArena(const Args& args) { told += name + "a" + std::to_string(args.Get<int>(0)) + " "; }
  void OnMail(const Args& args) {
    told += name + "m" + std::to_string(args.size()) + " ";
    // The second event has no arguments, so it doesn't publish a third one and the chain ends.
    if (!args.empty()) DynamicDataCenter::ReceiveSubData(EmDataType::GET_MAIL_LIST);  // once more
  }
  void OnBroken(const Args&) { Handle<View>()->OnMail({}); }
  std::string name;
};
int asked = 0;
// Counts how often the bus turns to the server for this type, in place of a real request.
FETCH(ThorPowerActivity, ++asked);

struct DataBus : testing::Test {
  void SetUp() override {
    Session::Leave();
    told.clear();
    asked = 0;
  }
  void TearDown() override {
    Session::Leave();
    Scene::Clear();
  }
  static View* Open(const std::string& name) {
    auto* view = SceneObject::Create(name)->Add<View>();
    view->name = name;
    return view;
  }
  static std::string Frames(int count) {
    while (count--) DynamicDataCenter::Update();
    return std::exchange(told, {});
  }
};
using namespace DynamicDataCenter;
constexpr auto arena = EmDataType::ARENA_DATA, mail = EmDataType::GET_MAIL_LIST, thor = EmDataType::ThorPowerActivity;

TEST_F(DataBus, TellsTheNewestOncePerFrame) {
  auto *x = Open("x"), *y = Open("y");
  // The view x is bound twice, yet it is told once: the expected text is "xa2 ya2 ".
  for (auto* view : {x, y, x}) RequestData(arena, Bound(view, &View::OnArena));
  RequestData(mail, Bound(x, &View::OnMail));
  ReceiveData(arena, 1);
  ReceiveSubData(mail);
  ReceiveData(arena, 2);
  // One event is passed on in a frame. The second arena value replaced the first and went behind
  // the mail, so the mail comes first and 1 is not heard of.
  EXPECT_EQ(Frames(1), "xm0 ");
  EXPECT_EQ(Frames(2), "xa2 ya2 ");

  // Who comes later hears of what was received, alone; of what was only passed on, not.
  auto* z = Open("z");
  RequestData(arena, Bound(z, &View::OnArena));
  RequestData(mail, Bound(z, &View::OnMail));
  EXPECT_EQ(Frames(3), "za0 ");

  RemoveCallBack(arena, Bound(x, &View::OnArena));
  Destroy(&z->Owner());
  Scene::Clear();
  ReceiveData(arena, 3);
  EXPECT_EQ(Frames(3), "");
}

TEST_F(DataBus, AReceiverMayFailOrPublishAnotherEvent) {
  ExpectError("data event: empty Handle");
  auto *x = Open("x"), *y = Open("y");
  RequestData(mail, Bound(x, &View::OnBroken));
  RequestData(mail, Bound(x, &View::OnMail));
  RequestData(arena, Bound(y, &View::OnArena));
  ReceiveSubData(mail, 5);
  ReceiveSubData(arena, 6);
  // The failing receiver doesn't keep the next one from its "xm1 ". The mail that this one
  // publishes waits behind the arena event and comes last.
  EXPECT_EQ(Frames(4), "xm1 ya6 xm0 ");
}

TEST_F(DataBus, AsksTheServerForWhatHasNotCome) {
  auto view = Bound(Open("x"), &View::OnArena);
  RequestData(thor, view);
  EXPECT_EQ(asked, 0);
  RequestData(thor, view, true);
  EXPECT_EQ(asked, 1);
  ReceiveData(thor);
  RequestData(thor, view, true);
  EXPECT_EQ(asked, 1);
  // Leaving forgets the data and also the event that was still waiting, so no frame tells anything
  // and the next request asks the server again.
  Session::Leave();
  EXPECT_EQ(Frames(3), "");
  RequestData(thor, view, true);
  EXPECT_EQ(asked, 2);
}
}  // namespace
