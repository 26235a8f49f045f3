#pragma once
#include "ui/tabs.h"

// A strip of tabs that jump when they are chosen, with a mark that slides to the chosen one. A long strip scrolls to it. A tab
// with an Animation plays the first of its clips instead, and the second when another is chosen.
class UIAnimTabCtrl : public UITabCtrl {
 public:
  static constexpr float TAB_ANIM_DURATION = 0.4f;
  OPTIONAL_CHILD(SceneObject, tabSelectBg);
  void OnStart() override;
  void OnDestroyed() override;
  int CheckNumInCellList(int index) const;  // how many visible tabs stand before it

 protected:
  void ShowSelected(int before) override;

 private:
  glm::vec3 PlaceOf(int index) const;  // where the mark lies on that tab
};
