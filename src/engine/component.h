#pragma once
#include <array>
#include <cstring>
#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/color.h"
#include "engine/enum_names.h"
#include "engine/object.h"
#include "engine/value.h"

class SceneObject;
class Component;

// A child that a template fills. `offset` is the place of its handle within the component, so one description serves all
// components of a class.
struct Slot {
  std::string name, type;
  ptrdiff_t offset;
  bool isTemplate;  // the object is hidden, and code makes copies of it
  bool isOptional;  // stays empty when the template has none
  HandleBase& In(Component& component) const {
    return *reinterpret_cast<HandleBase*>(reinterpret_cast<char*>(&component) + offset);
  }
};

// A value that a template may set.
struct Setting {
  std::string name;
  ptrdiff_t offset;
  bool (*set)(void* place, const Value& value);  // false when the value is of another kind
  void (*copy)(void* place, const void* from);
  void* In(const Component& component) const { return reinterpret_cast<char*>(const_cast<Component*>(&component)) + offset; }
};

// Sets a value that comes from a template. Colours are written as text, and members of enumerations can be: "ff8800", "TopLeft".
template <class T>
bool TakeSetting(T& place, const Value& value) {
  auto* text = std::any_cast<std::string>(&value);
  if constexpr (std::is_same_v<T, Color>) return text && (place = ParseColor(*text), true);
  if constexpr (std::is_enum_v<T> && !std::is_convertible_v<T, int>)
    if (text) return EnumNames::Find(*text, place);
  if (std::is_same_v<T, std::string> != (text != nullptr)) return false;
  place = Load<T>(value);
  return true;
}

// A method that templates and messages can call by its name.
struct Operation {
  void (*call)(Component&, const Value&);
  bool plain;  // takes no argument, so a button can call it
};

// The description of a component class. COMPONENT sets the upper members. Slots and settings are added when the first component
// of the class is built.
struct ClassInfo {
  std::string name, base;
  Component* (*make)() = nullptr;
  std::vector<std::pair<std::string, Operation>> operations;
  bool steps = false, lateSteps = false;  // whether the class overrides Step and LateStep

  std::vector<Slot> slots;  // those of the base classes come first
  std::vector<Setting> settings;
  bool described = false;

  const ClassInfo* Base() const;
  const Operation* Find(std::string_view operation) const;  // also searches the base classes
  const Slot* FindSlot(std::string_view slot) const;        // null when there is none
  const Setting* FindSetting(std::string_view setting) const;
  bool Is(std::string_view className) const;  // this class or one of its bases
};

ClassInfo* FindClass(std::string_view name);
Component* MakeComponent(ClassInfo& info);  // creates a component that isn't on an object yet
ClassInfo& ClassOf(std::type_index type);   // a class without a COMPONENT line is entered at the first call

// A callback that can be kept: it does nothing once its component is gone. Two are equal when object and method are the same.
template <class... A>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  Callback(HandleBase target, std::array<char, 16> method, std::function<void(A...)> run)
      : target_(std::move(target)), method_(method), run_(std::move(run)) {}
  // A function that belongs to no object, so it always runs.
  Callback(void (*function)(A...)) : free_(function), run_(function) {}

  explicit operator bool() const { return run_ && (free_ || target_); }
  void operator()(A... arguments) const {
    if (*this) run_(arguments...);
  }
  bool operator==(const Callback& other) const {
    return free_ == other.free_ && target_ == other.target_ && method_ == other.method_;
  }

 private:
  HandleBase target_;
  std::array<char, 16> method_{};
  void (*free_)(A...) = nullptr;
  std::function<void(A...)> run_;
};
template <class Method>
std::array<char, 16> BytesOf(Method method) {
  std::array<char, 16> bytes{};
  static_assert(sizeof method <= sizeof bytes);
  std::memcpy(bytes.data(), &method, sizeof method);
  return bytes;
}
template <class T, class B, class... A>
Callback<A...> Bound(T* self, void (B::*method)(A...)) {
  return {HandleBase(self), BytesOf(method), [self, method](A... arguments) { (self->*method)(arguments...); }};
}

// A piece of code that does nothing once its component is gone: Ask(Bound(this, [this](bool yes) { if (yes) Sell(); }));
template <class F>
struct BoundCode {
  HandleBase owner;
  F run;
  template <class... A>
  requires std::invocable<const F&, A...>
  void operator()(A&&... arguments) const {
    if (owner) run(std::forward<A>(arguments)...);
  }
};
template <class F>
BoundCode<F> Bound(Object* self, F run) {
  return {HandleBase(self), std::move(run)};
}

// A piece of behaviour on a scene object. The engine calls the virtual functions; each is optional.
class Component : public Object {
 public:
  ~Component() override;

