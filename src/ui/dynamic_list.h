#pragma once
#include "engine/ui/widgets.h"

// An item of a short list. It shows row `index` of the data.
class UIDynamicListItemCtrlBase : public Component {
 public:
  virtual void SetData(int index, const Value& dataList);
};

// A short list without scrolling, with an item for each row, in lines of a fixed pitch:
//
//   TEMPLATE(UIHeroBondItem, bondItem);
//   ...
//   bonds->itemPrefab = bondItem;      // or the template names it
//   bonds->SetList(hero->bonds);
class UIDynamicListCtrl : public Component {
 public:
  OPTIONAL_CHILD(UIDynamicListItemCtrlBase, itemPrefab);  // without one, the list's first item is copied
  SETTING(float, itemWidth, 200);
  SETTING(float, itemHeight, 200);
  SETTING(int, itemCountPerLine, 0);         // 0: all in one line
  SETTING(std::string, itemNamePrefix, "");  // the names of added items: this and a number
  void SetList(int dataCount, const Value& dataList);
  template <class T>
  void SetList(const std::vector<T>& rows) {
    SetList(static_cast<int>(rows.size()), Store(rows));
  }
  void Reposition();

 private:
  std::vector<Handle<UIDynamicListItemCtrlBase>> itemList;
};
