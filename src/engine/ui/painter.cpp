/*
 * Wraps a cairo context that draws straight into the pixels of a Bitmap. Shape methods begin a new
 * path, and filling, stroking and clipping keep it, so a chain of calls can use one shape several
 * times. The vertical gradients take their ends from the current path, so the shape must be set
 * before them.
 */
#include "engine/ui/painter.h"

#include <cmath>
#include <cstdlib>
#include <glm/gtc/constants.hpp>

Color Bitmap::At(int x, int y) const {
  uint32_t pixel = pixels[static_cast<size_t>(y) * width + x];
  float alpha = static_cast<float>(pixel >> 24);
  // Divides by alpha to undo the multiplication: red 64 with alpha 128 gives 0.5. A fully
  // transparent pixel gives 0, which avoids a division by zero.
  auto part = [&](int shift) { return alpha > 0 ? static_cast<float>(pixel >> shift & 255) / alpha : 0; };
  return {part(16), part(8), part(0), alpha / 255};
}

void Bitmap::MakeGrey() {
  for (auto& pixel : pixels) {
    // The weights add up to 256, so the shift by 8 brings the sum back into 0 to 255: pure green
    // of 255 becomes 149. A weighted mean can't exceed its largest part, so the result stays
    // within alpha as multiplied colours must.
    uint32_t light = ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
    pixel = (pixel & 0xff000000) | light * 0x010101;
  }
  // The screen's copy still has the old colours, so it is dropped.
  shown = nullptr;
}

