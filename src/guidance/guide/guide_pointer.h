#pragma once
#include "engine/ui/widgets.h"
#include "guidance/guide/beginners_guide.h"

class GuideMountPointCtrl;

// The finger: it flies to its place, taps there, or shows a drag. Its time runs on while the game stands still.
class GuideFinger : public Component {
 public:
  SETTING(float, speed, 900);  // units a second at the start of a flight, and of a drag
  SETTING(float, acceleration, 3000);
  CHILD(Sprite, normalFinger);
  CHILD(Sprite, arrowSprite);  // from where a drag begins to where it ends

  void PointAt(glm::vec2 from, std::optional<glm::vec2> to) {
    from_ = from;
    to_ = to;
  }                                    // each frame: its target may move
  void Fly(int flySign, float delay);  // from where it is, if it pointed at something of the same sign before
  void Stop() { flySign_ = none; }     // the next flight has no beginning: it jumps to its place
  bool IsThere() const { return !flies_ && delay_ <= 0; }
  void Step() override;

 private:
  void ShowDrag(glm::vec2 to);
  glm::vec2 from_{0}, at_{0};
  std::optional<glm::vec2> to_;
  static constexpr int none = -1111111;
  int flySign_ = none;
  float flightSpeed_ = 0, delay_ = 0, time_ = 0;
  bool flies_ = false;
};

// A few words beside what the finger points at.
class GuideTipTextCtrl : public Component {
 public:
  CHILD(Label, tipText);
  CHILD(Sprite, tipWidget);  // the background of the text
  CHILD(Sprite, bgArrow);
  void Set(const BeginnersGuideTemplateVO& step);
  void Follow(const Widget::Rect& target);

 private:
  glm::vec2 side_{0}, offset_{0};
};

// A frame that closes in on what is to be touched.
class GuideFocusEffect : public Component {
 public:
  SETTING(float, focusTime, 0.5f);
  SETTING(float, closeDelayTime, 0.2f);
  CHILD(Sprite, frame);
  void Play() { timer_ = 0; }
  void Follow(const Widget::Rect& target);

 private:
  float timer_ = 1000;
};

// Points at the mount point of a step, darkens the rest, and hands on the touches that it gets for it.
class GuidePointerCtrl : public Component {
 public:
  CHILD(SceneObject, content);  // hidden while the mount point isn't there
  CHILD(SceneObject, maskBg);
  CHILDREN(Sprite, shades, 4);
  CHILD(Widget, clickTransform);
  CHILD(GuideFinger, finger);
  CHILD(GuideTipTextCtrl, tipTextCtrl);
  CHILD(GuideFocusEffect, focusEffect);

  void SetData(BeginnersGuideLogic::GuideStep step);  // none: it rests
  void OnClose() { finger->Stop(); }
  bool IsShown() const { return isShown_; }
  void PlayFocusEffect() { focusEffect->Play(); }
  void Step() override;
  void OnDisabled() override { Rest(); }

  // Of the area that is to be touched.
  void OnClickAreaPress(bool down);
  void OnClickAreaClick();
  void OnClickAreaDragStart();
  void OnClickAreaDrag(glm::vec2 units);
  void OnClickAreaDragEnd();

 private:
  void Begin(GuideMountPointCtrl& target);
  void Rest();
  void Shade(const Widget::Rect& target, bool isDark);
  bool IsDrag() const { return step_->presentation == EmGuidePresentation::SkillDragging; }
  GuideMountPointCtrl* Dragged() const;  // null when it has gone under the finger
  BeginnersGuideLogic::GuideStep step_;
  bool isShown_ = false, isFocusDue_ = false;
  Held pause_;
};

// Hands the touches of the area to the pointer.
class GuideUIEventTrigger : public Component {
 public:
  void OnPress(bool down) { Pointer().OnClickAreaPress(down); }
  void OnClick() { Pointer().OnClickAreaClick(); }
  void OnDragStart() { Pointer().OnClickAreaDragStart(); }
  void OnDrag(glm::vec2 units) { Pointer().OnClickAreaDrag(units); }
  void OnDragEnd() { Pointer().OnClickAreaDragEnd(); }

 private:
  GuidePointerCtrl& Pointer() const { return *Owner().GetInParents<GuidePointerCtrl>(); }
};
