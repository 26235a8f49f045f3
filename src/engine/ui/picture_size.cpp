#include "engine/ui/picture_size.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

namespace {
using Bytes = std::string_view;

uint32_t NumberAt(Bytes bytes, size_t at, size_t length) {
  uint32_t number = 0;
  for (size_t i = at; i < at + length && i < bytes.size(); ++i) number = number << 8 | static_cast<uint8_t>(bytes[i]);
  return number;
}
double Pixels(Bytes file) {
  if (file.starts_with("\x89PNG")) return double{1} * NumberAt(file, 16, 4) * NumberAt(file, 20, 4);

  if (file.starts_with("\xFF\xD8")) {
    // A JPEG file consists of segments, each with its length. The frame's segment holds the picture's size.
    for (size_t at = 2; at + 9 < file.size(); at += 2 + NumberAt(file, at + 2, 2)) {
      auto marker = static_cast<uint8_t>(file[at + 1]);
      bool isFrame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
      if (isFrame) return double{1} * NumberAt(file, at + 5, 2) * NumberAt(file, at + 7, 2);
    }
    return 0;
  }

  auto tag = file.substr(std::min(file.find("<svg"), file.size()));
  tag = tag.substr(0, tag.find('>'));
  // The size is that of width and height, or else that of viewBox.
  auto numbers = [&](Bytes attribute, int skip) {
    auto at = tag.find(attribute);
    if (at == tag.npos) return 0.;
    auto value = tag.substr(at + attribute.size());
    double number = 0;
    for (; skip >= 0; --skip) {
      value.remove_prefix(std::min(value.find_first_of("0123456789."), value.size()));
      auto end = std::from_chars(value.data(), value.data() + value.size(), number).ptr;
      value.remove_prefix(static_cast<size_t>(end - value.data()));
    }
    constexpr double inch = 96;  // the largest unit
    return value.starts_with("in") || value.starts_with("cm") || value.starts_with("pc") ? number * inch : number;
  };
  double width = numbers(" width=", 0), height = numbers(" height=", 0);
  return (width > 0 ? width : numbers(" viewBox=", 2)) * (height > 0 ? height : numbers(" viewBox=", 3));
}
}  // namespace

bool IsPictureBearable(std::string_view file) {
  constexpr double most = 4096 * 3072;  // four bytes each, and three copies for a moment
  return Pixels(file) <= most;
}
