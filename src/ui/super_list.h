#pragma once
#include "ui/super_grid.h"

// A cell of a list that knows nothing but indices.
class UISuperListItemCtrl : public UISuperGridItemCtrl {
 public:
  virtual void InitCtrl(int) {}  // shows the item of that index
  virtual void Select(bool sel) { UISuperGridItemCtrl::SetSelectedState(sel); }
  void SetInfo(const UISuperGridItemInfo& info) final { InitCtrl(info.mDataIndex); }
  void SetSelectedState(bool tf) final { Select(tf); }
};

// A grid that is given only a number of items. They can come and go one at a time, and the selection stays with its item.
class UISuperList : public UISuperGrid {
 public:
  template <class T, class Method>
  void InitList(const Handle<UISuperListItemCtrl>& cell, T* handler, Method clicked) {
    itemPrefab = cell;
    SetCallBackFunction(handler, clicked);
  }
  void CreateList(int count);
  void AddItem();
  void RemoveItem(int infoIndex);
  void ClearList() { CreateList(0); }
  int SelectItem(int infoIndex);  // the nearest there is, or -1

 private:
  void Show(int count, bool fromStart);
  Handle<UISuperListItemCtrl> itemPrefab;
};
