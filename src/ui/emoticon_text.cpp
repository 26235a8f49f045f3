/*
 * Cuts a text into words and emoticon codes and sets them down one after another with a moving
 * pen. SetText clears the old pieces, then for each part either lengthens the last label or clones
 * a new piece for Place. Only when all pieces lie in place can the lines be mirrored and the back
 * be sized, since both need the final widest_. pieces_ keeps the order of the text, on which
 * Lengthen and the gradual reveal by ShowNext rely.
 */
#include "ui/emoticon_text.h"

#include "core/text.h"

COMPONENT(ExpressionAndTextCtrl, Component, SetText, PlayToEnd);

namespace {
constexpr int emoticons = 50;
// The length of the emoticon's code at the start of the text; 0 for none. {07} isn't a code.
size_t CodeLength(std::string_view text) {
  auto end = text.find('}');
  if (!text.starts_with('{') || end == text.npos) return 0;
  auto number = MUtils::Parse<int>(text.substr(1, end - 1));
  // For "{12}" end is 3 and the number prints as 2 characters, which equals end - 1, so the length
  // is 4.
  return number && *number >= 0 && *number < emoticons && std::to_string(*number).size() == end - 1 ? end + 1 : 0;
}
// A word with the blanks behind it.
size_t WordLength(std::string_view text) {
  // Starting at 1 takes at least one character, even a brace that opens no code, so the loop in
  // SetText comes to an end. "Hi  you{3}" gives 4 for "Hi" with its two blanks, then 3 for "you".
  size_t end = 1;
  while (end < text.size() && CodeLength(text.substr(end)) == 0 && (text[end - 1] != ' ' || text[end] == ' ')) ++end;
  return end;
}
// Whether the first letter belongs to a script that is written from right to left, such as Hebrew or Arabic.
bool IsFromTheRight(std::string_view text) {
  constexpr unsigned char first = 0xD6, last = 0xDB, other = 0xC3;  // of UTF-8; other: any letter beyond ASCII
  // Digits, blanks and emoticon codes are passed over. The later bytes of a UTF-8 letter are below
  // 0xC0, so the search can't stop in the middle of one.
  auto letter = std::ranges::find_if(text, [](unsigned char byte) { return byte >= other || std::isalpha(byte); });
  return letter != text.end() && static_cast<unsigned char>(*letter) >= first && static_cast<unsigned char>(*letter) <= last;
}
}  // namespace

void ExpressionAndTextCtrl::SetText(const std::string& text) {
  // A reveal of the previous text may still be waiting and would go on with the new pieces.
  CancelCalls();
  for (auto& piece : pieces_) Destroy(&piece->Owner());
  pieces_.clear();
  pen_ = {0, 0};
  widest_ = 0;
  shown_ = 0;
  for (std::string_view rest = text; !rest.empty();) {
    size_t code = CodeLength(rest), length = code ? code : WordLength(rest);
    auto part = std::string(rest.substr(0, length));
    rest.remove_prefix(length);
    if (code == 0 && Lengthen(part)) continue;
    auto* object = (code ? &emoticon->Owner() : &word->Owner())->Clone(&Owner());
    if (code)
      object->Get<Sprite>()->spriteName = part;
    else {
      object->Get<Label>()->SetText(part);
      object->Get<Label>()->FitContent();
    }
    object->SetActive(!isHaveTypeWriter || code == 0);
    Place(*object->Get<Widget>());
  }
  if (IsFromTheRight(text)) MirrorLines();
  if (back) {
    // pen_.y is the top of the last line, 0 or negative. After three lines of 44 it is -88, which
    // makes the height 132.
    glm::vec2 size(widest_, static_cast<float>(cellHeight) - pen_.y);
    back->SetSize(static_cast<int>(size.x) + 2 * backMargin, static_cast<int>(size.y) + 2 * backMargin);
    back->Owner().position = {size.x / 2, -size.y / 2, 0};
  }
  if (isHaveTypeWriter) ShowNext();
}
void ExpressionAndTextCtrl::Place(Widget& piece) {
  auto width = static_cast<float>(piece.width);
  // A piece that is wider than a whole line stays where it is if it stands first, as a new line
  // wouldn't help it.
  if (pen_.x > 0 && pen_.x + width > static_cast<float>(MaxLineWidth)) pen_ = {0, pen_.y - static_cast<float>(cellHeight)};
  auto own = piece.LocalRect();
  piece.Owner().position = {pen_.x - own.left, pen_.y - static_cast<float>(cellHeight) / 2 - own.Center().y, 0};
  pen_.x += width;
  widest_ = std::max(widest_, pen_.x);
  pieces_.emplace_back(&piece);
}
// All words of a line share one label, because it puts right-to-left words in order.
bool ExpressionAndTextCtrl::Lengthen(const std::string& words) {
  auto* last = pieces_.empty() ? nullptr : pieces_.back()->Owner().Get<Label>();
  if (!last) return false;
  auto before = last->text;
  // The label is taken back as if it had never been placed, with its old width, which must be read
  // before the text changes. Place then sets it down again with the longer or the restored text,
  // and widest_ never sees a width that was only tried.
  pieces_.pop_back();
  pen_.x -= static_cast<float>(last->width);
  last->SetText(before + words);
  last->FitContent();
  bool hasRoom = pen_.x + static_cast<float>(last->width) <= static_cast<float>(MaxLineWidth);
  if (!hasRoom) {
    last->SetText(before);
    last->FitContent();
  }
  Place(*last);
  return hasRoom;
}
void ExpressionAndTextCtrl::MirrorLines() {
  for (auto& piece : pieces_) {
    auto own = piece->LocalRect();
    auto& x = piece->Owner().position.x;
    // In a text 300 wide, a piece that reaches from 10 to 60 then reaches from 240 to 290.
    x = widest_ - x - own.left - own.right;
  }
}
void ExpressionAndTextCtrl::ShowNext() {
  constexpr float seconds = 0.1f;
  while (shown_ < pieces_.size() && pieces_[shown_]->Owner().ActiveSelf()) ++shown_;
  if (shown_ >= pieces_.size()) return;
  pieces_[shown_++]->Owner().SetActive(true);
  CallLater(&ExpressionAndTextCtrl::ShowNext, seconds);
}
bool ExpressionAndTextCtrl::PlayToEnd() {
  CancelCalls();
  // This must be read before the next line shows everything.
  bool isShown = std::ranges::all_of(pieces_, [](auto& piece) { return piece->Owner().ActiveSelf(); });
  for (auto& piece : pieces_) piece->Owner().SetActive(true);
  return isShown;
}
