#pragma once
#include "engine/component.h"
#include "engine/world/pose.h"

class Figure;

// Plays clips, one at a time, on the figure that is on its object or below it.
class Animation : public Component {
 public:
  SETTING(std::string, clip, "DaiJi01");  // the default clip
  SETTING(bool, playAutomatically, true);
  SETTING(std::vector<std::string>, clips, {});  // the clips that it can play; empty: all clips of figures

  enum class Wrap { Clip, Once, Loop };  // Clip: as the clip itself says
  struct State {
    const Clip* clip = nullptr;
    float time = 0, speed = 1, weight = 0;
    bool enabled = false;  // whether its time goes on
    Wrap wrap = Wrap::Clip;
    bool Loops() const { return wrap == Wrap::Clip ? clip->loops : wrap == Wrap::Loop; }
    float Length() const { return clip->length; }
  };
  State* operator[](std::string_view name);  // null: it can't play this clip; the State stays at its address

  bool Play(std::string_view name = {});  // without a name: the default clip; false: it can't play this clip
  bool CrossFade(std::string_view name, float seconds);
  void Stop();
  bool IsPlaying(std::string_view name = {}) const;
  void Sample();  // applies the pose of the present time at once
  void Advance(float seconds);

  void OnEnabled() override;
  void Step() override;

 private:
  std::vector<std::unique_ptr<State>> states_;
  State* current_ = nullptr;
  Pose from_;  // the pose with which a cross-fade begins
  float fade_ = 0, fadeLength_ = 0;
  Handle<Figure> figure_;
};

// Another way to move a figure. Its states have the names of clips, and each repeats until the next one is played.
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
