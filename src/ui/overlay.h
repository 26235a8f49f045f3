#pragma once
#include "ui/panel.h"

// What stands over all screens and belongs to none of them: made when it is first needed, and kept through scene changes.
template <class T>
T* Overlay(Handle<T>& instance, const char* path, int depth) {
  if (!instance && UIPanelManagerGlobal::instance) {
    auto* object = BuildView(path, &ClassOf(typeid(T)), &UIPanelManagerGlobal::instance->Owner());
    object->GetOrAdd<Panel>()->depth = depth;
    instance = object->template Get<T>();
  }
  return instance;
}
