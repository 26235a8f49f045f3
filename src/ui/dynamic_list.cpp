/*
 * Shows rows of data through items that are kept from one call to the next. SetList provides
 * enough items, hands each shown one its row and hides the rest, then has Reposition lay them all
 * out by their index.
 */
#include "ui/dynamic_list.h"

#include "ui/list_items.h"

COMPONENT(UIDynamicListItemCtrlBase, Component);
COMPONENT(UIDynamicListCtrl, Component, Reposition);

void UIDynamicListItemCtrlBase::SetData(int index, const Value&) {
  Log::Info("UIDynamicListItemCtrlBase.SetData: " + std::to_string(index));  // an item's class must override this
}

void UIDynamicListCtrl::SetList(int dataCount, const Value& dataList) {
  auto given = std::ssize(Owner().Children());  // items of the template, which keep their names
  ProvideItems(itemList, Owner(), itemPrefab, dataCount);
  // Items from an earlier call count as `given` too, so a name is set once, when its item is
  // added.
  for (size_t i = 0; i < itemList.size(); ++i)
    if (itemList[i]->Owner().IndexInParent() >= given) itemList[i]->Owner().name = itemNamePrefix + std::to_string(i);
  if (static_cast<int>(itemList.size()) < dataCount) return Log::Error("there is no item prefab");
  for (int i = 0; i < static_cast<int>(itemList.size()); ++i) {
    itemList[i]->Owner().SetActive(i < dataCount);
    if (i < dataCount) Guard(itemList[i]->Class().name, [&] { itemList[i]->SetData(i, dataList); });
  }
  Reposition();
}
void UIDynamicListCtrl::Reposition() {
  for (int i = 0; i < static_cast<int>(itemList.size()); ++i) {
    int line = itemCountPerLine > 0 ? i / itemCountPerLine : 0, inLine = itemCountPerLine > 0 ? i % itemCountPerLine : i;
    itemList[i]->Owner().position = {static_cast<float>(inLine) * itemWidth, -static_cast<float>(line) * itemHeight, 0};
  }
}
