#pragma once
#include "engine/ui/widgets.h"

// The game's button. It grows while it is pressed, can show another picture and text while it is pressed or disabled, and
// ignores taps that follow too fast.
class UIButton3 : public Button {
 public:
  enum class State { Normal, Pressed, Disabled };
  SETTING(std::string, normalSprite, "");  // empty: it keeps its own picture, grey while it is disabled
  SETTING(std::string, pressedSprite, "");
  SETTING(std::string, disabledSprite, "");
  SETTING(bool, pixelSnap, false);       // takes each picture's own size
  SETTING(std::string, normalText, "");  // keys of texts; empty: the label keeps its text
  SETTING(std::string, disabledText, "");
  SETTING(float, clickGap, 0);  // seconds until the next tap counts
  SETTING(float, BTN_PRESSED_SCALE, 1.2f);
  SETTING(bool, noTween, false);  // it doesn't grow while it is pressed
  // The label's colours at its top and bottom, and its outline's colour.
  SETTING(Color, normalTopColor, {});
  SETTING(Color, normalBottomColor, {0.99f, 0.93f, 0.76f});
  SETTING(Color, normalOutColor, {0.35f, 0.16f, 0});
  SETTING(Color, disabledTopColor, {});
  SETTING(Color, disabledBottomColor, {});
  SETTING(Color, disabledOutColor, {0.35f, 0.35f, 0.35f});
  SETTING(Color, normalTextColor, {0, 0, 0, 0});  // tints the whole label; with alpha 0 it doesn't
  SETTING(Color, disabledTextColor, {0, 0, 0, 0});
  OPTIONAL_CHILD(SceneObject, tweenTarget);  // the object that grows, if it isn't the button itself
  OPTIONAL_CHILD(SceneObject, showInNormal);

  bool isEnabled() const { return interactable; }
  void SetState(bool normal) { Be(normal ? State::Normal : State::Disabled); }
  void BeNormal() { Be(State::Normal); }
  void BePressed() { Be(State::Pressed); }
  void BeDisabled() { Be(State::Disabled); }
  void SetSprite(const std::string& name);  // until the state changes; empty: the picture stays
  void SetLabel(bool normal);               // the text and the colours of that state
  void AddHandleFunction(SceneObject* object, const std::string& functionName);  // an operation that a tap calls too
  void OnClick();
  void OnPress(bool down);
  void OnLocalize();
  void OnStart() override { OnLocalize(); }
  void OnDisabled() override {}
  void OnDestroyed() override;

 private:
  void Be(State state);
  bool IsGrey() const;
  double nextClick_ = 0;
};

// Calls an operation of another object when this one is clicked, pressed, released or pointed at.
class UIButtonCustomMessage : public Component {
 public:
  enum class Trigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease };
  OPTIONAL_CHILD(SceneObject, target);  // without one: this component's object
  SETTING(std::string, functionName, "");
  SETTING(Trigger, trigger, Trigger::OnClick);
  Value parameter;
  void OnCreate() override { Owner().GetOrAdd<Touchable>(); }
  void OnClick() { Tell(Trigger::OnClick); }
  void OnPress(bool down) { Tell(down ? Trigger::OnPress : Trigger::OnRelease); }
  void OnHover(bool over) { Tell(over ? Trigger::OnMouseOver : Trigger::OnMouseOut); }

 private:
  void Tell(Trigger now);
};

// Shows one of two objects: for on or for off.
class UIButtonOnOff : public Component {
 public:
  CHILD(SceneObject, goOn);
  CHILD(SceneObject, goOff);
  void Switch(bool on);
};
// The two faces of a button that folds something away and back.
class UIFoldBtnCtrl : public Component {
 public:
  CHILD(Widget, revertWidget);
  CHILD(Widget, foldWidget);
  void StartFold() { Show(true); }
  void StartRevert() { Show(false); }
  void OnStart() override { StartRevert(); }

 private:
  void Show(bool folds) {
    revertWidget->SetAlpha(folds ? 1 : 0);
    foldWidget->SetAlpha(folds ? 0 : 1);
  }
};
// Marks a button that leads to a function, so that code finds it.
class FunctionLinkItemCtrl : public Component {};
// Tints several widgets at once.
class UISetWidgetsColorCtrl : public Component {
 public:
  void SetColor(float r, float g, float b, float a);  // of all widgets below
  void SetBtnGray(bool grey) { grey ? SetColor(0.5f, 0.5f, 0.5f, 1) : SetColor(1, 1, 1, 1); }
};
// A star that is lit or not.
class StarCtrl : public UIButtonOnOff {
 public:
  bool IsShine() const { return goOn->ActiveSelf(); }
};
// Shows a level as a row of stars.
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

// Passes clicks, presses and drags on this object on to another object.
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
