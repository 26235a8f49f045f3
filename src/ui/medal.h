#pragma once
#include "engine/ui/widgets.h"

// The medal of one of the three best, in gold, silver or bronze. Nobody else wears one.
void ShowMedal(Sprite& medal, int rank);
class RankMedal : public Sprite {
 public:
  OPTIONAL_CHILD(Label, placeLabel);  // where no label beside it says which place it is

  void Show(int rank);
};
