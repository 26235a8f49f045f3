#pragma once
#include <cairo.h>

#include <cstdint>
#include <glm/glm.hpp>
#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/color.h"
#include "engine/ui/kept.h"

// A picture in memory: rows from the top, alpha multiplied into the colours.
struct Bitmap {
  Bitmap(int width, int height)
      : width(width), height(height), pixels(static_cast<size_t>(width) * height), weight(pixels.size() * sizeof(uint32_t)) {}
  Color At(int x, int y) const;
  void MakeGrey();
  int width, height;
  std::vector<uint32_t> pixels;  // 0xaarrggbb
  Weight weight;
  mutable std::shared_ptr<void> shown;  // the screen's own copy, made when it is first drawn
};

// Draws smooth shapes into a bitmap. A shape replaces the one before it and can then be filled, stroked and clipped to.
class Painter {
 public:
  explicit Painter(Bitmap& onto, double scale = 1);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  Painter& Box(double x, double y, double width, double height, double radius = 0);
  Painter& Oval(double x, double y, double radiusX, double radiusY);
  Painter& Circle(double x, double y, double radius) { return Oval(x, y, radius, radius); }
  Painter& Star(double x, double y, double radius, int points = 5, double inner = 0.45);
  Painter& Through(std::initializer_list<glm::vec2> points, bool closed = false);
  Painter& Path(const char* commands);  // M, L, H, V, C, Q, Z with absolute numbers, as in vector files

  Painter& Fill(Color color);
  Painter& Fill(Color top, Color bottom);  // over the height of the shape
  Painter& Glow(Color middle, Color edge, double x, double y, double radius);
  Painter& Stroke(Color color, double width);
  Painter& Stroke(Color top, Color bottom, double width);
  Painter& Clip();  // what follows is drawn within the shape, until Restore

  Painter& Save();
  Painter& Restore();
  Painter& Move(double x, double y);
  Painter& Zoom(double x, double y);
  Painter& Turn(double degrees);
  Painter& Copy(const Bitmap& from);
  Painter& Mask(cairo_surface_t* mask, double x, double y, Color color);
  template <class F>
  Painter& Draw(F&& by) {  // for other libraries that draw here
    by(to_);
    return *this;
  }

 private:
  void Upright(Color top, Color bottom);
  cairo_surface_t* surface_;
  cairo_t* to_;
};
