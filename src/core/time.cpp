/*
 * Turns time stamps into dates, and dates and lengths of time into texts. DateTime calculates
 * without any zone; GetDateTimeByJAVALong adds the device's offset before it calls DateTime::At,
 * and the functions that show a time stamp go through it. Lengths of time are divided directly and
 * must not get an offset. Nothing is kept between calls: the clock, the offset and the language's
 * words are asked for each time.
 */
#include "core/time.h"

#include <chrono>
#include <cmath>

#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/log.h"

namespace chrono = std::chrono;
using NorvikLocalization::Get;

namespace {
constexpr int64_t perSecond = 1000, perMinute = 60 * perSecond, perHour = 60 * perMinute, perDay = 24 * perHour;

// The month must be 1 to 12. A day past the end of its month runs on: 31 April counts as 1 May.
chrono::sys_days DateOf(const DateTime& time) {
  return chrono::year(time.year) / static_cast<unsigned>(time.month) / static_cast<unsigned>(time.day);
}

// The two digits of a zone text that stand `at` characters behind its sign, with that sign.
int ZonePart(std::string_view timezone, size_t at) {
  // "-05:30" gives -5 at 1 and -30 at 4, so hours and minutes can be added up without looking at
  // the sign again. A text that is too short, such as "+8", gives 0.
  auto sign = timezone.find('+');
  bool minus = sign == timezone.npos;
  if (minus) sign = timezone.find('-');
  if (sign == timezone.npos || timezone.size() < sign + at + 2) return 0;
  int value = MUtils::Parse<int>(timezone.substr(sign + at, 2)).value_or(0);
  return minus ? -value : value;
}
// The word for the day in a date. A language without a text for it uses its word for the seventh day.
std::string DayUnit() {
  constexpr const char* key = "Id_General_Time_Day";
  auto unit = Get(key);
  return unit == key ? Get("UPPER_NUM_7") : unit;
}
}  // namespace

DateTime DateTime::At(int64_t milliseconds) {
  chrono::sys_time<chrono::milliseconds> at{chrono::milliseconds(milliseconds)};
  // floor goes back to the earlier midnight before 1970 too, which keeps the rest from being
  // negative: -1 becomes 23:59:59.999 on 31 December 1969.
  auto midnight = chrono::floor<chrono::days>(at);
  chrono::year_month_day date(midnight);
  auto rest = static_cast<int>((at - midnight).count());
  return {int(date.year()),     int(unsigned(date.month())),     int(unsigned(date.day())),
          int(rest / perHour),  int(rest % perHour / perMinute), int(rest % perMinute / perSecond),
          int(rest % perSecond)};
}
// The reverse of At, without a zone: for a DateTime that shows local time the result is not a UTC
// time stamp, but differs from it by the offset.
int64_t DateTime::Milliseconds() const {
  return DateOf(*this).time_since_epoch().count() * perDay + hour * perHour + minute * perMinute + second * perSecond +
         millisecond;
}
// DateOf({year}) is 1 January, as the other fields keep their defaults. 1 February is 31 days
// later and gives 32.
int DateTime::DayOfYear() const { return static_cast<int>((DateOf(*this) - DateOf({year})).count()) + 1; }
int DateTime::DayOfWeek() const { return static_cast<int>(chrono::weekday(DateOf(*this)).c_encoding()); }
// The length of a run of one letter sets the least number of digits: at 7 o'clock "H" gives 7 and
// "HH" gives 07. Other characters are copied, and there is no way to quote, so a word in the
// pattern would lose its y, M, d, H, m and s to numbers.
std::string DateTime::Text(std::string_view pattern) const {
  std::string text;
  while (!pattern.empty()) {
    char letter = pattern[0];
    auto run = std::min(pattern.find_first_not_of(letter), pattern.size());
    constexpr std::string_view letters = "yMdHms";
    auto which = letters.find(letter);
    // In the order of the letters above; both must change together.
    const int parts[] = {year, month, day, hour, minute, second};
    if (which == letters.npos)
      text.append(run, letter);
    else
      text += MUtils::Format("{0:D" + std::to_string(run) + "}", parts[which]);
    pattern.remove_prefix(run);
  }
  return text;
}

