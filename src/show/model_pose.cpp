/*
 * Runs a shown model through a loop of actions with a stand after each, and turns models by drag.
 * StartModelPos() picks the loop and sets playTime to the length of the first clip; Step() counts
 * it down and calls PlayNext() at zero, which switches between action and stand through Play().
 * curAnimaIndex and isIdle decide what comes next. The drag classes add up movements in one angle.
 */
#include "show/model_pose.h"

#include "engine/clock.h"
#include "engine/scene_object.h"
#include "show/attachment_points.h"
#include "show/baked_animation.h"
#include "show/display_model_manager.h"

COMPONENT(ModelPose, Component, StopModelPos);
COMPONENT(DragRotate, Component, OnDrag);
COMPONENT(HeroModelRotate, DragRotate, OnDrag, Reset);

AnimationController* ModelPose::myAnimationConroller() { return Owner().GetOrAdd<AnimationController>(); }
void ModelPose::StartModelPos(char animationLoop) {
  static const std::vector<Entry> A{{AniType::ChuSheng01, 10.012f}, {AniType::ZhanDouDaiJi01, 10.003f}};
  static const std::vector<Entry> B{
      {AniType::ChuSheng01, 10.012f}, {AniType::ZhanDouDaiJi01, 10.003f}, {AniType::ShengLi01, 10.016f}};
  showPos = true;
  if (animationLoop != 'A' && animationLoop != 'B') return;
  animationLoopArray = animationLoop == 'A' ? &A : &B;
  isIdle = false;
  curAnimaIndex = 0;
  // A new model is entering already: wait for its end.
  auto* animation = myAnimationConroller()->myAnimation();
  auto name = ClipName(A[0].action);
  if (auto* clip = animation ? (*animation)[name] : nullptr)
    playTime = clip->Length();
  else if (auto* baked = Owner().GetBelow<BaseAnimation>())
    playTime = baked->AnimLength(name);
  else
    Log::Error(name + " is not found");
}
void ModelPose::Step() {
  if (!showPos || playTime <= 0) return;
  playTime -= Clock::DeltaTime();
  if (playTime <= 0) PlayNext();
}
void ModelPose::PlayNext() {
  if (!animationLoopArray) return;
  if (!isIdle) {
    isIdle = true;
    return Play(AniType::DaiJi01);
  }
  ++curAnimaIndex;
  // The first entry belongs to the start alone and isn't repeated: in loop B the index runs 0, 1,
  // 2, 1, 2, while in A it stays at 1.
  if (curAnimaIndex >= animationLoopArray->size()) curAnimaIndex = 1;
  isIdle = false;
  Play((*animationLoopArray)[curAnimaIndex].action);
}
void ModelPose::Play(AniType aniID) {
  playTime = myAnimationConroller()->PlayAni(aniID);
  // A stand lasts as long as the current entry says, not as long as its clip. Both callers have
  // checked that animationLoopArray isn't null.
  if (aniID == AniType::DaiJi01) playTime = (*animationLoopArray)[curAnimaIndex].idle;
}
void ModelPose::ShowPos(AniType anima) {
  if (!showPos || !animationLoopArray) return Log::Error("Model pose is not started");
  isIdle = false;
  Play(anima);
}

void DragRotate::OnDrag(glm::vec2 delta) { Turn(delta.x * dragRoateFactor); }
void DragRotate::Turn(float degrees) {
  curAngle += degrees;
  if (rotateObject) rotateObject->rotation = Upright(curAngle);
}
void HeroModelRotate::OnDrag(glm::vec2 delta) {
  // Looked up at the first drag that finds a manager, and then kept.
  if (!rotateObject && DisplayModelManager::instance) rotateObject = &DisplayModelManager::instance->showModelCtrl->Owner();
  Turn(-delta.x * dragRoateFactor);
}
