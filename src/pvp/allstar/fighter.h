#pragma once
#include "player/vip_widgets.h"

// One side of a fight that is listed.
class AllStarFighterCtrl : public Component {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblNote);  // the points or the level
  CHILD(Label, lblPower);
  CHILD(SceneObject, winMark);
  CHILD(UIVIPCtrl, vipCtrl);
  void Show(const std::string& name, const std::string& note, int64_t power, bool hasWon = false, int vip = 0);
};