namespace MUtils {
// Not a date, so it must not go to the functions that show time stamps.
int64_t GetUtcDateTimeJAVALong() { return Clock::MonotonicMs(); }
// Holds the offset already: DateTime::At reads it, while GetDateTimeByJAVALong would add the
// offset twice.
int64_t GetLocalDateTimeJAVALong() { return Clock::UtcMs() + Clock::ZoneOffsetMs(Clock::UtcMs()); }
// Rounds to the nearest second, so the result can be up to half a second ahead of the clock.
int64_t GetTimeStamp() { return std::llrint(static_cast<double>(Clock::UtcMs()) / perSecond); }

DateTime GetDateTimeByJAVALong(int64_t javaTime) { return DateTime::At(javaTime + Clock::ZoneOffsetMs(javaTime)); }
DateTime ChangeTime(DateTime dateTime, int hours, int minutes, int seconds, int milliseconds) {
  return {dateTime.year, dateTime.month, dateTime.day, hours, minutes, seconds, milliseconds};
}

std::string GetHourMinuteSecondString(int64_t t) {
  return Format("{0:00}:{1:00}:{2:00}", t / perHour, t % perHour / perMinute, t % perMinute / perSecond);
}
std::string GetMinuteSecondString(int64_t t) { return Format("{0:00}:{1:00}", t / perMinute, t % perMinute / perSecond); }
std::string GetTimeString(float seconds) { return GetHourMinuteSecondString(static_cast<int64_t>(seconds) * perSecond); }
// perSecond makes the product 64 bits wide; in 32 bits it would overflow after about 24 days.
// 90061 seconds leave 3661 after the whole day.
std::string GetHourMinSecond(int seconds) { return GetHourMinuteSecondString(seconds * perSecond % perDay); }
std::string GetHour(int seconds) { return Get("TimeFormat_Hour", seconds * perSecond % perDay / perHour); }
// Cuts and doesn't round: 47 hours are 1 day. Negative lengths give an empty text too.
std::string GetTimePass(int64_t timePass) {
  if (timePass >= perDay) return Get("Mineral_ReportTimeDay", timePass / perDay);
  if (timePass >= perHour) return Get("Mineral_ReportTimeHour", timePass / perHour);
  if (timePass >= perMinute) return Get("Mineral_ReportTimeMin", timePass / perMinute);
  return {};
}

std::string GetTime(int64_t timeStamp) {
  auto at = GetDateTimeByJAVALong(timeStamp);
  return at.Text("yyyy") + Get("Id_General_Year") + at.Text("MM") + Get("Id_General_Month") + at.Text("dd") + DayUnit() +
         at.Text("HH:mm:ss");
}
// The colons belong to minutes and seconds, so without the hour the text begins with one.
std::string GetTimeFormat(int64_t timeStamp, bool year, bool month, bool day, bool hour, bool minute, bool second) {
  auto at = GetDateTimeByJAVALong(timeStamp);
  std::string text;
  if (year) text += at.Text("yyyy") + Get("Id_General_Time_Year");
  if (month) text += at.Text("MM") + Get("Id_General_Time_Month");
  if (day) text += at.Text("dd") + DayUnit();
  if (hour) text += at.Text("HH");
  if (minute) text += at.Text(":mm");
  if (second) text += at.Text(":ss");
  return text;
}
std::string GetTimeStringByJAVALong(int64_t javaTime, std::string_view format) {
  return GetDateTimeByJAVALong(javaTime).Text(format);
}

std::string GetTimeZone() {
  int64_t offset = Clock::ZoneOffsetMs(Clock::UtcMs());
  // The sign is written apart, because dividing a negative offset would put a minus on both parts:
  // -12600000 gives -03:30.
  return Format("{0}{1:00}:{2:00}", offset < 0 ? "-" : "+", std::abs(offset) / perHour, std::abs(offset) % perHour / perMinute);
}
int GetTimeZoneHour(std::string_view timezone) { return ZonePart(timezone, 1); }
int GetTimeZoneMinute(std::string_view timezone) { return ZonePart(timezone, 4); }
}  // namespace MUtils
