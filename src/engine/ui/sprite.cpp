/*
 * Draws a named picture into a widget's rectangle, tinted and, if asked, grey, flipped, sliced,
 * tiled or filled to a share. Filling cuts the picture instead of squeezing it: straight fills
 * clip it, round ones draw a sector.
 */
#include "engine/ui/canvas.h"
#include "engine/ui/pictures.h"
#include "engine/ui/widgets.h"

COMPONENT(Sprite, Widget, MakePixelPerfect);
COMPONENT(Picture, Widget);

void Sprite::MakePixelPerfect() {
  auto size = Pictures::NaturalSize(atlas, spriteName);
  SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

void Sprite::Draw(Canvas& canvas) {
  auto at = LocalRect();
  Canvas::ArtStyle style{.atlas = atlas,
                         .name = spriteName,
                         .tint = color.WithAlpha(1),
                         .grey = grey,
                         .flipX = flipX,
                         .sliced = kind == Kind::Sliced};
  if (kind == Kind::Tiled) return canvas.Tile(at, style);
  if (kind != Kind::Filled || fillAmount >= 1) return canvas.Draw(at, style);
  if (fillAmount <= 0) return;
  if (fill == Fill::Horizontal || fill == Fill::Vertical) {
    // With a fillAmount of 0.3 and a width of 200, `hidden` is 0.7 and the right side moves in by
    // 140, so 60 units stay visible at the left. Inverted, the left side moves instead.
    auto seen = at;
    float hidden = 1 - fillAmount;
    if (fill == Fill::Vertical)
      (fillInverted ? seen.bottom : seen.top) += (fillInverted ? 1 : -1) * hidden * at.Height();
    else
      (fillInverted ? seen.left : seen.right) += (fillInverted ? 1 : -1) * hidden * at.Width();
    canvas.Clip(seen);
    canvas.Draw(at, style);
    return canvas.Unclip();
  }
  // The centre of a quarter turn is the bottom left corner, that of a half turn the middle of the bottom side, and that of a
  // whole turn the picture's middle.
  float sweep = fill == Fill::Radial90 ? 0.25f : fill == Fill::Radial180 ? 0.5f : 1;
  glm::vec2 around = fill == Fill::Radial90 ? glm::vec2(0, 1) : fill == Fill::Radial180 ? glm::vec2(0.5f, 1) : glm::vec2(0.5f);
  float start = fill == Fill::Radial180 ? -0.25f : 0;
  // Inverting moves the start and leaves the end in place: a half turn filled to 0.5 covers -0.25
  // to 0, inverted 0 to 0.25.
  canvas.Pie(at, style, around, fillInverted ? start + sweep * (1 - fillAmount) : start, sweep * fillAmount);
}

void Picture::Draw(Canvas& canvas) {
  canvas.Draw(LocalRect(), {.atlas = "textures", .name = pictureName, .tint = color.WithAlpha(1), .grey = grey, .part = part});
}
