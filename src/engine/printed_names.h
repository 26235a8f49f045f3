#pragma once
#include <string_view>
#include <vector>

// The names of enumerators, or of a record's members, whose values or addresses are handed in: the compiler prints them. One text
// for all of them costs it little. g++ only, so nothing else relies on how this works.
namespace PrintedNames {
template <auto... Things>
consteval std::string_view Print() {
  // ... [with auto ...Things = {Pivot::Top, (Pivot)40, (& held<Row>.Held<Row>::value.Row::name)}; ...]
  return __PRETTY_FUNCTION__;
}
std::vector<std::string_view> In(std::string_view printed);  // empty: there is no such enumerator
}  // namespace PrintedNames
