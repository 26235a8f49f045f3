#pragma once
#include "commerce/activity/activity_records.h"
#include "core/per_player.h"

// The exchange of materials, which runs for a while and has a button of its own.
namespace ActivitydataCenter {
struct ExchangeState {
  int activityId = 0;
  std::vector<ExchangeInfo> HaveExchangeList;
  Countdown left;
};
inline PerPlayer<ExchangeState> exchange;
void OnMaterialExchangeDataReceived(const GC_Exchange_Data_Msg& message);
int64_t instanceMaterialExchangeRemianTime();  // ms
}  // namespace ActivitydataCenter
