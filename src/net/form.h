#pragma once
#include <map>

#include "core/names.h"
#include "engine/log.h"
#include "net/wire.h"

// Describes in words what is sent. tests/net/protocol.txt lists it, so that a swapped or widened field is noticed.
namespace Wire {
using Records = std::map<std::string, std::string>;  // their fields, by their names

template <class T>
consteval std::string_view PrintName() {
  return __PRETTY_FUNCTION__;
}
std::string NameIn(std::string_view printed);

template <class T>
std::string FormOf(Records& records);
template <class T, size_t... I>
std::string FieldsOf(Records& records, std::index_sequence<I...>) {
  std::string fields;
  auto add = [&](const std::string& type, std::string_view name) {
    if (!type.empty()) fields += Str(fields.empty() ? "" : ", ", type, ' ', name);
  };
  (add(FormOf<boost::pfr::tuple_element_t<I, T>>(records), Members::Names<T>().at(I)), ...);
  return fields;
}
// The name of a type as it is sent; a record's fields are added to `records`. Empty: the type isn't sent.
template <class T>
std::string FormOf(Records& records) {
  if constexpr (isNumber<T>)
    return Str(std::is_signed_v<T> || std::is_enum_v<T> ? "int" : "uint", 8 * sizeof(T));
  else if constexpr (std::is_same_v<T, std::string>)
    return "text";
  else if constexpr (isRunningTime<T>)
    return FormOf<typename T::Sent>(records);
  else if constexpr (std::is_same_v<T, Extension> || isLocal<T>)
    return "";
  else if constexpr (isList<T>)
    return Str("list of ", FormOf<typename T::value_type>(records));
  else if constexpr (isPtr<T>)
    return FormOf<typename T::element_type>(records);
  else {
    auto name = NameIn(PrintName<T>());
    if (records.try_emplace(name).second)
      records[name] = FieldsOf<T>(records, std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
    return name;
  }
}
}  // namespace Wire
