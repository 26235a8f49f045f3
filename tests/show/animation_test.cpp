/*
 * Steps a small scene through frames of 0.05 seconds and checks clips, timers, particle quality
 * and UI effects at chosen moments. A fixture builds one actor for each test, and the tests add
 * what else they need to the same scene. The expectations depend on the time added up by earlier
 * runs, so changing one run shifts the checks after it.
 */
#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "engine/world/camera.h"
#include "engine/world/figure.h"
#include "resources/particle_quality.h"
#include "show/animation_controller.h"
#include "show/animator_event.h"
#include "ui/particle_effects.h"

namespace {
struct Animations : testing::Test {
  AnimationController* actor = nullptr;
  void SetUp() override {
    auto* object = SceneObject::Create("actor");
    object->Add<Figure>();
    object->Add<Animation>()->clips = {"DaiJi01", "GongJi01", "JiNeng01", "ShengLi01"};
    actor = object->Add<AnimationController>();
  }
  // The time scale and the low quality flag are static and would carry over into the next test.
  // Clearing the scene also ends `actor`, which SetUp makes anew.
  void TearDown() override {
    Clock::SetTimeScale(1);
    ParticleQualityManager::lowQuality = false;
    Scene::Clear();
  }
  static void Run(float seconds) {
    // Taking 0.05 away again and again leaves a tiny rest in a float. The 0.001 limit keeps that
    // rest from adding a frame, so 0.2 gives four steps.
    for (; seconds > 0.001f; seconds -= 0.05f) Frame::Step(0.05);
  }
};

TEST_F(Animations, AnAttacksAnimationIsShortenedToFitItsTime) {
  // The clip lasts 0.8 seconds, so double speed gives 0.4. PlayAniInTime treats its time as an
  // upper limit: 3 leaves 0.8, while 0.2 shortens it. PlayAniWithTime further down does stretch
  // the clip to 3.
  EXPECT_FLOAT_EQ(actor->PlayAni(AniType::GongJi01, 2), 0.4f);
  EXPECT_FLOAT_EQ(actor->PlayAniInTime(AniType::GongJi01, 3), 0.8f) << "never slower than usual";
  EXPECT_FLOAT_EQ(actor->PlayAniInTime(AniType::GongJi01, 0.2f), 0.2f);
  Run(0.15f);
  EXPECT_TRUE(actor->myAnimation()->IsPlaying("GongJi01"));
  Run(0.1f);
  EXPECT_FALSE(actor->myAnimation()->IsPlaying());
  EXPECT_FLOAT_EQ(actor->PlayAniWithTime(AniType::GongJi01, 3), 3);
  // PaoBu01 isn't among the clips from SetUp, and the length returned is then 0. JiNeng01 is among
  // them, yet that clip alone isn't enough for HasAniABC.
  EXPECT_EQ(actor->PlayAni(AniType::PaoBu01), 0) << "this one can't run";
  EXPECT_FALSE(actor->HasAniABC(AniType::JiNeng01));
}

TEST_F(Animations, HoldTheirPoseAndGoOn) {
  auto* figure = actor->Owner().Get<Figure>();
  actor->PlayAni(AniType::GongJi01);
  Run(0.2f);
  actor->PauseAnimation();
  float held = figure->pose.rightArm.swing;
  Run(0.2f);
  EXPECT_EQ(figure->pose.rightArm.swing, held);
  // Only 0.2 of the clip's 0.8 seconds were played before the pause, so there is still movement
  // left to change the pose.
  actor->ResumeAnimation();
  Run(0.2f);
  EXPECT_NE(figure->pose.rightArm.swing, held);
}

TEST_F(Animations, PlayOnWhileTheGameIsPaused) {
  // With a time scale of 0, this clip has to advance on unscaled time. It is still running at 0.7
  // seconds and has ended by 1.0, with a single callback.
  Clock::SetTimeScale(0);
  int ended = 0;
  AnimationExtensions::Play(actor->myAnimation(), "GongJi01", false, [&] { ++ended; });
  Run(0.7f);
  EXPECT_EQ(ended, 0);
  Run(0.3f);
  EXPECT_EQ(ended, 1);
}

TEST_F(Animations, TimersCallOnceASecond) {
  auto* timers = SceneObject::Create("timers")->Add<AnimatorEvent>();
  std::vector<std::string> heard;
  timers->addEvent(0.5f, "roar", [&](const std::string& key) { heard.push_back(key); });
  timers->startAnimator("roar");
  Run(0.4f);
  // Starting a running timer must not reset it. The first call comes 0.5 seconds after the first
  // start, so it is there at 0.7; counted from this second start it would come only at 0.9.
  timers->startAnimator("roar");  // runs already
  Run(0.3f);
  EXPECT_EQ(heard.size(), 1u);
  // At 1.7 seconds there are two calls, at 0.5 and 1.5: the 0.5 is the wait before the first one,
  // not the interval.
  Run(1);
  EXPECT_EQ(heard.size(), 2u);
  timers->stopAnimator("roar");
  Run(2);
  EXPECT_EQ(heard.size(), 2u);
}

TEST_F(Animations, WeakDevicesSeeFewerParticles) {
  auto* object = SceneObject::Create("fire");
  auto* fire = object->Add<ParticleSystem>();
  fire->maxParticles = 7;
  fire->rate = 0.4f;
  object->Add<ParticleQuality>()->activeInLow = true;
  auto* smoke = SceneObject::Create("smoke", object)->Add<ParticleSystem>();
  smoke->Owner().Add<ParticleQuality>();
  auto* manager = object->Add<ParticleQualityManager>();
  Run(0.1f);
  // Low quality brings 7 particles down to 3 but lifts the rate from 0.4 to 1. Smoke stops because
  // its activeInLow was never set.
  manager->showLowQuality = true;
  Run(0.1f);
  EXPECT_EQ(fire->maxParticles, 3);
  EXPECT_EQ(fire->rate, 1);
  EXPECT_TRUE(fire->IsPlaying());
  EXPECT_FALSE(smoke->IsPlaying());
  // The exact old values must return, so they have to be remembered: doubling 3 would give 6, not
  // 7.
  manager->showHighQuality = true;
  Run(0.1f);
  EXPECT_EQ(fire->maxParticles, 7);
  EXPECT_FLOAT_EQ(fire->rate, 0.4f);
  EXPECT_TRUE(smoke->IsPlaying());
}

TEST_F(Animations, AnEffectThatHasEndedDoesntReplayWhenItsScreenReturns) {
  auto* panel = SceneObject::Create("panel");
  panel->Add<Panel>();
  auto effectOf = [&](const char* name) {
    auto* effect = SceneObject::Create(name, panel)->Add<UIParticleEffect>();
    effect->uiEffectName = name;
    effect->Play();
    return effect;
  };
  auto *once = effectOf("Opened"), *on = effectOf("Shine");
  EXPECT_TRUE(once->EffectObject()->Active());
  Run(3);
  // Hiding and showing the panel happens without a frame between. Only the effect still running
  // may come back; the ended one needs a new Play.
  panel->SetActive(false);
  panel->SetActive(true);
  EXPECT_FALSE(once->EffectObject()->Active());
  EXPECT_TRUE(on->EffectObject()->Active());
  once->Play();
  EXPECT_TRUE(once->EffectObject()->Active());
}

TEST_F(Animations, AnEffectOfTheUiEndsAndTells) {
  auto* panel = SceneObject::Create("panel");
  panel->Add<Panel>();
  auto* widget = panel->Add<Widget>();
  widget->depth = 5;
  auto* effect = SceneObject::Create("effect", panel)->Add<UIParticleEffect>();
  effect->uiEffectName = "LevelUp";
  int ended = 0;
  // The last argument is the delay: the effect object exists but is hidden at 0.4 seconds and
  // shows at 0.7. The callback has come once by 1.6.
  effect->Play(
      1, [&] { ++ended; }, 0.5f);
  Run(0.4f);
  ASSERT_TRUE(effect->EffectObject());
  EXPECT_FALSE(effect->EffectObject()->Active()) << "it waits";
  Run(0.3f);
  EXPECT_TRUE(effect->EffectObject()->Active());
  EXPECT_EQ(effect->EffectObject()->Get<WorldView>()->depth, 6) << "right over the widget";
  EXPECT_EQ(ended, 0);
  Run(0.9f);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(effect->EffectObject()->Active());
}
}  // namespace
