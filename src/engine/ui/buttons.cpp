/*
 * Reacts to clicks on buttons and toggles, through a handler or by calling a named operation on a
 * component above. Toggles also find each other through a shared list, so that turning one on
 * turns off the rest of its group in the same panel.
 */
#include <charconv>

#include "engine/audio/audio.h"
#include "engine/ui/widgets.h"

COMPONENT(Touchable, Component);
COMPONENT(Button, Component, OnClick, OnPress);
COMPONENT(Toggle, Component, OnClick, Set);

bool CallAbove(Component& from, const std::string& operation, const Value& argument) {
  bool isTold = false;  // other components on the caller's own object get OnClick from the touch itself
  for (auto* object = &from.Owner(); object; object = object->Parent())
    for (auto& component : object->Components()) {
      if (component.get() == &from || !component->Class().Find(operation)) continue;
      isTold = operation == "OnClick" && object == &from.Owner();
      if (!isTold) return component->Call(operation, argument);
    }
  // Reached when nothing was called. No error is logged if the operation is OnClick and another
  // component on the caller's object has it.
  if (!isTold) Log::Error(Str("no component above ", from.Owner().name, " has the operation ", operation));
  return isTold;
}

void Button::OnCreate() { Owner().GetOrAdd<Touchable>(); }

void Button::OnClick() {
  if (!interactable) return;
  if (Audio::click) Audio::click();
  if (clicked) return clicked();
  if (calls.empty()) return;
  int64_t number = 0;
  auto* end = argument.data() + argument.size();
  // The whole text must parse to count as a number: "12" is passed as 12, but "12a" as text.
  bool isNumber = !argument.empty() && std::from_chars(argument.data(), end, number).ptr == end;
  CallAbove(*this, calls, argument.empty() ? Store(this) : isNumber ? Store(number) : Store(argument));
}

void Button::OnPress(bool down) {
  constexpr float grows = 1.2f;
  // A release gets through even when the button is off, so one disabled while pressed doesn't stay
  // enlarged.
  if (interactable || !down) spring(*this, Owner(), grows, down);
}
void Button::OnDisabled() { OnPress(false); }

void Button::SetInteractable(bool to) {
  interactable = to;
  for (auto* sprite : Owner().AllBelow<Sprite>()) sprite->grey = !to;
  for (auto* picture : Owner().AllBelow<Picture>()) picture->grey = !to;
}

namespace {
std::vector<Toggle*>& AllToggles() {
  static auto* toggles = new std::vector<Toggle*>;
  return *toggles;
}
}  // namespace
Toggle::Toggle() { AllToggles().push_back(this); }
Toggle::~Toggle() { std::erase(AllToggles(), this); }

void Toggle::OnCreate() {
  Owner().GetOrAdd<Touchable>();
  Step();
}
void Toggle::OnClick() {
  if (!value || !group || canBeNone) Set(!value);
}
void Toggle::Set(bool to) {
  if (value == to) return;
  value = to;
  // Works on a copy of the list, since handlers called by Set(false) could create toggles and so
  // move the list's elements.
  if (value && group)
    for (auto* other : std::vector(AllToggles()))
      if (other != this && other->group == group && other->value &&
          other->Owner().GetInParents<Panel>() == Owner().GetInParents<Panel>())
        other->Set(false);
  Step();
  if (changed) changed(value);
  if (!calls.empty()) CallAbove(*this, calls, Store(value));
}
void Toggle::Step() {
  if (checkmark) checkmark->SetAlpha(value ? 1 : 0);
}
