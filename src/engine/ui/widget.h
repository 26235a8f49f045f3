#pragma once
#include "engine/color.h"
#include "engine/component.h"
#include "engine/scene_object.h"
#include "engine/screen.h"

class Canvas;

// Where a widget's own position lies in its rectangle.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
inline glm::vec2 Fraction(Pivot pivot) {  // from the left and from the bottom
  auto at = static_cast<int>(pivot);
  return {static_cast<float>(at % 3) / 2, 1 - static_cast<float>(at / 3) / 2};
}

// What the UI draws: a rectangle in UI units on an object. The base alone is an invisible area that can be touched.
// A widget belongs to the nearest Panel above it; within that it is drawn by depth, then in the order of the tree. Its alpha
// fades what is below it too.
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
    Rect Moved(glm::vec2 by) const { return {left + by.x, bottom + by.y, right + by.x, top + by.y}; }
    glm::vec2 Center() const { return {(left + right) / 2, (bottom + top) / 2}; }
    bool Contains(glm::vec2 at) const { return at.x >= left && at.x < right && at.y >= bottom && at.y < top; }
  };
  glm::vec2 shift{0};  // moves the rectangle relative to the object
  Rect LocalRect() const;
  Rect WorldRect() const;  // in UI units, as it stands on the screen
  void SetSize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
  }
  void SetAlpha(float alpha) { color.a = alpha; }

  virtual void Draw(Canvas&) {}
  virtual void FitContent() {}  // called before the widget is placed, for widgets that are as large as their content

 private:
  friend class WidgetOrder;
  float lastScale_ = 0;  // the scale in the last frame, to notice whether the widget is growing or shrinking
};

// Draws everything below it as one layer, above or below other panels, and can clip it. A panel within another one is always
// drawn above that one.
class Panel : public Component {
 public:
  Panel();
  ~Panel() override;
  // Higher panels cover lower ones, across all panel managers; of equal ones, the last that was shown is on top.
  SETTING(int, depth, 0);
  SETTING(float, alpha, 1);
  SETTING(int, clipWidth, 0);  // 0: no clipping
  SETTING(int, clipHeight, 0);
  SETTING(int, softness, 0);  // width of the strip at the clip's edges in which things fade
  glm::vec2 clipCenter{0};    // the clip's middle; a scroll view moves the clip when it moves the panel
  int64_t shown = 0;          // grows with each showing; see Raise
  void Raise();

  static const std::vector<Panel*>& All();
};

// The rectangle around all active widgets of an object and below it, in its parent's units; none when it shows nothing.
std::optional<Widget::Rect> BoundsOf(const SceneObject& object);
Widget::Rect Join(const Widget::Rect& a, const Widget::Rect& b);

struct PlacedWidget {
  Widget* widget;
  glm::mat4 toUi;
  float alpha;
  float detail;       // the scale for which its pictures are made
  Widget::Rect clip;  // in UI units
  Widget::Rect softClip;
  float softness;
  int layerDepth;
  int64_t layerShown;
  int layer;  // number of the panel that draws the widget
};
// What may be seen now, in the order in which it is drawn. Places anchored widgets.
const std::vector<PlacedWidget>& WidgetsInOrder();
