#pragma once
#include <cstdint>
#include <string_view>

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
inline Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
// "ff8800", "[ff8800]" or "ff8800cc"; white when it is none of them.
Color ParseColor(std::string_view text);
