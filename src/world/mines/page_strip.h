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
  OPTIONAL_CHILD(SceneObject, randomPageSp);  // its mines change
  void Show() override;
};
