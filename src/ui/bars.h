#pragma once
#include "engine/ui/widgets.h"

// A sprite that is filled in part, by a value from 0 to 1.
class UISimpleSlider : public Component {
 public:
  OPTIONAL_CHILD(Sprite, foreground);  // without one: the sprite of this object
  SETTING(float, mValue, 1);
  SETTING(bool, isHorizontal, true);
  SETTING(bool, isInverted, false);
  float Value() const { return mValue; }
  void SetValue(float value) {
    mValue = value;
    ForceUpdate();
  }
  void ForceUpdate();
  void OnCreate() override { ForceUpdate(); }
};

// A bar that looks different when it is full.
class UISliderEx : public ProgressBar {
 public:
  SETTING(std::string, fullForegroundName, "bar_fill_green");
  void Step() override;

 private:
  std::string originForegroundName;
};

// How much of something there is: a level, "3/5", and a glint when it is full.
class SliderCtrl : public Component {
 public:
  CHILD(Label, slederText);
  CHILD(ProgressBar, waterRenderer);
  OPTIONAL_CHILD(SceneObject, glint);
  void SetSliderText(const std::string& text) { slederText->SetText(text); }
  void SetSlider(float max, float cur);
};

// The rage of a fighter: up to 120 in two layers, the second over the first. It grows and shrinks at a steady speed.
class SliderEffectCtrl : public Component {
 public:
  static constexpr int VALUE_MAX = 120, VALUE_MAX_CELL = 60, VALUE_PER_CELL = 10;
  static constexpr float CHANGE_SLIDER_SPEED = 40;  // units a second
  CHILD(Sprite, uiForeground);
  CHILD(Sprite, uiForegroundBg);    // the full first layer while the second fills; else the fighter's maximum
  OPTIONAL_CHILD(Sprite, uiThumb);  // marks the fighter's maximum
  void SetValue(int curMp, int maxMp, bool now);
  void SetCurShow(float value);
  void OnCreate() override;
  void Step() override;

 private:
  int unitWidthOfForeground = 0;  // of 10 points of rage
  glm::vec3 startPosOfThumb{0};
  float curValue = 0, curShowValue = 0;
  int maxShowValue = 0;
};
