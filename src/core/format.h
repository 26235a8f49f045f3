#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// A value for a place in a text. It only refers to the texts it is given, so it must not outlive the call.
class FormatValue {
 public:
  template <class T>
  FormatValue(const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
      kind_ = Kind::Text;
      text_ = value ? "True" : "False";
    } else if constexpr (std::is_same_v<T, float>) {
      kind_ = Kind::Single;
      fraction_ = value;
    } else if constexpr (std::is_floating_point_v<T>) {
      kind_ = Kind::Double;
      fraction_ = value;
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      kind_ = Kind::Whole;
      whole_ = static_cast<int64_t>(value);
    } else {
      kind_ = Kind::Text;
      text_ = value;
    }
  }
  // The value in one of the formats below. Any other format is ignored.
  std::string Text(std::string_view format = {}) const;

 private:
  enum class Kind { Whole, Single, Double, Text } kind_;
  int64_t whole_ = 0;
  double fraction_ = 0;
  std::string_view text_;
};

namespace MUtils {
// Fills the places of a text: {0}, {1:00}, {0:D2}, {0:0.#}, {0:N2}, {0:F1}, {0:P}, {1,6:N2} (at least six wide); {{ and }} stand
// for a brace. A place that has no value stays as it is written. Decimals are rounded half away from zero.
std::string FormatWith(std::string_view text, std::span<const FormatValue> values);

template <class... A>
std::string Format(std::string_view text, const A&... values) {
  return FormatWith(text, std::array<FormatValue, sizeof...(A)>{FormatValue(values)...});
}
// With a list, as servers send it.
inline std::string Format(std::string_view text, const std::vector<std::string>& values) {
  return FormatWith(text, std::vector<FormatValue>(values.begin(), values.end()));
}
}  // namespace MUtils
