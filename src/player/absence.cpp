/*
 * Picks the largest unit that fits at least once and puts the whole number of such units into a
 * localized text.
 */
#include "player/absence.h"

#include "core/localization.h"
#include "core/text.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

std::string TellAbsence(int64_t milliseconds) {
  constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
  int64_t most = StaticDataCenter::GetConstVO()->social.friendMaxLastLoginDay;
  // Fractions are cut off, so 47 hours give 1 day. Only days are capped.
  if (milliseconds >= day) return Get("Club_Offline_{0}days_Before", std::min(milliseconds / day, most));
  if (milliseconds >= hour) return Get("Club_Offline_{0}hours_Before", milliseconds / hour);
  return milliseconds >= minute ? Get("Club_Offline_{0}minutes_Before", milliseconds / minute) : "";
}
