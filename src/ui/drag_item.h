#pragma once
#include "engine/ui/widgets.h"

// Lets the player drag this object, or a copy of it, over everything else. When it is let go it returns to its parent, and the
// handler is called. The object on which it is dropped gets the engine's OnDrop.
class UIDragItem : public Component {
 public:
  SETTING(bool, interactable, false);   // false: it can't be dragged
  SETTING(bool, resetPosition, false);  // after a drag it goes back to its old position
  SETTING(bool, cloneOnDrag, false);
  SETTING(float, pressAndHoldDelay, 1);  // seconds of holding after which the drag begins without a move
  template <class T, class Method>
  void SetCallback(T* handler, Method method) {
    released_ = BoundToAny(handler, method);
  }

  void OnCreate() override { Owner().GetOrAdd<Touchable>()->longPressSeconds = pressAndHoldDelay; }
  void OnLongPress() { StartDragging(); }
  void OnDragStart() { StartDragging(); }
  void OnDrag(glm::vec2 units);
  void OnDragEnd() { StopDragging(); }
  void OnPress(bool down);
  void OnDisabled() override { StopDragging(); }

 private:
  void StartDragging();
  void StopDragging();
  Handle<SceneObject> dragged_;  // the object or its copy; null when none is dragged
  Handle<SceneObject> parent_;
  glm::vec3 startPos{0};
  Callback<const Value&> released_;  // gets this component
};

// Can be dragged onto others, which get the engine's OnDrop, but stays where it is.
class UIDragDropCtrl : public Component {
 public:
  void OnCreate() override { Owner().GetOrAdd<Touchable>(); }
  void OnDragStart() {}
  void OnDrag(glm::vec2) {}
  void OnDragEnd() {}
};
