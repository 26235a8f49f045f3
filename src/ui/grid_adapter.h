#pragma once
#include "ui/super_grid.h"

// Keeps one item of a grid selected. When the list is filled anew, it selects the item that equals the last one, else the
// first.
class GridAdapter : public Component {
 public:
  using IsItemDataEquel = std::function<bool(const Value&, const Value&)>;
  void Init(UISuperGrid* grid, IsItemDataEquel equel) {
    superGrid = grid;
    equelFunc = std::move(equel);
  }

  // `click` gets the selected cell, whether the player or the refill selected it.
  template <class T, class Cell, class Handler, class Method>
  void SetInfoList(const std::vector<T>& infoList, const Handle<Cell>& cell, Handler* handler, Method click,
                   bool defaultSelect = true) {
    clicked_ = BoundToAny(handler, click);
    superGrid->SetInfoList(infoList, cell, false, true);
    superGrid->SetCallBackFunction(this, &GridAdapter::OnGridAdapterItemClick);
    if (defaultSelect) SelectAgain();
  }
  void SelectIndex(int index);
  void SelectItem(int index) { SelectIndex(index); }
  void OnGridAdapterItemClick(UISuperGridItemCtrl* ctrl);
  void RefreshShowingItem(bool reSelect);
  UISuperGridItemCtrl* GetItem(int index) const;  // the cell at that place, or null
  void ClearObjList() { superGrid->ClearObjList(true); }

  bool repositionWhenSelect = true;  // a tap scrolls the cell into view
  Value selectData;

 private:
  void SelectAgain();
  void Tell();
  Handle<UISuperGrid> superGrid;
  IsItemDataEquel equelFunc;
  Callback<const Value&> clicked_;
};
