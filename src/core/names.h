#pragma once
#include <array>
#include <boost/pfr.hpp>
#include <string_view>

// The names of a plain struct's members, in order. The compiler prints them as it prints the address of each; g++ only, so
// nothing else relies on how this works.
namespace Members {
template <class T>
struct Held {
  T value;
};
template <class T>
extern const Held<T> held;

template <auto Member>
consteval std::string_view NameOf() {
  std::string_view text = __PRETTY_FUNCTION__;  // ... [with auto Member = (& held<Row>.Held<Row>::value.Row::name); ...]
  text = text.substr(0, text.find(')', text.find("(&")));
  return text.substr(text.rfind(':') + 1);
}
template <class T>
constexpr auto names = []<size_t... I>(std::index_sequence<I...>) {
  return std::array<std::string_view, sizeof...(I)>{NameOf<&boost::pfr::get<I>(held<T>.value)>()...};
}
(std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});
}  // namespace Members
