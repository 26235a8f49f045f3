/*
 * Drives a grid by a bare number of items: each change refills it with a list of the new length,
 * and the selection is moved along with its item.
 */
#include "ui/super_list.h"

COMPONENT(UISuperListItemCtrl, UISuperGridItemCtrl);
COMPONENT(UISuperListItemBase, UISuperListItemCtrl);
COMPONENT(UISuperList, UISuperGrid);

void UISuperList::Show(int count, bool fromStart) { SetInfoList(std::vector<int>(count), itemPrefab, varySize, fromStart); }
void UISuperList::CreateList(int count) {
  selectedIndex = -1;
  Show(count, true);
}
void UISuperList::AddItem() { Show(Count() + 1, false); }
void UISuperList::RemoveItem(int infoIndex) {
  if (infoIndex < 0 || infoIndex >= Count())
    return Log::Error(Str("UISuperList:RemoveItem infoIndex(", infoIndex, ") >= infoCount(", Count(), ")"));
  bool movesUp = selectedIndex > infoIndex;  // when the selected item goes, the next one is selected
  Show(Count() - 1, false);
  // With item 3 selected, removing item 1 makes it item 2.
  if (movesUp) UISuperGrid::SelectItem(selectedIndex - 1, false, false);
}
int UISuperList::SelectItem(int infoIndex) {
  // std::clamp below needs a range that isn't empty.
  if (Count() == 0) return -1;
  UISuperGrid::SelectItem(std::clamp(infoIndex, 0, Count() - 1));
  return selectedIndex;
}
