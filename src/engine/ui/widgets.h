#pragma once
#include <functional>

#include "engine/ui/widget.h"

// Touch and keys reach an object by name, on all its components: OnClick(), OnPress(bool), OnDragStart(), OnDrag(glm::vec2 units),
// OnDragEnd(), OnDrop(SceneObject* dragged), OnLongPress(), OnDoubleClick(), OnScroll(float). The topmost enabled Touchable gets them.
class Touchable : public Component {
 public:
  // The area is the object's widget.
  SETTING(bool, blocks, true);  // what lies below gets nothing
  SETTING(float, longPressSeconds, 1);
};

// A text with inline markup: [ff8800]..[-] colours, [80] alpha, [b] [i] [u] [s], [c] [sub] [sup] are left out of the picture.
class Label : public Widget {
 public:
  enum class Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight };
  SETTING(std::string, text, "");
  SETTING(std::string, key, "");  // of the language file; wins over text at each OnLocalize
  SETTING(int, fontSize, 30);
  SETTING(int, spacing, 0);
  SETTING(Pivot, alignment, Pivot::Center);
  SETTING(Overflow, overflow, Overflow::Shrink);
  SETTING(int, maxLines, 0);  // 0: any number
  SETTING(bool, markup, true);  // false shows it literally: what players write
  SETTING(std::string, effect, "");  // "shadow", "outline" or none
  SETTING(Color, effectColor, {0, 0, 0, 0.7f});
  SETTING(bool, bold, false);

  void SetText(std::string to) { text = std::move(to); }
  glm::vec2 PrintedSize() const;  // of the text as it is drawn
  void OnLocalize();
  void Draw(Canvas& canvas) override;
  static std::function<std::string(const std::string& key)> localize;  // installed by the localization
};

// A picture out of an atlas.
class Sprite : public Widget {
 public:
  enum class Kind { Simple, Sliced, Tiled, Filled };
  enum class Fill { Horizontal, Vertical, Radial90, Radial180, Radial360 };
  SETTING(std::string, atlas, "");
  SETTING(std::string, spriteName, "");
  SETTING(Kind, kind, Kind::Simple);
  SETTING(Fill, fill, Fill::Horizontal);
  SETTING(float, fillAmount, 1);
  SETTING(bool, fillInverted, false);
  SETTING(bool, flipX, false);
  SETTING(bool, grey, false);
  void MakePixelPerfect();  // the picture's own size
  void Draw(Canvas& canvas) override;
};

// A whole picture, or a part of it.
class Picture : public Widget {
 public:
  SETTING(std::string, pictureName, "");
  glm::vec4 part{0, 0, 1, 1};  // x, y, width, height, as fractions
  SETTING(bool, grey, false);
  void Draw(Canvas& canvas) override;
};

// Calls an operation when it is clicked: of the nearest component above that has it, or what code sets.
class Button : public Component {
 public:
  SETTING(std::string, calls, "");
  SETTING(std::string, argument, "");  // a number or a text to hand over; without one the button itself is
  Callback<> clicked;
  void OnClick();
  void OnPress(bool down);  // shrinks a little while it is held
  void SetInteractable(bool to);  // greys what it shows
  bool interactable = true;
};

class Toggle : public Component {
 public:
  SETTING(bool, value, false);
  SETTING(int, group, 0);  // of one group at most one is on
  SETTING(bool, canBeNone, false);
  SETTING(std::string, calls, "");  // with the new state, found as a button's
  CHILD(Widget, checkmark);
  Callback<bool> changed;
  void Set(bool to);
  void OnClick();
  void Step() override;
};

class TextInput : public Component {
 public:
  CHILD(Label, label);
  SETTING(std::string, value, "");
  SETTING(std::string, placeholder, "");
  SETTING(int, characterLimit, 0);
  SETTING(bool, isPassword, false);
  SETTING(bool, numbersOnly, false);
  Callback<> changed, submitted;
  bool Focused() const;
  void Focus(bool on);
  void OnClick();
  void Step() override;
};

// Lets a panel's content be dragged, with momentum and springing back at its ends.
class ScrollView : public Component {
 public:
  SETTING(bool, vertical, true);
  SETTING(bool, horizontal, false);
  SETTING(bool, springsBack, true);
  glm::vec2 offset{0};  // how far the content was moved from its start
  void ResetPosition();
  void MoveBy(glm::vec2 units);
  void SpringTo(glm::vec2 wantedOffset);
  void StopMoving();
  Widget::Rect ContentBounds() const;  // of all active widgets below, in the panel's units
  Callback<> moved, stopped;
  void OnDrag(glm::vec2 units);
  void OnDragStart();
  void OnDragEnd();
  void OnScroll(float lines);
  void Step() override;
};

// Puts its active children in rows or columns, at once or at the next step.
class Grid : public Component {
 public:
  SETTING(int, perLine, 0);  // 0: one line
  SETTING(bool, vertical, false);  // fills downwards first
  SETTING(float, cellWidth, 200);
  SETTING(float, cellHeight, 200);
  SETTING(Pivot, start, Pivot::TopLeft);
  void Reposition();
  bool dirty = true;
  void Step() override;
};

// Puts children of different sizes below or beside each other.
class Stack : public Component {
 public:
  SETTING(bool, vertical, true);
  SETTING(float, gap, 10);
  void Reposition();
  bool dirty = true;
  void Step() override;
};

class ProgressBar : public Component {
 public:
  CHILD(Sprite, foreground);
  CHILD(SceneObject, thumb);
  SETTING(float, value, 0);
  void Step() override;
};
class Slider : public ProgressBar {
 public:
  SETTING(int, steps, 0);
  Callback<float> changed;
  void OnPress(bool down);
  void OnDrag(glm::vec2 units);
};
