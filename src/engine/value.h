#pragma once
#include <any>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/log.h"
#include "engine/object.h"

// A value for arguments of panels, calls by name, data events and template settings. Integers, flags and enumerations are stored
// as 64 bits, fractions as double, texts as std::string, scene objects and components as HandleBase. Anything else, such as a
// record or a list, is stored as it is.
using Value = std::any;

template <class T>
constexpr bool isHandle = false;
template <class T>
constexpr bool isHandle<Handle<T>> = true;
template <class T>
constexpr bool isVector = false;
template <class T>
constexpr bool isVector<std::vector<T>> = true;

template <class T>
Value Store(T&& value) {
  using D = std::decay_t<T>;
  if constexpr (std::is_same_v<D, Value>)
    return std::forward<T>(value);
  else if constexpr (std::is_same_v<D, std::nullptr_t>)
    return {};
  else if constexpr (std::is_integral_v<D> || std::is_enum_v<D>)
    return static_cast<int64_t>(value);
  else if constexpr (std::is_floating_point_v<D>)
    return static_cast<double>(value);
  else if constexpr (isHandle<D>)
    return HandleBase(value);
  else if constexpr (std::is_convertible_v<D, const Object*>)
    return HandleBase(const_cast<Object*>(static_cast<const Object*>(value)));
  else if constexpr (std::is_convertible_v<D, std::string>)
    return std::string(std::forward<T>(value));
  else
    return std::forward<T>(value);
}

void LogWrongValue(const Value& held, const std::type_info& wanted);

// The value as a T; an absent one, or one of another kind, reads as T's default.
template <class T>
T Load(const Value& value) {
  if (!value.has_value()) return T{};
  if constexpr (std::is_same_v<T, Value>)
    return value;
  else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    if (auto* whole = std::any_cast<int64_t>(&value)) return static_cast<T>(*whole);
    if constexpr (std::is_arithmetic_v<T>)
      if (auto* fraction = std::any_cast<double>(&value)) return static_cast<T>(*fraction);
  } else if constexpr (std::is_pointer_v<T>) {
    if (auto* object = std::any_cast<HandleBase>(&value)) return dynamic_cast<T>(object->Raw());
  } else if constexpr (isHandle<T>) {
    if (auto* object = std::any_cast<HandleBase>(&value)) return dynamic_cast<decltype(std::declval<T>().Get())>(object->Raw());
  } else {
    if (auto* same = std::any_cast<T>(&value)) return *same;
    if constexpr (isVector<T>)
      if (auto* list = std::any_cast<std::vector<Value>>(&value)) {
        T all;
        for (auto& element : *list) all.push_back(Load<typename T::value_type>(element));
        return all;
      }
  }
  LogWrongValue(value, typeid(T));
  return T{};
}

struct Args : std::vector<Value> {
  template <class... A>
  static Args Of(A&&... values) {
    Args all;
    all.reserve(sizeof...(A));
    (all.push_back(Store(std::forward<A>(values))), ...);
    return all;
  }
  template <class T>
  T Get(size_t index) const {
    return index < size() ? Load<T>((*this)[index]) : T{};
  }
  // Whether there is a value of exactly this type.
  template <class T>
  bool Has(size_t index) const {
    return index < size() && std::any_cast<std::decay_t<T>>(&(*this)[index]);
  }
};
