/*
 * Turns drawing calls in a widget's own units into a list of quads in screen pixels. Begin empties
 * the list, and Place then sets what the drawing calls read: axes, origin, detail, alpha and
 * clips. Most of these calls turn their rectangle into a Sheet, an area measured in pixels from
 * its top left corner, and hand parts of it to Put, while Pie, Stamp and Shape build their own
 * corners. Each way ends in Add, which drops what can't be seen and fades quads at a soft clip.
 */
#include "engine/ui/canvas.h"

#include <glm/gtc/constants.hpp>

#include "engine/ui/painter.h"
#include "engine/ui/pictures.h"

namespace {
// Alpha goes into the top byte, where AddSoftly reads and replaces it. Values outside 0 to 1 are
// clamped first, so no part can spill into its neighbour.
uint32_t Pack(Color c) {
  auto part = [](float value) { return static_cast<uint32_t>(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
  return part(c.a) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b);
}
// The overlap of two areas, given as low x, low y, high x, high y. If they don't meet, a low side
// is at or beyond its high side, which Add takes as nothing visible.
glm::ivec4 Common(const glm::ivec4& a, const glm::ivec4& b) {
  return {std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.z, b.z), std::min(a.w, b.w)};
}
}  // namespace

void Canvas::Begin(glm::ivec2 pixels) {
  quads.clear();
  // Must be set before the next line, because both Whole and Place read it.
  whole_ = {0, 0, pixels};
  Place({.toUi = glm::mat4(1), .alpha = 1, .detail = 1 / Screen::UnitsPerPixel(), .clip = Whole()});
}
// The screen in units, with zero in the middle: 1280 x 720 pixels at 0.5 units per pixel give -320
// to 320 and -180 to 180.
Canvas::Rect Canvas::Whole() const {
  auto half = glm::vec2(whole_.z, whole_.w) * Screen::UnitsPerPixel() / 2.f;
  return {-half.x, -half.y, half.x, half.y};
}

void Canvas::Place(const PlacedWidget& placed) {
  float perUnit = 1 / Screen::UnitsPerPixel();
  // Units count upwards and pixels downwards, hence the minus. The results are vectors; only the
  // origin also needs the shift to the middle of the screen.
  auto toPixel = [&](glm::vec4 v) { return glm::vec2(v.x, -v.y) * perUnit; };
  right_ = toPixel(placed.toUi[0]);
  up_ = toPixel(placed.toUi[1]);
  origin_ = toPixel(placed.toUi[3]) + glm::vec2(whole_.z, whole_.w) / 2.f;
  detail_ = placed.detail;
  // True if the widget is neither turned nor scaled beyond its detail. Only then can rectangles be
  // rounded to whole pixels and pictures be drawn without stretching.
  onPixels_ = right_.y == 0 && up_.x == 0 && std::abs(right_.x - detail_) < 1e-4f && std::abs(up_.y + detail_) < 1e-4f;
  alpha_ = placed.alpha;
  glm::vec2 middle(whole_.z / 2.f, whole_.w / 2.f);
  // The top gives the low y, because pixels count downwards: with 2 pixels per unit and 720 pixels
  // of height, a top of 100 becomes -200 + 360 = 160.
  auto low = glm::round(glm::vec2(placed.clip.left, -placed.clip.top) * perUnit + middle);
  auto high = glm::round(glm::vec2(placed.clip.right, -placed.clip.bottom) * perUnit + middle);
  clip_ = outerClip_ = Common(whole_, glm::ivec4(low, high));
  auto& soft = placed.softClip;
  softClip_ = glm::vec4(soft.left, -soft.top, soft.right, -soft.bottom) * perUnit + glm::vec4(middle, middle);
  softness_ = placed.softness * perUnit;
}

// The smallest upright pixel area around the rectangle. All four corners are needed, because a
// turned widget can have its lowest x or y at any of them.
glm::ivec4 Canvas::Bounds(const Rect& at) const {
  glm::vec2 low(1e9f), high(-1e9f);
  for (auto corner : {glm::vec2(at.left, at.bottom), {at.left, at.top}, {at.right, at.bottom}, {at.right, at.top}}) {
    auto pixel = origin_ + corner.x * right_ + corner.y * up_;
    low = glm::min(low, pixel);
    high = glm::max(high, pixel);
  }
  // The clamp keeps huge rectangles within the range of int.
  auto whole = [](float value) { return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f))); };
  return {whole(low.x), whole(low.y), whole(high.x), whole(high.y)};
}
// Repeated calls narrow the area further, and one Unclip undoes them all, back to the area from
// Place. In a turned widget the clip is the upright area around the rectangle.
void Canvas::Clip(const Rect& at) { clip_ = Common(clip_, Bounds(at)); }
void Canvas::Unclip() { clip_ = outerClip_; }

