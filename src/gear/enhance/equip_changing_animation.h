#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// Shows how raising a piece has changed its values: the difference appears beside each value and flies into it, and then the
// value counts up.
class EquipEnhanceAttributeChangingAnimation : public Component {
 public:
  static constexpr size_t count = 3;
  CHILDREN(Label, delta, count);
  SETTING(std::string, unit, "");  // stands behind the numbers
  SETTING(int, one, 1);            // with 100, a value of 150 is shown as 1.5
  SETTING(float, startingTime, 0.3f);
  SETTING(float, holdingTime, 0.5f);
  SETTING(float, movingTime, 1);
  SETTING(float, destScaleColorfyTime, 0.4f);  // for counting up
  SETTING(float, trailerTime, 0);              // a pause after that
  SETTING(bool, enableAttributeDeltaLabelMove, true);
  // The objects beside which the differences of the level and of two attributes appear, and the distance to them. Without an
  // object a difference appears where the template has put it.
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
  void ShowValue(const Lines& lines);          // shows the old values and the differences, without moving them
  void Play(Lines lines, VoidDelegate ended);  // `ended` is called when the values have counted up
  bool IsPlaying() const { return playing_.Running(); }
  bool IsChanging() const { return IsPlaying() && !isQuiet_; }  // until the values have counted up
  void Stop();                                                  // leaves what is shown as it is
  void HideDeltaLabels();
  void OnCreate() override { HideDeltaLabels(); }

 private:
  std::string Text(int value) const;
  Routine Show(Lines lines, VoidDelegate ended);
  void Place(const Lines& lines, float flown, float alpha);
  glm::vec3 StartOf(size_t line);
  std::array<std::optional<glm::vec3>, count> placed_;  // where the template has put the differences
  Routine playing_;
  bool isQuiet_ = false;  // only the pause at the end is left
};

// The same for one number of an artifact.
class UIArtifactAttributeChangingAnimation : public EquipEnhanceAttributeChangingAnimation {
 public:
  CHILD(Label, lblAtt1);
  void ShowValue(int value1, int delta1);
  void Play(int value1, int delta1, VoidDelegate endCallback);
};
