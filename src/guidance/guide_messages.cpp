/*
 * Receives the server's messages about the guide and the open functions. Progress goes to the
 * guide unchanged, while lists of functions are reduced to their ids for the role data, which
 * takes the loaded list and newly opened functions through separate calls.
 */
#include "guidance/guide/beginners_guide.h"
#include "net/messages.h"
#include "player/functions.h"

namespace {
std::vector<int32_t> IdsOf(const std::vector<OpenFunctionBean>& beans) {
  std::vector<int32_t> ids;
  for (auto& bean : beans) ids.push_back(bean.openFunctionId);
  return ids;
}
}  // namespace

namespace NewguideGCHandler {
static void GC_Load_Newguide(const GC_Load_Newguide_Msg& message) { BeginnersGuideLogic::OnGuideDataReceived(message); }
static void GC_Load_OpenFunction(const GC_Load_OpenFunction_Msg& message) {
  RoleDataCenter::OnOpenedFunctionDataReceived(IdsOf(message.openFunctionList));
}
static void GC_Update_OpenFunction(const GC_Update_OpenFunction_Msg& message) {
  RoleDataCenter::OnNewFunctionOpened(IdsOf(message.openFunctionList));
}
}  // namespace NewguideGCHandler

MESSAGES(NewguideGCMessage);
void NewguideGCMessage::CollectObservers() {
  On(NewguideGCHandler::GC_Load_Newguide);
  On(NewguideGCHandler::GC_Load_OpenFunction);
  On(NewguideGCHandler::GC_Update_OpenFunction);
  // Nothing is done with this reply, so it has no handler.
  On<GC_Check_OpenFunction_Msg>();
}
