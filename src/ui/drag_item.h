#pragma once
#include "engine/ui/widgets.h"

// An object that the player drags, or a copy of it. It follows the pointer over everything, and when it is let go it returns to
// its parent and the handler is told. What it is dropped on gets the engine's OnDrop.
class UIDragItem : public Component {
 public:
  SETTING(bool, interactable, false);   // else it stays where it is
  SETTING(bool, resetPosition, false);  // back to where it was
  SETTING(bool, cloneOnDrag, false);
  SETTING(float, pressAndHoldDelay, 1);  // held so long it can be dragged without a first move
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
  Handle<SceneObject> dragged_;  // itself or its copy
  Handle<SceneObject> parent_;
  glm::vec3 startPos{0};
  Callback<const Value&> released_;  // gets this
};

// Can be dragged onto others, which get the engine's OnDrop, but stays where it is.
class UIDragDropCtrl : public Component {
 public:
  void OnCreate() override { Owner().GetOrAdd<Touchable>(); }
  void OnDragStart() {}
  void OnDrag(glm::vec2) {}
  void OnDragEnd() {}
};
