#pragma once
#include "engine/hook.h"
#include "engine/routine.h"
#include "staticdata/battle/campaign.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

// An important reward that waits for the player: its captions take turns, and a tap on its icon tells more.
class FbWaveImportentItem : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, itemChedanLbl);
  CHILD(UIParticleEffect, headEffect);  // the effects that the row names
  CHILD(UIParticleEffect, boxEffect);
  void SetData(int waveShowId);  // 0 hides it; it is also hidden until the player has won the wave that the row names

  // Whether the beginners' guide has come to a step; the guidance installs it.
  static inline Hook<bool(int step, int detailedStep)> hasReached{[](int, int) { return true; }};
  static bool IsTime();

 private:
  Routine TellInTurn(std::vector<std::string> texts);
  Routine Hover();
  Routine telling_, hovering_;
  int shown_ = 0;
};
