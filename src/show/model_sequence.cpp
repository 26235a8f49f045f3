/*
 * Chooses the steps that a shown model plays and how long each lasts, and can grey a model out.
 * Advance() hands out the next step once the seconds passed to it have used up the last one; it
 * starts no clip itself, which is Play()'s part.
 */
#include "show/model_sequence.h"

#include "engine/world/particles.h"

const ModelAnimation* ModelSequence::Advance(float seconds, Animation& model) {
  if (steps.empty()) return nullptr;
  if (left_ > 0) {
    left_ -= seconds;
    return nullptr;
  }
  auto& step = steps[next_];
  ++next_;
  // An entrance isn't repeated: three steps with isOnce on the first run 0, 1, 2, 1, 2.
  if (next_ >= steps.size()) next_ = steps.size() > 1 && steps[0].isOnce ? 1 : 0;
  auto* clip = model[step.animtion];
  if (!clip) return nullptr;
  float length = clip->Length();
  // With an overlap of 0.3 a clip of 2 seconds lasts 1.7, and one of 0.2 keeps its length.
  left_ = step.time != 0 ? static_cast<float>(step.time) : length > overlap ? length - overlap : length;
  return &step;
}
float ModelSequence::BirthTime(Animation& model) const {
  auto* clip = !steps.empty() && steps[0].isOnce ? model[steps[0].animtion] : nullptr;
  return clip ? clip->Length() : 2.5f;
}
void ModelSequence::Play(Animation& model, const ModelAnimation& step) {
  auto* clip = model[step.animtion];
  if (!clip) return;
  clip->wrap = step.time == 0 ? Animation::Wrap::Once : Animation::Wrap::Loop;
  model.Play(step.animtion);
}

void ShowGrey(SceneObject& model, bool isGray) {
  for (auto* part : model.AllBelow<Visual>()) {
    part->sharedMaterial->isGray = isGray;
    if (dynamic_cast<ParticleSystem*>(part)) part->SetEnabled(!isGray);
  }
  for (auto* animation : model.AllBelow<Animation>())
    if (isGray) {
      animation->Play(ClipName(AniType::DaiJi01));
      animation->Stop();
    }
}
