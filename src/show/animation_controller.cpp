/*
 * Plays a model's animations by kind and tells callers how many seconds they take. A kind becomes
 * a clip name, which goes to the model's Animation or, where there is none, to a BaseAnimation
 * below the same object. PlayClip and CrossFadeClip note their clip in curClip, which pausing and
 * resuming need later. A small component starts a clip after a delay, and a coroutine runs one on
 * real time by moving its time itself.
 */
#include "show/animation_controller.h"

#include "core/td_debug.h"
#include "engine/clock.h"
#include "engine/scene_object.h"
#include "show/baked_animation.h"

COMPONENT(AnimationController, Component, PauseAnimation, ResumeAnimation, Stop);
COMPONENT(AnimationDelayPlay, Component);

std::string ClipName(AniType aniID) { return std::string(EnumNames::NameOf(aniID)); }

Animation* AnimationController::myAnimation() {
  if (!ani) ani = Owner().GetBelow<Animation>();
  return ani;
}
// Reads ani without a check, so myAnimation() must have returned something first.
Animation::State* AnimationController::Find(AniType aniID) {
  auto name = ClipName(aniID);
  auto* clip = (*ani)[name];
  if (!clip) TDDebug::LogAnim(ani->Owner().name + " don't have animation clip: " + name);
  return clip;
}

// A model without clips of its own may have baked ones.
static BaseAnimation* Baked(const SceneObject& model) { return model.GetBelow<BaseAnimation>(); }
// Returns without when the model has no baked animation either, and 0 when its table lacks the
// name.
static float PlayBaked(const SceneObject& model, const std::string& name, bool needBlend, float without) {
  auto* baked = Baked(model);
  if (!baked) return without;
  baked->changeAnimation(name, 0, needBlend);
  return baked->AnimLength(name);
}

float AnimationController::PlayAni(AniType aniID, float speed) {
  if (!myAnimation()) return PlayBaked(Owner(), ClipName(aniID), false, 1);
  auto* clip = Find(aniID);
  if (!clip) return 0;
  PlayClip(*clip, speed);
  return clip->Length() / speed;
}
float AnimationController::CrossFadeAni(AniType aniID, float speed) {
  if (!myAnimation()) return PlayBaked(Owner(), ClipName(aniID), true, 1);
  auto* clip = Find(aniID);
  if (!clip) return 0;
  CrossFadeClip(*clip, speed);
  return clip->Length() / speed;
}
// A clip of 3 seconds with a playTime of 1.5 runs at speed 2. The caller gets playTime back even
// if no clip was played.
float AnimationController::PlayAniWithTime(AniType aniID, float playTime) {
  if (auto* clip = myAnimation() ? Find(aniID) : nullptr; clip && playTime > 0) PlayClip(*clip, clip->Length() / playTime);
  return playTime;
}
float AnimationController::PlayAniInTime(AniType aniID, float playTime) {
  auto* clip = myAnimation() ? Find(aniID) : nullptr;
  // The shorter time wins, so the clip isn't slowed down: one of 2 seconds takes 2 when playTime
  // is 3, and 1 when it is 1.
  return clip ? PlayAniWithTime(aniID, std::min(playTime, clip->Length())) : playTime;
}
bool AnimationController::HasAniABC(AniType aniID) { return HasAnim(ClipName(aniID) + 'a'); }
float AnimationController::PlayAniABC(AniType aniID, char addName) {
  if (!myAnimation()) return PlayBaked(Owner(), ClipName(aniID) + addName, false, 0);
  auto* clip = (*ani)[ClipName(aniID) + addName];
  if (!clip) return 0;
  PlayClip(*clip, 1);
  return clip->Length();
}

void AnimationController::PlayClip(Animation::State& clip, float speed) {
  curClip = clip.clip->name;
  clip.speed = speed;
  myAnimation()->Play(curClip);
}
void AnimationController::CrossFadeClip(Animation::State& clip, float speed) {
  curClip = clip.clip->name;
  clip.speed = speed;
  myAnimation()->CrossFade(curClip, speed * 0.5f);
}
Animation::State* AnimationController::CurClip() { return curClip.empty() || !myAnimation() ? nullptr : (*ani)[curClip]; }
void AnimationController::PauseAnimation() {
  if (auto* clip = CurClip()) {
    clip->enabled = false;
    clip->weight = 1;
  }
}
void AnimationController::ResumeAnimation() {
  if (auto* clip = CurClip()) {
    clip->enabled = true;
    clip->weight = 1;
  }
}
void AnimationController::Stop() {
  if (myAnimation()) ani->Stop();
  if (auto* baked = Baked(Owner())) baked->Frezz();
}
bool AnimationController::IsLoop() {
  if (myAnimation()) {
    auto* clip = (*ani)[ani->clip];
    return clip && clip->Loops();
  }
  auto* baked = Baked(Owner());
  return baked && baked->isLoop;
}
bool AnimationController::HasAnimCore() { return myAnimation() || Baked(Owner()); }
bool AnimationController::HasAnim(const std::string& clipName) {
  if (myAnimation()) return (*ani)[clipName];
  auto* baked = Baked(Owner());
  return baked && baked->HasAnimationData(clipName);
}

// The check comes before the subtraction: a delay of 0.03 seconds at 0.02 a step plays in the
// third step. Turning itself off keeps it from starting the clip again in the next one.
void AnimationDelayPlay::Step() {
  if (delayTime <= 0) {
    if (auto* animation = Owner().Get<Animation>()) animation->Play();
    SetEnabled(false);
  }
  delayTime -= Clock::DeltaTime();
}

Routine AnimationExtensions::Play(Handle<Animation> animation, std::string clipName, bool useTimeScale, VoidDelegate onComplete) {
  // Play is called within the condition, so with useTimeScale the clip has started by the time the
  // coroutine ends, without calling onComplete.
  if (!animation || !animation->Play(clipName) || useTimeScale) {
    if (useTimeScale || !onComplete) co_return;
    // A clip that can't be played still leads to the callback, one frame later.
    co_await NextFrame();
    onComplete();
    co_return;
  }
  auto* state = (*animation)[clipName];
  state->speed = 0;  // the loop below sets its time
  // The object may go while the coroutine waits, so the handle is tested before each round. A
  // looping clip leaves the loop only this way.
  for (double last = Clock::RealTime(), now = last; animation; last = now) {
    now = Clock::RealTime();
    state->time += static_cast<float>(now - last);
    bool over = state->time >= state->Length();
    if (over) state->time = state->Loops() ? 0 : state->Length();
    // If another clip has taken over, the model is left alone, but the time runs on and the loop
    // can still reach its end.
    if (animation->IsPlaying(clipName)) animation->Sample();
    if (over && !state->Loops()) break;
    co_await NextFrame();
  }
  if (animation) state->speed = 1;
  co_await NextFrame();
  if (onComplete) onComplete();
}
