/*
 * Remembers the data of the selected item, not just its index, so that the selection survives a
 * refill in another order. Selecting by code or by tap stores that data and ends in Tell, which
 * passes the cell on.
 */
#include "ui/grid_adapter.h"

COMPONENT(GridAdapter, Component);

void GridAdapter::SelectAgain() {
  int again = 0;
  // Without an earlier selection the loop is skipped and index 0 remains.
  for (int i = 0; i < superGrid->Count() && selectData.has_value(); ++i)
    if (equelFunc(selectData, superGrid->GetBaseData<Value>(i))) {
      again = i;
      break;
    }
  SelectIndex(again);
}
void GridAdapter::SelectIndex(int index) {
  // selectData stays as it is, so a later refill can still find the item.
  if (superGrid->Count() == 0) return;
  superGrid->SelectItem(index);
  selectData = superGrid->GetBaseData<Value>(index);
  Tell();
}
void GridAdapter::OnGridAdapterItemClick(UISuperGridItemCtrl* ctrl) {
  superGrid->SelectItem(ctrl->nDataIndex, true, repositionWhenSelect);
  selectData = superGrid->GetBaseData<Value>(ctrl->nDataIndex);
  Tell();
}
void GridAdapter::RefreshShowingItem(bool reSelect) {
  superGrid->RefreshShowingItem();
  if (reSelect) Tell();
}
UISuperGridItemCtrl* GridAdapter::GetItem(int index) const {
  auto cells = superGrid->Cells();
  return index >= 0 && index < std::ssize(cells) ? cells[static_cast<size_t>(index)] : nullptr;
}
void GridAdapter::Tell() {
  auto* cell = superGrid->GetItemObjectByDataIndex(superGrid->selectedIndex);
  if (cell) clicked_(Store(cell->Get<UISuperGridItemCtrl>()));
}
