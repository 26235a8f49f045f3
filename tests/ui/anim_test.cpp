/*
 * Runs animations frame by frame and checks where the object stands on the way, at the end, and
 * after a restart or a stop. A test starts one through UIAnimCenter or UIAnimManager, lets time
 * pass with Wait, then reads the position, scale or colour. Animations belong to the Mover, which
 * also counts how often the callback for the end comes. The tests therefore see both the final
 * value and whether the end was told once, or not at all.
 */
#include <gtest/gtest.h>

#include "engine/frame.h"
#include "ui/anim_center.h"
#include "ui/anim_manager.h"

namespace {
class Mover : public Component {
 public:
  void OnOver() { ++over; }
  int over = 0;
};

// The mover has to be declared before the object, because members are set up in that order and the
// object is taken from the mover.
struct AnimTest : testing::Test {
  AnimTest() : mover(SceneObject::Create("mover")->Add<Mover>()), object(mover->Owner()) { object.Add<Widget>(); }
  ~AnimTest() override {
    // Animations go before the scene does, since they refer to objects in it.
    UIAnimCenter::Clear();
    Scene::Clear();
  }
  void Wait(float seconds) {
    // Time passes in frames of 0.05 seconds, so Wait(0.6f) runs 12 of them.
    for (int i = 0; i < std::lround(seconds * 20); ++i) Frame::Step(0.05);
  }
  Callback<> Over() { return Bound(mover, &Mover::OnOver); }
  Mover* mover;
  SceneObject& object;
};

TEST_F(AnimTest, EachCurveHasTheRightValueHalfwayAndAtItsEnd) {
  // All cases go from 1 to 2, so a half of 1.25 is 1 + 0.5 * 0.5. Some curves pass 2 on the way,
  // but each has to end at exactly 2.
  struct {
    CurveMethod method;
    float half, end;
  } cases[] = {{CurveMethod::Scale_Linear, 1.5f, 2},
               {CurveMethod::Scale_EastIn, 1.25f, 2},
               {CurveMethod::Scale_EastOut, 1.75f, 2},
               {CurveMethod::Scale_Appear, 2.1013f, 2},
               {CurveMethod::Scale_Jump, 2.5f, 2},
               {CurveMethod::Scale_Bounce, 2, 2},
               {CurveMethod::Scale_ElasticAppear, 2.0016f, 2},
               {CurveMethod::Scale_ElasticDisappear, 1.0625f, 2}};
  for (auto& [method, half, end] : cases) {
    UIAnimCenter::StartAnim(mover, &object, glm::vec3(1), glm::vec3(2), method, 1);
    EXPECT_EQ(object.scale.x, 1);
    Wait(0.5f);
    EXPECT_NEAR(object.scale.x, half, 0.01f) << static_cast<int>(method);
    Wait(0.6f);
    EXPECT_EQ(object.scale.x, end);
  }
}

TEST_F(AnimTest, StartedAgainItBeginsAnewAndStoppedItStandsAtItsEnd) {
  // Without a start value it begins where the object stands, here at 0.
  UIAnimCenter::StartAnim(mover, &object, {100, 0, 0}, CurveMethod::Pos_Linear, 1, Over());
  Wait(0.5f);
  EXPECT_NEAR(object.position.x, 50, 1);
  // Takes the place of the running animation, whose callback then never comes: the count below is
  // 1, not 2.
  UIAnimCenter::StartAnim(mover, &object, {0, 0, 0}, {200, 0, 0}, CurveMethod::Pos_Linear, 1, Over());
  Wait(0.5f);
  EXPECT_NEAR(object.position.x, 100, 1);
  Wait(0.6f);
  EXPECT_EQ(mover->over, 1);
  // The last argument makes it repeat. After 2.5 seconds the third round from 200 to 0 is halfway,
  // and the tolerance of 11 allows for one frame, which moves it by 10.
  UIAnimCenter::StartAnim(mover, &object, {0, 0, 0}, CurveMethod::Pos_Linear, 1, Over(), true);
  Wait(2.5f);
  EXPECT_NEAR(object.position.x, 100, 11);  // again and again
  // Stopping puts the object at the end value, but doesn't call back.
  UIAnimCenter::StopAnim(mover);
  Wait(0.5f);
  EXPECT_EQ(object.position.x, 0);
  EXPECT_EQ(mover->over, 1);
}

TEST_F(AnimTest, ARestartedAnimationKeepsTheObjectsSize) {
  object.scale = glm::vec3(2);
  for (float after : {0.f, 0.1f, 0.3f}) {
    // Gets no sizes, so it has to take them from the object. A restart comes while the scale is
    // still changing, and taking that passing size for the real one would leave the object at a
    // wrong size.
    UIAnimCenter::StartAnim(mover, &object, CurveMethod::Scale_Appear, 0.5f);
    Wait(after);
  }
  Wait(0.6f);
  EXPECT_EQ(object.scale.x, 2);
  for (int i = 0; i < 5; ++i) {
    UIAnimCenter::StartAnim(mover, &object, CurveMethod::Scale_Breath, 1, {}, true);
    Wait(0.5f);
  }
  // If each restart built on the size of the moment, five of them would add up and go past this
  // limit.
  EXPECT_LT(object.scale.x, 2.21f);
  UIAnimCenter::StopAnim(mover);
  EXPECT_EQ(object.scale.x, 2);
}

TEST_F(AnimTest, AFadedObjectIsHiddenAndKeepsItsColourForTheNextTime) {
  // At the end the object is switched off and its alpha goes back to the 0.8 it started from, so
  // it isn't invisible when shown again.
  UIAnimCenter::StartAnim(mover, &object, 0.8f, 0.f, CurveMethod::Alpha_Linear, 0.5f, Over());
  Wait(0.6f);
  EXPECT_FALSE(object.ActiveSelf());
  EXPECT_FLOAT_EQ(object.Get<Widget>()->color.a, 0.8f);
  EXPECT_EQ(mover->over, 1);
}

TEST_F(AnimTest, APanelsPartsComeInOneAfterAnother) {
  auto* manager = object.Add<UIAnimManager>();
  auto add = [&](UIAnimType type, float delay, bool waits) {
    auto* info = SceneObject::Create("part", &object)->Add<UIAnimInfo>();
    info->animType = type;
    info->delayTime = delay;
    info->isWaitForLast = waits;
    // The place where a part comes to rest. LeftIn begins 200 to the left of it, at 10 - 200 =
    // -190.
    info->Owner().position = {10, 20, 0};
    return info;
  };
  auto* left = add(UIAnimType::LeftIn, 0, false);
  auto* beat = add(UIAnimType::BeatIn, 0.3f, false);
  auto* fade = add(UIAnimType::FadeIn, 0, true);
  manager->playOverCallBack = Over();
  // The second Play comes after 0.4 seconds, with parts still on their way. They must begin from
  // the same places as the first time, and the callback comes once for both.
  for (int i = 0; i < 2; ++i) {  // the second time from the middle of the first
    manager->Play();
    EXPECT_EQ(left->Owner().position.x, -190);
    EXPECT_FALSE(beat->Owner().ActiveSelf());
    // Long enough for the delay of 0.3 to pass and the second part to show, while the third still
    // waits for those before it.
    Wait(0.4f);
    EXPECT_TRUE(beat->Owner().ActiveSelf());
    EXPECT_EQ(fade->Owner().Get<Widget>()->color.a, 0);
  }
  Wait(2);
  EXPECT_EQ(left->Owner().position, glm::vec3(10, 20, 0));
  EXPECT_EQ(beat->Owner().scale.x, 1);
  EXPECT_EQ(fade->Owner().Get<Widget>()->color.a, 1);
  EXPECT_EQ(mover->over, 1);
}
}  // namespace
