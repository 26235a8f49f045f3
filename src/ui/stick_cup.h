#pragma once
#include "engine/routine.h"

// A cup of fortune sticks. It rattles for a moment before one falls out.
class StickCup : public Component {
 public:
  void Rattle() { rattling_ = Shake(); }
  bool IsRattling() const { return rattling_.Running(); }

 private:
  Routine Shake();
  Routine rattling_;
};
