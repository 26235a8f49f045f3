/*
 * Runs and paints a cloud of short-lived pictures. Step and Simulate both feed seconds into
 * Advance, which first moves and removes the particles that exist and then, while the system
 * plays, has Emit add new ones. Draw turns the list into stamps or turned quads. Stop leaves the
 * list alone, so a stopped system still lets its particles live out their time, while Clear
 * empties the list and leaves the clock running.
 */
#include "engine/world/particles.h"

#include <algorithm>

#include "engine/clock.h"
#include "engine/random.h"
#include "engine/ui/canvas.h"
#include "engine/ui/skin.h"
#include "engine/world/particle_art.h"
#include "engine/world/places.h"

COMPONENT(ParticleSystem, Visual);

namespace {
using Tone::Mix;
// An empty list gives 0. One value, or two equal ones, is returned without using up a random
// number.
float Draw(const std::vector<float>& range) {
  if (range.empty()) return 0;
  return range.size() < 2 || range[0] == range[1] ? range[0] : Random::Seen().Fraction(range[0], range[1]);
}
float Mix(float a, float b, float share) { return a + (b - a) * share; }
// The value that a list has at this share of a particle's life. The list's values are spread evenly over the life.
template <class T>
T Along(const std::vector<T>& list, float share) {
  if (list.empty()) return T{};
  float at = share * static_cast<float>(list.size() - 1);
  // With three values and a share of 0.75, `at` is 1.5, so values 1 and 2 are mixed half and half.
  // Both indexes are held at the last value, which also makes a list of one value work.
  auto before = std::min(static_cast<size_t>(at), list.size() - 1), after = std::min(before + 1, list.size() - 1);
  return Mix(list[before], list[after], at - static_cast<float>(before));
}
template <class F>
void Each(ParticleSystem& self, bool withChildren, F&& run) {
  if (!withChildren) return run(self);
  for (auto* system : self.Owner().AllBelow<ParticleSystem>()) run(*system);
}
}  // namespace

void ParticleSystem::Play(bool withChildren) {
  Each(*this, withChildren, [](auto& system) {
    // A system that already plays keeps its clock. Restart therefore has to stop it first.
    if (system.playing_) return;
    system.playing_ = true;
    // The clock starts below 0 by the delay, and Advance brings out nothing until it has reached
    // 0.
    system.time_ = -system.startDelay;
    system.owed_ = 0;
  });
}
void ParticleSystem::Stop(bool withChildren) {
  Each(*this, withChildren, [](auto& system) { system.playing_ = false; });
}
void ParticleSystem::Clear(bool withChildren) {
  Each(*this, withChildren, [](auto& system) { system.all_.clear(); });
}
void ParticleSystem::Restart(SceneObject& root) {
  for (auto* system : root.AllBelow<ParticleSystem>()) {
    system->Stop(false);
    system->Clear(false);
    system->Play(false);
  }
}
void ParticleSystem::Simulate(float seconds) {
  Each(*this, true, [seconds](auto& system) { system.Advance(seconds); });
}
void ParticleSystem::OnEnabled() {
  Visual::OnEnabled();
  if (playOnAwake) Play(false);
}
void ParticleSystem::OnDisabled() {
  Visual::OnDisabled();
  Stop(false);
  Clear(false);
}
void ParticleSystem::Step() {
  if (Clock::DeltaTime() > 0) Advance(Clock::DeltaTime());
}

void ParticleSystem::Emit() {
  if (std::ssize(all_) >= maxParticles) return;
  auto& chance = Random::Seen();
  Particle one{};
  auto around = chance.InCircle() * radius;
  // The square root spreads the directions evenly over the cone; without it they would crowd
  // around its axis. A draw of 0.25 gives half of `spread`.
  float off = glm::radians(spread * std::sqrt(chance.Fraction(0, 1))), turned = chance.Fraction(0, glm::two_pi<float>());
  if (onGround) {
    one.at = {around.x, 0, around.y};
    one.way = {std::cos(turned), 0, std::sin(turned)};
  } else {
    one.at = ahead ? glm::vec3(around, 0) : glm::vec3(around.x, 0, around.y);
    one.way = {std::sin(off) * std::cos(turned), std::cos(off), std::sin(off) * std::sin(turned)};
    if (ahead) std::swap(one.way.y, one.way.z);
  }
  one.way *= ::Draw(speed);
  one.size = glm::vec2(::Draw(startSize) * startSizeMultiplier);
  // Draw divides by the life, so it must stay above 0.
  one.life = std::max(0.01f, ::Draw(life));
  one.angle = ::Draw(turn);
  one.spin = spin * chance.Fraction(-1, 1);
  // The particle is turned into world terms once, at its birth, and Draw then uses the identity
  // matrix. The direction goes through the 3x3 part only, so that the object's position is not
  // added to it.
  if (inWorld) {
    auto toWorld = Owner().WorldMatrix();
    one.at = glm::vec3(toWorld * glm::vec4(one.at, 1));
    one.way = glm::mat3(toWorld) * one.way;
    one.size *= glm::length(glm::vec3(toWorld[0]));
  }
  all_.push_back(one);
}

