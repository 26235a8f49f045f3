#pragma once
#include "ui/super_grid.h"

// The parameter of the operation that UISlideMessage calls. That component stands on a panel and tells of quick swipes to the
// side, which turn pages.
enum class EmSlideDirection { left, right, up, down };

// One of the dots that show which page it is: a grid of them is filled with a flag for each page.
class UIDotItem : public UISuperGridCell<bool> {
 public:
  CHILD(SceneObject, selectBg);
  void Show() override { selectBg->SetActive(data); }
};
