/*
 * Converts degrees to radians on the way into sine and cosine, and back on the way out of their
 * inverses.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

// Trigonometry with angles in degrees.
namespace FastMath {
constexpr float degree = std::numbers::pi_v<float> / 180;
inline float fsin(float angle) { return std::sin(angle * degree); }
inline float fcos(float angle) { return std::cos(angle * degree); }
// Rounding can push a value slightly past 1, where std::asin returns NaN; the clamp makes that 90
// degrees.
inline float fasin(float value) { return std::asin(std::clamp(value, -1.f, 1.f)) / degree; }
inline float facos(float value) { return std::acos(std::clamp(value, -1.f, 1.f)) / degree; }
}  // namespace FastMath
