#include "engine/clock.h"
#include "engine/ui/text.h"
#include "engine/ui/widgets.h"

COMPONENT(TextInput, Component, OnClick);

namespace {
Handle<TextInput> current;
// There is room for several: Enter begins one.
bool HasLines(const Label* label) { return label && label->height >= label->fontSize * 2; }
}  // namespace

TextInput* TextInput::Current() { return current && current->Running() ? current.Get() : nullptr; }
bool TextInput::Focused() const { return Current() == this; }
void TextInput::Focus(bool on) {
  if (on == Focused()) return;
  auto* before = Current();
  current = on ? this : nullptr;
  caret_ = Texts::CountLetters(value);
  typedAt_ = Clock::RealTime();
  if (before) before->Show();
  Show();
}
void TextInput::OnCreate() {
  Owner().GetOrAdd<Touchable>();
  if (Label::localize) placeholder = Label::localize(placeholder);
  Show();
}
void TextInput::OnClick() { Focus(true); }
void TextInput::Step() { Show(); }

void TextInput::Type(const std::string& typed) {
  auto at = Texts::Letters(value, caret_).size();
  auto before = value;
  for (std::string_view rest = typed; !rest.empty();) {
    auto letter = Texts::Letters(rest, 1);
    rest.remove_prefix(letter.size());
    auto first = static_cast<unsigned char>(letter[0]);
    bool isControl = first < ' ' && !(first == '\n' && HasLines(label));
    if (isControl || (numbersOnly && !std::isdigit(first))) continue;
    if (characterLimit > 0 && Texts::CountLetters(value) >= characterLimit) break;
    value.insert(at, letter);
    at += letter.size();
    ++caret_;
  }
  typedAt_ = Clock::RealTime();
  Show();
  if (changed && value != before) changed();
}

void TextInput::Press(Input::Key key) {
  int count = Texts::CountLetters(value);
  typedAt_ = Clock::RealTime();
  caret_ = std::clamp(caret_, 0, count);
  if (key == Input::Key::Left) caret_ = std::max(0, caret_ - 1);
  if (key == Input::Key::Right) caret_ = std::min(count, caret_ + 1);
  if (key == Input::Key::Back) Focus(false);
  if (key == Input::Key::Enter && HasLines(label)) return Type("\n");
  if (key == Input::Key::Enter) {
    Focus(false);
    if (submitted) submitted();
  }
  bool backwards = key == Input::Key::Backspace && caret_ > 0;
  if (backwards || (key == Input::Key::Delete && caret_ < count)) {
    caret_ -= backwards;
    auto at = Texts::Letters(value, caret_).size();
    value.erase(at, Texts::Letters(std::string_view(value).substr(at), 1).size());
    if (changed) changed();
  }
  Show();
}

void TextInput::Show() {
  if (!label) return;
  label->markup = false;
  bool focused = Focused();
  int count = Texts::CountLetters(value);
  caret_ = std::clamp(caret_, 0, count);
  if (isPassword) {
    label->text.clear();
    for (int i = 0; i < count; ++i) label->text += "•";
  } else
    label->text = value;
  bool empty = value.empty() && !focused;
  if (empty) label->text = placeholder;
  label->SetAlpha(empty ? 0.5f : 1);
  if (!HasLines(label)) {
    label->maxLines = 1;
    label->overflow = Label::Overflow::Clamp;
  }
  label->caret = focused ? caret_ : -1;
  label->caretLit = static_cast<int64_t>((Clock::RealTime() - typedAt_) * 2) % 2 == 0;  // blinks
}
