#pragma once
#include "core/common_define.h"
#include "guidance/tasks/task_data_center.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// A box that points open: the day's tasks have some, and the clubs. A tap shows what it holds.
class UIDailyTaskBox : public Component {
 public:
  CHILD(Label, numLabel);     // the points that it takes
  CHILD(UIIconCtrl, reward);  // the first one
  CHILD(SceneObject, awardedObj);
  CHILD(SceneObject, canReceivedEffect);
  CHILD(UIParticleEffect, openEffect);  // once, before the eyes of the player who opens it

  void SetInfo(int points, BoxStaus status, const Rewards& rewards, VoidDelegate claim);
  void OnBoxClick();

 private:
  Args opens_;
  BoxStaus status_ = BoxStaus::none;
};
