/*
 * Shows rewards as icons in a grid that fits its area, and runs a light around a ring of prizes.
 * ShowAwards clones cells until there are enough, fills them, hides the rest and ends in FitRoom,
 * which scales the grid and decides whether it scrolls; the other Show functions build on it. The
 * light is apart from this: Turn moves it in timed steps and calls back when it stops.
 */
#include "ui/awards.h"

#include "staticdata/commerce/gifts.h"
#include "ui/anim_center.h"
#include "ui/flight.h"
#include "ui/item_tips.h"

COMPONENT(AwardCtrl, UIIconCtrl, PlayItemIntoBagAnimation);
COMPONENT(AwardGridCtrl, Grid, PlayItemIntoBagAnimation);
COMPONENT(AwardTurnAnimCtrl, Component);

void AwardCtrl::OnClick() { clicked_ ? clicked_(rewardData) : MUtils::ShowItemPoptips(rewardData, &Owner()); }

void AwardCtrl::SetRewardData(const RewardData& reward, bool isshowitemname, bool showimportant, float delay) {
  rewardData = reward;
  auto info = GetCommonItemInfo(reward);
  if (!isshowitemname) info.myName.clear();
  SetInfoWithJudge(info);
  // Comes before Burst, which plays only while this effect is active.
  if (ImportantEffect) ImportantEffect->SetActive(showimportant && info.isImportant());
  Owner().SetActive(true);
  // The grid reuses its cells, so an appearance left from the last reward is stopped and the scale
  // put back first.
  appearing_.Stop();
  UIAnimCenter::StopAnim(this);
  Owner().scale = glm::vec3(1);
  if (delay > 0)
    appearing_ = Appear(delay);
  else
    Burst();
}
void AwardCtrl::PlayImportantEffect() {
  if (ImportantEffect && rewardData.rewardKind != 0) ImportantEffect->SetActive(true);
}
void AwardCtrl::Burst() {
  if (BlashEffect && ImportantEffect && ImportantEffect->ActiveSelf()) BlashEffect->Play();
}
Routine AwardCtrl::Appear(float delay) {
  Owner().scale = glm::vec3(0);
  co_await RealSeconds(delay);
  Burst();
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(0), glm::vec3(1), CurveMethod::Scale_Appear, 0.25f);
}
void AwardCtrl::PlayItemIntoBagAnimation() {
  if (Owner().Active()) MoveToTargetAnimation::SendCopies(iconImg->Owner(), iconImg->Owner().WorldPosition(), findBag());
}

void AwardGridCtrl::ShowAwards(const Rewards& rewardList, bool withImportantEff, float delayShowTime) {
  while (listAwardCtrl.size() < rewardList.size()) listAwardCtrl.emplace_back(award->Owner().Clone(&Owner())->Get<AwardCtrl>());
  // With a delayShowTime of 0.2 the first cell shows at once and the third after 0.4 seconds.
  for (size_t i = 0; i < listAwardCtrl.size(); ++i) {
    auto& cell = *listAwardCtrl[i];
    cell.SetOnClickFunc(nullptr);
    if (i < rewardList.size())
      cell.SetRewardData(rewardList[i], false, withImportantEff, static_cast<float>(i) * delayShowTime);
    else
      cell.Owner().SetActive(false);
  }
  FitRoom(static_cast<int>(rewardList.size()));
}
void AwardGridCtrl::ShowAwards(const Rewards& rewardList, const AwardCtrl::ClickFunc& clickFunc) {
  ShowAwards(rewardList);
  // Set afterwards, because ShowAwards has just cleared the click functions.
  for (auto& cell : listAwardCtrl) cell->SetOnClickFunc(clickFunc);
}
void AwardGridCtrl::ShowDrawn(const Rewards& drawn, float delayShowTime) {
  ShowAwards(drawn, false, delayShowTime);
  for (auto& cell : listAwardCtrl) cell->PlayImportantEffect();
}
void AwardGridCtrl::ShowGiftItem(const giftTemplateVO* gift) {
  ShowAwards(gift ? Rewards(gift->contents | std::views::take(giftTemplateVO::seen)) : Rewards());
}
void AwardGridCtrl::PlayItemIntoBagAnimation() {
  for (auto& cell : listAwardCtrl) cell->PlayItemIntoBagAnimation();
}