  virtual void OnCreate() {}   // once, when its object first becomes active
  virtual void OnEnabled() {}  // each time it becomes active
  virtual void OnStart() {}    // once, before its first frame
  virtual void Step() {}       // each frame, in the order of creation
  virtual void LateStep() {}   // each frame after all steps: for what follows others on the screen
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}  // the object and its other components still exist

  SceneObject& Owner() const { return *owner_; }
  const ClassInfo& Class() const { return *class_; }
  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool Running() const { return running_; }  // enabled, on an object that is active in the scene

  // Calls an operation by name; false when the class has none of that name. Errors are logged, not thrown.
  bool Call(std::string_view operation, const Value& argument = {});
  // Calls one of its methods after some seconds of game time, and then each `period` seconds when that is above 0.
  template <class T>
  void CallLater(void (T::*method)(), float seconds, float period = 0) {
    CallLater(Bound(static_cast<T*>(this), method), seconds, period);
  }
  template <class T>
  void CancelCalls(void (T::*method)()) {
    CancelCalls(Bound(static_cast<T*>(this), method));
  }
  void CancelCalls();  // all of them
  template <class T>
  bool IsCallPending(void (T::*method)()) {
    return IsCallPending(Bound(static_cast<T*>(this), method));
  }

 protected:
  template <class T>
  T Declare(T* place, const char* name, T start) {
    DeclareSetting(
        name, place, [](void* at, const Value& value) { return TakeSetting(*static_cast<T*>(at), value); },
        [](void* at, const void* from) { *static_cast<T*>(at) = *static_cast<const T*>(from); });
    return start;
  }

 private:
  friend class SceneObject;
  friend class Frame;
  void CallLater(Callback<> call, float seconds, float period);
  void CancelCalls(const Callback<>& call);
  bool IsCallPending(const Callback<>& call) const;
  template <class T>
  friend class Handle;
  void DeclareSetting(const char* name, void* place, bool (*set)(void*, const Value&), void (*copy)(void*, const void*));
  void DeclareSlot(const char* name, const char* type, HandleBase* place, SlotKind kind);
  void UpdateRunning();

  SceneObject* owner_ = nullptr;
  ClassInfo* class_ = nullptr;
  bool enabled_ = true, running_ = false, created_ = false, started_ = false;
};

template <class T>
Handle<T>::Handle(Component* owner, const char* name, const char* type, SlotKind kind) {
  owner->DeclareSlot(name, type, this, kind);
}
template <class T, size_t N>
struct Handles : std::array<Handle<T>, N> {
  Handles(Component* owner, const std::string& name, const char* type)
      : Handles(owner, name, type, std::make_index_sequence<N>()) {}

 private:
  template <size_t... I>
  Handles(Component* owner, const std::string& name, const char* type, std::index_sequence<I...>)
      : std::array<Handle<T>, N>{Handle<T>(owner, (name + std::to_string(I)).c_str(), type)...} {}
};

#define CHILD(T, name) \
  Handle<T> name { this, #name, #T }
#define CHILDREN(T, name, n) \
  Handles<T, n> name { this, #name, #T }  // name0, name1, ...
#define TEMPLATE(T, name) \
  Handle<T> name { this, #name, #T, SlotKind::Template }
#define OPTIONAL_CHILD(T, name) \
  Handle<T> name { this, #name, #T, SlotKind::Optional }
#define SETTING(T, name, ...) T name = Declare<T>(&name, #name, __VA_ARGS__)

// An operation takes no argument, a component or scene object, or a value. If a method has several forms, the one that takes an
// object is called.
template <int N>
struct Choice : Choice<N - 1> {};
template <>
struct Choice<0> {};
template <class T, class B, class R>
void CallOperation(Choice<0>, T& c, R (B::*operation)(), const Value&) {
  (c.*operation)();
}
template <class T, class B, class R, class A>
void CallOperation(Choice<1>, T& c, R (B::*operation)(A), const Value& v) {
  (c.*operation)(Load<std::decay_t<A>>(v));
}
template <class T, class B, class R, class A>
void CallOperation(Choice<2>, T& c, R (B::*operation)(A*), const Value& v) {
  (c.*operation)(Load<A*>(v));
}

// A callback for events about an object, such as a touch. The method gets the object, or nothing if it has no parameter.
template <class T, class Method>
Callback<const Value&> BoundToAny(T* self, Method method) {
  return {HandleBase(self), BytesOf(method),
          [self, method](const Value& thing) { CallOperation(Choice<2>(), *self, method, thing); }};
}

// Applies f(T, a) to each of up to 256 names.
#define PARENS ()
#define EXPAND(...) EXPAND3(EXPAND3(EXPAND3(EXPAND3(__VA_ARGS__))))
#define EXPAND3(...) EXPAND2(EXPAND2(EXPAND2(EXPAND2(__VA_ARGS__))))
#define EXPAND2(...) EXPAND1(EXPAND1(EXPAND1(EXPAND1(__VA_ARGS__))))
#define EXPAND1(...) EXPAND0(EXPAND0(EXPAND0(EXPAND0(__VA_ARGS__))))
#define EXPAND0(...) __VA_ARGS__
#define EACH(f, T, a, ...) f(T, a) __VA_OPT__(, EACH_AGAIN PARENS(f, T, __VA_ARGS__))
#define EACH_AGAIN() EACH

ClassInfo& EnterClass(std::type_index type, ClassInfo info);

#define OPERATION(T, op)                                                                                             \
  {                                                                                                                  \
#op, Operation {                                                                                                 \
      [](Component& c, const Value& v) { CallOperation(Choice<2>(), static_cast<T&>(c), &T::op, v); }, [](auto* t) { \
        return requires { t->op(); };                                                                                \
      }(static_cast<T*>(nullptr))                                                                                    \
    }                                                                                                                \
  }

// Enters a component class: COMPONENT(UIBagPanel, UIPanelCtrlBase, OnSellClick, OnUseClick);
#define COMPONENT(T, Base, ...)                                                                   \
  [[maybe_unused]] static ClassInfo& component_##T =                                              \
      EnterClass(typeid(T), {.name = #T,                                                          \
                             .base = #Base,                                                       \
                             .make = []() -> Component* { return new T; },                        \
                             .operations = {__VA_OPT__(EXPAND(EACH(OPERATION, T, __VA_ARGS__)))}, \
                             .steps = !std::is_same_v<decltype(&T::Step), void (Component::*)()>, \
                             .lateSteps = !std::is_same_v<decltype(&T::LateStep), void (Component::*)()>})
