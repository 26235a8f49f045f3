#pragma once
#include <array>
#include <string_view>

// The names of an `enum class`, so that templates can write them. The compiler prints them; g++ only, so nothing else relies on
// how this works.
namespace EnumNames {
constexpr int most = 32;

template <auto Member>
consteval std::string_view NameOf() {
  std::string_view text = __PRETTY_FUNCTION__;  // ... [with auto Member = Pivot::Top; ...], or (Pivot)40 where there is none
  text = text.substr(text.find("Member = ") + 9);
  text = text.substr(0, text.find_first_of(";]"));
  return text[0] == '(' ? std::string_view() : text.substr(text.rfind(':') + 1);
}
template <class E>
constexpr auto names = []<int... I>(std::integer_sequence<int, I...>) {
  return std::array<std::string_view, most>{NameOf<static_cast<E>(I)>()...};
}
(std::make_integer_sequence<int, most>{});

template <class E>
bool Find(std::string_view name, E& to) {
  for (int i = 0; i < most; ++i)
    if (!name.empty() && names<E>[i] == name) {
      to = static_cast<E>(i);
      return true;
    }
  return false;
}
}  // namespace EnumNames
