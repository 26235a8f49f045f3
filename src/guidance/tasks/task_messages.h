/*
 * Defines the task requests that the client sends, each as a callable constant typed by its
 * message number and argument; 13501 takes none.
 */
#pragma once
#include "net/messages.h"

// Replies that bring nothing but their result code.
using GC_Task_RewardList_Msg = BareReply<13503>;

class TaskCGMessage : CGMessage {
 public:
  static constexpr Request<13501> CG_Task_OpenTaskPanel{};
  static constexpr Request<13502, int32_t> CG_Task_CommitTask{"taskId"};
  static constexpr Request<13507, int32_t> CG_TaskDaily_Reward{"taskId"};
  static constexpr Request<13509, int32_t> CG_TaskDaily_IntegrationReward{"rewardId"};
};
