/*
 * Plays a round of catching bubbles until the score reaches MAX_SCORE. After the countdown of the
 * start tip, Play puts one bubble after another under field, and each of them moves, ages and
 * destroys itself. A touched bubble reports upwards through CallAbove to OnBubbleClicked, which
 * keeps score and combo and picks what follows. playing_ holds either Play or Win, so winning also
 * ends the births. waits_ is shared: Play counts it down, and a wasp sets it anew.
 */
#include "core/curve.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "gear/palace/guest_panel.h"
#include "gear/palace/ids.h"
#include "show/display_model_manager.h"
#include "ui/anim_center.h"
#include "ui/tweens.h"

// Something that floats up for a while, and bursts when it is touched.
class UIHaremGameTouchBubble : public Component {
 public:
  SETTING(float, floatYSpeed, 10);  // units a second
  SETTING(float, lifeTime, 2.6f);
  SETTING(float, dieTime, 1);  // how long it fades after a touch
  SETTING(int, score, 0);
  OPTIONAL_CHILD(UIParticleEffect, bubbleBornEffect);
  OPTIONAL_CHILD(UIParticleEffect, bubbleDieEffect);
  void OnCreate() override {
    if (bubbleBornEffect) bubbleBornEffect->Play();
  }
  void Step() override {
    Owner().position.y += floatYSpeed * Clock::DeltaTime();
    lived_ += Clock::DeltaTime();
    if (lived_ >= lifeTime) Destroy(&Owner());
  }
  void OnClick() {
    // A bubble that is fading can still be touched, and must not score twice.
    if (hasClicked_) return;
    hasClicked_ = true;
    // Sets the age so that exactly dieTime is left, however early or late the touch came: 2.6 - 1
    // = 1.6, and Step destroys the bubble one second later, when the fade is done.
    lived_ = lifeTime - dieTime;
    if (bubbleBornEffect) bubbleBornEffect->Stop();
    if (bubbleDieEffect) bubbleDieEffect->Play();
    UIAnimCenter::StartAnim(this, &Owner(), 1, 0, CurveMethod::Alpha_EaseOut, dieTime);
    // Must stay last: a wasp makes the panel clear the field, and this bubble with it.
    CallAbove(*this, "OnBubbleClicked", Store(this));
  }

 private:
  float lived_ = 0;
  bool hasClicked_ = false;
};
COMPONENT(UIHaremGameTouchBubble, Component, OnClick);

// Counts down before it begins: a text rises and fades, then three numbers shrink to their size.
class UIHaremGameTouchStartTip : public Component {
 public:
  CHILD(Label, tipText);
  CHILDREN(Label, tip, 3);
  SETTING(float, tipTextEndScale, 5);
  SETTING(float, tipTextDuration, 1);
  SETTING(float, tipTextFlowY, 100);
  SETTING(std::vector<float>, tipTextCurve, {0, 1});  // the values of the curve at even steps of the time
  SETTING(float, tipNumDuration, 1);
  SETTING(float, tipNumStartScale, 5);
  SETTING(std::vector<float>, tipNumCurve, {0, 1});
  void Play() { playing_ = Show(); }
  bool IsPlaying() const { return playing_.Running(); }
  void OnDisabled() override { playing_.Stop(); }

 private:
  Routine Show() {
    for (auto* label : {tipText.Get(), tip[0].Get(), tip[1].Get(), tip[2].Get()}) label->Owner().scale = {};
    for (float time = 0; time < tipTextDuration; time += Clock::DeltaTime()) {
      // Alpha, height and size all follow this one value: at 0.5 the text is half faded, 50 units
      // up and 2.5 times its size. A duration of 0 skips the loop, so nothing is divided by it.
      float done = CurveAt(tipTextCurve, time / tipTextDuration);
      tipText->SetAlpha(1 - done);
      tipText->Owner().position = {0, done * tipTextFlowY, 0};
      tipText->Owner().scale = glm::vec3(done * tipTextEndScale);
      co_await NextFrame();
    }
    tipText->Owner().scale = {};
    for (auto number : tip) {
      for (float time = 0; time < tipTextDuration; time += Clock::DeltaTime()) {
        float left = 1 - CurveAt(tipNumCurve, std::min(time / tipNumDuration, 1.f));
        // With the default settings the number shrinks from 1 * 5 + 1 = 6 to 0 * 5 + 1 = 1.
        number->Owner().scale = glm::vec3(left * tipNumStartScale + 1);
        co_await NextFrame();
      }
      number->Owner().scale = {};
    }
  }
  Routine playing_;
};
COMPONENT(UIHaremGameTouchStartTip, Component);

// Fireflies are caught for points, wasps cost some and chase everything away. It can't be lost.
class UIHaremGameTouchPanel : public PalaceGamePanel {
 public:
  static constexpr int MAX_SCORE = 100, SHY_CLICK_TIMES = 5;
  SETTING(float, bubbleBornMinInterval, 3);
  SETTING(float, bubbleBornMaxInterval, 5);
  SETTING(int, redBubbleBProbability, 50);  // the chance of a wasp, in percent
  SETTING(int, bornRegionW, 400);
  SETTING(int, bornRegionH, 400);
  SETTING(float, blackBubblePuishDuration, 1);
  CHILD(UIHaremGameTouchStartTip, startTip);
  CHILD(Label, scoreLabel);
  CHILD(Label, comboTimesLabel);
  CHILD(SceneObject, field);
  TEMPLATE(UIHaremGameTouchBubble, redBubble);
  TEMPLATE(UIHaremGameTouchBubble, blackBubble);
  TEMPLATE(Label, scoreTip);

