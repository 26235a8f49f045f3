#pragma once
#include "core/common_define.h"
#include "engine/curve.h"
#include "engine/ui/widgets.h"

// What the player sees of the chapters' maps, which lie side by side from the first to the right. The camera looks along z from
// a place before them; what it sees is shown by moving and scaling the map.
class FbLevelMapCameraControl : public Component {
 public:
  static constexpr float DIST_TO_VIEW_HEIGHT = 2.41421f, VIEW_HEIGHT_TO_DIST = 0.41421f;  // of a view of 45 degrees
  enum Clamped { Nowhere = 0, Left = 1, Right = 2, Top = 4, Bottom = 8 };

  glm::vec2 mapSize{1920, 1080};
  SETTING(float, nearFocus, 0.8f);  // share of the usual distance from which the camera looks at a chosen place
  SETTING(float, moveTime, 1);
  SETTING(float, focusTime, 1);
  SETTING(float, cancelFocusTime, 1);
  OPTIONAL_CHILD(SceneObject, map);  // the map below the camera
  // Gets the drags, while they are allowed, as OnDragStartEvent, OnDragEvent and OnDragEndEvent.
  OPTIONAL_CHILD(SceneObject, evtReceiver);
  Curve moveCurve = Curve::Through({{0, 0}, {1, 1}}), focusCurve = Curve::Through({{0, 0}, {1, 1}});

  // Moves the camera to a place and nearer to it, then calls back. Another call is refused until CancelFocus has ended.
  void FocusTo(glm::vec3 focusPos, VoidDelegate callback = nullptr);
  void CancelFocus(VoidDelegate callback = nullptr);

  void Init();                                           // calculates the limits of all maps
  void SetMapView(int curIndex, bool left, bool right);  // left, right: whether there are maps beside it
  void ResetCameraPos();
  // Returns the edges that held the camera back; there the next chapter may come.
  int SetCameraPos(glm::vec3 pos, bool clampAtLocal);
  bool MoveCamera(glm::vec2 delta);  // false when it is stuck in a corner
  Widget::Rect CalculateCameraViewRect(glm::vec3 cameraPos) const;
  void AdaptToScreen(float unused = 0);
  void EnableMapDrag(bool to) { enableDrag = to; }
  void EnabelControl() { SetEnabled(true); }
  void DisableControl() { SetEnabled(false); }

  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void Step() override;

  glm::vec3 cameraPos{0};

 private:
  void StepFocus(float seconds);
  void StepCancel(float seconds);
  void Show();
  bool MayDrag() const;
  glm::vec2 lastScreen_{0}, mapViewSize{0};
  glm::vec3 cameraDefaultPos{0}, startPos{0}, moveDelta{0};
  Widget::Rect totalMapViewRect{}, curMapViewRect{}, leftMapViewRect{}, rightMapViewRect{};
  bool isFocusTo = false, isCancelFocus = false, hasFocused = false, enableDrag = false;
  float timer = 0;
  VoidDelegate moveToFocusEndCallback, cancelFocusEndCallback;
};

// Raises its object while the pointer is over it.
class FbMouseHover : public Component {
 public:
  SETTING(float, rise, 12);
  void Step() override;
  void OnHoverStateChange(bool isHover);

 private:
  bool mIsHover = false;
  std::optional<glm::vec3> home_;
};

// Makes the map's picture as wide as the screen.
class FbMapScreenAdapttion : public Component {
 public:
  CHILD(Widget, mapTex);
  void AdapteToScreen();
};
