/*
 * Moves, scales and fades the tips over the battlefield, with one class for each style of
 * movement. GetBehaviour picks the class for a BehaviorType and stores that type in it. Init then
 * binds the behaviour to its tip and resets the timer, so it has to run before the first Update.
 * Update applies the style for the current age of the tip. That age is tipTimer, which grows in
 * IsOver, and IsOver also ends the tip once its lifetime has passed.
 */
#include "battle/hud/tip_behaviors.h"

#include "battle/hud/battle_tips.h"
#include "engine/enum_names.h"
#include "engine/random.h"
#include "engine/world/animation.h"

// Undoes what an earlier run leaves behind: the elapsed time and the lowered alpha.
void BattleTipBehaviorBase::Init(BattleTip& tip) {
  tipCtrl = &tip;
  tipTimer = 0;
  tip.SetAlpha(1);
}
SceneObject& BattleTipBehaviorBase::Object() const { return tipCtrl->Owner(); }
// Adds deltaTime on every call, so an Update may call it only once; a second call would make the
// tip age twice as fast.
bool BattleTipBehaviorBase::IsOver(float deltaTime, float lifeTime) {
  tipTimer += deltaTime;
  bool isOver = tipTimer >= lifeTime;
  if (isOver) tipCtrl->FlowEnd();
  return isOver;
}

namespace {
// The text springs up, stays for a moment, then rises and fades.
class BattleTipBlowOutBehavior : public BattleTipBehaviorBase {
 public:
  void Init(BattleTip& tip) override {
    BattleTipBehaviorBase::Init(tip);
    step_ = 0;
    Object().scale = glm::vec3(sizeSeq[0]);
  }
  void Update(float deltaTime) override {
    constexpr float lifeTime = 1, fadeoutStartTime = 0.5f, speedChangeTime = 0.66f, speed = 30;
    if (IsOver(deltaTime, lifeTime)) return;
    if (tipTimer > speedChangeTime) Object().position.y += speed * tipCtrl->sizeScale * deltaTime;
    // Takes at most one step per update: 1.4, then 2 after 0.033 s, 1.2 after 0.066 s and 1 after
    // 0.1 s. sizeSeq has one entry more than timeSeq, so the index is still valid after the
    // increment.
    if (step_ < timeSeq.size() && tipTimer > timeSeq[step_]) Object().scale = glm::vec3(sizeSeq[++step_]);
    // Falls from 1 at 0.5 s through 0.5 at 0.75 s to 0 at the end of the lifetime.
    if (tipTimer >= fadeoutStartTime) tipCtrl->SetAlpha(1 - 2 * (tipTimer - fadeoutStartTime));
  }

 private:
  static constexpr std::array sizeSeq = {1.4f, 2.f, 1.2f, 1.f};
  static constexpr std::array timeSeq = {0.033f, 0.066f, 0.1f};
  size_t step_ = 0;
};

// The text grows and shrinks while it rises.
class BattleTipBreatheBehavior : public BattleTipBehaviorBase {
 public:
  void Init(BattleTip& tip) override {
    BattleTipBehaviorBase::Init(tip);
    Object().scale = glm::vec3(small);
  }
  void Update(float deltaTime) override {
    constexpr float lifeTime = 0.7f, fadeoutStartTime = 0.4f, speedChangeTime = 0.5f, slow = 150, fast = 240;
    constexpr float large = 1.4f, enlarging = 0.1f, shrinkStartTime = 0.3f, shrinkEndTime = 0.4f;
    if (IsOver(deltaTime, lifeTime)) return;
    // Rises about 75 units in the first 0.5 s and about 48 in the last 0.2 s.
    Object().position.y += (tipTimer > speedChangeTime ? fast : slow) * deltaTime;
    // Halfway, at 0.05 s, the scale is 1.1.
    if (tipTimer <= enlarging) Object().scale = glm::vec3(glm::mix(small, large, tipTimer / enlarging));
    if (tipTimer > shrinkStartTime && tipTimer <= shrinkEndTime)
      Object().scale = glm::vec3(glm::mix(large, 1.f, (tipTimer - shrinkStartTime) / (shrinkEndTime - shrinkStartTime)));
    if (tipTimer >= fadeoutStartTime) tipCtrl->SetAlpha(1 - (tipTimer - fadeoutStartTime) / (lifeTime - fadeoutStartTime));
  }

