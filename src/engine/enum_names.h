/*
 * Builds a table of names per enum at its first use and searches it both ways. A value is its own
 * index there, so lookups cover the values from 0 to `most` - 1.
 */
#pragma once
#include <algorithm>

#include "engine/printed_names.h"

// The names of an `enum class`, so that templates can write them.
namespace EnumNames {
constexpr int most = 32;

template <class E, int count = most>
const std::vector<std::string_view>& Names() {
  static const auto names = []<int... I>(std::integer_sequence<int, I...>) {
    return PrintedNames::In(PrintedNames::Print<static_cast<E>(I)...>());
  }
  (std::make_integer_sequence<int, count>{});
  return names;
}
template <class E>
std::string_view NameOf(E value) {
  // `at` throws std::out_of_range for a value beyond the table.
  return Names<E>().at(static_cast<size_t>(value));
}

template <class E>
bool Find(std::string_view name, E& to) {
  auto& names = Names<E>();
  auto found = std::ranges::find(names, name);
  // On failure `to` keeps its old value.
  if (name.empty() || found == names.end()) return false;
  to = static_cast<E>(found - names.begin());
  return true;
}
}  // namespace EnumNames
