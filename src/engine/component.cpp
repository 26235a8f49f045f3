/*
 * Keeps the register of component classes and switches components on and off. EnterClass records a
 * class by type and name; MakeComponent builds a component and, the first time, lets the
 * constructor's DeclareSlot and DeclareSetting calls fill in the class's description. From then
 * on, UpdateRunning compares what a component should be with what it was and calls OnCreate,
 * OnEnabled or OnDisabled through Guard. Call finds operations by name, in the class first and
 * then in its bases.
 */
#include "engine/component.h"

#include <deque>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/frame.h"
#include "engine/operations.h"
#include "engine/routine.h"
#include "engine/scene_object.h"

namespace {
struct Classes {
  std::deque<ClassInfo> all;  // never moved: components keep references
  std::unordered_map<std::type_index, ClassInfo*> byType;
  std::map<std::string, ClassInfo*, std::less<>> byName;
  std::set<std::string, std::less<>> operations;
};
// A static inside the function exists as soon as it is first needed, so COMPONENT lines in other
// files can enter classes during static initialisation in whatever order.
Classes& Entered() {
  static Classes classes;
  return classes;
}
}  // namespace

ClassInfo& EnterClass(std::type_index type, ClassInfo info) {
  auto& classes = Entered();
  // The first entry of a type wins, and a later `info` is dropped. This lets ClassOf pass a
  // makeshift description without overwriting a real one.
  if (auto at = classes.byType.find(type); at != classes.byType.end()) return *at->second;
  auto& entered = classes.all.emplace_back(std::move(info));
  classes.byType[type] = &entered;
  for (auto& [name, operation] : entered.operations) classes.operations.insert(name);
  if (!entered.name.empty() && !classes.byName.try_emplace(entered.name, &entered).second)
    Log::Error(Str("two component classes are named ", entered.name));
  return entered;
}
// Nothing is known about overrides here, so both kinds of step are assumed. The name stays empty,
// so FindClass can't find the class.
ClassInfo& ClassOf(std::type_index type) { return EnterClass(type, {.steps = true, .lateSteps = true}); }
ClassInfo* FindClass(std::string_view name) {
  auto at = Entered().byName.find(name);
  return at == Entered().byName.end() ? nullptr : at->second;
}
void EnterOperation(ClassInfo& info, const char* name, Operation operation) {
  info.operations.emplace_back(name, operation);
  Entered().operations.insert(name);
}
bool IsOperation(std::string_view name) { return Entered().operations.contains(name); }

// Looked up by name at each call, so a class may be entered before its base. A base that isn't
// entered ends the search.
const ClassInfo* ClassInfo::Base() const { return base.empty() ? nullptr : FindClass(base); }
const Operation* ClassInfo::Find(std::string_view operation) const {
  for (auto* info = this; info; info = info->Base())
    for (auto& [name, how] : info->operations)
      if (name == operation) return &how;
  return nullptr;
}
template <class T>
static const T* Named(const std::vector<T>& all, std::string_view name) {
  auto at = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
  return at == all.end() ? nullptr : &*at;
}
const Slot* ClassInfo::FindSlot(std::string_view slot) const { return Named(slots, slot); }
const Setting* ClassInfo::FindSetting(std::string_view setting) const { return Named(settings, setting); }
bool ClassInfo::Is(std::string_view className) const {
  for (auto* info = this; info; info = info->Base())
    if (info->name == className) return true;
  return false;
}

// Set while the first component of a class is being built. Its members then enter themselves into this description.
static thread_local ClassInfo* describing = nullptr;

Component* MakeComponent(ClassInfo& info) {
  // A constructor may make further components, so the outer description is put back afterwards.
  // For a class already described this is null, which keeps its members out of the outer
  // description.
  auto* outer = std::exchange(describing, info.described ? nullptr : &info);
  auto* made = info.make();
  describing = outer;
  info.described = true;
  return made;
}

void Component::DeclareSlot(const char* name, const char* type, HandleBase* place, SlotKind kind) {
  if (describing)
    describing->slots.push_back({name, type, reinterpret_cast<char*>(place) - reinterpret_cast<char*>(this),
                                 kind == SlotKind::Template, kind == SlotKind::Optional});
}
void Component::DeclareSetting(const char* name, void* place, bool (*set)(void*, const Value&),
                               void (*copy)(void*, const void*)) {
  if (describing) describing->settings.push_back({name, static_cast<char*>(place) - reinterpret_cast<char*>(this), set, copy});
}

Component::~Component() {
  Frame::Leave(*this);
  Waiting::StopAll(*this);
}

void Component::SetEnabled(bool enabled) {
  enabled_ = enabled;
  UpdateRunning();
}

void Component::UpdateRunning() {
  bool running = enabled_ && owner_ && owner_->Active();
  if (owner_ && owner_->Active() && !created_) {
    // Set before the call, so that OnCreate can call SetEnabled without being started again. A
    // disabled component gets OnCreate too, once its object is active.
    created_ = true;
    Guard(class_->name, [this] { OnCreate(); });
    // OnCreate may have disabled the component or deactivated its object.
    running = enabled_ && owner_->Active();
  }
  if (running == running_) return;
  // Set before the callbacks, so that a nested SetEnabled compares with the new state.
  running_ = running;
  if (running) Frame::Join(*this);
  Guard(class_->name, [&] { running ? OnEnabled() : OnDisabled(); });
}

bool Component::Call(std::string_view operation, const Value& argument) {
  auto* how = class_->Find(operation);
  if (!how) return false;
  Guard(Str(class_->name, ".", operation), [&] { how->call(*this, argument); });
  // Says that the operation was found, not that it succeeded.
  return true;
}
