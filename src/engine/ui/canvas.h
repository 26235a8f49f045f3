#pragma once
#include <array>
#include <vector>

#include "engine/ui/text.h"
#include "engine/ui/widget.h"

struct Art;
struct Bitmap;

// What widgets draw with. It works in the units and the place of the widget that is being drawn, and only notes what is to be
// seen: a frame that looks like the one before costs the screen nothing.
class Canvas {
 public:
  using Rect = Widget::Rect;

  void Fill(const Rect& at, Color color) { Fill(at, color, color); }
  void Fill(const Rect& at, Color top, Color bottom);
  void Rounded(const Rect& at, float radius, Color color);

  struct ArtStyle {
    std::string_view atlas, name;
    Color tint;
    bool grey = false, flipX = false, sliced = false;
    glm::vec4 part{0, 0, 1, 1};  // x, y, width, height from the top left, as fractions
  };
  void Draw(const Rect& at, const ArtStyle& style);
  void Tile(const Rect& at, const ArtStyle& style);
  // A slice of a pie: `sweep` turns of it, from `start` turns clockwise past the top, around a point given as fractions.
  void Pie(const Rect& at, const ArtStyle& style, glm::vec2 around, float start, float sweep);

  // The style's sizes are in units here; pivot says where in the rectangle the text lies.
  void Text(const Rect& at, Pivot pivot, TextStyle style, Color top = {}, Color bottom = {});  // tinted from there to there
  void Caret(const Rect& at, Pivot pivot, TextStyle style, int lettersBefore, float width);
  void Mark(const Rect& at, Pivot pivot, TextStyle style, Color color);  // the ground of a selected text

  // For what makes its pictures for the screen's own pixels: they lie there one to one, unless the widget just grows or shrinks,
  // with their pixel `origin` at the place.
  float PixelsPerUnit() const { return detail_; }
  void Stamp(glm::vec2 at, const std::shared_ptr<const Bitmap>& picture, glm::vec2 origin, Color tint = {}, bool glows = false);
  // A shape of any four corners (their places in units, their colours as they are), with a part of a picture or without.
  struct Edge {
    glm::vec2 at, texel{0};
    Color color{};
  };
  void Shape(const std::array<Edge, 4>& edges, const std::shared_ptr<const Bitmap>& picture = {}, bool glows = false);

  static glm::vec2 Measure(TextStyle style);                    // as Text draws it where nothing is scaled
  static Texts::Fit FitOf(TextStyle style);                     // its size in pixels
  static float CaretPlace(TextStyle style, int lettersBefore);  // from the left of the text

  // Nothing is seen outside of the rectangle until Unclip.
  void Clip(const Rect& at);
  void Unclip();

  // --- for the screen ---
  struct Corner {
    glm::vec2 at, texel{0};
    uint32_t color = 0xffffffff;  // 0xaarrggbb
    bool operator==(const Corner&) const = default;
  };
  struct Quad {
    std::array<Corner, 4> corners;  // round the shape
    std::shared_ptr<const Bitmap> bitmap;
    glm::ivec4 clip;     // left, top, right, bottom
    bool glows = false;  // adds its light to what is below
    bool operator==(const Quad&) const = default;
  };
  std::vector<Quad> quads;
  void Begin(glm::ivec2 pixels);
  Rect Whole() const;                      // the screen, in UI units
  void Place(const PlacedWidget& widget);  // is drawn next

 private:
  // A rectangle of a widget with a grid of pixels over it; on the screen it may be turned and scaled.
  struct Sheet {
    glm::vec2 origin, right, down, size;
  };
  Sheet SheetOver(const Rect& at, bool flipX = false) const;
  // Part of a sheet (left, top, right, bottom) shows part of a bitmap, given as fractions of it.
  void Put(const Sheet& sheet, glm::vec4 part, glm::vec4 texels, const std::shared_ptr<const Bitmap>& bitmap, Color top,
           Color bottom);
  void PutSliced(const Sheet& sheet, const Art& art, Color tint);
  Art Find(const Sheet& sheet, const ArtStyle& style, bool whole) const;
  glm::vec2 StartOfText(const Sheet& sheet, Pivot pivot, TextStyle& style) const;  // turns the style's sizes into pixels
  glm::ivec4 Bounds(const Rect& at) const;                                         // in pixels
  void Add(const Quad& quad);
  void AddSoftly(const Quad& quad);

  glm::vec2 origin_{0}, right_{1, 0}, up_{0, -1};  // of the widget: its middle and its units, in pixels
  bool onPixels_ = true;                           // neither turned nor scaled, so edges can lie on pixels
  float alpha_ = 1, detail_ = 1;
  glm::ivec4 clip_{0}, outerClip_{0}, whole_{0};
  glm::vec4 softClip_{0};  // left, top, right, bottom, in pixels
  float softness_ = 0;     // how far in from there things fade
};
