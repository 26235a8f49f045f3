#pragma once
#include "show/display_model_manager.h"

// The strongest heroes of the three best, side by side: the first in the middle. A hero's id below 1 leaves its place empty.
class ContestPodium : public WorldView {
 public:
  void Show(const std::array<int, 3>& heroes);
  void Step() override;  // leaves the stage to screens above, and comes back
  void OnDisabled() override { LeaveStage(); }

 private:
  void EnterStage();
  void LeaveStage();
  bool isOnStage_ = false;
  std::array<int, 3> heroes_{};
  std::array<Handle<DisplayModelController>, 2> beside_;
};
