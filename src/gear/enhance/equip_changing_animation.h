#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// What raising a piece has done: beside each value that has changed appears by how much, flies into it, and the value counts up.
class EquipEnhanceAttributeChangingAnimation : public Component {
 public:
  static constexpr size_t count = 3;
  CHILDREN(Label, delta, count);
  SETTING(std::string, unit, "");  // stands behind the numbers
  SETTING(int, one, 1);            // with 100, a value of 150 is shown as 1.5
  SETTING(float, startingTime, 0.3f);
  SETTING(float, holdingTime, 0.5f);
  SETTING(float, movingTime, 1);
  SETTING(float, destScaleColorfyTime, 0.4f);  // for counting
  SETTING(float, trailerTime, 0);              // of quiet after that
  SETTING(bool, enableAttributeDeltaLabelMove, true);
  // Beside which the changes of the level and of two attributes appear, and how far; else where the template has put them.
  OPTIONAL_CHILD(SceneObject, LvDeltaAnchor);
  OPTIONAL_CHILD(SceneObject, Att1DeltaAnchor);
  OPTIONAL_CHILD(SceneObject, Att2DeltaAnchor);
  SETTING(int, LvDeltaAnchorValue, 0);
  SETTING(int, Att1DeltaAnchorValue, 0);
  SETTING(int, Att2DeltaAnchorValue, 0);

  struct Line {
    Handle<Label> label;
    int value = 0, by = 0;
    std::string before;  // stands in front of the number
  };
  using Lines = std::array<Line, count>;
  void ShowValue(const Lines& lines);          // as they were, without going on
  void Play(Lines lines, VoidDelegate ended);  // called when the values are the new ones
  bool IsPlaying() const { return playing_.Running(); }
  bool IsChanging() const { return IsPlaying() && !isQuiet_; }  // until then
  void Stop();                                                  // what is seen stays as it is then
  void HideDeltaLabels();
  void OnCreate() override { HideDeltaLabels(); }

 private:
  std::string Text(int value) const;
  Routine Show(Lines lines, VoidDelegate ended);
  void Place(const Lines& lines, float flown, float alpha);
  glm::vec3 StartOf(size_t line);
  std::array<std::optional<glm::vec3>, count> placed_;  // there
  Routine playing_;
  bool isQuiet_ = false;  // only the trailer is left
};

// The same for one number of an artifact.
class UIArtifactAttributeChangingAnimation : public EquipEnhanceAttributeChangingAnimation {
 public:
  CHILD(Label, lblAtt1);
  void ShowValue(int value1, int delta1);
  void Play(int value1, int delta1, VoidDelegate endCallback);
};
