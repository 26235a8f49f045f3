#pragma once
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>

// Thrown by -> on an empty Handle, Ptr or Row. It only reveals mistakes: code must check itself whether something is there.
struct EmptyUse : std::logic_error {
  using logic_error::logic_error;
};

class Object;

// Shared by all handles of an object, and cleared when the object is destroyed. Only the main thread uses it, so it needs no
// lock.
struct ObjectCell {
  Object* object;
  int handles;
};

// The base of what a Handle may point to: scene objects and components.
class Object {
 public:
  Object() = default;
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

 private:
  friend class HandleBase;
  ObjectCell* cell_ = nullptr;
};

class HandleBase {
 public:
  HandleBase() = default;
  explicit HandleBase(Object* to);
  HandleBase(const HandleBase& from) : cell_(from.cell_) {
    if (cell_) ++cell_->handles;
  }
  HandleBase(HandleBase&& from) noexcept : cell_(std::exchange(from.cell_, nullptr)) {}
  HandleBase& operator=(HandleBase from) noexcept {
    std::swap(cell_, from.cell_);
    return *this;
  }
  ~HandleBase() {
    if (!cell_) return;
    --cell_->handles;
    if (cell_->handles == 0 && !cell_->object) delete cell_;
  }

  Object* Raw() const { return cell_ ? cell_->object : nullptr; }
  explicit operator bool() const { return Raw(); }
  // Two handles of one object stay equal after it is gone.
  bool operator==(const HandleBase& other) const { return cell_ == other.cell_; }

 private:
  friend class Object;
  ObjectCell* cell_ = nullptr;
};

enum class SlotKind { Child, Template, Optional };

// Points to a scene object or component and reads as null once that is destroyed. T may be incomplete where it is declared.
template <class T>
class Handle : public HandleBase {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}
  Handle(T* to) : HandleBase(to) {}
  template <class U>
  requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Handle(const Handle<U>& other) : HandleBase(other) {}
  // A child that a template fills; see CHILD in component.h.
  Handle(class Component* owner, const char* name, const char* type, SlotKind kind = SlotKind::Child);

  T* Get() const { return static_cast<T*>(Raw()); }
  operator T*() const { return Get(); }
  T* operator->() const { return Raw() ? Get() : throw EmptyUse("empty Handle"); }
  T& operator*() const { return *operator->(); }
};

// A record that several places share and change. Unlike a shared_ptr, an empty Ptr throws when it is used.
template <class T>
struct Ptr : std::shared_ptr<T> {
  using std::shared_ptr<T>::shared_ptr;
  Ptr(std::shared_ptr<T> from) : std::shared_ptr<T>(std::move(from)) {}
  T* operator->() const { return &**this; }
  T& operator*() const { return this->get() ? *this->get() : throw EmptyUse("empty Ptr"); }
};
template <class T, class... A>
Ptr<T> Make(A&&... arguments) {
  return Ptr<T>(std::make_shared<T>(std::forward<A>(arguments)...));
}
