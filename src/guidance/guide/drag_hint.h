#pragma once
#include "core/common_define.h"
#include "engine/routine.h"

// Shows that a wide battlefield can be dragged: between two dialogues the view slides to one side, to the other side and back.
// Only in the first fight of one wave, while the player places heroes.
class GuideBgDragTipAnimation : public Component {
 public:
  static inline bool isPlaying = false;  // the guide shows nothing meanwhile
  SETTING(int, waveID, 201);             // the wave in which the hint is shown
  SETTING(float, upDragTime, 0.8f);      // seconds of each movement
  SETTING(float, downDragTime, 1.2f);
  SETTING(float, backDragTime, 0.8f);
  SETTING(float, dragDelayTime, 0.3f);  // pause before each movement
  SETTING(int, tipStartDialogID, 0);
  SETTING(int, tipEndDialogID, 0);
  CHILD(SceneObject, inputShieldGo);

  void OnEnabled() override;
  void OnDestroyed() override { isPlaying = false; }
  void StartBgDragTip();

 private:
  void GoOn() { sliding_ = Slide(); }
  Routine Slide();
  void Finish();
  Routine sliding_;
};