Canvas::Sheet Canvas::SheetOver(const Rect& at, bool flipX) const {
  Sheet sheet;
  if (onPixels_) {
    auto bounds = Bounds(at);
    // The edges are rounded, not the size, so rectangles that share an edge meet without a gap or
    // an overlap.
    sheet = {{bounds.x, bounds.y}, {1, 0}, {0, 1}, {bounds.z - bounds.x, bounds.w - bounds.y}};
  } else {
    // The size is in pixels of the widget's detail. Any further scale or turn is in the direction
    // vectors, which therefore needn't have length 1.
    sheet = {origin_ + at.left * right_ + at.top * up_, right_ / detail_, -up_ / detail_,
             glm::vec2(at.Width(), at.Height()) * detail_};
  }
  if (flipX) {
    // Starts at the right edge and runs left, so callers can go on counting from 0 and get a
    // mirrored picture.
    sheet.origin += sheet.right * sheet.size.x;
    sheet.right = -sheet.right;
  }
  return sheet;
}

void Canvas::Add(const Quad& quad) {
  glm::vec2 low = quad.corners[0].at, high = low;
  for (auto& corner : quad.corners) {
    low = glm::min(low, corner.at);
    high = glm::max(high, corner.at);
  }
  auto& clip = quad.clip;
  bool seen = low.x < static_cast<float>(clip.z) && high.x > static_cast<float>(clip.x) && low.y < static_cast<float>(clip.w) &&
              high.y > static_cast<float>(clip.y) && clip.x < clip.z && clip.y < clip.w;
  if (seen) softness_ > 0 ? AddSoftly(quad) : quads.push_back(quad);
}

// Cuts the quad where the fading begins, so that each piece fades evenly from corner to corner.
void Canvas::AddSoftly(const Quad& quad) {
  auto& c = quad.corners;
  auto fades = [&](int axis) {
    return softClip_[axis + 2] - softClip_[axis] > 3 * softness_;
  };  // a narrow strip fades only at its ends
  // The share of the colour left at a pixel: 0 at the soft clip's edge, 1 from `softness_`
  // inwards. With a softness of 20, a point 5 pixels inside one edge keeps 0.25. Near a corner
  // both shares are multiplied.
  auto seen = [&](glm::vec2 at) {
    auto part = glm::clamp(glm::min(at - glm::vec2(softClip_), glm::vec2(softClip_.z, softClip_.w) - at) / softness_, 0.f, 1.f);
    return (fades(0) ? part.x : 1) * (fades(1) ? part.y : 1);
  };
  auto add = [&](Quad piece) {
    float most = 0;
    for (auto& corner : piece.corners) {
      float part = seen(corner.at);
      auto alpha = static_cast<uint32_t>(std::lround(static_cast<float>(corner.color >> 24) * part));
      corner.color = (corner.color & 0xffffff) | alpha << 24;
      most = std::max(most, part);
    }
    if (most > 0) quads.push_back(piece);
  };
  // Cutting by x and y works only if the first side is level. Other quads, such as the triangles
  // of a pie, are faded just by their corners.
  bool isUpright = c[0].at.y == c[1].at.y && c[1].at.x == c[2].at.x && c[2].at.y == c[3].at.y && c[3].at.x == c[0].at.x;
  if (!isUpright) return add(quad);

  // Where to cut along one axis, as shares of the quad's length. For a quad from 100 to 300 and a
  // soft clip from 120 to 420 with a softness of 20, the cuts are 0, 0.1, 0.2 and 1. A mirrored
  // quad has a negative length, which gives correct shares too.
  auto cuts = [&](int axis) {
    std::vector<float> parts{0, 1};
    if (!fades(axis)) return parts;
    float from = c[0].at[axis], length = c[2].at[axis] - from;
    for (float at : {softClip_[axis], softClip_[axis] + softness_, softClip_[axis + 2] - softness_, softClip_[axis + 2]})
      if (float part = (at - from) / length; part > 0 && part < 1) parts.push_back(part);
    std::sort(parts.begin(), parts.end());
    return parts;
  };
  auto corner = [&](float x, float y) {
    auto blend = [](const Corner& a, const Corner& b, float share) {
      Corner mixed{glm::mix(a.at, b.at, share), glm::mix(a.texel, b.texel, share), a.color};
      if (a.color == b.color) return mixed;
      mixed.color = 0;
      // Each byte is mixed by itself, because mixing the packed numbers would carry from one
      // colour part into the next.
      for (int shift = 0; shift < 32; shift += 8) {
        auto from = static_cast<float>(a.color >> shift & 255), to = static_cast<float>(b.color >> shift & 255);
        mixed.color |= static_cast<uint32_t>(std::lround(glm::mix(from, to, share))) << shift;
      }
      return mixed;
    };
    return blend(blend(c[0], c[1], x), blend(c[3], c[2], x), y);
  };
  auto across = cuts(0), down = cuts(1);
  for (size_t row = 1; row < down.size(); ++row)
    for (size_t column = 1; column < across.size(); ++column) {
      float left = across[column - 1], right = across[column], top = down[row - 1], bottom = down[row];
      add({{corner(left, top), corner(right, top), corner(right, bottom), corner(left, bottom)}, quad.bitmap, quad.clip});
    }
}