  void _OnOpen(const Args& args) override {
    PalaceGamePanel::_OnOpen(args);
    score_ = comboTimes_ = shyClickedTimes_ = 0;
    ShowScore();
    playing_ = Play();
  }
  void _OnResume() override {
    PalaceGamePanel::_OnResume();
    UIPanelManagerGlobal::StopClickEffect();
    constexpr float grey = 0.43f;
    DisplayModelManager::SetBgColor({grey, grey, grey});
  }
  void _OnPause() override {
    // Takes back what _OnResume did, in reverse order, because the background and the click effect
    // are shared with other panels.
    DisplayModelManager::SetBgColor({});
    UIPanelManagerGlobal::ResumeClickEffect();
    PalaceGamePanel::_OnPause();
  }
  void _OnClose() override {
    // Stopped before Clear, or else Play could put a new bubble into the emptied field.
    playing_.Stop();
    Clear();
    PalaceGamePanel::_OnClose();
  }
  void OnBubbleClicked(UIHaremGameTouchBubble* bubble) {
    // Win runs in playing_ too, so a running routine alone doesn't mean that touches still count.
    if (!playing_.Running() || score_ == MAX_SCORE) return;  // it is won already
    shyClickedTimes_ = 0;
    // 95 and 10 make 100, 5 and -10 make 0.
    score_ = std::clamp(score_ + bubble->score, 0, MAX_SCORE);
    comboTimes_ = bubble->score > 0 ? comboTimes_ + 1 : 0;
    ShowScore();
    // Reads the bubble's position and score, so it has to come before Clear.
    FlyToScore(*bubble);
    if (score_ == MAX_SCORE) {
      playing_ = Win();
    } else if (bubble->score < 0) {
      Clear();
      // Replaces whatever was left of the wait, so the field stays empty for this long.
      waits_ = blackBubblePuishDuration;
    }
  }
  // The guest laughs after SHY_CLICK_TIMES touches that hit the guest and no bubble.
  void OnShyPosClicked() {
    ++shyClickedTimes_;
    if (shyClickedTimes_ < SHY_CLICK_TIMES) return;
    shyClickedTimes_ = 0;
    Cheer();
  }

 private:
  Routine Play() {
    startTip->Play();
    co_await Until([this] { return !startTip->IsPlaying(); });
    constexpr float longestFrame = 0.04f;
    // Starting at 0 brings the first bubble right after the countdown. A frame counts for 0.04
    // seconds at most, so a stall of 2 seconds doesn't use up the wait. The loop has no end of its
    // own: Win or _OnClose ends it.
    for (waits_ = 0;; waits_ -= std::min(Clock::DeltaTime(), longestFrame)) {
      if (waits_ <= 0) BirthBubble();
      co_await NextFrame();
    }
  }
  static void Cheer() {
    if (auto& stage = DisplayModelManager::instance)
      stage->showModelCtrl->SetAnimaArray({{AniType::ChuSheng01, 0, true}, {AniType::DaiJi01, 4}});
  }
  Routine Win() {
    // Set before the pause, so closing the panel within these 0.8 seconds still leaves the game
    // played.
    isPlayed_ = true;
    Cheer();
    co_await Seconds(0.8f);
    CloseClick();
  }
  void BirthBubble() {
    // Despite its name, redBubbleBProbability is the share of blackBubble: at 0 each draw gives
    // redBubble, at 70 only about three in ten do.
    bool isRed = MUtils::GetRandomInt(1, 101) > redBubbleBProbability;
    auto* bubble = (isRed ? redBubble : blackBubble)->Owner().Clone(field);
    // Centres the range on the field: a size of 400 gives about -200 to 200.
    auto within = [](int size) { return static_cast<float>(MUtils::GetRandomInt(0, size) - size / 2); };
    bubble->position = {within(bornRegionW), within(bornRegionH), 0};
    bubble->SetActive(true);
    // A draw of 50 lies halfway between 3 and 5 and gives 4 seconds.
    waits_ = std::lerp(bubbleBornMinInterval, bubbleBornMaxInterval, static_cast<float>(MUtils::GetRandomInt(0, 101)) / 100);
  }
  void Clear() {
    for (auto& bubble : field->Children()) Destroy(bubble.get());
  }
  void ShowScore() {
    scoreLabel->SetText(Str(score_, '/', MAX_SCORE));
    comboTimesLabel->SetText(NorvikLocalization::Get("Palace_Combo", comboTimes_));
  }
  void FlyToScore(const UIHaremGameTouchBubble& bubble) {
    // A child of the panel and not of field, so that Clear leaves it flying.
    auto* tip = scoreTip->Owner().Clone(&Owner());
    auto* label = tip->Get<Label>();
    // A negative score brings its own minus, so only a positive one is given a sign.
    label->SetText(Str(bubble.score > 0 ? "[8cff5a]+" : "[ff6a4a]", bubble.score));
    tip->SetWorldPosition(bubble.Owner().WorldPosition());
    tip->SetActive(true);
    auto place = scoreLabel->Owner().position;
    TweenArray::Begin(tip, {{.go = tip, .duration = 0.7f, .desPos = place}, {.func = [tip] { Destroy(tip); }}});
  }
  int score_ = 0, comboTimes_ = 0, shyClickedTimes_ = 0;
  float waits_ = 0;  // seconds until the next bubble
  Routine playing_;
};
COMPONENT(UIHaremGameTouchPanel, PalaceGamePanel, OnBubbleClicked, OnShyPosClicked);
PANEL(UIHaremGameTouchPanel, UIPanelDefine::UIHaremGameTouchPanel);
