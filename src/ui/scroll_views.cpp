/*
 * Brings a chosen grid item into view, and reuses a fixed set of items as an endless list. Reveal
 * works out the offset that centres a cell, then jumps or springs there; LateStep moves an item
 * from one end of the list to the other.
 */
#include "ui/scroll_views.h"

#include "core/format.h"

COMPONENT(UIScrollViewEx, ScrollView);
COMPONENT(LoopScrollView, Component);

// Null also for an empty grid, so callers needn't check the count.
UISuperGrid* UIScrollViewEx::FindGrid() const {
  auto* grid = Owner().GetBelow<UISuperGrid>();
  if (!grid) Log::Error(Owner().name + " has no UISuperGrid, so it can't bring an item into view");
  return grid && grid->Count() > 0 ? grid : nullptr;
}
void UIScrollViewEx::SelectItem(int selectindex, glm::vec2 shift, bool withAnim) {
  auto* grid = FindGrid();
  if (!grid) return;
  if (selectindex < 0) return MoveToFirst(false);
  selectindex < grid->Count() ? Reveal(selectindex, shift, withAnim) : MoveToEnd(false);
}
void UIScrollViewEx::Reveal(int index, glm::vec2 shift, bool withAnim) {
  auto* grid = FindGrid();
  if (!grid) return;
  // Kept so that the spring starts from the old place, even if selecting moves the view.
  auto before = offset;
  grid->SelectItem(std::min(index, grid->Count() - 1));
  auto* cell = grid->GetItemObjectByDataIndex(grid->selectedIndex);
  if (!cell) return;
  auto* panel = Owner().Get<Panel>();
  auto at = glm::vec2(glm::inverse(Owner().WorldMatrix()) * glm::vec4(cell->WorldPosition(), 1));
  auto wanted = offset + (panel->clipCenter - at) * glm::vec2(horizontal, vertical);
  float end = grid->FarthestOffset();
  // Offsets run from -end to 0 across and from 0 to end upwards. The shift is added afterwards, so
  // it can go past these limits.
  wanted = glm::clamp(wanted, glm::vec2(horizontal ? -end : 0, 0), glm::vec2(0, vertical ? end : 0)) + shift;
  MoveBy((withAnim ? before : wanted) - offset);
  if (withAnim) SpringTo(wanted);
}

void LoopScrollView::SetItems(const std::vector<SceneObject*>& items) {
  itemList.assign(items.begin(), items.end());
  for (size_t i = 0; i < items.size(); ++i) items[i]->name = MUtils::Format("{0}_{1:D3}", perfix, static_cast<int>(i));
}
bool LoopScrollView::IsSeen(const SceneObject& item) const {
  auto* panel = Owner().GetInParents<Panel>();
  auto* grid = Owner().Get<Grid>();
  if (!panel || !grid) return true;
  auto at = glm::vec2(glm::inverse(panel->Owner().WorldMatrix()) * glm::vec4(item.WorldPosition(), 1));
  auto away = glm::abs(at - panel->clipCenter) * 2.f;
  // Seen while any part overlaps: with a clip of 400 and cells of 100, up to a distance of 250
  // between centres.
  return away.x < static_cast<float>(panel->clipWidth) + grid->cellWidth &&
         away.y < static_cast<float>(panel->clipHeight) + grid->cellHeight;
}
void LoopScrollView::LateStep() {
  if (itemList.size() < 2) return;
  auto &first = *itemList.front(), &last = *itemList.back();
  bool atFirst = IsSeen(first), atLast = IsSeen(last);
  // Without a grid IsSeen is true for both ends, so this return also guards the use of grid below.
  if (atFirst == atLast) return;
  auto* grid = Owner().Get<Grid>();
  auto next = grid->vertical || grid->perLine == 1 ? glm::vec3(0, -grid->cellHeight, 0) : glm::vec3(grid->cellWidth, 0, 0);
  if (atFirst) {
    // itemList must stay in the order of the positions, so the moved item changes its place in
    // both.
    last.position = first.position - next;
    std::rotate(itemList.begin(), itemList.end() - 1, itemList.end());
  } else {
    first.position = last.position + next;
    std::rotate(itemList.begin(), itemList.begin() + 1, itemList.end());
  }
}