// The surface borrows the bitmap's memory. The bitmap must outlive the painter, and its pixels
// must not be reallocated meanwhile.
Painter::Painter(Bitmap& onto, double scale)
    : surface_(cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(onto.pixels.data()), CAIRO_FORMAT_ARGB32,
                                                   onto.width, onto.height, onto.width * 4)),
      to_(cairo_create(surface_)) {
  cairo_scale(to_, scale, scale);
  cairo_set_line_join(to_, CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(to_, CAIRO_LINE_CAP_ROUND);
}
Painter::~Painter() {
  cairo_destroy(to_);
  cairo_surface_destroy(surface_);
}

Painter& Painter::Box(double x, double y, double width, double height, double radius) {
  constexpr double quarter = glm::half_pi<double>();
  // A radius that is too large is cut to half the shorter side, so a square becomes a circle and a
  // longer box a pill.
  radius = std::min({radius, width / 2, height / 2});
  cairo_new_path(to_);
  if (radius <= 0) {
    cairo_rectangle(to_, x, y, width, height);
    return *this;
  }
  cairo_arc(to_, x + width - radius, y + radius, radius, -quarter, 0);
  cairo_arc(to_, x + width - radius, y + height - radius, radius, 0, quarter);
  cairo_arc(to_, x + radius, y + height - radius, radius, quarter, 2 * quarter);
  cairo_arc(to_, x + radius, y + radius, radius, 2 * quarter, 3 * quarter);
  cairo_close_path(to_);
  return *this;
}
Painter& Painter::Oval(double x, double y, double radiusX, double radiusY) {
  cairo_new_path(to_);
  cairo_save(to_);
  cairo_translate(to_, x, y);
  // Only the path is built under this scaling. It is undone before any stroke, so the line is
  // equally thick all around the oval.
  cairo_scale(to_, radiusX, radiusY);
  cairo_arc(to_, 0, 0, 1, 0, glm::two_pi<double>());
  cairo_restore(to_);
  cairo_close_path(to_);
  return *this;
}
Painter& Painter::Star(double x, double y, double radius, int points, double inner) {
  cairo_new_path(to_);
  for (int i = 0; i < points * 2; ++i) {
    // Corner 0 points straight up, and odd corners take the inner reach. With 5 points there are
    // 10 corners, 36 degrees apart.
    double angle = i * glm::pi<double>() / points, reach = i % 2 ? radius * inner : radius;
    cairo_line_to(to_, x + reach * std::sin(angle), y - reach * std::cos(angle));
  }
  cairo_close_path(to_);
  return *this;
}
Painter& Painter::Through(std::initializer_list<glm::vec2> points, bool closed) {
  cairo_new_path(to_);
  for (auto& point : points) cairo_line_to(to_, point.x, point.y);
  if (closed) cairo_close_path(to_);
  return *this;
}
Painter& Painter::Path(const char* at) {
  cairo_new_path(to_);
  double n[6], lastX = 0, lastY = 0;
  char command = 0;
  while (*at) {
    if (*at == ' ' || *at == ',') {
      ++at;
      continue;
    }
    // A letter stays in force for the numbers after it, so "L 1 2 3 4" draws two lines.
    if (std::isalpha(static_cast<unsigned char>(*at))) command = *at++;
    if (command == 'Z') {
      cairo_close_path(to_);
      // Without this reset, a number after Z would take this branch again and again without moving
      // on.
      command = 0;
      continue;
    }
    int count = command == 'C' ? 6 : command == 'Q' ? 4 : command == 'H' || command == 'V' ? 1 : 2;
    for (int i = 0; i < count; ++i) {
      char* end;
      n[i] = std::strtod(at, &end);
      // Text that isn't a number ends the reading, and the path made so far stays.
      if (end == at) return *this;
      for (at = end; *at == ' ' || *at == ','; ++at) {}
    }
    if (command == 'H') n[1] = lastY;
    if (command == 'V') {
      n[1] = n[0];
      n[0] = lastX;
    }
    // Cairo has no quadratic curve, so Q becomes a cubic one, whose control points lie two thirds
    // of the way from each end to Q's own. From 0 by way of 30 to 60, they are at 20 and 40.
    if (command == 'M') {
      cairo_move_to(to_, n[0], n[1]);
      command = 'L';
    } else if (command == 'C')
      cairo_curve_to(to_, n[0], n[1], n[2], n[3], n[4], n[5]);
    else if (command == 'Q')
      cairo_curve_to(to_, lastX + (n[0] - lastX) * 2 / 3, lastY + (n[1] - lastY) * 2 / 3, n[2] + (n[0] - n[2]) * 2 / 3,
                     n[3] + (n[1] - n[3]) * 2 / 3, n[2], n[3]);
    else
      cairo_line_to(to_, n[0], n[1]);
    cairo_get_current_point(to_, &lastX, &lastY);
  }
  return *this;
}

namespace {
void Stop(cairo_pattern_t* pattern, double at, Color c) { cairo_pattern_add_color_stop_rgba(pattern, at, c.r, c.g, c.b, c.a); }
}  // namespace

void Painter::Upright(Color top, Color bottom) {
  double x, from, to;
  cairo_path_extents(to_, &x, &from, &x, &to);
  auto* pattern = cairo_pattern_create_linear(0, from, 0, to);
  Stop(pattern, 0, top);
  Stop(pattern, 1, bottom);
  cairo_set_source(to_, pattern);
  cairo_pattern_destroy(pattern);
}
Painter& Painter::Fill(Color c) {
  cairo_set_source_rgba(to_, c.r, c.g, c.b, c.a);
  cairo_fill_preserve(to_);
  return *this;
}
Painter& Painter::Fill(Color top, Color bottom) {
  Upright(top, bottom);
  cairo_fill_preserve(to_);
  return *this;
}
Painter& Painter::Glow(Color middle, Color edge, double x, double y, double radius) {
  // Outside the radius the edge colour continues, because cairo extends gradients that way by
  // default.
  auto* pattern = cairo_pattern_create_radial(x, y, 0, x, y, radius);
  Stop(pattern, 0, middle);
  Stop(pattern, 1, edge);
  cairo_set_source(to_, pattern);
  cairo_pattern_destroy(pattern);
  cairo_fill_preserve(to_);
  return *this;
}
Painter& Painter::Stroke(Color c, double width) {
  // Half of the line lies on each side of the outline, so an opaque fill that follows leaves only
  // the outer half visible.
  cairo_set_source_rgba(to_, c.r, c.g, c.b, c.a);
  cairo_set_line_width(to_, width);
  cairo_stroke_preserve(to_);
  return *this;
}
Painter& Painter::Stroke(Color top, Color bottom, double width) {
  Upright(top, bottom);
  cairo_set_line_width(to_, width);
  cairo_stroke_preserve(to_);
  return *this;
}
Painter& Painter::Clip() {
  // Each clip narrows the one before, so Save has to come first if Restore is to lift it.
  cairo_clip_preserve(to_);
  return *this;
}
Painter& Painter::Save() {
  // The path isn't part of the saved state: the current shape can still be used after Save, and
  // one set later remains after Restore.
  cairo_save(to_);
  return *this;
}
Painter& Painter::Restore() {
  cairo_restore(to_);
  return *this;
}
Painter& Painter::Move(double x, double y) {
  cairo_translate(to_, x, y);
  return *this;
}
Painter& Painter::Zoom(double x, double y) {
  cairo_scale(to_, x, y);
  return *this;
}
Painter& Painter::Turn(double degrees) {
  cairo_rotate(to_, glm::radians(degrees));
  return *this;
}
Painter& Painter::Mask(cairo_surface_t* mask, double x, double y, Color c) {
  cairo_set_source_rgba(to_, c.r, c.g, c.b, c.a);
  cairo_mask_surface(to_, mask, x, y);
  return *this;
}
Painter& Painter::Copy(const Bitmap& from) {
  auto* pixels = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(from.pixels.data()));
  auto* source = cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, from.width, from.height, from.width * 4);
  cairo_set_source_surface(to_, source, 0, 0);
  cairo_pattern_set_filter(cairo_get_source(to_), CAIRO_FILTER_GOOD);
  cairo_pattern_set_extend(cairo_get_source(to_), CAIRO_EXTEND_PAD);  // otherwise the edges would become transparent
  cairo_paint(to_);
  cairo_surface_destroy(source);
  return *this;
}
