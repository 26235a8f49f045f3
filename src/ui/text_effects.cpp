/*
 * Rolls numbers, writes texts letter by letter, fades panels in and sets out digits, badges and
 * curved titles. The effects that take time keep their progress in members that Step advances; the
 * others compute positions when called. The typewriter has the most state: Type stores the whole
 * text, Step moves at_ past one letter after another, and Show draws what lies before at_, with
 * its fading letters, and the unwritten rest.
 */
#include "ui/text_effects.h"

#include <cmath>

#include "engine/clock.h"
#include "engine/ui/text.h"
#include "engine/utf8.h"

COMPONENT(NumberEffect, Label, SetNum, SetNumEnd);
COMPONENT(ImageNumCtrl, Component, ShowNum);
COMPONENT(TypewriterEffectEx, Label, Finish);
COMPONENT(TypewriterEffectLoop, TypewriterEffectEx, ResetToBeginning);
COMPONENT(SyncCharPos, Component, SyncPos);
COMPONENT(UIFadeInCtrl, Component);
COMPONENT(MakeTopCircleTitle, Component, SetObjectsPos);

// Smaller and smaller steps, none of them a round number, so that the last digits keep changing.
static uint64_t NextStep(uint64_t left) {
  // Each step is smaller than the bound of its row, so the target is never passed. From 0 to 1234
  // it goes 695, seven times 64, eleven times 8 and three times 1: 22 steps.
  constexpr struct {
    uint64_t above, step;
  } steps[] = {
      {10'000'000, 6'996'939}, {1'000'000, 696'928}, {100'000, 67'987}, {10'000, 6'696}, {1'000, 695}, {100, 64}, {10, 8}};
  constexpr uint64_t far = 100'000'000, partOfIt = 4;  // above `far`, a quarter of the rest
  if (left > far) return left / partOfIt;
  for (auto& [above, step] : steps)
    if (left > above) return step;
  return std::min<uint64_t>(left, 1);
}
void NumberEffect::Show(int64_t value) {
  shown_ = value;
  SetText(Str(value, lastStr));
}
void NumberEffect::SetNum(int64_t value) {
  // An empty label is written even if the value equals the target, as with a first 0.
  if (value == target_ && !text.empty()) return;
  // A roll that is interrupted jumps to its old target and starts from there.
  Show(std::exchange(target_, value));
  playing_ = true;
}
void NumberEffect::SetNumEnd() {
  playing_ = false;
  Show(target_);
}
void NumberEffect::Step() {
  if (!playing_) return;
  auto shown = static_cast<uint64_t>(shown_), target = static_cast<uint64_t>(target_);  // their difference may exceed int64_t
  shown = shown_ < target_ ? shown + NextStep(target - shown) : shown - NextStep(shown - target);
  Show(static_cast<int64_t>(shown));
  playing_ = shown_ != target_;
}

std::string ImageNumCtrl::NameOf(int digit) const {
  if (zeroStart || textPreContent.empty()) return textPreContent + std::to_string(digit);
  constexpr int last = 9;
  // For 9 the prefix loses its last character: "power_0" gives "power_10", not "power_010".
  return digit < last ? textPreContent + std::to_string(digit + 1) : textPreContent.substr(0, textPreContent.size() - 1) + "10";
}
void ImageNumCtrl::ShowNum(int64_t number) {
  auto text = number < 0 ? "" : std::to_string(number);
  while (digits_.size() < text.size()) digits_.emplace_back(SceneObject::Create("digit", &Owner())->Add<Sprite>());
  int all = 0;
  for (size_t i = 0; i < digits_.size(); ++i) {
    auto& digit = *digits_[i];
    digit.Owner().SetActive(i < text.size());
    if (i >= text.size()) continue;
    digit.atlas = atlas;
    digit.spriteName = NameOf(text[text.size() - 1 - i] - '0');
    digit.pivot = spritePivot;
    SetSpriteScale ? digit.SetSize(SpriteWidth, SpriteHeight) : digit.MakePixelPerfect();
    if (SetSpriteDepth) digit.depth = SpriteDepth;
    all += digit.width;
  }
  // The right edge of the number, from which digits are placed leftwards. Three centred digits,
  // each 20 wide, start from 30 and stand at 20, 0 and -20.
  float end = anchor == ImageNumAnchor::Left ? all : anchor == ImageNumAnchor::Right ? 0 : all / 2.f;
  for (size_t i = 0; i < text.size(); ++i) {
    auto& digit = *digits_[i];
    end -= static_cast<float>(SetInterval ? IntervalWidth : digit.width);
    digit.Owner().position = {end + (anchor == ImageNumAnchor::Center ? static_cast<float>(digit.width / 2) : 0), 0, 0};
  }
}

