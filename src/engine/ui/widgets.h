#pragma once
#include <functional>

#include "engine/hook.h"
#include "engine/input.h"
#include "engine/ui/widget.h"

struct TextStyle;

// Touch and keys reach an object by name, on all its components: OnClick(), OnPress(bool), OnDragStart(), OnDrag(glm::vec2
// units), OnDragEnd(), OnDrop(SceneObject* dragged), OnLongPress(), OnDoubleClick(), OnScroll(float), and where there is a mouse
// OnHover(bool). The topmost enabled Touchable gets them; drags and the wheel go to the nearest object from there up that
// listens, so a list can be dragged by its buttons.
class Touchable : public Component {
 public:
  // The area is the object's widget; without one, its children's.
  SETTING(bool, blocks, true);  // objects below don't get the touch
  SETTING(float, longPressSeconds, 1);
};

// A text with inline markup: [ff8800]..[-] colours, [80] alpha, [b] [i] [u] [s], [c] [sub] [sup] are left out of the picture.
class Label : public Widget {
 public:
  enum class Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight };
  SETTING(std::string, text, "");
  SETTING(std::string, key, "");   // key of a text in the language file, which replaces `text` at each OnLocalize
  SETTING(std::string, font, "");  // a font family; empty: the game's own
  SETTING(int, fontSize, 30);
  SETTING(int, spacing, 0);
  SETTING(Pivot, alignment, Pivot::Center);
  SETTING(Overflow, overflow, Overflow::Shrink);
  SETTING(int, maxLines, 0);         // 0: any number
  SETTING(bool, markup, true);       // false: the text is shown literally, as for texts that players write
  SETTING(std::string, effect, "");  // "shadow", "outline" or none
  SETTING(Color, effectColor, {0, 0, 0, 0.7f});
  SETTING(Color, topColor, {});  // the text is tinted from topColor to bottomColor
  SETTING(Color, bottomColor, {});
  SETTING(bool, bold, false);

  void SetText(std::string to) { text = std::move(to); }
  template <std::integral Number>
  void SetText(Number number) {
    text = std::to_string(number);
  }
  glm::vec2 PrintedSize() const;  // of the text as it is drawn
  void OnLocalize();
  void OnCreate() override;
  void Draw(Canvas& canvas) override;
  void FitContent() override;
  static std::function<std::string(const std::string& key)> localize;  // installed by the localization

  int caret = -1;  // letters before it while a TextInput is typed into; -1: none
  bool caretLit = false;

 private:
  TextStyle Style(std::string_view shown) const;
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
  void MakePixelPerfect();  // sets the picture's own size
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

// Calls the operation of the nearest component above that has it. Buttons and toggles do so when they are clicked.
bool CallAbove(Component& from, const std::string& operation, const Value& argument);

// A click calls an operation of the nearest component above that has it, or the callback `clicked`.
class Button : public Component {
 public:
  SETTING(std::string, calls, "");
  SETTING(std::string, argument, "");  // a number or a text for the operation; empty: it gets the button itself
  Callback<> clicked;
  void OnClick();
  void OnPress(bool down);        // changes the button's size while it is held
  void SetInteractable(bool to);  // also makes the button grey
  bool interactable = true;
  void OnCreate() override;
  void OnDisabled() override;
  // Scales `what` by the factor `by` while the button is held, and back when it is released.
  static inline Hook<void(Button& button, SceneObject& what, float by, bool down)> spring;
  std::optional<glm::vec3> restScale;  // while it is held: what it springs back to
};

class Toggle : public Component {
 public:
  Toggle();
  ~Toggle() override;
  SETTING(bool, value, false);
  SETTING(int, group, 0);  // in a panel, only one toggle of a group can be on
  SETTING(bool, canBeNone, false);
  SETTING(std::string, calls, "");  // an operation that gets the new state; it is found like a button's
  CHILD(Widget, checkmark);
  Callback<bool> changed;
  void Set(bool to);
  void OnClick();
  void OnCreate() override;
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
  void OnCreate() override;
  void Step() override;

  static TextInput* Current();  // the focused field; null: none
  void Type(const std::string& typed);
  void Press(Input::Key key);

 private:
  void Show();
  int caret_ = 0;  // letters before it
  double typedAt_ = 0;
};

// Lets a panel's content be dragged, with momentum and springing back at its ends. It stands on the panel's object.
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
  std::vector<Callback<>> moved;       // called when the content has moved; each list in it adds its own callback
  Callback<> stopped;
  bool MovesAlong(glm::vec2 way) const { return std::abs(way.y) >= std::abs(way.x) ? vertical : horizontal; }
  void OnDrag(glm::vec2 units);
  void OnDragStart();
  void OnDragEnd();
  void OnScroll(float lines);
  void OnCreate() override;
  void Step() override;

 private:
  glm::vec2 Beyond() const;  // how far the content was dragged beyond its end
  glm::vec2 speed_{0};       // units a second
  glm::vec2 sinceStep_{0};
  std::optional<glm::vec2> target_;
  bool dragged_ = false, moving_ = false;
  Handle<Panel> panel_;
  Handle<Widget> area_;  // so that the gaps between its items can be dragged too
};

// Arranges its active children in rows or columns: Reposition at once, `dirty` at the next step. If `start` is TopLeft, the
// middle of the first cell lies at the grid's own position. Otherwise the named corner, side or middle of all cells together lies
// there.
class Grid : public Component {
 public:
  SETTING(int, perLine, 0);        // cells per line; 0: all in one line
  SETTING(bool, vertical, false);  // fills downwards first
  SETTING(float, cellWidth, 200);
  SETTING(float, cellHeight, 200);
  SETTING(Pivot, start, Pivot::TopLeft);
  void Reposition();
  bool dirty = true;
  void Step() override;
};

// Puts children of different sizes below or beside each other, the first at the stack's own place.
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

 protected:
  void Show();
  Widget::Rect Track();  // what the foreground covers when it is full, in units of this object

 private:
  int fullWidth_ = 0;
};
class Slider : public ProgressBar {
 public:
  SETTING(int, steps, 0);
  Callback<float> changed;
  void OnPress(bool down);
  void OnDrag(glm::vec2 units);
  void OnCreate() override;

 private:
  void FollowPointer();
};
