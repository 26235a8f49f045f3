#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// A die: it shows one face after another, then the one that the server has thrown.
class UIOperationHappyGoGameDiceAnima : public Label {
 public:
  SETTING(float, duration, 1.2f);  // of a throw, in seconds
  void Play(int face, VoidDelegate ended = nullptr);
  void Stop() { rolling_.Stop(); }
  bool IsPlaying() const { return rolling_.Running(); }

 private:
  Routine Roll(int face, VoidDelegate ended);
  Routine rolling_;
};
