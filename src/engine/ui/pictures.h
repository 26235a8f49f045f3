#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <string_view>

#include "engine/ui/painter.h"

// What a sprite or a picture shows: the asset art/ATLAS/NAME.png or art/NAME.png (also .jpg, .svg), or a drawing of the client's
// own when there is none.
struct Art {
  std::shared_ptr<const Bitmap> bitmap;
  // How much at each side keeps its size when the middle is stretched, in pixels of the bitmap and on the screen.
  struct Border {
    float left = 0, top = 0, right = 0, bottom = 0;
  } border, drawnBorder;
};

namespace Pictures {
// A window's frames have to come in time: what grows or shrinks is stretched meanwhile, up to so many times, and drawn anew when
// it rests.
inline bool inTime = false;
constexpr float farthest = 1.5f;

struct Wanted {
  std::string_view atlas, name;
  glm::vec2 pixels;  // how large it will be seen
  float scale = 1;   // pixels for each unit of the UI: how thick its frames are
  bool sliced = false, grey = false;
  bool whole = false;  // one piece, not to be stretched in parts
};
Art Find(const Wanted& wanted);
glm::vec2 NaturalSize(std::string_view atlas, std::string_view name);  // in units
}  // namespace Pictures
