/*
 * Adds movement to a strip of tabs: clips or a jump, a sliding mark, and scrolling to a tab out of
 * sight. OnStart sets the state for curSelect without sliding, and ShowSelected then animates from
 * the tab before to the new one. The animations it starts belong to this control, which is how
 * OnDestroyed can stop them together.
 */
#include "ui/anim_tabs.h"

#include "engine/world/animation.h"
#include "ui/anim_center.h"

COMPONENT(UIAnimTabCtrl, UITabCtrl);

// Plays the tab's clip for its new state. Returns false for a tab without an Animation.
static bool PlayClip(const SceneObject& tab, bool isSelected) {
  auto* moves = tab.Get<class Animation>();
  // A tab with a single clip plays nothing when it loses the choice, yet still returns true.
  size_t which = isSelected ? 0 : 1;
  if (moves && which < moves->clips.size()) moves->Play(moves->clips[which]);
  return moves;
}

// Goes through world space because tab and mark may have different parents. Needs a valid index
// and a tabSelectBg.
glm::vec3 UIAnimTabCtrl::PlaceOf(int index) const {
  auto at = cellList[index]->Owner().WorldPosition();
  return glm::vec3(glm::inverse(tabSelectBg->Parent()->WorldMatrix()) * glm::vec4(at, 1));
}
void UIAnimTabCtrl::OnStart() {
  for (auto& cell : cellList) PlayClip(cell->Owner(), cell->index == curSelect);
  if (tabSelectBg && Has(curSelect)) tabSelectBg->position = PlaceOf(curSelect);
}
void UIAnimTabCtrl::OnDestroyed() { UIAnimCenter::StopAnim(this); }

void UIAnimTabCtrl::ShowSelected(int before) {
  auto& tab = cellList[curSelect]->Owner();
  if (Has(before)) PlayClip(cellList[before]->Owner(), false);
  if (!PlayClip(tab, true))
    UIAnimCenter::StartAnim(this, &tab, glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Jump, TAB_ANIM_DURATION);
  if (tabSelectBg) UIAnimCenter::StartAnim(this, tabSelectBg, PlaceOf(curSelect), CurveMethod::Pos_EaseOut, TAB_ANIM_DURATION);

  auto* view = Owner().GetInParents<ScrollView>();
  auto* panel = view ? view->Owner().Get<Panel>() : nullptr;
  if (!panel || !view->vertical || panel->clipHeight <= 0) return;
  float above = (glm::inverse(view->Owner().WorldMatrix()) * glm::vec4(tab.WorldPosition(), 1)).y - panel->clipCenter.y;
  if (std::abs(above) <= static_cast<float>(panel->clipHeight) / 2) return;
  constexpr float perTab = 80;
  // Hidden tabs don't count: from tab 2 to tab 5 with tab 3 hidden is two tabs, so 160.
  float by = perTab * static_cast<float>(std::abs(CheckNumInCellList(curSelect) - CheckNumInCellList(before)));
  view->SpringTo(view->offset + glm::vec2(0, above > 0 ? -by : by));
}
// A negative index gives 0, as for the start of the strip. The index may not exceed the list's
// size.
int UIAnimTabCtrl::CheckNumInCellList(int index) const {
  return static_cast<int>(std::count_if(cellList.begin(), cellList.begin() + std::max(index, 0),
                                        [](auto& cell) { return cell->Owner().ActiveSelf(); }));
}
