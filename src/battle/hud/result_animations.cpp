/*
 * Plays the parts of the result screen: stars, awards, cards, counters, title and button. Play
 * starts a routine that is kept in the component, and the routine switches objects on step by step
 * with waits between them. An optional callback is called at the end, so that the caller can start
 * the next part from there. The stars differ, as they run one routine each and share a count of
 * those still unfinished.
 */
#include "battle/hud/result_animations.h"

#include "core/text.h"
#include "ui/anim_center.h"
#include "ui/parts_animation.h"

COMPONENT(FbJieSuanStarAnimation, Component);
COMPONENT(FbJieSuanWinAwardGridAnimation, Component);
COMPONENT(FbJieSuanWinBtnAnimation, Component);
COMPONENT(FbJieSuanCardAnimation, Component);
COMPONENT(FbJieSuanWinAwardArrayAnimation, Component);
COMPONENT(FbJieSuanWinTitleAnimation, Component);
COMPONENT(FbJieSuanLostTitleAnimation, FbJieSuanWinTitleAnimation);
COMPONENT(FbJieSuanStarItem, Component);

// Waits this long in visible time: a slow frame doesn't skip a part of the animation.
static Until Staged(float seconds) {
  // The lambda keeps its own remainder and takes the staged time off it at each check. A wait of 0
  // ends at the first check.
  return Until([seconds]() mutable {
    seconds -= StagedTime();
    return seconds <= 0;
  });
}

void FbJieSuanStarAnimation::Play(int stars, VoidDelegate del) {
  auto most = static_cast<int>(yellowStarArray.size());
  // Zero stars are reported and then shown as the full number. A negative number ends up as 0
  // below and calls back at once, without any animation.
  if (stars == 0) {
    Log::Warning("发送星级为0");
    stars = most;
  }
  // Routines of an earlier run are stopped before the count is set, or they would lower the new
  // count and end it too early.
  for (size_t i = 0; i < yellowStarArray.size(); ++i) {
    yellowStarArray[i]->grey = true;
    splashEffectArray[i]->SetActive(false);
    showing_[i].Stop();
  }
  left_ = std::clamp(stars, 0, most);
  if (left_ == 0) return del ? del() : void();
  // The callback and the count must be in place before the routines start, because the routine
  // that finishes last uses both.
  callBackDel_ = std::move(del);
  for (size_t i = 0, count = static_cast<size_t>(left_); i < count; ++i) showing_[i] = Show(i);
}
// The stars run side by side, each with a delay counted from the common start; a star without an
// entry in the delays starts at once. With three stars the count goes from 3 to 0, and the routine
// that reaches 0 calls back, whichever star it belongs to.
Routine FbJieSuanStarAnimation::Show(size_t star) {
  auto& delays = scaleStartDelayTimeArray;
  co_await Staged(star < delays.size() ? delays[star] : 0);
  yellowStarArray[star]->grey = false;
  UIAnimCenter::StartAnim(this, &yellowStarArray[star]->Owner(), CurveMethod::Scale_Appear, scaleTime);
  co_await Staged(scaleTime);
  splashEffectArray[star]->SetActive(true);
  --left_;
  if (left_ > 0 || !callBackDel_) co_return;
  // The member is emptied before the call, so one Play can't call back twice.
  auto ended = std::exchange(callBackDel_, nullptr);
  ended();
}

void FbJieSuanWinAwardGridAnimation::Play(VoidDelegate del) { showing_ = Show(std::move(del)); }
Routine FbJieSuanWinAwardGridAnimation::Show(VoidDelegate del) {
  auto cells = Owner().AllBelow<AwardCtrl>();
  std::vector<Handle<AwardCtrl>> shown;
  // Only cells that are active now take part, so cells hidden beforehand stay hidden. They are
  // held by handles and checked again after the wait, as a cell may be gone by then.
  for (auto* cell : cells)
    if (cell->Owner().ActiveSelf()) {
      shown.emplace_back(cell);
      cell->Owner().SetActive(false);
    }
  if (!shown.empty()) co_await Staged(activeStartDelayTime);
  for (auto& cell : shown)
    if (cell) cell->Owner().SetActive(true);
  if (!shown.empty()) co_await Staged(activeTime);
  if (del) del();
}

void FbJieSuanWinAwardGridAnimation::PlayAppearEffect(bool play, const AwardCtrl& cell) {
  if (!appearEffect) return;
  if (!play) return appearEffect->Stop();
  // One effect serves all cells: it is hung below the given cell, and its position is reset so
  // that it sits at that cell's origin.
  appearEffect->Owner().SetParent(&cell.Owner());
  appearEffect->Owner().position = {};
  appearEffect->Play();
}

