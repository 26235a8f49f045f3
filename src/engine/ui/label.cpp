#include "engine/ui/canvas.h"
#include "engine/ui/editing.h"
#include "engine/ui/widgets.h"

COMPONENT(Label, Widget, OnLocalize, SetText);

namespace {
constexpr float caretWidth = 3;
}

std::function<std::string(const std::string& key)> Label::localize;

void Label::OnCreate() {
  OnLocalize();
  if (key.empty() && markup && !text.empty() && localize)
    text = localize(text);  // a template's words are keys of their translation
}
void Label::OnLocalize() {
  if (!key.empty() && localize) text = localize(key);
}

TextStyle Label::Style(std::string_view shown) const {
  TextStyle style{.text = shown,
                  .size = fontSize,
                  .maxLines = maxLines,
                  .spacing = spacing,
                  .markup = markup,
                  .bold = bold,
                  .color = color.WithAlpha(1),
                  .effectColor = effectColor};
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
  auto style = Style(text);
  auto place = alignment;
  if (caret >= 0 && maxLines == 1) {
    // A line that is being typed shows the part around the caret.
    style.room = {0, 0};
    float whole = Canvas::Measure(style).x + caretWidth;
    if (whole > at.Width()) {
      canvas.Clip(at);
      at.left -= std::max(0.f, Canvas::CaretPlace(style, caret) + caretWidth - at.Width());
      at.right = at.left + whole;
      place = Pivot::Left;
    }
  }
  if (Editing::IsSelected(*this)) canvas.Mark(at, place, style, {0.3f, 0.5f, 1, 0.6f});
  canvas.Text(at, place, style, topColor, bottomColor);
  if (caret >= 0 && caretLit) canvas.Caret(at, place, style, caret, caretWidth);
  canvas.Unclip();
}
