#pragma once
#include "engine/ui/widgets.h"
#include "guidance/guide/beginners_guide.h"

class GuideMountPointCtrl;

// The finger of the guide. It flies to its target and taps there, or shows how to drag. It also moves while the game is paused.
class GuideFinger : public Component {
 public:
  SETTING(float, speed, 900);  // units per second at the start of a flight or drag
  SETTING(float, acceleration, 3000);
  CHILD(Sprite, normalFinger);
  CHILD(Sprite, arrowSprite);  // points from the start of a drag to its end

  void PointAt(glm::vec2 from, std::optional<glm::vec2> to) {
    from_ = from;
    to_ = to;
  }                                    // called in each frame, as the target may move
  void Fly(int flySign, float delay);  // flies from the last target if that had the same flySign, otherwise jumps
  void Stop() { flySign_ = none; }     // lets the next flight jump to its target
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

// A short text beside the target of the finger.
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

// A frame that shrinks around the target to draw attention.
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

// Points at the mount point of a step and darkens the rest of the screen. A transparent area over the target passes touches on to
// it.
class GuidePointerCtrl : public Component {
 public:
  CHILD(SceneObject, content);  // hidden while the mount point isn't visible
  CHILD(SceneObject, maskBg);
  CHILDREN(Sprite, shades, 4);
  CHILD(Widget, clickTransform);
  CHILD(GuideFinger, finger);
  CHILD(GuideTipTextCtrl, tipTextCtrl);
  CHILD(GuideFocusEffect, focusEffect);

  void SetData(BeginnersGuideLogic::GuideStep step);  // null: hides everything
  void OnClose() { finger->Stop(); }
  bool IsShown() const { return isShown_; }
  void PlayFocusEffect() { focusEffect->Play(); }
  void Step() override;
  void OnDisabled() override { Rest(); }

  // Touches of the area over the target.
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
  GuideMountPointCtrl* Dragged() const;  // null if the object has disappeared during the drag
  BeginnersGuideLogic::GuideStep step_;
  bool isShown_ = false, isFocusDue_ = false;
  Held pause_;
};

// Passes touches of the area to GuidePointerCtrl.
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
