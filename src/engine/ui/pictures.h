#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <string_view>

#include "engine/ui/painter.h"

// What a sprite or a picture shows: the asset art/ATLAS/NAME.png or art/NAME.png (also .jpg, .svg), or a drawing of the client's
// own when there is none.
struct Art {
  std::shared_ptr<const Bitmap> bitmap;
  // Width of the border on each side that keeps its size when the middle is stretched: in pixels of the bitmap (`border`) and on
  // the screen (`drawnBorder`).
  struct Border {
    float left = 0, top = 0, right = 0, bottom = 0;
  } border, drawnBorder;
};

namespace Pictures {
// True while a window's frame is drawn, which must be fast. Then a picture that grows or shrinks is only stretched, at most by
// the factor `farthest`. It is drawn anew when its size stays the same.
inline bool inTime = false;
constexpr float farthest = 1.5f;

struct Wanted {
  std::string_view atlas, name;
  glm::vec2 pixels;  // its size on the screen
  float scale = 1;   // pixels per UI unit, which decides how thick frames are
  bool sliced = false, grey = false;
  bool whole = false;  // true: one piece, which isn't stretched in parts
};
Art Find(const Wanted& wanted);
glm::vec2 NaturalSize(std::string_view atlas, std::string_view name);  // in units
}  // namespace Pictures