void ShowAmount(TextInput& field, int amount) {
  field.placeholder = std::to_string(amount);
  if (!field.Focused() || !field.value.empty()) field.value = field.placeholder;
}

// Drops all bracketed tags at the front, so "[ff0000][i]Hi" becomes "Hi". A '[' that is never
// closed stays and counts as a letter.
static void PassMarkup(std::string_view& text) {
  while (text.starts_with('[') && text.find(']') != text.npos) text.remove_prefix(text.find(']') + 1);
}
void TypewriterEffectEx::Type(std::string text, VoidDelegate finished) {
  whole_ = std::move(text);
  finished_ = std::move(finished);
  at_ = 0;
  fading_.clear();
  next_ = Clock::RealTime();
  Show();
}
void TypewriterEffectEx::Finish() {
  if (!isActive()) return;
  at_ = whole_.size();
  fading_.clear();
  Show();
  // Taken out before the call, because the callback may start another text with a callback of its
  // own.
  auto call = std::exchange(finished_, nullptr);
  if (call) call();
}
void TypewriterEffectEx::Show() {
  std::string shown;
  size_t written = 0;
  for (auto& letter : fading_) {
    auto alpha = std::clamp((Clock::RealTime() - letter.since) / fadeInTime, 0., 1.);
    char code[5];
    // Half faded in is 127, so "[7f]"; the clamp above keeps it to the two digits that fit in
    // code.
    std::snprintf(code, sizeof code, "[%02x]", static_cast<unsigned>(alpha * 255));
    shown += whole_.substr(written, letter.from - written) + code + whole_.substr(letter.from, letter.to - letter.from);
    written = letter.to;
  }
  shown += whole_.substr(written, at_ - written);
  if (at_ == whole_.size()) return SetText(shown);
  // The text that isn't written yet takes its room already, but transparent. Its colour codes are left out because they
  // would make it visible.
  shown += "[00]";
  for (std::string_view rest = std::string_view(whole_).substr(at_); !rest.empty();) {
    auto end = rest[0] == '[' ? rest.find(']') : rest.npos;
    bool isColor = end != rest.npos && rest.substr(1, end - 1).find_first_not_of("0123456789abcdefABCDEF-") == rest.npos;
    if (!isColor) shown += rest[0];
    rest.remove_prefix(isColor ? end + 1 : 1);
  }
  SetText(shown);
}
void TypewriterEffectEx::Follow() {
  auto* frame = scrollView ? scrollView->Owner().Get<Panel>() : nullptr;
  if (!frame) return;
  // Measures only the written part, since the transparent rest already takes up room and would
  // scroll the view to the end at once.
  auto all = std::exchange(text, whole_.substr(0, at_));
  float below = PrintedSize().y - static_cast<float>(frame->clipHeight) - scrollView->offset.y;
  text = std::move(all);
  if (below > 0) scrollView->MoveBy({0, below});
}
void TypewriterEffectEx::Fade() {
  if (fading_.empty()) return;
  std::erase_if(fading_, [this](auto& letter) { return Clock::RealTime() - letter.since >= fadeInTime; });
  Show();
}
void TypewriterEffectEx::Step() {
  Fade();
  // A long frame writes several letters: at 20 a second, 0.2 seconds bring about four.
  while (isActive() && next_ <= Clock::RealTime()) {
    if (at_ == whole_.size()) return;  // all is written; the last letters still fade in
    auto rest = std::string_view(whole_).substr(at_);
    PassMarkup(rest);
    size_t from = whole_.size() - rest.size();
    auto letter = rest.empty() ? U' ' : NextLetter(rest);
    if (fadeInTime > 0) fading_.push_back({from, whole_.size() - rest.size(), Clock::RealTime()});
    // Tags behind the letter go with it, so a text ending in a tag is complete with its last
    // letter.
    PassMarkup(rest);
    at_ = whole_.size() - rest.size();
    bool sentenceEnds = (letter == '.' || letter == '!' || letter == '?') && (rest.empty() || rest[0] <= ' ');
    next_ += 1. / std::max(1, charsPerSecond) + (letter == '\n' ? delayOnNewLine : sentenceEnds ? delayOnPeriod : 0);
    Show();
    Follow();
    if (at_ < whole_.size()) continue;
    if (loop) {
      at_ = 0;
      fading_.clear();
    } else {
      auto call = std::exchange(finished_, nullptr);
      if (call) call();
    }
  }
}

