#pragma once
#include "ui/panel.h"

// Returns a view that stands over all screens and belongs to none. It is made when it is first needed, and survives scene
// changes.
template <class T>
T* Overlay(Handle<T>& instance, const char* path, int depth) {
  if (!instance && UIPanelManagerGlobal::instance) {
    auto* object = BuildView(path, &ClassOf(typeid(T)), &UIPanelManagerGlobal::instance->Owner());
    object->GetOrAdd<Panel>()->depth = depth;
    instance = object->template Get<T>();
  }
  return instance;
}
