#include "ui/drag_item.h"

COMPONENT(UIDragItem, Component, OnLongPress, OnDragStart, OnDrag, OnDragEnd, OnPress);
COMPONENT(UIDragDropCtrl, Component, OnDragStart, OnDrag, OnDragEnd);

namespace {
void MoveTo(SceneObject& object, SceneObject* parent) {
  auto at = object.WorldPosition();
  object.SetParent(parent);
  object.SetWorldPosition(at);
}
}  // namespace

void UIDragItem::StartDragging() {
  if (!interactable || dragged_) return;
  auto* screen = &Owner();  // the outermost panel, where no list cuts it off
  for (auto* at = &Owner(); at; at = at->Parent())
    if (at->Get<Panel>()) screen = at;
  parent_ = Owner().Parent();
  startPos = Owner().position;
  dragged_ = cloneOnDrag ? Owner().Clone(parent_) : &Owner();
  if (cloneOnDrag) dragged_->Get<Touchable>()->SetEnabled(false);  // so that the object below gets the drop
  if (screen != &Owner()) MoveTo(*dragged_, screen);
  dragged_->GetOrAdd<Panel>()->SetEnabled(true);  // so that it is drawn over all lists
}
void UIDragItem::OnDrag(glm::vec2 units) {
  if (dragged_) dragged_->position += glm::vec3(units, 0);
}
void UIDragItem::OnPress(bool down) {
  if (!down) StopDragging();  // ends a drag that began by holding, without a move
}
void UIDragItem::StopDragging() {
  auto dragged = std::exchange(dragged_, nullptr);
  if (!dragged) return;
  if (dragged != &Owner()) {
    dragged->SetActive(false);
    Destroy(dragged.Get());
  } else if (parent_) {
    Owner().Get<Panel>()->SetEnabled(false);
    MoveTo(Owner(), parent_);
    if (resetPosition) Owner().position = startPos;
  }
  released_(Store(this));
}
