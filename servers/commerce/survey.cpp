/*
 * Counts a completed questionnaire for the survey activity and confirms it to the client.
 */
#include "commerce/activity/activity_requests.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"

ON(ActivityCGMessage::CG_Complete_Questionnaire) {
  CountForActivities(ActivityTypes::SURVEY);
  Reply(GC_Complete_Questionnaire_Msg{});
}
