#pragma once
#include "ui/super_grid.h"

// The number of a page of mines, in a strip of them.
struct MinePage {
  int number = 0;
  bool isShown = false, isMine = false, isRandom = false;
};
class MineralPageItemCtrl : public UISuperGridCell<MinePage> {
 public:
  CHILD(Label, pageNumLbl);
  CHILD(SceneObject, selectedSp);
  OPTIONAL_CHILD(SceneObject, myPageSp);      // the player has a mine there
  OPTIONAL_CHILD(SceneObject, randomPageSp);  // marks the page whose mines change
  void Show() override;
};

// Shows the pages; when there are fewer than the strip has room for, they stand in its middle.
class MinePageStrip {
 public:
  void Show(UISuperGrid& grid, const Handle<MineralPageItemCtrl>& cell, const std::vector<MinePage>& pages);

 private:
  float aside_ = 0;  // how far the grid was moved to centre the pages
};