void ParticleSystem::Advance(float seconds) {
  for (auto& one : all_) {
    one.age += seconds;
    one.way.y -= gravity * seconds;
    // The power makes the loss independent of the step's length: with a drag of 0.75, one second
    // leaves 0.25 of the speed, and two half seconds leave 0.5 of 0.5.
    if (drag > 0) one.way *= std::pow(std::max(0.f, 1 - drag), seconds);
    one.at += one.way * seconds;
    one.angle += one.spin * seconds;
  }
  // The dead go before new ones come, which makes room under maxParticles.
  std::erase_if(all_, [](auto& one) { return one.age >= one.life; });
  if (!playing_) return;
  float before = time_;
  time_ += seconds;
  if (time_ < 0) return;
  if (!emits) {
    playing_ = loop || time_ < duration;
    return;
  }
  bool begins = before <= 0;
  if (time_ >= duration && duration > 0) {
    if (loop) {
      // What goes beyond the round is kept: 1.2 seconds in a round of 1 become 0.2. A step that
      // spans several rounds gives one burst.
      time_ = std::fmod(time_, duration);
      begins = true;
    } else
      playing_ = false;
  }
  if (begins)
    for (int i = 0; i < burst; ++i) Emit();
  // Parts of a particle are carried over: a rate of 10 over 0.25 seconds owes 2.5, so two come now
  // and 0.5 waits. When the list is full, Emit adds nothing but the debt still shrinks, so no
  // backlog builds up.
  for (owed_ += rate * seconds; owed_ >= 1; --owed_) Emit();
}

void ParticleSystem::Draw(Canvas& canvas, const View& view) {
  if (all_.empty()) return;
  if (colorNames_ != colors) {
    colorNames_ = colors;
    colors_.clear();
    for (auto& color : colors) colors_.push_back(ParseColor(color));
  }
  auto toWorld = inWorld ? glm::mat4(1) : Owner().WorldMatrix();
  float units = glm::length(glm::vec3(toWorld[0]));
  float perUnit = canvas.PixelsPerUnit();
  Places places(Owner(), view);
  for (auto& one : all_) {
    float share = one.age / one.life;
    auto at = glm::vec3(toWorld * glm::vec4(one.at, 1));
    auto place = places.Find(at);
    auto size = one.size * (units * Along(sizes, share) * place.scale);
    auto color = Along(colors_, share) * sharedMaterial->color;
    // Sizes are rounded, so that few pictures have to be drawn.
    int pixels = static_cast<int>(std::lround(std::max(size.x, size.y) * perUnit));
    // Above 24 pixels, sizes go up to the next multiple of 4: 25 becomes 28.
    if (pixels > 24) pixels = (pixels + 3) / 4 * 4;
    if (pixels < 1 || color.a <= 0) continue;
    auto bitmap = ParticleArt(picture, std::min(pixels, 400));
    if (flat) size.y *= std::max(view.lift, 0.16f);
    if (one.angle == 0 && stretch == 0 && size.x == size.y && pixels <= 400) {
      canvas.Stamp(place.at, bitmap, glm::vec2(pixels) / 2.f, color, glows);
      continue;
    }
    float angle = glm::radians(one.angle);
    if (stretch != 0) {  // it points where it flies
      auto way = glm::mat3(toWorld) * one.way;
      // The direction on the screen comes from a second point, one unit further along the flight.
      // If both fall together, as in a flight straight at the viewer, the particle's own angle
      // stays.
      auto next = glm::length(way) > 0 ? places.Find(at + glm::normalize(way)).at - place.at : glm::vec2(0);
      if (glm::length(next) > 1e-4f) angle = std::atan2(next.x, next.y);
      size.y *= (1 + stretch);
    }
    glm::vec2 right = glm::vec2(std::cos(angle), -std::sin(angle)) * size.x / 2.f;
    glm::vec2 up = glm::vec2(std::sin(angle), std::cos(angle)) * size.y / 2.f;
    canvas.Shape({{{place.at - right + up, {0, 0}, color},
                   {place.at + right + up, {1, 0}, color},
                   {place.at + right - up, {1, 1}, color},
                   {place.at - right - up, {0, 1}, color}}},
                 bitmap, glows);
  }
}
