/*
 * The first handle creates the shared cell; whichever goes last, object or handle, deletes it.
 */
#include "engine/object.h"

Object::~Object() {
  if (!cell_) return;
  cell_->object = nullptr;
  if (cell_->handles == 0) delete cell_;
}

HandleBase::HandleBase(Object* to) {
  if (!to) return;
  if (!to->cell_) to->cell_ = new ObjectCell{to, 0};
  cell_ = to->cell_;
  ++cell_->handles;
}
