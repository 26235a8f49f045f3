#pragma once
#include <array>
#include <vector>

#include "engine/ui/text.h"
#include "engine/ui/widget.h"

struct Art;
struct Bitmap;

// What widgets draw with. Places are in the units of the widget that is being drawn. The canvas only notes what is to be seen: a
// frame that looks like the one before costs the screen nothing.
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
  // Draws a part of a picture that has the shape of a pie's slice. The slice begins `start` turns clockwise from the top and is
  // `sweep` turns wide. Its tip is a point that is given as fractions of the picture.
  void Pie(const Rect& at, const ArtStyle& style, glm::vec2 around, float start, float sweep);

  // The style's sizes are in units here; `pivot` is the text's place in the rectangle.
  void Text(const Rect& at, Pivot pivot, TextStyle style, Color top = {}, Color bottom = {});  // tinted from `top` to `bottom`
  void Caret(const Rect& at, Pivot pivot, TextStyle style, int lettersBefore, float width);
  void Mark(const Rect& at, Pivot pivot, TextStyle style, Color color);  // the background of a selected text

  // For widgets that make pictures in the screen's own pixels. Stamp draws such a picture without scaling, unless the widget is
  // just growing or shrinking. The picture's pixel `origin` lies at the given place.
  float PixelsPerUnit() const { return detail_; }
  void Stamp(glm::vec2 at, const std::shared_ptr<const Bitmap>& picture, glm::vec2 origin, Color tint = {}, bool glows = false);
  // A shape with any four corners, with a part of a picture or without. The corners' places are in units.
  struct Edge {
    glm::vec2 at, texel{0};
    Color color{};
  };
  void Shape(const std::array<Edge, 4>& edges, const std::shared_ptr<const Bitmap>& picture = {}, bool glows = false);

  static glm::vec2 Measure(TextStyle style);                    // the text's size in a widget that isn't scaled
  static Texts::Fit FitOf(TextStyle style);                     // its size in pixels
  static float CaretPlace(TextStyle style, int lettersBefore);  // distance from the left end of the text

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
    std::array<Corner, 4> corners;  // in their order around the shape
    std::shared_ptr<const Bitmap> bitmap;
    glm::ivec4 clip;     // left, top, right, bottom
    bool glows = false;  // adds its light to what is below
    bool operator==(const Quad&) const = default;
  };
  std::vector<Quad> quads;
  void Begin(glm::ivec2 pixels);
  Rect Whole() const;                      // the screen, in UI units
  void Place(const PlacedWidget& widget);  // the widget that is drawn next

 private:
  // A widget's rectangle with a grid of pixels over it. On the screen it can be turned and scaled.
  struct Sheet {
    glm::vec2 origin, right, down, size;
  };
  Sheet SheetOver(const Rect& at, bool flipX = false) const;
  // Draws a part of a bitmap, given in fractions, into a part of the sheet (left, top, right, bottom).
  void Put(const Sheet& sheet, glm::vec4 part, glm::vec4 texels, const std::shared_ptr<const Bitmap>& bitmap, Color top,
           Color bottom);
  void PutSliced(const Sheet& sheet, const Art& art, Color tint);
  Art Find(const Sheet& sheet, const ArtStyle& style, bool whole) const;
  glm::vec2 StartOfText(const Sheet& sheet, Pivot pivot, TextStyle& style) const;  // turns the style's sizes into pixels
  glm::ivec4 Bounds(const Rect& at) const;                                         // in pixels
  void Add(const Quad& quad);
  void AddSoftly(const Quad& quad);

  glm::vec2 origin_{0}, right_{1, 0}, up_{0, -1};  // the widget's middle and its units, in pixels
  bool onPixels_ = true;                           // neither turned nor scaled, so edges can lie on pixels
  float alpha_ = 1, detail_ = 1;
  glm::ivec4 clip_{0}, outerClip_{0}, whole_{0};
  glm::vec4 softClip_{0};  // left, top, right, bottom, in pixels
  float softness_ = 0;     // width of the strip at the clip's edges in which things fade
};