void FbJieSuanCardAnimation::Play(VoidDelegate del) { showing_ = Show(std::move(del)); }
Routine FbJieSuanCardAnimation::Show(VoidDelegate del) {
  std::vector<Handle<SceneObject>> cards;
  for (auto& child : Owner().Children())
    if (child.get() != appearEffect.Get()) cards.emplace_back(child.get());
  if (cards.empty()) co_return;
  for (auto& card : cards) card->SetActive(false);
  // The cards appear one after another. With times of 0.1, 0.3 and 0.2 seconds, a card takes 0.6
  // seconds before the next one begins.
  for (auto& card : cards) {
    co_await Staged(activeStartDelayTime);
    card->SetActive(true);
    if (appearEffect) {
      appearEffect->SetWorldPosition(card->WorldPosition());
      appearEffect->SetActive(true);
    }
    co_await Staged(activeTime);
    if (appearEffect) appearEffect->SetActive(false);
    co_await Staged(activeEndDelayTime);
  }
  if (del) del();
}

// If there are fewer than three counters, they stand in the middle.
void FbJieSuanWinAwardArrayAnimation::OnCreate() {
  // The counters are counted before they are hidden below. With places at 0, 100 and 200, a single
  // counter moves to 100, and two move to 50 and 150. This expects the active ones to come first
  // in the array.
  auto active = std::ranges::count_if(moveObjArray, [](auto& each) { return each->ActiveSelf(); });
  auto x = [this](size_t i) -> float& { return moveObjArray[i]->position.x; };
  float half = (x(1) - x(0)) / 2;
  if (active == 1) x(0) = x(1);
  if (active == 2) {
    x(0) += half;
    x(1) += half;
  }
  // ShowDirect may have been called before this, and then the counters must stay visible.
  if (!isDirect_)
    for (auto& each : moveObjArray) each->SetActive(false);
}
void FbJieSuanWinAwardArrayAnimation::ShowDirect() {
  isDirect_ = true;
  moveObjArray[0]->SetActive(true);
}
void FbJieSuanWinAwardArrayAnimation::Play(VoidDelegate del, int num, bool isAward) {
  isDirect_ = false;
  showing_ = Show(std::move(del), num, isAward);
}
Routine FbJieSuanWinAwardArrayAnimation::Show(VoidDelegate del, int num, bool isAward) {
  std::vector<int64_t> numbers;
  for (auto& counter : numberEffect) {
    // The final numbers are read from the labels, so the caller must fill these before Play. A
    // text that isn't a number counts as 0. For awards the labels then start at 0 and run up to
    // the number when their turn comes.
    numbers.push_back(MUtils::Parse<int64_t>(counter->text).value_or(0));
    if (isAward) counter->SetText("0");
  }
  // A negative `num` shows no counter, and one above the size of the array is cut to it.
  for (size_t i = 0; i < std::min(moveObjArray.size(), static_cast<size_t>(std::max(num, 0))); ++i) {
    moveObjArray[i]->SetActive(true);
    co_await Staged(positionTime);
    if (isAward) {
      numberEffect[i]->SetNum(numbers[i]);
      co_await Staged(playNumberTime);
    }
    co_await Staged(positionEndDelayTime);
  }
  if (del) del();
}

void FbJieSuanWinTitleAnimation::Play(VoidDelegate del) { showing_ = Show(std::move(del)); }
Routine FbJieSuanWinTitleAnimation::Show(VoidDelegate del) {
  // The routine moves nothing itself; it only holds back the callback for the length of the
  // title's animation.
  co_await Seconds(playTime);
  if (del) del();
}
void FbJieSuanStarItem::SetShine(bool shines) {
  isShine_ = shines;
  objShineStar->SetActive(shines);
  objGrayStar->SetActive(!shines);
}

void FbJieSuanWinBtnAnimation::Play(VoidDelegate del) {
  Owner().SetActive(true);
  showing_ = Show(std::move(del));
}
Routine FbJieSuanWinBtnAnimation::Show(VoidDelegate del) {
  // The button is active already, so a scale of 0 keeps it unseen during the start delay.
  Owner().scale = glm::vec3(0);
  if (startDelay > 0) co_await Staged(startDelay);
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(startScale), glm::vec3(endScale), CurveMethod::Scale_Linear, scaleTime);
  // StartAnim doesn't hold up the routine, so the time of the scaling is waited for here before
  // the callback.
  co_await Staged(scaleTime + scaleEndDelayTime);
  if (del) del();
}
