#include "guidance/guide/progress_messages.h"

#include "guidance/guide/beginners_guide.h"

void GuideProgressCGMessage::CG_Sync_Newguide(int32_t step, int32_t detailedStep, bool needWait) {
  Send(12200, needWait, step, detailedStep);
}
void GuideProgressCGMessage::CG_Eventguide(int32_t step, int32_t detailedStep, bool needWait) {
  Send(12210, needWait, step, detailedStep);
}

MESSAGES(GuideProgressGCMessage);
void GuideProgressGCMessage::CollectObservers() { On(12209, BeginnersGuideLogic::OnReceiveSaveGuideBack); }
