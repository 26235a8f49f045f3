/*
 * Lists the member names of a struct T: they are read at compile time from the addresses of its
 * members, and Names builds the list once.
 */
#pragma once
#include <boost/pfr.hpp>

#include "engine/printed_names.h"

// The names of a plain struct's members, in order.
namespace Members {
template <class T>
struct Held {
  T value;
};
// Only member addresses are taken from it, so the declaration is enough.
template <class T>
extern const Held<T> held;

template <class T, size_t... I>
consteval std::string_view Print(std::index_sequence<I...>) {
  constexpr auto members = boost::pfr::structure_tie(held<T>.value);
  return PrintedNames::Print<&std::get<I>(members)...>();
}
template <class T>
const std::vector<std::string_view>& Names() {
  static const auto names = PrintedNames::In(Print<T>(std::make_index_sequence<boost::pfr::tuple_size_v<T>>()));
  return names;
}
}  // namespace Members
