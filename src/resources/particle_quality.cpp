/*
 * Adapts particle systems to the quality the player has chosen. A change of the settings only sets
 * the shared lowQuality flag; a ParticleQuality applies it when it is enabled, or when a manager
 * walks through the objects below it and restarts their effects.
 */
#include "resources/particle_quality.h"

#include "core/game_settings.h"
#include "engine/world/animation.h"

COMPONENT(ParticleQuality, Component, UpdateQuality);
COMPONENT(ParticleQualityManager, Component);

// The value serves only to run this registration during static initialization.
static const bool followsSettings = [] {
  GameSettingData::AtChange(
      [] { ParticleQualityManager::lowQuality = GameSettingData::gameGraphicsType == GameGraphicsType::LOW; });
  return true;
}();

void ParticleQuality::UpdateQuality() {
  if (!ps) {
    ps = Owner().Get<ParticleSystem>();
    if (!ps) return;
    // Saved once, before the first reduction. Later calls start from these values, so repeated
    // switching doesn't shrink the system further.
    defaultMaxParticles = ps->maxParticles;
    defaultEmissionRate = ps->rate;
  }
  bool isLow = ParticleQualityManager::lowQuality;
  ps->emits = !isLow || activeInLow;
  if (!isLow) {
    ps->maxParticles = defaultMaxParticles;
    SetFullEmission();
  } else if (activeInLow) {
    // The fraction is cut off, but one particle always remains: with 0.5, a maximum of 5 becomes
    // 2, and 1 stays 1.
    ps->maxParticles = std::max(1, static_cast<int>(static_cast<float>(defaultMaxParticles) * particlesAmountInLow));
    SetHalfEmission();
  }
}
void ParticleQuality::SetFullEmission() { ps->rate = defaultEmissionRate; }
void ParticleQuality::SetHalfEmission() {
  ps->rate = defaultEmissionRate > 0 ? std::max(defaultEmissionRate, 1.f) : defaultEmissionRate;
}

void ParticleQualityManager::OnCreate() {
  instance = this;
  showLowQuality = showHighQuality = false;
}
void ParticleQualityManager::Step() {
  // If both switches are set, low quality is applied first and high quality remains.
  if (showLowQuality) {
    showLowQuality = false;
    lowQuality = true;
    UpdateChildren(Owner(), true);
  }
  if (showHighQuality) {
    showHighQuality = false;
    lowQuality = false;
    UpdateChildren(Owner(), true);
  }
}
// Since canPlay is passed by value, a system that is hidden in low quality also keeps those below
// it stopped, but not its siblings.
void ParticleQualityManager::UpdateChildren(SceneObject& parent, bool canPlay) {
  if (auto* system = parent.Get<ParticleSystem>()) {
    system->Stop(false);
    system->Clear(false);
    if (auto* quality = parent.Get<ParticleQuality>()) {
      quality->UpdateQuality();
      if (lowQuality && !quality->activeInLow) canPlay = false;
    }
    if (canPlay) system->Play(false);
  }
  // Animations restart even where the particles stay stopped.
  if (auto* animation = parent.Get<Animation>()) animation->Play();
  if (auto* animator = parent.Get<Animator>()) animator->Play(animator->state);
  for (auto& child : parent.Children()) UpdateChildren(*child, canPlay);
}
