#pragma once
#include "engine/color.h"
#include "engine/component.h"
#include "engine/scene_object.h"

class Canvas;

// Where a widget's own position lies in its rectangle.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// What the UI draws: a rectangle in UI units on an object. The base alone is an invisible area that can be touched.
// A widget belongs to the nearest Panel above it; within that it is drawn by depth, then in the order of the tree.
class Widget : public Component {
 public:
  SETTING(int, width, 100);
  SETTING(int, height, 100);
  SETTING(int, depth, 0);
  SETTING(Pivot, pivot, Pivot::Center);
  SETTING(Color, color, {});
  // Distances to the edges of the parent's widget (or the screen), each optional: "left 10, right 10, top 0, bottom 20".
  SETTING(std::string, anchor, "");

  struct Rect {
    float left, bottom, right, top;
    float Width() const { return right - left; }
    float Height() const { return top - bottom; }
    glm::vec2 Center() const { return {(left + right) / 2, (bottom + top) / 2}; }
    bool Contains(glm::vec2 at) const { return at.x >= left && at.x < right && at.y >= bottom && at.y < top; }
  };
  Rect LocalRect() const;
  Rect WorldRect() const;  // in UI units, as it stands on the screen
  void SetSize(int newWidth, int newHeight) { width = newWidth, height = newHeight; }
  void SetAlpha(float alpha) { color.a = alpha; }

  virtual void Draw(Canvas&) {}
};

// Draws what is below it as one layer over or under other panels, and may clip it.
class Panel : public Component {
 public:
  SETTING(int, depth, 0);  // over both managers' screens; equal ones by what was shown last
  SETTING(float, alpha, 1);
  SETTING(int, clipWidth, 0);  // 0: no clipping
  SETTING(int, clipHeight, 0);
  glm::vec2 clipCenter{0};   // a scroll view moves the panel and its clip against each other
  int64_t shown = 0;         // grows with each showing; see Raise
  void Raise();
};
