#pragma once
#include "ui/super_grid.h"

// A cell of a UISuperList, which knows only the index of its item.
class UISuperListItemCtrl : public UISuperGridItemCtrl {
 public:
  virtual void InitCtrl(int) {}  // shows the item of that index
  virtual void Select(bool sel) { UISuperGridItemCtrl::SetSelectedState(sel); }
  void SetInfo(const UISuperGridItemInfo& info) final { InitCtrl(info.mDataIndex); }
  void SetSelectedState(bool tf) final { Select(tf); }
};

// The plainest cell: it only knows which item it shows.
class UISuperListItemBase : public UISuperListItemCtrl {
 public:
  int dataIndex = -1;
  virtual void InitData(int index) { dataIndex = index; }
  void InitCtrl(int index) final { InitData(index); }
};

// A grid that is given only a number of items. They can come and go one at a time, and the selection stays with its item.
class UISuperList : public UISuperGrid {
 public:
  SETTING(bool, varySize, false);  // the cells have different sizes
  template <class T, class Method>
  void InitList(const Handle<UISuperListItemCtrl>& cell, T* handler, Method clicked) {
    itemPrefab = cell;
    SetCallBackFunction(handler, clicked);
  }
  void CreateList(int count);
  void AddItem();
  void RemoveItem(int infoIndex);
  void ClearList() { CreateList(0); }
  int SelectItem(int infoIndex);  // of the nearest item; returns its index, or -1
  // Whether its content can still move that way.
  bool CheckMoveLeft() const { return isHorizontally && GetOffsetNow() < FarthestOffset(); }
  bool CheckMoveRight() const { return isHorizontally && GetOffsetNow() > 0; }
  bool CheckMoveUp() const { return !isHorizontally && GetOffsetNow() < FarthestOffset(); }
  bool CheckMoveDown() const { return !isHorizontally && GetOffsetNow() > 0; }

 private:
  void Show(int count, bool fromStart);
  Handle<UISuperListItemCtrl> itemPrefab;
};
