/*
 * Turns a label's fields into a TextStyle and hands that to Canvas, which measures and draws the
 * text. Measuring, fitting and drawing all go through StyleOf, so they start from the same
 * settings. A label with a key takes its text from the shared function `localize`, at creation and
 * again at each OnLocalize.
 */
#include "engine/hook.h"
#include "engine/operations.h"
#include "engine/ui/canvas.h"
#include "engine/ui/editing.h"
#include "engine/ui/looks.h"
#include "engine/ui/widgets.h"

COMPONENT(Label, Widget, OnLocalize);
// A call by name always passes a text, though SetText has other forms.
AT_START {
  auto setText = [](Component& label, const Value& text) { static_cast<Label&>(label).SetText(Load<std::string>(text)); };
  EnterOperation(component_Label, "SetText", {setText, false});
}

namespace {
constexpr float caretWidth = 3;

TextStyle StyleOf(const Label& label, std::string_view shown) {
  TextStyle style{.text = shown,
                  .font = label.font,
                  .size = label.fontSize,
                  .maxLines = label.maxLines,
                  .spacing = label.spacing,
                  .markup = label.markup,
                  .bold = label.bold,
                  .color = label.color.WithAlpha(1),
                  .effectColor = label.effectColor};
  if (label.effect == "shadow") style.effect = TextStyle::Effect::Shadow;
  if (label.effect == "outline") style.effect = TextStyle::Effect::Outline;
  // The width limits the text except in ResizeFreely, where the width follows the text instead.
  // The height is a limit only for Shrink and Clamp.
  if (label.overflow != Label::Overflow::ResizeFreely) style.room.x = static_cast<float>(label.width);
  if (label.overflow == Label::Overflow::Shrink || label.overflow == Label::Overflow::Clamp)
    style.room.y = static_cast<float>(label.height);
  style.shrinks = label.overflow == Label::Overflow::Shrink;
  style.cuts = label.overflow == Label::Overflow::Clamp;
  return style;
}

}  // namespace

std::function<std::string(const std::string& key)> Label::localize;

void Label::OnCreate() {
  // A key has priority: with one, the branch below is skipped, so a finished translation isn't
  // looked up as if it were a key.
  OnLocalize();
  if (key.empty() && markup && !text.empty() && localize)
    text = localize(text);  // the text in a template is the key of its translation
}
void Label::OnLocalize() {
  if (!key.empty() && localize) text = localize(key);
}

TextStyle Label::Style(std::string_view shown) const { return StyleOf(*this, shown); }

glm::vec2 Label::PrintedSize() const { return Canvas::Measure(Style(text)); }

Looks::Letters Looks::LettersOf(const Label& label) {
  auto fit = Canvas::FitOf(StyleOf(label, label.text));
  return {static_cast<float>(fit.size) * Screen::UnitsPerPixel(), fit.isCut};
}

void Label::FitContent() {
  if (overflow != Overflow::ResizeFreely && overflow != Overflow::ResizeHeight) return;
  auto size = glm::ceil(PrintedSize());
  if (overflow == Overflow::ResizeFreely) width = static_cast<int>(size.x);
  // An empty text still gets the height of one font size.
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
      // Moves the line left just so far that the caret's right edge meets the field's. In a field
      // 100 wide, a caret at 150 gives 150 + 3 - 100 = 53. A caret at 40 gives 0, so the line's
      // start stays in view.
      at.left -= std::max(0.f, Canvas::CaretPlace(style, caret) + caretWidth - at.Width());
      at.right = at.left + whole;
      place = Pivot::Left;
    }
  }
  // The mark comes before the text, so that it lies behind the letters.
  if (Editing::IsSelected(*this)) canvas.Mark(at, place, style, {0.3f, 0.5f, 1, 0.6f});
  canvas.Text(at, place, style, topColor, bottomColor);
  if (caret >= 0 && caretLit) canvas.Caret(at, place, style, caret, caretWidth);
  canvas.Unclip();
}
