#pragma once
#include "net/messages.h"

class NewguideCGMessage : CGMessage {
 public:
  static void CG_Online_TimeReward(bool needWait);  // takes the reward for the time played
};
