/*
 * Plays a sound and swings the object around the z axis, frame by frame, in a routine.
 */
#include "ui/stick_cup.h"

#include "engine/clock.h"
#include "engine/scene_object.h"
#include "ui/audio_mgr.h"

COMPONENT(StickCup, Component);

Routine StickCup::Shake() {
  constexpr float seconds = 1.2f, turns = 5, most = 0.35f;
  AudioMgr::PlaySound(AudioMgr::AUDIOID_DRAW_ROLLER);
  for (float time = 0; time < seconds; time += Clock::UnscaledDeltaTime()) {
    // In radians: at most 0.35 to either side, with five full swings in the 1.2 seconds.
    Owner().rotation = glm::angleAxis(most * std::sin(time / seconds * turns * glm::two_pi<float>()), glm::vec3(0, 0, 1));
    co_await NextFrame();
  }
  Owner().rotation = glm::quat(1, 0, 0, 0);
}
