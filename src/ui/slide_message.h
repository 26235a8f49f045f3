#pragma once
#include "ui/super_grid.h"

// What UISlideMessage calls its operation with. It stands on a panel: a quick swipe to the side is told, to turn a page by it.
enum class EmSlideDirection { left, right, up, down };

// One of the dots that show which page it is: a grid of them is filled with a flag for each page.
class UIDotItem : public UISuperGridCell<bool> {
 public:
  CHILD(SceneObject, selectBg);
  void Show() override { selectBg->SetActive(data); }
};
