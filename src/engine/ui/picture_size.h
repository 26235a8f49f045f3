#pragma once
#include <string_view>

// Whether a picture's file can be read without taking more memory than a picture may. A small file can hold a huge one, so its
// own words are read first: PNG, JPEG and SVG.
bool IsPictureBearable(std::string_view file);
