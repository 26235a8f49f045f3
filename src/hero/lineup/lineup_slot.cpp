/*
 * Runs one slot of a line-up, from its setup to the dragging of its card. Init comes first: it
 * sets the number and the lock that the other methods rely on, and it clears the hero, so SetData
 * has to follow it. During a drag rest_ holds the card's resting place, and an empty rest_ means
 * that no drag is going on. When the drag ends, the card returns to its own slot and only the two
 * slot numbers go to exchange_; the slot itself never swaps heroes.
 */
#include "hero/lineup/lineup_slot.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "staticdata/shared/role.h"
#include "ui/anim_center.h"

using NorvikLocalization::Get;

COMPONENT(ArenaUpHeroItemCtrl, Component, OnClick, OnDragStart, OnDrag, OnDragEnd);

void ArenaUpHeroItemCtrl::Init(int index, bool lock, ExhangeHeroPosDelegate exchange) {
  thisIndex = index;
  isLocked = lock;
  exchange_ = std::move(exchange);
  // Looks for a level that opens at least this many slots. If level 9 is the first to open 4, slot
  // 4 gets unlockLevel 9. If there is none, it is 0 and the label stays blank.
  auto opens = PlayerExpTemplateVODataCenter::First([&](auto& level) { return level.pvpPlayer >= index; });
  unlockLevel = opens ? opens->lv : 0;
  posNumLabel->SetText(index);
  labelUnlockLevel->SetText(lock && showUnlockLv && opens ? Get("ArenaLineUp_UnlockLevel", unlockLevel) : "");
  lockMark->SetActive(lock);
  Select(false);
  Lift(false);
  thisHeroData = nullptr;
  heroPortait->Owner().SetActive(false);
  emptyMark->SetActive(!lock);
}
void ArenaUpHeroItemCtrl::SetData(Ptr<HeroData> hero) {
  // Even null is refused here; a locked slot keeps the empty state from Init.
  if (isLocked) return Log::Error("This pos is locked");
  thisHeroData = hero;
  heroPortait->Owner().SetActive(hero != nullptr);
  emptyMark->SetActive(!hero);
  if (hero) heroPortait->SetPortrait(*hero);
}
static constexpr const char* betterEquip = "FormationHeroHasBetterEquip";
void ArenaUpHeroItemCtrl::FollowRedPoints() {
  constexpr const char* keys[] = {"FormationHeroCouldStrength",
                                  "FormationHeroCouldUpgrade",
                                  "FormationHeroCouldAdvance",
                                  "FormationCouldSendHero",
                                  betterEquip,
                                  "FormationHeroCouldAwaken"};
  for (size_t i = 0; i < redPoints.size(); ++i) {
    // The dot leaves its old key before it gets the new one, so this can be called again after
    // Init has changed the number. Slot 3 follows "FormationHeroCouldStrength3", for example.
    redPoints[i]->UnRegister();
    redPoints[i]->eventkey = Str(keys[i], thisIndex);
    redPoints[i]->Register();
  }
}
// Reads what the dots show at the moment instead of checking the bag, so FollowRedPoints must have
// set their keys. Only the start of the key is compared, as it ends with the slot's number.
bool ArenaUpHeroItemCtrl::HasBetterEquip() const {
  return std::ranges::any_of(
      redPoints, [](auto& dot) { return dot->eventkey.starts_with(betterEquip) && dot->redPointImage->ActiveSelf(); });
}
void ArenaUpHeroItemCtrl::PlayEffectSlot() {
  if (effectSlot) effectSlot->Play();
  UIAnimCenter::StartAnim(this, emptyMark, glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.6f);
}
void ArenaUpHeroItemCtrl::PlayEffectUp() {
  if (effectUp) effectUp->Play();
  UIAnimCenter::StartAnim(this, &heroPortait->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.4f);
}
void ArenaUpHeroItemCtrl::FlyIn(glm::vec3 from) {
  auto& card = heroPortait->Owner();
  UIAnimCenter::StopAnim(this);
  Lift(true);
  // Read before the card jumps to the start of its flight, because this is where the flight has to
  // end. Land then lowers the card and plays the arrival effect.
  auto place = card.position;
  card.SetWorldPosition(from);
  UIAnimCenter::StartAnim(this, &card, place, CurveMethod::Pos_EaseOut, 0.35f, Bound(this, &ArenaUpHeroItemCtrl::Land));
}
void ArenaUpHeroItemCtrl::Land() {
  Lift(false);
  PlayEffectUp();
}
// A lifted card is drawn above the other slots. A resting one is drawn below the number and the red dot of its slot.
void ArenaUpHeroItemCtrl::Lift(bool isUp) {
  auto* card = heroPortait->Owner().Get<Panel>();
  if (!card) return;
  if (isUp)
    card->Raise();
  else
    card->shown = 0;
}

void ArenaUpHeroItemCtrl::OnClick() {
  if (!isLocked)
    CallAbove(*this, msgFunction, Store(this));
  else if (showUnlockLv)
    Tip("Arena_LineUpPosOpenTip", unlockLevel);
}
void ArenaUpHeroItemCtrl::OnDragStart() {
  if (!CanDrag()) return;
  // A running animation would go on moving the card against the finger.
  UIAnimCenter::StopAnim(this);
  rest_ = heroPortait->Owner().position;
  Lift(true);
}
void ArenaUpHeroItemCtrl::OnDrag(glm::vec2 units) {
  if (rest_) heroPortait->Owner().position += glm::vec3(units, 0);
}
// Also runs when the slot is disabled. That empties rest_, so a drag cut short this way ends
// without an exchange, and a second call returns zero.
glm::vec2 ArenaUpHeroItemCtrl::PutBack() {
  if (!rest_) return {};
  auto& card = heroPortait->Owner();
  glm::vec2 dragged = card.position - *rest_;
  card.position = *std::exchange(rest_, std::nullopt);
  Lift(false);
  return dragged;
}
// The number of slots that a card was dragged, rounded to the nearest one.
static int SlotsWithin(float dragged, int step) {
  if (step <= 0) return 0;
  // Division cuts towards zero and the rest keeps the sign, so both directions round alike. With a
  // step of 100, 160 gives 1 + 1 = 2, -160 gives -2, and exactly 150 stays at 1.
  int units = static_cast<int>(dragged), half = step / 2, rest = units % step;
  return units / step + (rest > half) - (rest < -half);
}
void ArenaUpHeroItemCtrl::OnDragEnd() {
  if (!rest_) return;
  auto dragged = PutBack();
  // Rows are subtracted because y grows upwards while slot numbers grow downwards. With 5 columns,
  // slot 2 dragged one row down gives 2 + 5 = 7. A step to the right from slot 5 gives 6, the
  // start of the next row.
  int target = thisIndex + SlotsWithin(dragged.x, itemWidth + itemGapX) -
               columnCount * SlotsWithin(dragged.y, itemHeight > 0 ? itemHeight + itemGapY : 0);
  // The slot doesn't know how many others there are, so exchange_ can get a target above the last
  // one.
  if (exchange_ && target != thisIndex && target >= 1) exchange_(thisIndex, target);
}
