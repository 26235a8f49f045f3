#pragma once
#include "engine/routine.h"
#include "ui/super_grid.h"

using UICircleGridItemInfo = UISuperGridItemInfo;

class UICircleScrollLoopItemBase : public Component {
 public:
  virtual void SetInfo(const UICircleGridItemInfo&) {}
  int CurDataIndex = 0, CurrentPositionIndex = 0;
};

// A ring of cells that turns one step at a time. The template's `places` give each cell its position and size; the cell in
// place 1, the second, is in front.
class UICircleScrollLoopCtrl : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, places);  // its children are the places, in order

  // The first item comes to the front.
  template <class T, class Cell>
  void SetInfoList(const std::vector<T>& infoList, const Handle<Cell>& cell) {
    itemDataList.clear();
    for (auto& one : infoList)
      itemDataList.push_back({.mDataBase = Store(T(one)), .mDataIndex = static_cast<int>(itemDataList.size())});
    Fill(cell ? &cell->Owner() : nullptr);
  }
  bool CanMoveUp() const { return front_ + 1 < static_cast<int>(itemDataList.size()); }
  bool CanMoveDown() const { return front_ > 0; }
  void MoveUp() {
    if (!isMove_ && CanMoveUp()) ScrollTo(front_ + 1);
  }
  void MoveDown() {
    if (!isMove_ && CanMoveDown()) ScrollTo(front_ - 1);
  }
  void ScrollTo(UICircleScrollLoopItemBase* item, Callback<> callback) { ScrollTo(item->CurDataIndex, std::move(callback)); }
  UICircleScrollLoopItemBase* GetItem(int index) const;            // at that place, or null
  int GetItemIndex(const UICircleScrollLoopItemBase* item) const;  // its place; -1 if it belongs to another ring

 private:
  void Fill(const SceneObject* cell);
  void ScrollTo(int dataIndex, Callback<> callback = {});
  Routine Turn(int to, Callback<> callback);
  void Show(UICircleScrollLoopItemBase& cell, int place);
  const SceneObject* PlaceAt(int place) const;

  std::vector<Handle<UICircleScrollLoopItemBase>> itemGoList;
  std::vector<UICircleGridItemInfo> itemDataList;
  int front_ = 0;
  bool isMove_ = false;
  int next_ = -1;  // the index that was asked for while the ring turned; -1: none
  Callback<> nextCallback_;
  Routine turning_;
};