void AwardGridCtrl::FitRoom(int count) {
  auto* view = Owner().Parent()->Get<ScrollView>();
  auto* frame = Owner().Parent()->Get<Panel>();
  if (!view || !frame) return Reposition();
  // Read once and kept: the clip size is set to 0 below when everything fits, so a later call
  // could not learn the area from it.
  if (room_ == glm::vec2(0)) room_ = {frame->clipWidth, frame->clipHeight};
  float size = std::min(1.f, room_.y / cellHeight);
  bool isRow = room_.y < 2 * cellHeight * size;
  float fit = room_.x / (cellWidth * size), cut = fit - std::floor(fit);
  // For an area 420 wide and cells of 100, fit is 4.2 and cut 0.2, so the size is multiplied by
  // 4.2 / 4.5 and 4.5 cells show.
  constexpr float noticed = 0.3f;
  // A row that ends with a whole reward would look complete. Half of the next one shows that it goes on.
  if (isRow && static_cast<float>(count) > fit && cut < noticed) size *= fit / (std::floor(fit) + 0.5f);
  glm::vec2 cell(cellWidth * size, cellHeight * size);
  perLine = isRow ? 0 : std::max(1, static_cast<int>(room_.x / cell.x));
  // Rows round up: 7 rewards at 3 per line give (7 + 2) / 3 = 3. isRow guards the division, as
  // perLine is 0 then.
  int columns = isRow ? count : std::min(perLine, count), rows = isRow ? 1 : (count + perLine - 1) / perLine;
  // The extra 1 keeps a rounding error from making a fitting list scroll.
  bool tooWide = static_cast<float>(columns) * cell.x > room_.x, tooHigh = static_cast<float>(rows) * cell.y > room_.y + 1;
  bool fromLeft = tooWide || !alignCenter;

  // Relies on the order of Pivot's values: 3 more goes from the top to the middle, 1 more from the
  // left to the centre.
  start = static_cast<Pivot>((tooHigh ? 0 : 3) + (fromLeft ? 0 : 1));
  Owner().scale = glm::vec3(size);
  // The first cell's centre lies half a cell inside the edge: with an area of 400 and cells of
  // 100, x is -150.
  Owner().position = {fromLeft ? (cell.x - room_.x) / 2 : 0, tooHigh ? (room_.y - cell.y) / 2 : 0, 0};
  Reposition();

  // If all rewards fit, scrolling and clipping are off, and widgets below the list can be touched.
  view->ResetPosition();
  view->horizontal = tooWide;
  view->vertical = tooHigh;
  bool scrolls = tooWide || tooHigh;
  frame->clipWidth = scrolls ? static_cast<int>(room_.x) : 0;
  frame->clipHeight = scrolls ? static_cast<int>(room_.y) : 0;
  view->Owner().GetOrAdd<Touchable>()->SetEnabled(scrolls);
}

void AwardTurnAnimCtrl::OnCreate() {
  for (auto& light : Owner().Children()) light->SetActive(false);
}
void AwardTurnAnimCtrl::Step() {
  if (testAnim) PlayAwardTurnAnim(testShowIndex, nullptr);
  testAnim = false;
}
void AwardTurnAnimCtrl::PlayAwardTurnAnim(int selected, VoidDelegate finished) { turning_ = Turn(selected, std::move(finished)); }
Routine AwardTurnAnimCtrl::Turn(int selected, VoidDelegate finished) {
  int count = static_cast<int>(Owner().Children().size());
  float time = 0, untilStop = animSlowTotalTime + animFastTotalTime;
  // When the time is up the light runs on until it reaches the prize. A number beyond the last
  // prize wraps around, and without prizes `finished` is called at once.
  while (count > 0 && (time < untilStop || lit_ != selected % count)) {
    // With the default settings the pause is 0.3 seconds at the start, 0.2 after one second and
    // 0.1 from two seconds on.
    float pause = glm::mix(animSlowSpeed, animFastSpeed, std::min(1.f, time / animSlowTotalTime));
    co_await Seconds(pause);
    time += pause;
    Light(lit_, false);
    Light(lit_ = (lit_ + 1) % count, true);
  }
  if (finished) finished();
}
void AwardTurnAnimCtrl::Light(int index, bool on) {
  auto* light = Owner().Children()[index].get();
  UIAnimCenter::StartAnim(light, light, on ? 0.f : 1.f, on ? 1.f : 0.f, CurveMethod::Alpha_Linear, animFastSpeed);
}
