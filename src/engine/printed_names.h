#pragma once
#include <string_view>
#include <vector>

// Finds the names of enumerators or of a struct's members. Their values or addresses are template arguments, and the compiler
// prints these arguments with their names. One call for all of them compiles fast. This works only with g++, so no other code
// relies on the format.
namespace PrintedNames {
template <auto... Things>
consteval std::string_view Print() {
  // ... [with auto ...Things = {Pivot::Top, (Pivot)40, (& held<Row>.Held<Row>::value.Row::name)}; ...]
  return __PRETTY_FUNCTION__;
}
// The names in the order of the arguments; empty: there is no such enumerator.
std::vector<std::string_view> In(std::string_view printed);
}  // namespace PrintedNames
