/*
 * Moves a figure by writing poses from clips into it. Animation makes a State for a clip when it
 * is first asked for, and current_ points to the one that plays; Step advances its time and Sample
 * writes the resulting pose. Animator does the same with just a clip name and a time, looks the
 * clip up again in each step and always repeats it.
 */
#include "engine/world/animation.h"

#include <algorithm>

#include "engine/clock.h"
#include "engine/world/figure.h"

COMPONENT(Animation, Component, Stop);
COMPONENT(Animator, Component);

Animation::State* Animation::operator[](std::string_view name) {
  for (auto& state : states_)
    if (state->clip->name == name) return state.get();
  // The figure comes before the search because archers have clips of their own under the same
  // names.
  if (!figure_) figure_ = Owner().GetBelow<Figure>();
  bool isKnown = clips.empty() || std::ranges::find(clips, name) != clips.end();
  auto* found = isKnown ? Clip::Find(name, figure_ && figure_->IsArcher()) : nullptr;
  if (!found) return nullptr;
  // Each State has its own allocation, so current_ and pointers that callers hold stay valid when
  // the vector grows.
  return states_.emplace_back(std::make_unique<State>(State{found})).get();
}

bool Animation::Play(std::string_view name) {
  auto* state = (*this)[name.empty() ? clip : name];
  if (!state) return false;
  for (auto& other : states_) {
    other->enabled = false;
    other->weight = 0;
  }
  current_ = state;
  state->time = 0;
  state->enabled = true;
  state->weight = 1;
  // Ends a running fade; CrossFade therefore sets its own only after Play.
  fade_ = 0;
  Sample();
  return true;
}
bool Animation::CrossFade(std::string_view name, float seconds) {
  if (!figure_) figure_ = Owner().GetBelow<Figure>();
  // Taken before Play, which overwrites the figure's pose.
  auto before = figure_ ? figure_->pose : Pose{};
  if (!Play(name)) return false;
  from_ = before;
  fade_ = fadeLength_ = seconds;
  Sample();
  return true;
}
void Animation::Stop() {
  for (auto& state : states_) {
    state->enabled = false;
    state->weight = 0;
    state->time = 0;
  }
  current_ = nullptr;
}
bool Animation::IsPlaying(std::string_view name) const {
  return current_ && current_->enabled && (name.empty() || current_->clip->name == name);
}

void Animation::Sample() {
  if (!figure_) figure_ = Owner().GetBelow<Figure>();
  if (!figure_ || !current_) return;
  auto pose = current_->clip->At(current_->time);
  // The share falls from 1 to 0. The test also avoids a division by zero when a fade lasts 0
  // seconds.
  figure_->pose = fade_ > 0 ? Mix(pose, from_, fade_ / fadeLength_) : pose;
}
void Animation::Advance(float seconds) {
  if (!IsPlaying()) return;
  auto& now = *current_;
  now.time += seconds * now.speed;
  fade_ = std::max(0.f, fade_ - seconds);
  if (now.time >= now.Length()) {
    if (now.Loops())
      now.time = std::fmod(now.time, now.Length());
    else {
      now.time = now.Length();
      now.enabled = false;
    }  // keeps the last pose
  }
  Sample();
}
void Animation::OnEnabled() {
  if (playAutomatically) Play();
}
void Animation::Step() { Advance(Clock::DeltaTime()); }

void Animator::Play(std::string_view name) {
  state = name;
  time = 0;
}
void Animator::Step() {
  if (!figure_) figure_ = Owner().GetBelow<Figure>();
  auto* clip = Clip::Find(state);
  if (!figure_ || !clip) return;
  // In a clip of 1.8 seconds, 1.75 plus 0.1 becomes 0.05.
  time = std::fmod(time + speed * (unscaledTime ? Clock::UnscaledDeltaTime() : Clock::DeltaTime()), clip->length);
  figure_->pose = clip->At(time);
}
