/*
 * Shows particle effects in the UI at a depth tied to a widget, and runs their delays, play times
 * and end callbacks. UIParticleEffect may be played before its effect exists: isPlay and playTime
 * note the request, Load clones an object or requests an asset, and both ways end in Place, which
 * catches up with that request. Step then counts the time down and ends in Stop. Drawing order
 * goes through ParticleLayerControl, which copies the widget's depth again in LateStep.
 */
#include "ui/particle_effects.h"

#include <limits>

#include "core/scene_helpers.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "engine/world/animation.h"
#include "engine/world/camera.h"
#include "ui/audio_mgr.h"

COMPONENT(ParticleLayerControl, Component);
COMPONENT(UIParticleEffect, Component, Load, Play, PlayLoop, Stop, Clear);
COMPONENT(UIParticleEffectList, Component, Init, Play, Stop, Clear);
COMPONENT(ParticleAdaption, Component);
COMPONENT(ParticleAnimation, Component);
COMPONENT(ParticleClip, Component);

void ParticleLayerControl::SetRenderQueue() {
  if (!dependRenderObj) return;
  auto* view = Owner().GetOrAdd<WorldView>();
  view->width = view->height = 0;  // it takes no room
  // A widget at depth 10 and a renderQueue of 1 give depth 11.
  view->depth = dependRenderObj->depth + renderQueue;
}

// The playTime of an effect that is to loop but hasn't been loaded yet.
static constexpr float untilStopped = std::numeric_limits<float>::infinity();

void UIParticleEffect::OnCreate() {
  if (uiEffect) uiEffect->SetActive(false);
  if (loadOnStart) Load();
  if (isDefaultPlay) Play(0.f);
}
void UIParticleEffect::Load() {
  if (loaded) return;
  // Set when loading begins, not when it ends, so that calls made while the asset is on its way
  // don't request it again.
  loaded = true;
  if (uiEffect) return Place(uiEffect->Clone(nullptr, true));
  if (uiEffectName.empty()) return Log::Error("UIParticleEffect: no effect at " + MUtils::GetTransformPath(&Owner()));
  auto take = Bound(this, &UIParticleEffect::TakeAsset);
  AssetBundleLoader::LoadEffectAsset(uiEffectName, [take](Ptr<const Asset> asset) { take(asset); });
}
void UIParticleEffect::TakeAsset(Ptr<const Asset> asset) {
  if (!asset) return Log::Error("loadAssetEffectBack effect:" + uiEffectName + " is Null,maby no assetbundle");
  Place(asset->Instantiate(nullptr, true));
}
void UIParticleEffect::Place(SceneObject* effect) {
  if (!effect) return;
  particleGO = effect;
  SetParent(effectParent ? effectParent.Get() : &Owner());
  if (!ignoreAdapter) MUtils::ScaleParticle(effect);
  UpdateLayerWidget();
  // An asset can arrive long after Play or Stop, so the current state decides. Step counts
  // playTime meanwhile: a play of 2 seconds whose asset takes 0.5 is seen for about 1.5.
  effect->SetActive(isPlay && !isPlayDelay);
  if (!isPlay || playTime != untilStopped) return;
  // A loop requested too early goes to PlayLoop again, now that particleGO exists. From then on
  // isPlay is false, so Step doesn't time it.
  isPlay = false;
  playTime = 0;
  PlayLoop();
}
// Before the effect exists the parent is only remembered, and Place passes it in here later. That
// is why Place sets particleGO first.
void UIParticleEffect::SetParent(SceneObject* parent) {
  if (!particleGO) {
    effectParent = parent;
    return;
  }
  if (particleGO->Parent() == parent) return;
  particleGO->SetParent(parent);
  particleGO->position = {};
  particleGO->scale = glm::vec3(1);
  MUtils::SetAllChildLayer(particleGO, parent->layer);
  if (rotateWithParent) particleGO->rotation = {1, 0, 0, 0};
}

void UIParticleEffect::SetLayerWidget(Widget* widget) {
  layerWidget = widget;
  UpdateLayerWidget();
}
void UIParticleEffect::UpdateLayerWidget() {
  if (!particleGO || !Owner().GetInParents<Panel>()) return;  // outside the UI the cameras draw it
  // Without a layerWidget the effect is drawn over the widget on which it stands.
  auto* under = layerWidget ? layerWidget.Get() : Owner().GetInParents<Widget>();
  // Controls deeper in the effect keep their own renderQueue, which preserves the order among its
  // parts; the root gets renderQue.
  for (auto* control : particleGO->AllBelow<ParticleLayerControl>()) control->dependRenderObj = under;
  auto* control = particleGO->GetOrAdd<ParticleLayerControl>();
  control->dependRenderObj = under;
  control->renderQueue = renderQue;
  control->SetRenderQueue();
}

