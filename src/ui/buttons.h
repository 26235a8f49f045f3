#pragma once
#include "engine/ui/widgets.h"

// The game's button. What it says and shows while it is disabled may differ, and taps that follow too fast don't count.
class UIButton3 : public Button {
 public:
  SETTING(std::string, normalSprite, "");  // none: it keeps its own, grey while it is disabled
  SETTING(std::string, disabledSprite, "");
  SETTING(std::string, normalText, "");  // keys of texts; likewise
  SETTING(std::string, disabledText, "");
  SETTING(float, clickGap, 0);  // seconds until the next tap counts
  OPTIONAL_CHILD(SceneObject, showInNormal);

  bool isEnabled() const { return interactable; }
  void SetState(bool normal);
  void BeNormal() { SetState(true); }
  void BeDisabled() { SetState(false); }
  void OnClick();
  void OnLocalize() { SetState(interactable); }

 private:
  double nextClick_ = 0;
};

// One of two looks.
class UIButtonOnOff : public Component {
 public:
  CHILD(SceneObject, goOn);
  CHILD(SceneObject, goOff);
  void Switch(bool on);
};
// A star that is lit or not.
class StarCtrl : public UIButtonOnOff {
 public:
  bool IsShine() const { return goOn->ActiveSelf(); }
};
// So many stars in a row.
class UIStar : public Sprite {
 public:
  void SetStarLv(int lv);
};
// A gauge that fills and empties for ever.
class SpriteAmountAutoCtrl : public Sprite {
 public:
  SETTING(float, speedToFull, 2);  // seconds
  SpriteAmountAutoCtrl() { kind = Kind::Filled; }
  void Step() override;
};

// Hands what the pointer does here to another object.
class UICustomEventTriger : public Component {
 public:
  CHILD(SceneObject, msgReceiver);
  void OnCreate() override { Owner().GetOrAdd<Touchable>(); }
  void OnClick() { msgReceiver->Tell("OnClick"); }
  void OnPress(bool down) { msgReceiver->Tell(down ? "OnPress" : "OnRelease", Store(down)); }
  void OnDragStart() { msgReceiver->Tell("OnDragStart"); }
  void OnDrag(glm::vec2 units) { msgReceiver->Tell("OnDrag", Store(units)); }
  void OnDragEnd() { msgReceiver->Tell("OnDragEnd"); }
};
