#include "engine/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"

COMPONENT(Label, Widget, OnLocalize, SetText);

std::function<std::string(const std::string& key)> Label::localize;

void Label::OnCreate() { OnLocalize(); }
void Label::OnLocalize() {
  if (!key.empty() && localize) text = localize(key);
}

TextStyle Label::Style(std::string_view shown) const {
  TextStyle style{.text = shown, .size = fontSize, .maxLines = maxLines, .spacing = spacing, .markup = markup, .bold = bold,
                  .color = color.WithAlpha(1), .effectColor = effectColor};
  if (effect == "shadow") style.effect = TextStyle::Effect::Shadow;
  if (effect == "outline") style.effect = TextStyle::Effect::Outline;
  if (overflow != Overflow::ResizeFreely) style.room.x = static_cast<float>(width);
  if (overflow == Overflow::Shrink || overflow == Overflow::Clamp) style.room.y = static_cast<float>(height);
  style.shrinks = overflow == Overflow::Shrink;
  style.cuts = overflow == Overflow::Clamp;
  return style;
}

glm::vec2 Label::PrintedSize() const { return Canvas::Measure(Style(text)); }

void Label::FitContent() {
  if (overflow != Overflow::ResizeFreely && overflow != Overflow::ResizeHeight) return;
  auto size = glm::ceil(PrintedSize());
  if (overflow == Overflow::ResizeFreely) width = static_cast<int>(size.x);
  height = std::max(static_cast<int>(size.y), fontSize);
}

void Label::Draw(Canvas& canvas) {
  auto at = LocalRect();
  canvas.Text(at, alignment, Style(text));
  if (caret < 0) return;
  auto whole = Canvas::Measure(Style(text)), before = Canvas::Measure(Style(Texts::Letters(text, caret)));
  float x = at.left + (at.Width() - whole.x) * Fraction(alignment).x + before.x, middle = at.Center().y;
  float half = static_cast<float>(fontSize) * 0.6f;
  canvas.Fill({x, middle - half, x + 3, middle + half}, color.WithAlpha(1));
}
