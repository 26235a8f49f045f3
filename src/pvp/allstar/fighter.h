#pragma once
#include "engine/ui/widgets.h"

// One side of a fight that is listed.
class AllStarFighterCtrl : public Component {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblNote);  // the points or the level
  CHILD(Label, lblPower);
  CHILD(SceneObject, winMark);
  void Show(const std::string& name, const std::string& note, int64_t power, bool hasWon = false);
};