 private:
  static constexpr float small = 0.8f;
};

// Rises evenly and fades during the second half of its second. It has no Init of its own, so the
// scale stays as the tip had it.
class BattleTipComboBehavior : public BattleTipBehaviorBase {
 public:
  void Update(float deltaTime) override {
    constexpr float SPEED = 100, LIFE_TIME = 1, FADEOUT_START_TIME = 0.5f;
    if (IsOver(deltaTime, LIFE_TIME)) return;
    Object().position.y += SPEED * deltaTime;
    if (tipTimer >= FADEOUT_START_TIME) tipCtrl->SetAlpha(1 - 2 * (tipTimer - FADEOUT_START_TIME));
  }
};

// The text appears tilted, in one of four ways.
class BattleTipDeadWordBehavior : public BattleTipBehaviorBase {
 public:
  void Init(BattleTip& tip) override {
    BattleTipBehaviorBase::Init(tip);
    step_ = 0;
    // A turn around the z axis and the shift that goes with it. The steeper tilts move further
    // sideways and less upwards.
    struct Tilt {
      float degrees, x, y;
    };
    constexpr Tilt tilts[] = {{30, -15, 6}, {15, -8, 9}, {-15, 8, 9}, {-30, 15, 6}};
    auto& tilt = tilts[Random::Seen().Whole(0, 4)];
    Object().scale = glm::vec3(0);
    Object().rotation = glm::angleAxis(glm::radians(tilt.degrees), glm::vec3(0, 0, 1));
    Object().position += glm::vec3(tilt.x, tilt.y, 0);
  }
  void Update(float deltaTime) override {
    constexpr std::array sizeSeq = {0.4f, 0.8f, 1.2f, 1.f};
    constexpr float lifeTime = 1;
    // The first four updates show one size each, counted in frames and not in time. They return
    // before IsOver, so the lifetime of one second starts after them.
    if (step_ < sizeSeq.size()) {
      Object().scale = glm::vec3(sizeSeq[step_++]);
      return;
    }
    // The cosine only falls to about 0.54 within one second, so the word is still visible when it
    // ends.
    tipCtrl->SetAlpha(std::cos(tipTimer));
    IsOver(deltaTime, lifeTime);
  }

 private:
  size_t step_ = 0;
};

class BattleTipAnimationBehavior : public BattleTipBehaviorBase {
 public:
  void Init(BattleTip& tip) override {
    BattleTipBehaviorBase::Init(tip);
    Object().scale = glm::vec3(1);
    auto* animation = Object().Get<Animation>();
    // The clip has the name of the enumerator, so `type` must be set before Init. Without an
    // Animation or a matching clip the tip just stands for one second.
    auto clip = EnumNames::NameOf(type);
    auto* state = animation ? (*animation)[clip] : nullptr;
    lifeTime_ = state ? state->Length() : 1;
    if (state) animation->Play(clip);
  }
  void Update(float deltaTime) override { IsOver(deltaTime, lifeTime_); }

 private:
  float lifeTime_ = 1;
};
}  // namespace

std::unique_ptr<BattleTipBehaviorBase> BattleTipBehaviorMgr::GetBehaviour(BehaviorType flowType) {
  using enum BehaviorType;
  std::unique_ptr<BattleTipBehaviorBase> made;
  switch (flowType) {
    case None:
      return nullptr;
    case BlowOut:
      made = std::make_unique<BattleTipBlowOutBehavior>();
      break;
    case Combo:
      made = std::make_unique<BattleTipComboBehavior>();
      break;
    case DeadWord:
      made = std::make_unique<BattleTipDeadWordBehavior>();
      break;
    case pugong:
    case baoji:
    case jiaxue:
    case Animation_3:
    case Animation_4:
      made = std::make_unique<BattleTipAnimationBehavior>();
      break;
    // Breathe arrives here, as does any value without a case of its own.
    default:
      made = std::make_unique<BattleTipBreatheBehavior>();
  }
  made->type = flowType;
  return made;
}
