#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A date and a time of day as a calendar and a clock show them, of no zone.
struct DateTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
  auto operator<=>(const DateTime&) const = default;

  static DateTime At(int64_t milliseconds);  // since 1970 of the same calendar
  int64_t Milliseconds() const;
  int DayOfYear() const;  // from 1
  int DayOfWeek() const;  // 0 is Sunday
  std::string Text(std::string_view pattern = "yyyy/MM/dd HH:mm:ss") const;
};

// Time stamps are milliseconds since 1970 in UTC. They are shown in the device's time zone, with summer time where it holds at
// that moment. What compares with the server's clock stands in net/server_time.h.
namespace MUtils {
int64_t GetUtcDateTimeJAVALong();    // for intervals: milliseconds from an arbitrary start, whatever the player does to the clock
int64_t GetLocalDateTimeJAVALong();  // what the device's clock shows, as milliseconds since 1970 of its calendar
int64_t GetTimeStamp();              // seconds since 1970

DateTime GetDateTimeByJAVALong(int64_t javaTime);
DateTime ChangeTime(DateTime dateTime, int hours, int minutes, int seconds, int milliseconds);  // another time of that day

// Lengths of time. Hours, or minutes where they come first, go on beyond a day.
std::string GetHourMinuteSecondString(int64_t milliseconds);  // 25:01:01
std::string GetMinuteSecondString(int64_t milliseconds);      // 62:05
std::string GetTimeString(float seconds);                     // 01:02:05
std::string GetHourMinSecond(int seconds);                    // 01:01:01, without the whole days
std::string GetHour(int seconds);                             // "1 hour", without the whole days
std::string GetTimePass(int64_t timePass);                    // milliseconds in the largest unit that fits; empty below a minute

std::string GetTime(int64_t timeStamp);  // date and time with the language's words for year, month and day
std::string GetTimeFormat(int64_t timeStamp, bool year, bool month, bool day, bool hour, bool minute, bool second);
std::string GetTimeStringByJAVALong(int64_t javaTime, std::string_view format);
inline std::string GetTimeStringByDateTime(const DateTime& time) { return time.Text(); }

std::string GetTimeZone();                       // the device's present offset: "+08:00"
int GetTimeZoneHour(std::string_view timezone);  // signed; 0 for what can't be read
int GetTimeZoneMinute(std::string_view timezone);
}  // namespace MUtils
