#pragma once
#include "engine/ui/widgets.h"

// The medal of one of the three best, in gold, silver or bronze. Nobody else wears one.
void ShowMedal(Sprite& medal, int rank);
class RankMedal : public Sprite {
 public:
  OPTIONAL_CHILD(Label, placeLabel);  // shows the place where no other label does

  void Show(int rank);
};
