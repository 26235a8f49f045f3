/*
 * Hands the server's answer to saved progress on to the guide.
 */
#include "guidance/guide/progress_messages.h"

#include "guidance/guide/beginners_guide.h"

MESSAGES(GuideProgressGCMessage);
void GuideProgressGCMessage::CollectObservers() { On(BeginnersGuideLogic::OnReceiveSaveGuideBack); }
