#pragma once
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// A stone that glows for a time, or until it is touched again.
class UIRecruitRune : public Component {
 public:
  CHILD(Sprite, normal);
  CHILD(Sprite, select);
  bool selected = false;

  void BeSelected(bool state);
  void LightRune(float seconds);
  void OnClick();
  void OnEnabled() override { BeSelected(false); }
  void Step() override;

 private:
  float lightTime = 0;  // left; 0: it doesn't go out by itself
};

// The ring of runes around the place where heroes appear.
class UIRecruitRunes : public Component {
 public:
  CHILDREN(UIRecruitRune, runes, 12);
  CHILD(SceneObject, runeSelectEffect);  // lies over the rune that was touched last
  SETTING(float, radius, 172);

  void OnCreate() override;
  void RandomLightRunes();  // lights four of them
  Routine LightRunes();     // lights all, one after another
  void OnClickRune(UIRecruitRune* rune);
};
