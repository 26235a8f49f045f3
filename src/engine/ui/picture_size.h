#pragma once
#include <string_view>

// Whether a picture file (PNG, JPEG or SVG) can be read without taking too much memory. Even a small file can hold a huge
// picture, so the size in its header is checked first.
bool IsPictureBearable(std::string_view file);
