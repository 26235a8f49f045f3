#pragma once
#include "net/wire.h"

// A reward as the servers send it and views show it.
struct RewardData {
  int32_t rewardKind = 0;  // EItemType
  int32_t rewardId = 0;
  int32_t rewardCount = 0;
  int32_t quality = 0;  // above 0 it is shown in place of the table's
  std::string param;    // the key of a soul gem
  Extension extension;
};
