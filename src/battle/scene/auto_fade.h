#pragma once
#include "core/common_define.h"
#include "engine/color.h"
#include "engine/routine.h"
#include "engine/scene_object.h"

class Sprite;

// Covers the screen with a colour, calls `covered`, and clears the screen again, so that nobody sees what changes. There is only
// one at a time.
class AutoFade : public Component {
 public:
  static void DoTrick(VoidDelegate covered, VoidDelegate finished, float coverTime, float clearTime, Color color = {});
  static bool Fading() { return instance_ && instance_->fading_.Running(); }

 private:
  Routine Fade(VoidDelegate covered, VoidDelegate finished, float coverTime, float clearTime);
  Routine fading_;
  static inline Handle<AutoFade> instance_;
};
