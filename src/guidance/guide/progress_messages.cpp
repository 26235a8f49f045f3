#include "guidance/guide/progress_messages.h"

#include "guidance/guide/beginners_guide.h"

Asked GuideProgressCGMessage::CG_Sync_Newguide(int32_t step, int32_t detailedStep, bool needWait) {
  return Send(12200, needWait, step, detailedStep);
}
Asked GuideProgressCGMessage::CG_Eventguide(int32_t step, int32_t detailedStep, bool needWait) {
  return Send(12210, needWait, step, detailedStep);
}

MESSAGES(GuideProgressGCMessage);
void GuideProgressGCMessage::CollectObservers() { On(12209, BeginnersGuideLogic::OnReceiveSaveGuideBack); }
