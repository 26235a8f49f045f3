#pragma once
#include "net/messages.h"

class TaskCGMessage : CGMessage {
 public:
  static Asked CG_Task_OpenTaskPanel(bool needWait);
  static Asked CG_Task_CommitTask(int32_t taskId, bool needWait);
  static Asked CG_TaskDaily_Reward(int32_t taskId, bool needWait);
  static Asked CG_TaskDaily_IntegrationReward(int32_t rewardId, bool needWait);
};
