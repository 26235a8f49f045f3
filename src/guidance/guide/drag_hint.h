#pragma once
#include "core/common_define.h"
#include "engine/routine.h"

// Shows whoever posts heroes for the first time on a wide field that it can be dragged: the view slides to one side, to the other
// and back, between two dialogues.
class GuideBgDragTipAnimation : public Component {
 public:
  static inline bool isPlaying = false;  // the guide waits meanwhile
  SETTING(int, waveID, 201);             // where it is shown
  SETTING(float, upDragTime, 0.8f);      // seconds of each way
  SETTING(float, downDragTime, 1.2f);
  SETTING(float, backDragTime, 0.8f);
  SETTING(float, dragDelayTime, 0.3f);  // and before it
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
