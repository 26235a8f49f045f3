/*
 * Keeps the server's clock and what follows from it: zones, days and descriptions of elapsed time.
 * ServerTime takes in a time reply and stores its distance from the monotonic clock, from which
 * Now computes the time. The day flags also need a loaded role, so EnterDay does its work once per
 * reply, whichever of the two comes last. The days already seen are kept in the player's
 * preferences.
 */
#include "net/server_time.h"

#include "core/localization.h"
#include "core/per_player.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/ids.h"
#include "net/system_module.h"

namespace {
constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
int64_t serverTimeDelay = 0;  // how far the monotonic clock is ahead of the server's
bool isDayOpen = false;       // EnterDay hasn't used the last time reply yet
}  // namespace

namespace SystemDataCenter {
int64_t Now() { return timeKnown ? Clock::MonotonicMs() - serverTimeDelay : Clock::UtcMs(); }
int64_t GetServerLocalTime() { return GetServerDateTime().Milliseconds(); }
DateTime GetServerDateTime() { return MUtils::GetDateTimeByJAVALong(Now()); }
DateTime GetRemoteServerDateTime() { return InServerZone(Now()); }
DateTime InServerZone(int64_t time) {
  // A zone of -3:30 is held as -3 and -30, so adding both parts works on either side of UTC.
  return DateTime::At(time + serverTimeZoneOffsetHours * hour + serverTimeZoneOffsetMinutes * minute);
}
DateTime NextTimeOfDay(int64_t timeOfDay) {
  // At 20:00 in the server's zone, 5:00 is -15 hours away, so a day is added and 9 hours remain.
  // Being a duration, that can be added to the device's local time. An exact match gives the
  // present moment.
  int64_t left = timeOfDay - GetRemoteServerDateTime().Milliseconds() % day;
  return DateTime::At(GetServerLocalTime() + (left < 0 ? left + day : left));
}

void EnterDay() {
  // A second run for the same reply would find the day already stored and turn newDay false again.
  if (!std::exchange(isDayOpen, false)) return;
  newDay = MUtils::NewDay(receiveSerTimeMsgSerTime);
  newDayByHour5 = MUtils::NewDay(receiveSerTimeMsgSerTime, 5);
  PlayerPreferEntries::SetLimitPanelAutoOpenThisApproch(0);
}
void ServerTime(const GC_System_Time_Msg& msg) {
  constexpr int64_t year9999 = 253'370'764'800'000;
  // Checked before anything is stored, so a refused reply leaves the former time in force.
  if (msg.time < 0 || msg.time > year9999) return Log::Error(Str("the server names a time that no calendar has: ", msg.time));
  timeKnown = true;
  // If the monotonic clock shows 5000 when the server says 1000000, the delay is -995000, and at
  // 7000 Now gives 1002000.
  serverTimeDelay = Clock::MonotonicMs() - msg.time;
  receiveSerTimeMsgSerTime = msg.time;
  refreshCountDown = std::clamp<int64_t>(msg.countDownTime, 0, year9999);
  serverTimeZoneOffsetHours = MUtils::GetTimeZoneHour(msg.timeZone);
  serverTimeZoneOffsetMinutes = MUtils::GetTimeZoneMinute(msg.timeZone);
  isCombineServer = msg.extension.optionalData.empty() ? 0 : MsgReader(msg.extension.optionalData).readInt();

  // The zone must be set by now, since the day that begins at 5 o'clock and the offsets below read
  // it. The bus is told last, so that its listeners find everything up to date.
  isDayOpen = true;
  if (Session::roleKey != 0) EnterDay();
  MUtils::LaunchTimeOffsetSC();
  DynamicDataCenter::ReceiveData(EmDataType::SYSTEM_TIME);
  // A server that names no time to wait is asked again, but not without a pause.
  TimerSchedule::AddSchedule(
      "SystemTimeRefresh", [] { SystemCGMessage::CG_Sys_GetTime(true); }, std::max<int64_t>(refreshCountDown, 1000));
}
}  // namespace SystemDataCenter

namespace MUtils {
std::string GetTimeDesc(int32_t createtime) {
  // Multiplied in 64 bits, as the milliseconds don't fit into 32. Units are rounded down, so 90
  // minutes count as 1 hour; a time still ahead gives a negative value and ends at the text for
  // seconds.
  auto passed = SystemDataCenter::GetServerTime() - createtime * int64_t{1000};
  if (passed >= day) return NorvikLocalization::Get("MAIL_TIME_DAY", passed / day);
  if (passed >= hour) return NorvikLocalization::Get("MAIL_TIME_HOUR", passed / hour);
  if (passed >= minute) return NorvikLocalization::Get("MAIL_TIME_MINUTE", passed / minute);
  return NorvikLocalization::Get("MAIL_TIME_SECOND");
}

int64_t GetTimeDurationCompareNow(int64_t javaTime, EmTimeType type) {
  auto apart = std::abs(SystemDataCenter::GetServerTime() - javaTime);
  return apart / (type == EmTimeType::MINUTE ? minute : type == EmTimeType::HOUR ? hour : day);
}

void LaunchTimeOffsetSC() {
  using namespace SystemDataCenter;
  auto device = GetTimeZone();
  // With the server at +8:00 and the device at +5:30 this gives 3 hours and -30 minutes, together
  // 2:30.
  SCTimeOffsetHours = serverTimeZoneOffsetHours - GetTimeZoneHour(device);
  SCTimeOffsetMinutes = serverTimeZoneOffsetMinutes - GetTimeZoneMinute(device);
  CSTimeOffsetHours = -SCTimeOffsetHours;
  CSTimeOffsetMinutes = -SCTimeOffsetMinutes;
}

// The day that was last seen is kept as its number in the year, beside the year.
static int StoredDay(const char* dayKey, const char* yearKey, int year) {
  // Without the reset, January 1 as day 1 would not count as later than a stored 365. Days of the
  // year start at 1, so a stored 0 is before all of them.
  if (PlayerPreferEntries::GetInt(yearKey, 0) < year) {
    PlayerPreferEntries::SetInt(dayKey, 0);
    PlayerPreferEntries::SetInt(yearKey, year);
  }
  return PlayerPreferEntries::GetInt(dayKey, 0);
}
bool NewDay(int64_t servTimeSpan) {
  auto now = DateTime::At(servTimeSpan);
  int stored = StoredDay("IsNewDay", "IsNewYear", now.year);
  Log::Info(Str("today: ", now.DayOfYear(), " oldDay: ", stored));
  bool later = now.DayOfYear() > stored;
  // Stored only when later, so an older time doesn't set the remembered day back.
  if (later) PlayerPreferEntries::SetInt("IsNewDay", now.DayOfYear());
  return later;
}
bool NewDay(int64_t servTimeSpan, int hourBased) {
  auto now = DateTime::At(servTimeSpan);
  // Has keys of its own: EnterDay asks both versions about the same time, and with shared keys the
  // first would use up the day for the second.
  int days = now.DayOfYear() - StoredDay("IsNewDayHourBased", "IsNewYearHourBased", now.year);
  int localHour = (now.hour + SystemDataCenter::serverTimeZoneOffsetHours) % 24;
  // With the server's zone at UTC, the hour 5 and day 100 stored, day 101 counts from 5:00 on. Day
  // 102 counts at any hour, because a start at 5:00 has certainly passed in between.
  bool later = (days > 0 && localHour >= hourBased) || days >= 2;
  if (later) PlayerPreferEntries::SetInt("IsNewDayHourBased", now.DayOfYear());
  return later;
}
}  // namespace MUtils