// `part` is in the sheet's pixels, `texels` in shares of the bitmap, and no bitmap means plain
// colour. The corners go top left, top right, bottom right, bottom left, an order that AddSoftly
// relies on.
void Canvas::Put(const Sheet& sheet, glm::vec4 part, glm::vec4 texels, const std::shared_ptr<const Bitmap>& bitmap, Color top,
                 Color bottom) {
  if (part.x >= part.z || part.y >= part.w || (top.a <= 0 && bottom.a <= 0)) return;
  top.a *= alpha_;
  bottom.a *= alpha_;
  auto upper = Pack(top), lower = Pack(bottom);
  auto at = [&](float x, float y) { return sheet.origin + sheet.right * x + sheet.down * y; };
  Add({{{{at(part.x, part.y), {texels.x, texels.y}, upper},
         {at(part.z, part.y), {texels.z, texels.y}, upper},
         {at(part.z, part.w), {texels.z, texels.w}, lower},
         {at(part.x, part.w), {texels.x, texels.w}, lower}}},
       bitmap,
       clip_});
}

void Canvas::Stamp(glm::vec2 at, const std::shared_ptr<const Bitmap>& picture, glm::vec2 origin, Color tint, bool glows) {
  if (!picture) return;
  // How much larger the widget is than its detail. The picture and its origin grow by this factor,
  // but the quad stays upright even in a turned widget.
  float stretched = onPixels_ ? 1 : glm::length(right_) / detail_;
  auto low = glm::round(origin_ + right_ * at.x + up_ * at.y - origin * stretched);
  auto high = low + glm::vec2(picture->width, picture->height) * stretched;
  tint.a *= alpha_;
  auto color = Pack(tint);
  Add({{{{low, {0, 0}, color}, {{high.x, low.y}, {1, 0}, color}, {high, {1, 1}, color}, {{low.x, high.y}, {0, 1}, color}}},
       picture,
       clip_,
       glows});
}
void Canvas::Shape(const std::array<Edge, 4>& edges, const std::shared_ptr<const Bitmap>& picture, bool glows) {
  Quad quad{.bitmap = picture, .clip = clip_, .glows = glows};
  for (size_t i = 0; i < edges.size(); ++i) {
    auto color = edges[i].color;
    color.a *= alpha_;
    quad.corners[i] = {origin_ + right_ * edges[i].at.x + up_ * edges[i].at.y, edges[i].texel, Pack(color)};
  }
  Add(quad);
}

void Canvas::Fill(const Rect& at, Color top, Color bottom) {
  auto sheet = SheetOver(at);
  Put(sheet, {0, 0, sheet.size}, {0, 0, 1, 1}, nullptr, top, bottom);
}

// The radius loses its fraction in the name: 12.7 gives rounded_12.
void Canvas::Rounded(const Rect& at, float radius, Color color) {
  auto name = "rounded_" + std::to_string(static_cast<int>(radius));
  Draw(at, {.atlas = "", .name = name, .tint = color});
}

// When only a part is shown, the whole picture must be larger than the sheet: half of its width on
// 100 pixels asks for a picture 200 pixels wide.
Art Canvas::Find(const Sheet& sheet, const ArtStyle& style, bool whole) const {
  return Pictures::Find({.atlas = style.atlas,
                         .name = style.name,
                         .pixels = sheet.size / glm::vec2(style.part.z, style.part.w),
                         .scale = detail_,
                         .sliced = style.sliced,
                         .grey = style.grey,
                         .whole = whole});
}

