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
  On(12201, NewguideGCHandler::GC_Load_Newguide);
  On(12202, NewguideGCHandler::GC_Load_OpenFunction);
  On(12203, NewguideGCHandler::GC_Update_OpenFunction);
  On(12204);
}