void UIParticleEffect::Restart() {
  SetEffectVisable(true);
  if (particleGO) ParticleSystem::Restart(*particleGO);
}
void UIParticleEffect::Play(float delayTime) {
  isPlay = true;
  isPlayDelay = delayTime > 0;
  playDelayTime = delayTime;
  // Without a positive time the play lasts until Stop: taking a frame from the largest float
  // leaves it unchanged. It differs from untilStopped, so Place doesn't turn it into a loop.
  if (playTime <= 0) playTime = std::numeric_limits<float>::max();
  Load();
  if (!isPlayDelay) Restart();
  AudioMgr::PlaySound(audioID);
  UpdateLayerWidget();
}
void UIParticleEffect::Play(float time, CommonDefine::voidfunc endFunc, float delayTime) {
  playTime = time;
  playEndFunc = std::move(endFunc);
  Play(delayTime);
}
void UIParticleEffect::PlayLoop() {
  Load();
  if (!particleGO) {
    isPlay = true;
    playTime = untilStopped;
    return;
  }
  for (auto* system : particleGO->AllBelow<ParticleSystem>()) system->loop = true;
  Restart();
}
void UIParticleEffect::StopAnimation() { SetEffectVisable(false); }
void UIParticleEffect::Stop(bool callFunc) {
  StopAnimation();
  // The callback is copied, and isPlay cleared, before it runs, because it may call Play with
  // another function. A Stop while isPlay is false calls nothing.
  auto ended = isPlay && callFunc ? playEndFunc : nullptr;
  isPlay = isPlayDelay = false;
  if (destroyOnEnd) Clear();
  if (ended) ended();  // it may play again
}
void UIParticleEffect::Clear() {
  loaded = false;
  Destroy(particleGO.Get());
  particleGO = nullptr;
}
void UIParticleEffect::SetEffectVisable(bool visable) {
  if (particleGO) particleGO->SetActive(visable);
}
static bool EndsByItself(const SceneObject& effect) {
  auto systems = effect.AllBelow<ParticleSystem>();
  return !systems.empty() && std::ranges::none_of(systems, &ParticleSystem::loop);
}
void UIParticleEffect::OnDisabled() {
  // An effect that plays once is stopped here. Else it would begin anew each time its screen comes back.
  bool isOver = !isDefaultPlay && !isPlayDelay && !playEndFunc && particleGO && EndsByItself(*particleGO);
  if (stopWhenDisable || isOver) Stop(true);
}
void UIParticleEffect::Step() {
  if (isPlayDelay) {
    playDelayTime -= Clock::DeltaTime();
    if (playDelayTime > 0) return;
    // The frame that ends the delay also counts toward playTime, which was untouched until then:
    // Play(2, f, 0.5) calls f about 2.5 seconds later.
    isPlayDelay = false;
    Restart();
  }
  if (!isPlay) return;
  playTime -= Clock::DeltaTime();
  if (playTime <= 0) Stop(true);
}

void UIParticleEffectList::Init(int effectIndex) {
  for (auto& effect : effects) effect->SetActive(false);
  // The same index leaves the present copy as it is; only after Clear is it made anew.
  if (effectIndex == currentEffect) return;
  Clear();
  currentEffect = effectIndex;
  if (effectIndex < 0 || effectIndex >= std::ssize(effects)) return;
  particleGo = effects[effectIndex]->Clone(&Owner(), true);
  particleGo->position = {};
  particleGo->rotation = {1, 0, 0, 0};
  particleGo->scale = glm::vec3(1);
  auto* control = particleGo->GetOrAdd<ParticleLayerControl>();
  control->dependRenderObj = layerWidget ? layerWidget.Get() : Owner().GetInParents<Widget>();
  constexpr int amongOthers = 4, above = 100;
  control->renderQueue = effectIndex == amongOthers ? 0 : above;
  control->SetRenderQueue();
}
void UIParticleEffectList::Clear() {
  currentEffect = -1;
  Destroy(particleGo.Get());
  particleGo = nullptr;
}
void UIParticleEffectList::Play() {
  if (!particleGo) return;
  particleGo->SetActive(true);
  ParticleSystem::Restart(*particleGo);
}
void UIParticleEffectList::Stop() {
  if (particleGo) particleGo->SetActive(false);
}

void ParticleAdaption::OnStart() { MUtils::ScaleParticle(&Owner()); }

std::string ParticleClip::Find() {
  m_targetPanel_ = nullptr;
  auto* panel = Owner().Get<Panel>();
  if (!panel) return "Cann't find the right UIPanel";
  if (panel->clipWidth <= 0 || panel->clipHeight <= 0 || panel->softness <= 0) return "Don't need to clip";
  m_targetPanel_ = panel;
  return "";
}
// With the object at (100, 50), a clipCenter of zero and a clip size of 200 by 80, the result is
// (0, 10, 200, 90). Unless Find has succeeded it is all zeros.
glm::vec4 ParticleClip::CalcClipArea() const {
  if (!m_targetPanel_) return glm::vec4(0);
  auto middle = glm::vec2(Owner().WorldPosition()) + m_targetPanel_->clipCenter;
  auto half = glm::vec2(m_targetPanel_->clipWidth, m_targetPanel_->clipHeight) / 2.f;
  return {middle - half, middle + half};
}

void ParticleAnimation::Step() {
  // Only a nearly stopped clock needs help. Simulate then gets the unscaled time, as the scaled
  // one is close to zero.
  if (Clock::TimeScale() > 0.001f) return;
  for (auto* animator : Owner().AllBelow<Animator>()) animator->unscaledTime = true;
  if (auto* system = Owner().Get<ParticleSystem>()) system->Simulate(Clock::UnscaledDeltaTime());
}
