#pragma once
#include "core/time.h"

struct GC_System_Time_Msg;

// The game server's time, by which the game's countdowns, days and opening hours go. It is taken from the last time reply and the
// device's monotonic clock since then, so a change of the device's own clock moves nothing.
namespace SystemDataCenter {
inline bool timeKnown = false;  // a time reply has come; until then the device's clock stands in
int64_t Now();                  // ms since 1970 UTC
inline int64_t GetServerTime() { return Now(); }
int64_t GetServerLocalTime();        // as milliseconds since 1970 of the device's calendar
DateTime GetServerDateTime();        // as the device's zone shows it
DateTime GetRemoteServerDateTime();  // as the server's zone shows it, by which its opening hours go
DateTime InServerZone(int64_t time);
DateTime NextTimeOfDay(int64_t timeOfDay);  // when the server's zone shows it next, on the scale of GetServerDateTime
inline DateTime ConvertTimeSpanToDateTime(int64_t timeStamp) { return MUtils::GetDateTimeByJAVALong(timeStamp); }

// What the last time reply said.
inline int64_t receiveSerTimeMsgSerTime = 0;  // the server's time then
inline int64_t refreshCountDown = 0;          // ms from then to the server's next refresh
inline int64_t GetServerUniformRefreshCountDown() { return refreshCountDown; }
inline int32_t serverTimeZoneOffsetHours = 0, serverTimeZoneOffsetMinutes = 0;  // both negative in the west
// How far the server's zone is ahead of the device's (SC), and the device's ahead of the server's (CS). The minutes may have
// another sign than the hours.
inline int32_t SCTimeOffsetHours = 0, SCTimeOffsetMinutes = 0, CSTimeOffsetHours = 0, CSTimeOffsetMinutes = 0;
inline int32_t isCombineServer = 0;  // above 0: players' names begin with their old server, "s12.Bob"
inline bool newDay = false;          // no earlier time reply to this player was of the same UTC day
inline bool newDayByHour5 = false;   // the same for days that begin at 5 o'clock in the server's zone

void ServerTime(const GC_System_Time_Msg& msg);
void EnterDay();  // sets newDay for a player whose role has just been loaded: the time may have been told before that
}  // namespace SystemDataCenter

namespace MUtils {
std::string GetTimeDesc(int32_t createtime);  // how long ago that was, for a time in seconds: "3 hours ago"
enum class EmTimeType { DAY, HOUR, MINUTE };
int64_t GetTimeDurationCompareNow(int64_t javaTime, EmTimeType type);  // in whole units, before or after now

void LaunchTimeOffsetSC();  // sets SCTimeOffset... and CSTimeOffset... anew

// Whether a day has begun since the last call, by a server time; the device remembers the day for each player.
bool NewDay(int64_t servTimeSpan);
bool NewDay(int64_t servTimeSpan, int hourBased);  // a day that begins at this hour of the server's zone
}  // namespace MUtils
