#include "ui/text_effects.h"

#include <cmath>

#include "engine/clock.h"
#include "engine/ui/text.h"
#include "engine/utf8.h"

COMPONENT(NumberEffect, Label, SetNum, SetNumEnd);
COMPONENT(ImageNumCtrl, Label, ShowNum);
COMPONENT(TypewriterEffectEx, Label, Finish);
COMPONENT(SyncCharPos, Component, SyncPos);
COMPONENT(UIFadeInCtrl, Component);
COMPONENT(MakeTopCircleTitle, Component, SetObjectsPos);

void NumberEffect::SetNum(int64_t value) {
  if (value == target_ && !text.empty()) return;
  from_ = std::exchange(target_, value);
  since_ = Clock::RealTime();
  playing_ = true;
  Show(from_);
}
void NumberEffect::SetNumEnd() {
  playing_ = false;
  Show(target_);
}
void NumberEffect::Step() {
  constexpr double seconds = 0.7;
  if (!playing_) return;
  double left = 1 - (Clock::RealTime() - since_) / seconds;
  if (left <= 0) return SetNumEnd();
  Show(target_ - static_cast<int64_t>(static_cast<double>(target_ - from_) * left * left));
}

void ShowAmount(TextInput& field, int amount) {
  field.placeholder = std::to_string(amount);
  if (!field.Focused() || !field.value.empty()) field.value = field.placeholder;
}

static void PassMarkup(std::string_view& text) {
  while (text.starts_with('[') && text.find(']') != text.npos) text.remove_prefix(text.find(']') + 1);
}
void TypewriterEffectEx::Type(std::string text, VoidDelegate finished) {
  whole_ = std::move(text);
  finished_ = std::move(finished);
  at_ = 0;
  next_ = Clock::RealTime();
  Show();
}
void TypewriterEffectEx::Finish() {
  if (!isActive()) return;
  at_ = whole_.size();
  Show();
  if (auto call = std::exchange(finished_, nullptr)) call();
}
void TypewriterEffectEx::Show() {
  auto shown = whole_.substr(0, at_);
  if (!isActive()) return SetText(shown);
  // What isn't written yet takes its room already, unseen: without its colours, which would bring it to light.
  shown += "[00]";
  for (std::string_view rest = std::string_view(whole_).substr(at_); !rest.empty();) {
    auto end = rest[0] == '[' ? rest.find(']') : rest.npos;
    bool isColor = end != rest.npos && rest.substr(1, end - 1).find_first_not_of("0123456789abcdefABCDEF-") == rest.npos;
    if (!isColor) shown += rest[0];
    rest.remove_prefix(isColor ? end + 1 : 1);
  }
  SetText(shown);
}
void TypewriterEffectEx::Step() {
  while (isActive() && next_ <= Clock::RealTime()) {
    auto rest = std::string_view(whole_).substr(at_);
    PassMarkup(rest);
    auto letter = rest.empty() ? U' ' : NextLetter(rest);
    PassMarkup(rest);
    at_ = whole_.size() - rest.size();
    bool sentenceEnds = (letter == '.' || letter == '!' || letter == '?') && (rest.empty() || rest[0] <= ' ');
    next_ += 1. / std::max(1, charsPerSecond) + (letter == '\n' ? delayOnNewLine : sentenceEnds ? delayOnPeriod : 0);
    Show();
    if (isActive()) continue;
    if (loop)
      at_ = 0;
    else if (auto call = std::exchange(finished_, nullptr))
      call();
  }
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
  float middle = (widthOf(index) + widthOf(index + 1)) / 2, all = widthOf(count);
  label->text = whole;
  auto room = label->LocalRect();
  float left = room.left + Fraction(label->alignment).x * (room.Width() - all);
  icon->SetWorldPosition(glm::vec3(label->Owner().WorldMatrix() * glm::vec4(left + middle, room.Center().y, 0, 1)));
}

void UIFadeInCtrl::OnDisabled() {
  if (auto* panel = Owner().Get<Panel>()) panel->alpha = 1;
}
void UIFadeInCtrl::Step() {
  constexpr float perSecond = 1.3f, longestFrame = 0.05f;
  if (alpha_ >= 1) return;
  alpha_ = std::min(1.f, alpha_ + std::min(Clock::DeltaTime(), longestFrame) * perSecond);
  Owner().GetOrAdd<Panel>()->alpha = alpha_;
  if (alpha_ == 1 && onFadeOver) onFadeOver();
}

void MakeTopCircleTitle::SetObjectsPos() {
  auto& letters = Owner().Children();
  for (size_t i = 0; i < letters.size(); ++i) {
    float angle =
        glm::radians(static_cast<float>(changeAngle) * (static_cast<float>(i) - static_cast<float>(letters.size() - 1) / 2));
    letters[i]->position = glm::vec3(std::sin(angle), std::cos(angle), 0) * radius;
  }
}
