/*
 * Answers AllStarDataCenter::activityNotice with the localized notice of the ALLSTAR activity, or
 * with an empty text if there is none.
 */
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "pvp/allstar/allstar.h"

static std::string NoticeOfAllStars() {
  auto activity = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::ALLSTAR);
  return activity ? NorvikLocalization::Get(activity->activityListData.activityNotice) : "";
}
ANSWERS(AllStarDataCenter::activityNotice, NoticeOfAllStars);
