/*
 * Holds the server's switches by id. A full message replaces the list, an update overwrites one
 * entry, and an id that isn't listed counts as not switched off.
 */
#include "player/function_switches.h"

#include "net/messages.h"

namespace FunctionOpenMgr {
// The pointer leads into offOnDataList, so it is valid only until the next full list arrives.
static OffOnBean* Find(int id) {
  auto found = std::find_if(offOnDataList.begin(), offOnDataList.end(), [&](auto& one) { return one.offOnId == id; });
  return found == offOnDataList.end() ? nullptr : &*found;
}
void ReceiveFunctionList(const GC_Offon_Msg& msg) {
  constexpr int review = 9999;
  offOnDataList = msg.offOnDataList;
  if (Find(review)) hideInReview = true;  // stays set until the program ends
}
void UpdateFunctionOffon(const OffOnBean& msg) {
  // An update for an id that the list doesn't have is dropped.
  if (auto* known = Find(msg.offOnId)) *known = msg;
}
bool CheckFunctionOffByGM(int functionID) {
  auto* known = Find(functionID);
  return known && known->offOnFlag == 0;
}
}  // namespace FunctionOpenMgr

namespace OffonGCHandler {
static void GC_Update_Offon(const GC_Update_Offon_Msg& msg) { FunctionOpenMgr::UpdateFunctionOffon(msg.offOnDataList); }
}  // namespace OffonGCHandler

MESSAGES(OffonGCMessage);
void OffonGCMessage::CollectObservers() {
  On(FunctionOpenMgr::ReceiveFunctionList);
  On(OffonGCHandler::GC_Update_Offon);
}
