// Buttons, texts that move and what else screens put between their lists.
#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/frame.h"
#include "host/motion.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/shake.h"
#include "ui/text_effects.h"

namespace {
struct SmallWidgetsTest : testing::Test {
  void SetUp() override { top = SceneObject::Create("top"); }
  void TearDown() override { Scene::Clear(); }
  template <class T>
  T* Add() {
    return SceneObject::Create("widget", top)->Add<T>();
  }
  void Run(double seconds) {
    // The 0.001 keeps rounding from adding a frame: Run(0.1) takes two frames of 0.05. Less than a
    // frame still takes a whole one, as Run(0.04) does.
    for (double until = Clock::RealTime() + seconds - 0.001; Clock::RealTime() < until;) Frame::Step(0.05);
  }
  SceneObject* top;
};

TEST_F(SmallWidgetsTest, TapsThatAreTooFastOrOnADisabledButtonDontCount) {
  // Static, so that a lambda without captures can count in it.
  static int taps = 0;
  auto* button = Add<UIButton3>();
  auto* label = SceneObject::Create("label", &button->Owner())->Add<Label>();
  button->clicked = Callback<>([] { ++taps; });
  button->clickGap = 1;
  button->disabledText = "Sold out";
  button->normalText = "Buy";
  button->OnClick();
  Run(0.5);
  button->OnClick();
  EXPECT_EQ(taps, 1);
  // 1.1 seconds after the first tap. The refused tap at 0.5 didn't start the gap of 1 anew, or
  // this one would be refused too.
  Run(0.6);
  button->OnClick();
  EXPECT_EQ(taps, 2);
  // Longer than the gap, so that the next tap can only be refused because the button is disabled.
  Run(2);
  button->BeDisabled();
  EXPECT_EQ(label->text, "Sold out");
  button->OnClick();
  EXPECT_EQ(taps, 2);
  button->BeNormal();
  EXPECT_EQ(label->text, "Buy");
}

TEST_F(SmallWidgetsTest, AGreyButtonThatTellsWhyIsGreyUntilItCanBeUsed) {
  static int told = 0;
  auto* button = Add<UIButton3>();
  auto* sprite = button->Owner().Add<Sprite>();
  auto* label = SceneObject::Create("label", &button->Owner())->Add<Label>();
  button->clicked = Callback<>([] { ++told; });
  button->disabledText = "Sold out";
  button->normalText = "Buy";
  button->BeDisabled();
  // Set after BeDisabled: the button keeps its grey look and its text but takes taps again.
  button->interactable = true;
  Run(0.1);  // its first frame changes nothing
  button->OnPress(true);
  button->OnPress(false);
  button->OnClick();
  EXPECT_EQ(told, 1);
  EXPECT_EQ(label->text, "Sold out");
  EXPECT_TRUE(sprite->grey);
  button->BeNormal();
  EXPECT_EQ(label->text, "Buy");
  EXPECT_FALSE(sprite->grey);

  // One look in its template is enough: it has its own again afterwards.
  sprite->spriteName = "btn_green";
  // The sprite was changed after the button's first frame. On release it must get back what it had
  // when pressed, not what it had at the start.
  button->pressedSprite = "btn_blue";
  button->OnPress(true);
  EXPECT_EQ(sprite->spriteName, "btn_blue");
  button->OnPress(false);
  EXPECT_EQ(sprite->spriteName, "btn_green");
}

TEST_F(SmallWidgetsTest, NumbersRollAndTextsAreTyped) {
  auto* power = Add<NumberEffect>();
  power->lastStr = "!";
  power->SetNum(25);
  // 25 comes in steps of 8, 8 and then 1; lastStr stands behind the number.
  for (auto* shown : {"8!", "16!", "17!"}) {
    Frame::Step(0.05);
    EXPECT_EQ(power->text, shown);
  }
  // More than 32 bits can hold. Eleven characters after one frame are ten digits and the "!", so
  // the first step already passes a thousand million.
  power->SetNum(8'000'000'000);
  Frame::Step(0.05);
  EXPECT_EQ(power->text.size(), 11u) << power->text << ": it goes up in large steps";
  Run(6);
  EXPECT_FALSE(power->isPlaying());
  EXPECT_EQ(power->text, "8000000000!");

  auto* speech = Add<TypewriterEffectEx>();
  bool said = false;
  speech->charsPerSecond = 10;
  speech->delayOnPeriod = 1;
  speech->Type("[ff8800]Hé.[-] Come 2.0", [&] { said = true; });
  // At ten characters a second, "Hé." is out after five frames. Colour codes don't count and é
  // counts once, although it takes two bytes.
  Run(0.25);
  EXPECT_EQ(speech->text, "[ff8800]Hé.[-][00] Come 2.0");  // what isn't said yet has no colour that could show it
  // Still within the pause of one second that follows the full stop. The point in "2.0" brings no
  // such pause, or the rest wouldn't be done 1.5 seconds later.
  Run(0.9);
  EXPECT_EQ(speech->text, "[ff8800]Hé.[-][00] Come 2.0");
  Run(1.5);
  EXPECT_EQ(speech->text, "[ff8800]Hé.[-] Come 2.0");
  EXPECT_TRUE(said);

  auto* call = Add<TypewriterEffectLoop>();
  call->text = "Come";
  for (int i = 0; i < 2; ++i) {  // it writes its own text, each time it is seen
    call->Owner().SetActive(false);
    call->Owner().SetActive(true);
    EXPECT_EQ(call->text, "[00]Come");
    Run(0.04);
    EXPECT_EQ(call->text, "Co[00]me");
  }
}

TEST_F(SmallWidgetsTest, ALightRunsAroundAndStopsWhereItShould) {
  auto* ring = Add<AwardTurnAnimCtrl>();
  for (int i = 0; i < 8; ++i) SceneObject::Create("light", &ring->Owner())->Add<Sprite>();
  // The same place twice in a row must still take a full run, and 0 is the first light.
  for (int stop : {5, 5, 0}) {
    double ended = 0, begun = Clock::RealTime();
    ring->PlayAwardTurnAnim(stop, [&] { ended = Clock::RealTime(); });
    Run(5);
    // If the callback doesn't come, `ended` stays 0 and this fails as well.
    EXPECT_GT(ended - begun, 3) << "it is over before anyone can hope";
    for (int i = 0; i < 8; ++i) EXPECT_EQ(ring->Owner().Children()[i]->ActiveSelf(), i == stop) << i;
  }
}

TEST_F(SmallWidgetsTest, SeveralQuickShakesCountAsOne) {
  int shaken = 0;
  Add<Shake>()->SetHandler([&] { ++shaken; });
  auto shake = [&](float x) {
    Host::acceleration.x = x;
    Run(0.1);
  };
  Run(0.1);
  // The two strong values lie 0.2 seconds apart and count as one shake. The 3 that follows comes
  // late enough to count again.
  for (float x : {1.f, 4.f, 0.f, 4.f, 0.f}) shake(x);
  EXPECT_EQ(shaken, 1);
  Run(0.5);
  shake(3);
  EXPECT_EQ(shaken, 2);
  // The acceleration is global and would otherwise stay for the next test.
  shake(0);
}
}  // namespace