void Canvas::PutSliced(const Sheet& sheet, const Art& art, Color tint) {
  glm::vec2 size(art.bitmap->width, art.bitmap->height);
  auto& from = art.border;
  auto to = art.drawnBorder;
  // A frame that is larger than its place is made smaller.
  float across = std::min(1.f, sheet.size.x / std::max(1.f, to.left + to.right));
  float along = std::min(1.f, sheet.size.y / std::max(1.f, to.top + to.bottom));
  // The grid lines of the nine cells, in the sheet's pixels; `u` and `v` are the same lines as
  // shares of the bitmap. A border of 0 makes an empty cell, which Put leaves out.
  const float x[] = {0, to.left * across, sheet.size.x - to.right * across, sheet.size.x};
  const float y[] = {0, to.top * along, sheet.size.y - to.bottom * along, sheet.size.y};
  const float u[] = {0, from.left / size.x, 1 - from.right / size.x, 1};
  const float v[] = {0, from.top / size.y, 1 - from.bottom / size.y, 1};
  // A middle of one pixel is one colour: filling is far cheaper than stretching.
  bool isPlain = size.x - from.left - from.right <= 1 && size.y - from.top - from.bottom <= 1;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      if (row == 1 && column == 1 && isPlain) {
        auto color = art.bitmap->At(static_cast<int>(size.x) / 2, static_cast<int>(size.y) / 2) * tint;
        Put(sheet, {x[1], y[1], x[2], y[2]}, {0, 0, 1, 1}, nullptr, color, color);
      } else
        Put(sheet, {x[column], y[row], x[column + 1], y[row + 1]}, {u[column], v[row], u[column + 1], v[row + 1]}, art.bitmap,
            tint, tint);
}

void Canvas::Draw(const Rect& at, const ArtStyle& style) {
  auto sheet = SheetOver(at, style.flipX);
  if (sheet.size.x < 1 || sheet.size.y < 1 || style.name.empty()) return;
  auto art = Find(sheet, style, false);
  if (!art.bitmap) return;
  auto& border = art.border;
  auto& part = style.part;
  // Art with a border is drawn in nine cells, and then `style.part` plays no role in the placing.
  if (border.left + border.right + border.top + border.bottom > 0) return PutSliced(sheet, art, style.tint);
  Put(sheet, {0, 0, sheet.size}, {part.x, part.y, part.x + part.z, part.y + part.w}, art.bitmap, style.tint, style.tint);
}

void Canvas::Tile(const Rect& at, const ArtStyle& style) {
  auto sheet = SheetOver(at, style.flipX);
  auto size = Pictures::NaturalSize(style.atlas, style.name) * detail_;
  // This also keeps a size of 0 away from the loops below, which would never end.
  if (size.x < 8 || size.y < 8) return Draw(at, style);  // such small tiles wouldn't be visible
  auto art = Pictures::Find(
      {.atlas = style.atlas, .name = style.name, .pixels = size, .scale = detail_, .grey = style.grey, .whole = true});
  if (!art.bitmap) return;
  for (float y = 0; y < sheet.size.y; y += size.y)
    for (float x = 0; x < sheet.size.x; x += size.x) {
      // The last tile in a row or column is cut, not squeezed: tiles of 64 pixels on 150 leave 22,
      // which show the first 22 / 64 of the picture.
      auto seen = glm::min(size, sheet.size - glm::vec2(x, y));
      Put(sheet, {x, y, glm::vec2(x, y) + seen}, {0, 0, seen / size}, art.bitmap, style.tint, style.tint);
    }
}

// Draws a sector as a fan of triangles. `around` is in shares of the picture, counted from its top
// left corner; `start` and `sweep` are in turns, with 0 pointing up and 0.25 to the right.
void Canvas::Pie(const Rect& at, const ArtStyle& style, glm::vec2 around, float start, float sweep) {
  auto sheet = SheetOver(at, style.flipX);
  if (sheet.size.x < 1 || sheet.size.y < 1 || style.name.empty()) return;
  auto art = Find(sheet, style, true);
  if (!art.bitmap) return;
  auto tint = style.tint;
  // Applied here because the triangles go straight to Add and so miss Put, which does it for other
  // pictures.
  tint.a *= alpha_;
  auto corner = [&](glm::vec2 texel) {
    auto place = texel * sheet.size;
    return Corner{sheet.origin + sheet.right * place.x + sheet.down * place.y, texel, Pack(tint)};
  };
  // Where a ray from the point leaves the picture.
  auto edge = [&](float turns) {
    float angle = turns * glm::two_pi<float>();
    glm::vec2 way(std::sin(angle), -std::cos(angle));
    float reach = 1e9f;
    for (int axis = 0; axis < 2; ++axis)
      if (std::abs(way[axis]) > 1e-6f) reach = std::min(reach, ((way[axis] > 0 ? 1.f : 0.f) - around[axis]) / way[axis]);
    return corner(around + way * std::max(reach, 0.f));
  };
  // Between two stops the picture's edge must be straight, so each of its corners is a stop.
  std::vector<float> stops{start, start + sweep};
  for (auto at : {glm::vec2(0, 0), {1, 0}, {1, 1}, {0, 1}}) {
    auto way = at - around;
    float turns = std::atan2(way.x, -way.y) / glm::two_pi<float>();
    // Moves the corner's direction by whole turns to the first place at or after the start. From
    // the middle, with a start of 0 and a sweep of 0.5, the corners at 0.125 and 0.375 become
    // stops, while that at -0.375 moves to 0.625 and is left out.
    turns += std::ceil(start - turns);
    if (turns < start + sweep) stops.push_back(turns);
  }
  std::sort(stops.begin(), stops.end());
  for (size_t i = 1; i < stops.size(); ++i)
    Add({{{corner(around), edge(stops[i - 1]), edge(stops[i]), corner(around)}}, art.bitmap, clip_});
}

