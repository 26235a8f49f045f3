/*
 * Compares a past server time with the present one to tell whether the game's day has changed. The
 * refreshing hour comes from the constants, so the static data must be loaded first.
 */
#include "staticdata/shared/new_day.h"

#include "net/server_time.h"
#include "staticdata/static_data_center.h"

bool MUtils::IsNewDay(int64_t timeLong) {
  auto then = SystemDataCenter::InServerZone(timeLong), now = SystemDataCenter::GetRemoteServerDateTime();
  int refresh = StaticDataCenter::GetConstVO()->role.refreshTime;
  // With a refreshTime of 5, going from 4:00 to 5:00 on one date gives true, from 6:00 to 23:00
  // false. The year is compared too, since day numbers repeat.
  return then.year != now.year || then.DayOfYear() != now.DayOfYear() || (then.hour < refresh && now.hour >= refresh);
}