void TypewriterEffectLoop::ResetToBeginning() {
  // Puts the whole text back into the label first, because a half-written one holds fade codes and
  // lacks colours.
  Finish();
  Type(text);
}

void SyncCharPos::SyncPos() {
  int count = Texts::CountLetters(label->text);
  if (count == 0) return;
  int index = std::clamp(charIndex, 0, count - 1);
  auto whole = label->text;
  auto widthOf = [&](int letters) {
    label->text = Texts::Letters(whole, letters);
    return label->PrintedSize().x;
  };
  // The letter's middle lies between the widths before and after it: 40 and 60 give 50.
  float middle = (widthOf(index) + widthOf(index + 1)) / 2, all = widthOf(count);
  label->text = whole;
  auto room = label->LocalRect();
  float left = room.left + Fraction(label->alignment).x * (room.Width() - all);
  icon->SetWorldPosition(glm::vec3(label->Owner().WorldMatrix() * glm::vec4(left + middle, room.Center().y, 0, 1)));
}

void UIFadeInCtrl::OnEnabled() {
  alpha_ = 0;
  if (auto* panel = Owner().Get<Panel>()) panel->alpha = 0;  // from the first frame on
}
void UIFadeInCtrl::OnDisabled() {
  if (auto* panel = Owner().Get<Panel>()) panel->alpha = 1;
}
void UIFadeInCtrl::Step() {
  constexpr float perSecond = 1.3f, longestFrame = 0.05f;
  // A slow frame counts as 0.05 seconds at most, so the fade takes at least 16 frames however long
  // they are.
  alpha_ = std::min(1.f, alpha_ + std::min(Clock::DeltaTime(), longestFrame) * perSecond);
  Owner().GetOrAdd<Panel>()->alpha = alpha_;
  if (alpha_ < 1) return;
  // Disabled before the call, so that a callback which enables it again is not undone.
  SetEnabled(false);
  if (onFadeOver) onFadeOver();
}

void MakeTopCircleTitle::SetObjectsPos() {
  auto& letters = Owner().Children();
  for (size_t i = 0; i < letters.size(); ++i) {
    // Angle 0 is straight up and the children spread evenly around it: three at 50 degrees stand
    // at -50, 0 and 50.
    float angle =
        glm::radians(static_cast<float>(changeAngle) * (static_cast<float>(i) - static_cast<float>(letters.size() - 1) / 2));
    letters[i]->position = glm::vec3(std::sin(angle), std::cos(angle), 0) * radius;
  }
}
