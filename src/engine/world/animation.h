#pragma once
#include "engine/component.h"
#include "engine/world/pose.h"

class Figure;

// Moves the figure in or below its object by clips, one at a time.
class Animation : public Component {
 public:
  SETTING(std::string, clip, "DaiJi01");  // the usual one
  SETTING(bool, playAutomatically, true);
  SETTING(std::vector<std::string>, clips, {});  // what it knows; none: all that figures can do

  enum class Wrap { Clip, Once, Loop };  // Clip: as the clip itself wants
  struct State {
    const Clip* clip = nullptr;
    float time = 0, speed = 1, weight = 0;
    bool enabled = false;  // its time moves on
    Wrap wrap = Wrap::Clip;
    bool Loops() const { return wrap == Wrap::Clip ? clip->loops : wrap == Wrap::Loop; }
    float Length() const { return clip->length; }
  };
  State* operator[](std::string_view name);  // null for a clip that it doesn't know; stays where it is

  bool Play(std::string_view name = {});  // the usual one without a name; false for a clip that it doesn't know
  bool CrossFade(std::string_view name, float seconds);
  void Stop();
  bool IsPlaying(std::string_view name = {}) const;
  void Sample();  // shows the pose of this moment at once
  void Advance(float seconds);

  void OnEnabled() override;
  void Step() override;

 private:
  std::vector<std::unique_ptr<State>> states_;
  State* current_ = nullptr;
  Pose from_;  // what a cross-fade leaves
  float fade_ = 0, fadeLength_ = 0;
  Handle<Figure> figure_;
};

// Moves a figure too, by states that are named like clips and come back after each end.
class Animator : public Component {
 public:
  SETTING(std::string, state, "DaiJi01");
  SETTING(float, speed, 1);
  bool unscaledTime = false;
  void Play(std::string_view name);
  float time = 0;
  void Step() override;

 private:
  Handle<Figure> figure_;
};
