#pragma once
#include "core/common_define.h"
#include "guidance/tasks/task_data_center.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// A box that opens with enough points. The daily tasks and the clubs have some. A tap shows its contents.
class UIDailyTaskBox : public Component {
 public:
  CHILD(Label, numLabel);     // the points needed to open it
  CHILD(UIIconCtrl, reward);  // shows only the first reward
  CHILD(SceneObject, awardedObj);
  CHILD(SceneObject, canReceivedEffect);
  CHILD(UIParticleEffect, openEffect);  // plays once when the player opens the box

  void SetInfo(int points, BoxStaus status, const Rewards& rewards, VoidDelegate claim);
  void OnBoxClick();

 private:
  Args opens_;
  BoxStaus status_ = BoxStaus::none;
};
