/*
 * Runs two UI animations from their Step methods. PartsAnimationCtrl moves or scales its object to
 * its resting state along a curve, and begins anew on a click. BeastActiveAnimation is a state
 * machine: Play arms it, Step adds time and acts on the current stage, and ChangeStatus enters the
 * next with the timer at zero, until the end callback runs.
 */
#include "ui/parts_animation.h"

#include "core/curve.h"
#include "engine/clock.h"

COMPONENT(PartsAnimationMountCtrl, Component, OnClick);
COMPONENT(PartsAnimationCtrl, Component, ResetAnimation);
COMPONENT(BeastActiveAnimation, Component);

float StagedTime() {
  constexpr float most = 0.04f;  // a slow frame doesn't skip a stage
  return std::min(Clock::DeltaTime(), most);
}

void PartsAnimationMountCtrl::OnClick() {
  // Iterates over a copy, since a callback may change the list while the loop runs.
  for (auto& clicked : std::vector(onClick)) clicked();
}

void PartsAnimationCtrl::OnStart() {
  // Read before the first Show moves the object, so that replays are offset from the resting place
  // and not from wherever the object is.
  place_ = Owner().position;
  isStarted_ = true;
  if (clickObject) PartsAnimationMountCtrl::Get(*clickObject).onClick.push_back(Bound(this, &PartsAnimationCtrl::ResetAnimation));
  ResetAnimation();
}
void PartsAnimationCtrl::ResetAnimation() {
  if (!isStarted_) return;  // OnStart begins the first one
  playOver_ = false;
  timer_ = 0;
  Show(0);
}
void PartsAnimationCtrl::Show(float progress) {
  using enum PartsAnimationMode;
  // With a partsAnimationDValue of 40 and progress 0.25 the object is 30 from its place. When
  // scaling, 0.5 gives 0.375 + 0.25 = 0.625, and progress 1 gives scale 1.
  float away = partsAnimationDValue * (1 - progress);
  if (partsAnimationMode == ScaleAnimation)
    Owner().scale = glm::vec3(away + progress);
  else if (partsAnimationMode == YAxisAnimation)
    Owner().position.y = place_.y + away;
  else
    Owner().position.x = place_.x + away;
}
void PartsAnimationCtrl::Step() {
  if (playOver_) return;
  timer_ += StagedTime();
  // A partsAnimationTime of zero gives a share of 1 at once, without a division.
  float share = timer_ < partsAnimationTime ? timer_ / partsAnimationTime : 1;
  Show(CurveAt(partsAnimationCurve, share));
  playOver_ = timer_ > partsAnimationTime;
}

void BeastActiveAnimation::Play(VoidDelegate playEndCallback) {
  timer_ = 0;
  myStatus_ = EmMyStatus::Prepaire;
  SetEnabled(true);
  newTexutre->SetAlpha(0);
  onAnimatinPlayFinished_ = std::move(playEndCallback);
  isSoulShowEffectPlayed_ = {};
}
void BeastActiveAnimation::Play(VoidDelegate playEndCallback, Widget* curTex, Widget* newTex) {
  curTexutre = curTex;
  newTexutre = newTex;
  Play(std::move(playEndCallback));
}
void BeastActiveAnimation::ChangeStatus(EmMyStatus to) {
  myStatus_ = to;
  timer_ = 0;
  if (to != EmMyStatus::HideSouls) return;
  for (auto& soul : soulArray) soul->SetActive(false);
  for (auto& line : lineArray) line->SetActive(false);
  visiableSoulCount_ = 0;
}
void BeastActiveAnimation::RevealSouls() {
  if (visiableSoulCount_ == soulArray.size()) return ChangeStatus(EmMyStatus::ShowSoulLine);
  auto& isPlayed = isSoulShowEffectPlayed_[visiableSoulCount_];
  // The effect runs ahead of its soul: with 0.5 seconds per soul and an advance of 0.2 it starts
  // at 0.3. isPlayed keeps later frames from starting it again.
  if (!isPlayed && timer_ >= eachSoulShowTime - soulEffectAdvanceTime) {
    isPlayed = true;
    soulShowEffect[visiableSoulCount_]->Play();
  }
  if (timer_ < eachSoulShowTime) return;
  soulArray[visiableSoulCount_]->SetActive(true);
  ++visiableSoulCount_;
  timer_ = 0;
}
void BeastActiveAnimation::Step() {
  using enum EmMyStatus;
  timer_ += StagedTime();
  switch (myStatus_) {
    case None:
      return;
    case Prepaire:
      if (timer_ >= prepaireTime) ChangeStatus(HideSouls);
      return;
    case HideSouls:
      if (timer_ >= hideSoulTime) ChangeStatus(HideCurTexture);
      return;
    case HideCurTexture:
      curTexutre->SetAlpha(std::max(1 - timer_ / curTextureHideTime, 0.f));
      if (timer_ >= curTextureHideTime) ChangeStatus(ShowSouls);
      return;
    case ShowSouls:
      return RevealSouls();
    case ShowSoulLine:
      if (timer_ < soulLineShowTime) return;
      for (auto& line : lineArray) line->SetActive(true);
      return ChangeStatus(ShowBeastActiveEffect);
    case ShowBeastActiveEffect:
      if (timer_ < beastEffectShowTime) return;
      beastShowEffect->Play();
      return ChangeStatus(ShowNewTexture);
    case ShowNewTexture:
      if (timer_ < newTextureShowTime) return;
      newTexutre->SetAlpha(1);
      return ChangeStatus(End);
    case End:
      if (timer_ < endTime) return;
      // The state is reset and the component disabled before the callback, so that a Play called
      // from there isn't undone.
      ChangeStatus(None);
      SetEnabled(false);
      if (onAnimatinPlayFinished_) onAnimatinPlayFinished_();
  }
}