namespace {
// Changes the style in place, so it must run only once on each copy. Sizes become whole pixels,
// with letters at least 1 high.
void ToPixels(TextStyle& style, float detail) {
  style.size = std::max(1, static_cast<int>(std::lround(static_cast<float>(style.size) * detail)));
  style.spacing = static_cast<int>(std::lround(static_cast<float>(style.spacing) * detail));
  style.room = glm::round(style.room * detail);
}
}  // namespace

// Measures at the screen's scale, not at `detail_`, so the result doesn't depend on the last
// Place. The pixels are then turned back into units.
glm::vec2 Canvas::Measure(TextStyle style) {
  ToPixels(style, 1 / Screen::UnitsPerPixel());
  return Texts::Measure(style) * Screen::UnitsPerPixel();
}

Texts::Fit Canvas::FitOf(TextStyle style) {
  ToPixels(style, 1 / Screen::UnitsPerPixel());
  return Texts::FitOf(style);
}

float Canvas::CaretPlace(TextStyle style, int lettersBefore) {
  ToPixels(style, 1 / Screen::UnitsPerPixel());
  return Texts::Caret(style, lettersBefore).x * Screen::UnitsPerPixel();
}

// Shares out the free room by the pivot: a text of 120 x 20 in the middle of 200 x 40 starts at
// (40, 10). Text larger than its place gives a negative start and sticks out. The style is left in
// pixels for the caller's next steps.
glm::vec2 Canvas::StartOfText(const Sheet& sheet, Pivot pivot, TextStyle& style) const {
  ToPixels(style, detail_);
  auto fraction = Fraction(pivot);
  style.align = fraction.x;
  return glm::floor((sheet.size - Texts::Measure(style)) * glm::vec2(fraction.x, 1 - fraction.y) + 0.5f);
}

void Canvas::Text(const Rect& at, Pivot pivot, TextStyle style, Color top, Color bottom) {
  if (style.text.empty()) return;
  auto sheet = SheetOver(at);
  auto start = StartOfText(sheet, pivot, style);
  auto& printed = Texts::Print(style);
  if (!printed.picture) return;
  // The picture has a margin around the text, so it starts that much earlier to put the letters
  // themselves at `start`.
  auto corner = start - printed.margin;
  Put(sheet, {corner, corner + glm::vec2(printed.picture->width, printed.picture->height)}, {0, 0, 1, 1}, printed.picture, top,
      bottom);
}

// Fills the area that the text takes up, found in the same way as in Text, so that both match when
// given the same place, pivot and style.
void Canvas::Mark(const Rect& at, Pivot pivot, TextStyle style, Color color) {
  auto sheet = SheetOver(at);
  auto start = StartOfText(sheet, pivot, style);
  Put(sheet, {start, start + Texts::Measure(style)}, {0, 0, 1, 1}, nullptr, color, color);
}

void Canvas::Caret(const Rect& at, Pivot pivot, TextStyle style, int lettersBefore, float width) {
  auto sheet = SheetOver(at);
  auto start = StartOfText(sheet, pivot, style);  // called first, because it turns the style's sizes into pixels
  auto middle = start + Texts::Caret(style, lettersBefore);
  // The bar reaches this far both up and down: letters of 20 pixels get one of 24.
  float half = std::round(static_cast<float>(style.size) * 0.6f);
  width = std::max(1.f, std::round(width * detail_));
  Put(sheet, {middle.x, middle.y - half, middle.x + width, middle.y + half}, {0, 0, 1, 1}, nullptr, style.color, style.color);
}
