#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/routine.h"
#include "engine/scene_object.h"
#include "tests/errors.h"

namespace {
class Lamp : public Component {
 public:
  SETTING(int, power, 3);
  CHILD(Lamp, other);
  void OnCreate() override { told += "create "; }
  void OnStart() override { told += "start "; }
  void Step() override { told += "step "; }
  void OnDestroyed() override { gone = true; }
  void Switch() { ++power; }
  void Switch(Component* by) { power = by ? 100 : 0; }
  void SetPower(int to) { power = to; }
  void Fail() { Handle<Lamp>()->Switch(); }
  Routine StopItself() {
    co_await NextFrame();
    own.Stop();
    ++blinks;  // it goes on to its next wait
    co_await NextFrame();
    ++blinks;
  }
  Routine own;
  Routine Blink(int times) {
    for (int i = 0; i < times; ++i) {
      co_await Seconds(0.5f);
      ++blinks;
    }
  }
  std::string told;
  int blinks = 0;
  static inline bool gone = false;
};
COMPONENT(Lamp, Component, Switch, SetPower, Fail);

struct ComponentTest : testing::Test {
  void TearDown() override { Scene::Clear(); }
};

TEST_F(ComponentTest, LivesInOrderAndOnlyWhileActive) {
  auto* object = SceneObject::Create("lamp", nullptr, true);
  auto* lamp = object->Add<Lamp>();
  Frame::Step(0.1);
  EXPECT_EQ(lamp->told, "");
  object->SetActive(true);
  EXPECT_EQ(lamp->told, "create ");
  Frame::Step(0.1);
  Frame::Step(0.1);
  EXPECT_EQ(lamp->told, "create start step step ");
  object->SetActive(false);
  Frame::Step(0.1);
  EXPECT_EQ(lamp->told, "create start step step ");

  Handle<Lamp> handle = lamp;
  Destroy(object);
  EXPECT_TRUE(handle);  // whole until the end of the frame
  Frame::Step(0.1);
  EXPECT_FALSE(handle);
  EXPECT_TRUE(Lamp::gone);
  EXPECT_THROW(handle->Switch(), EmptyUse);
}

TEST_F(ComponentTest, IsCalledByName) {
  ExpectError("Lamp.Fail: empty Handle");
  auto* lamp = SceneObject::Create("lamp")->Add<Lamp>();
  EXPECT_TRUE(lamp->Call("SetPower", Store(7)));
  EXPECT_EQ(lamp->power, 7);
  lamp->Call("Switch", Store(lamp));  // of two forms the one with a component
  EXPECT_EQ(lamp->power, 100);
  EXPECT_FALSE(lamp->Call("Nothing"));
  EXPECT_TRUE(lamp->Call("Fail"));  // logged, the game goes on

  lamp->CallLater(&Lamp::Switch, 0.25f, 0.5f);
  lamp->SetPower(1);
  Frame::Step(0.2);
  EXPECT_EQ(lamp->power, 1);
  Frame::Step(0.1);
  EXPECT_EQ(lamp->power, 2);
  lamp->CancelCalls(&Lamp::Switch);
  lamp->SetPower(1);
  Frame::Step(2);
  EXPECT_EQ(lamp->power, 1);
}

TEST_F(ComponentTest, ClonesWithSettingsAndLinks) {
  auto* object = SceneObject::Create("pair");
  auto* first = object->Add<Lamp>();
  auto* second = SceneObject::Create("second", object)->Add<Lamp>();
  first->power = 8;
  first->other = second;
  second->other = first;
  auto* copy = object->Clone(nullptr);
  EXPECT_EQ(copy->Get<Lamp>()->power, 8);
  EXPECT_EQ(copy->Get<Lamp>()->other.Get(), copy->Child("second")->Get<Lamp>());
  EXPECT_EQ(copy->Child("second")->Get<Lamp>()->other.Get(), copy->Get<Lamp>());
}

TEST_F(ComponentTest, RoutinesWaitAndEndWithTheirComponent) {
  auto* lamp = SceneObject::Create("lamp")->Add<Lamp>();
  Frame::Step(0.1);
  lamp->Blink(2);
  Frame::Step(0.4);
  EXPECT_EQ(lamp->blinks, 0);
  Frame::Step(0.1);
  EXPECT_EQ(lamp->blinks, 1);
  lamp->own = lamp->StopItself();
  for (int i = 0; i < 3; ++i) Frame::Step(0.1);
  EXPECT_EQ(lamp->blinks, 2);
  EXPECT_FALSE(lamp->own.Running());
  auto endless = lamp->Blink(1000000);
  EXPECT_TRUE(endless.Running());
  Destroy(lamp);
  Frame::Step(0.1);
  EXPECT_FALSE(endless.Running());
}
}  // namespace
