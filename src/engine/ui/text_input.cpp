#include "engine/clock.h"
#include "engine/ui/editing.h"
#include "engine/ui/text.h"
#include "engine/ui/widgets.h"

COMPONENT(TextInput, Component, OnClick);

// The operation that the Enter key calls in a text field: that of the nearest component above that has it.
class EnterKey : public Component {
 public:
  SETTING(std::string, calls, "");
  SETTING(bool, goesOn, false);  // the field stays focused, so that the next text can be typed at once
  void OnCreate() override { Owner().Get<TextInput>()->submitted = Bound(this, &EnterKey::Submit); }

 private:
  void Submit() {
    CallAbove(*this, calls, {});
    if (goesOn) Owner().Get<TextInput>()->Focus(true);
  }
};
COMPONENT(EnterKey, Component);

namespace {
Handle<TextInput> current;
bool allSelected = false;  // all text of the current field

// The text fields that can be touched, from the top of the screen down.
std::vector<TextInput*> Fields() {
  std::vector<TextInput*> fields;
  for (auto& placed : std::vector(WidgetsInOrder())) {
    auto* field = placed.widget->Owner().Get<TextInput>();
    bool isFree = field && Input::Touched(Screen::ToPixel(placed.widget->WorldRect().Center())) == &field->Owner();
    if (isFree && std::ranges::find(fields, field) == fields.end()) fields.push_back(field);
  }
  std::ranges::stable_sort(fields, {}, [](auto* field) {
    auto at = field->Owner().WorldPosition();
    return std::pair(-std::lround(at.y), std::lround(at.x));
  });
  return fields;
}
// Whether the field has room for several lines. Then Enter begins a new one.
bool HasLines(const Label* label) { return label && label->height >= label->fontSize * 2; }
}  // namespace

TextInput* TextInput::Current() { return current && current->Running() ? current.Get() : nullptr; }
bool TextInput::Focused() const { return Current() == this; }
void TextInput::Focus(bool on) {
  if (on == Focused()) return;
  auto* before = Current();
  current = on ? this : nullptr;
  allSelected = false;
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
void TextInput::Step() {
  // A closed panel is only moved out of the screen. Its fields must not get what is typed then.
  auto place = glm::abs(glm::vec2(Owner().WorldPosition())) * 2.f;
  if (Focused() && glm::any(glm::greaterThan(place, Screen::Size()))) Focus(false);
  Show();
}

void TextInput::Type(const std::string& typed) {
  auto before = value;
  if (allSelected) {
    allSelected = false;
    value.clear();
    caret_ = 0;
  }
  auto at = Texts::Letters(value, caret_).size();
  for (std::string_view rest = typed; !rest.empty();) {
    auto letter = Texts::Letters(rest, 1);
    rest.remove_prefix(letter.size());
    if (letter == "\n" && !rest.empty() && !HasLines(label)) letter = " ";  // pasted lines stay apart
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
  bool wasSelected = std::exchange(allSelected, false);
  if (key == Input::Key::Left) caret_ = wasSelected ? 0 : std::max(0, caret_ - 1);
  if (key == Input::Key::Right) caret_ = std::min(count, caret_ + 1);
  if (key == Input::Key::Back) Focus(false);
  if (key == Input::Key::Enter && HasLines(label)) return Type("\n");
  if (key == Input::Key::Enter) {
    Focus(false);
    if (submitted) submitted();
  }
  bool backwards = key == Input::Key::Backspace, erases = backwards || key == Input::Key::Delete;
  if (erases && wasSelected) {
    value.clear();
    if (changed) changed();
  } else if (erases && (backwards ? caret_ > 0 : caret_ < count)) {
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

void Editing::Press(Key key) {
  auto* field = TextInput::Current();
  if (key == Key::Next) {
    auto fields = Fields();
    if (fields.empty()) return;
    auto at = std::ranges::find(fields, field);
    field = at == fields.end() || at + 1 == fields.end() ? fields.front() : at[1];
    field->Focus(true);
  }
  if (!field) return;
  // Moves by as many steps as there are letters, which always leads to the start or the end.
  for (int i = Texts::CountLetters(field->value); i > 0; --i)
    field->Press(key == Key::Home ? Input::Key::Left : Input::Key::Right);
  allSelected = (key == Key::Next || key == Key::SelectAll) && !field->value.empty();
}

std::string Editing::Selected() {
  auto* field = TextInput::Current();
  return field && allSelected && !field->isPassword ? field->value : "";
}
bool Editing::IsSelected(const Label& label) {
  auto* field = TextInput::Current();
  return field && allSelected && field->label.Get() == &label;
}
