/*
 * Tests the time that the client keeps by the server's word, and what is built on it: opening
 * hours, the start of a day, timers and the way names are joined. ServerSays delivers a time
 * message with a zone, and Frame::Step moves time on without waiting. Three clocks play a part:
 * plain UTC milliseconds, the device's zone, which is Shanghai unless a test changes it, and the
 * server's zone. The zone and the role key are shared by the whole program, so TearDown puts them
 * back.
 */
#include "net/server_time.h"

#include <gtest/gtest.h>

#include "core/per_player.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "net/player_names.h"
#include "net/server_timer.h"
#include "net/system_module.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pvp/ladder/ladder.h"

using namespace std::string_literals;

namespace {
template <class M>
void Receive(int16_t id, const M& message) {
  BytesWriter writer;
  writer.Write(message);
  MsgReader reader(writer.Bytes());
  GCMessage::GetObservers().at(id).read(reader);
}
void ServerSays(int64_t time, const std::string& zone = "+00:00", const std::string& combined = "") {
  // The last field is text with its length before it, and the length must fit into 16 bits.
  Receive(13402, GC_System_Time_Msg{1000, time, 3'600'000, zone, {static_cast<int16_t>(combined.size()), combined}});
}

struct ServerTime : testing::Test {
  void SetUp() override {
    Clock::SetZone("Asia/Shanghai");
    Session::roleKey = 1;
  }
  void TearDown() override {
    Clock::SetZone("");
    Session::roleKey = 0;
  }
};

TEST_F(ServerTime, RunsOnWhateverTheDevicesClockDoes) {
  ServerSays(1'700'000'000'000, "-03:30");
  Frame::Step(90);
  // The device's clock is thrown back to 1970 after the 90 seconds; the server's time must not
  // follow it.
  Clock::SetUtc(5);
  EXPECT_EQ(SystemDataCenter::Now(), 1'700'000'090'000);
  EXPECT_EQ(SystemDataCenter::GetServerDateTime().Text(), "2023/11/15 06:14:50");
  EXPECT_EQ(SystemDataCenter::GetRemoteServerDateTime().Text(), "2023/11/14 18:44:50");
  // From +08:00 to -03:30 it is minus eleven and a half hours, kept as -11 and, without a sign,
  // 30.
  EXPECT_EQ(SystemDataCenter::SCTimeOffsetHours, -11);
  EXPECT_EQ(SystemDataCenter::CSTimeOffsetMinutes, 30);
  // Forty days are 3,456,000,000 ms, too much for a 32-bit int, hence the ll; in hours they are
  // 960.
  EXPECT_EQ(MUtils::GetTimeDurationCompareNow(SystemDataCenter::Now() + 40 * 86'400'000ll, MUtils::EmTimeType::HOUR), 960);
}

TEST_F(ServerTime, OpeningHoursGoByTheServersZone) {
  constexpr int64_t hour = 3'600'000, sunday = 1'798'934'400'000;
  struct {
    int64_t time;
    const char* zone;
    int weekday;
    bool isLadderOpen;
  } rows[] = {{sunday + 26 * hour, "-05:00", 7, true},    // Monday at ten where the device is
              {sunday + 31 * hour, "-05:00", 1, false},   // Monday afternoon there
              {sunday + 15 * hour, "+14:00", 1, false}};  // Sunday evening there
  for (auto& row : rows) {
    ServerSays(row.time, row.zone);
    EXPECT_EQ(ZudadevOnHookDataCenter::GetDayOfWeek(), row.weekday) << row.time;
    EXPECT_EQ(LadderDataCenter::IsCheckLadderMatchOpen(), row.isLadderOpen) << row.time;
  }
}

TEST_F(ServerTime, KnowsWhenADayBegins) {
  constexpr int64_t hour = 3'600'000, noon = 1'800'014'400'000;  // 2027/01/15 12:00
  struct {
    int64_t time;
    // The replies build on each other, as a new day is judged against the reply before. The second
    // flag changes at five o'clock: 02:00 begins a new day but not a new day by hour 5, which
    // 05:00 does.
    bool newDay, byHour5;
  } replies[] = {{noon, true, true},
                 {noon + 11 * hour, false, false},
                 {noon + 14 * hour, true, false},  // 2 o'clock
                 {noon + 17 * hour, false, true},
                 {noon + 18 * hour, false, false},
                 {noon + (24 * 3 - 9) * hour, true, true},  // 3 o'clock, but a day was left out
                 {noon + 24 * 400 * hour, true, true}};     // the next year
  for (auto& reply : replies) {
    ServerSays(reply.time);
    EXPECT_EQ(SystemDataCenter::newDay, reply.newDay) << DateTime::At(reply.time).Text();
    EXPECT_EQ(SystemDataCenter::newDayByHour5, reply.byHour5) << DateTime::At(reply.time).Text();
  }
}

TEST_F(ServerTime, TimersRunByIt) {
  std::string told;
  auto tell = [&](double left, const std::string& key) { told += key + std::to_string(static_cast<int>(left)) + " "; };
  auto passes = [&](double seconds) {
    Frame::Step(seconds);
    ServerTimer::UpdateServerTimer();
    return std::exchange(told, {});
  };
  ServerSays(1'700'000'000'000);
  auto now = SystemDataCenter::GetServerDateTime();
  auto at = [&](int seconds) { return DateTime::At(now.Milliseconds() + seconds * 1000); };
  // One timer rings once after 10 seconds, the other after 5 and then every 20. Until then a pass
  // tells the milliseconds left: after 4 seconds 6000 and 1000.
  ServerTimer::AddExecuteTimeList("once", tell, at(10), 0, true);
  ServerTimer::AddExecuteTimeList("again", tell, at(5), 20, false);
  EXPECT_EQ(passes(4), "once6000 again1000 ");
  EXPECT_EQ(passes(66), "once0 again0 ");  // it doesn't catch up
  // The late ring came at 70 seconds and the next is counted from there, at 90; at 89 seconds 1000
  // ms are left.
  EXPECT_EQ(passes(19), "again1000 ");
  EXPECT_EQ(passes(2), "again0 ");

  // A removal takes whatever bears the key by the next pass; a timer that sets itself anew stays.
  ServerTimer::RemoveExecuteTimeKey("again");
  ServerTimer::AddExecuteTimeList("again", tell, at(0), 1, false);
  EXPECT_EQ(passes(1), "");
  // The timer adds another one under its own key while it is being run. Ending the old one must
  // not take the new one along, which is why the second pass has something to tell.
  auto setAnew = [&](double, const std::string& key) { ServerTimer::AddExecuteTimeList(key, tell, at(1000), 0, true); };
  ServerTimer::AddExecuteTimeList("self", setAnew, at(0), 0, true);
  EXPECT_EQ(passes(1), "");
  EXPECT_NE(passes(1), "");
  ServerTimer::RemoveExecuteTimeKey("self");
  EXPECT_EQ(passes(1), "");
}

// In the night to 31 March 2024 clocks went forward where this device is.
TEST_F(ServerTime, SummerTimeMovesNoTimer) {
  constexpr int hour = 3600;
  Clock::SetZone("Europe/Berlin");
  ServerSays(1'711'828'800'000);  // eight in the evening there
  int times = 0;
  // Timers also report while time is left, so just the calls with nothing left are counted.
  auto tell = [&](double left, auto&) { times += left <= 0; };
  ServerTimer::AddExecuteTimeList("five", tell, SystemDataCenter::NextTimeOfDay(5 * hour * 1000), 0, true);
  for (int early : {1, 0}) {
    // From 20:00 to 05:00 in the server's zone it is nine hours. The first step ends ten seconds
    // before that and the second ten seconds after, so an hour gained or lost by the device's zone
    // would fail one of the checks.
    Frame::Step(early ? 9 * hour - 10 : 20);
    ServerTimer::UpdateServerTimer();
    EXPECT_EQ(times, !early);
  }
  ServerTimer::RemoveExecuteTimeKey("five");
  // The removal takes effect in a pass, which has to run while times, to which the callback
  // refers, still exists.
  ServerTimer::UpdateServerTimer();
}

TEST_F(ServerTime, NamesCarryClubAndServer) {
  ServerSays(0);
  EXPECT_EQ(SystemDataCenter::CombineClubAndName("s12.Bob", ""), "s12.Bob");
  EXPECT_EQ(SystemDataCenter::CombineClubAndName("s12.Bob", "ABC"), "[ABC]s12.Bob");
  EXPECT_EQ(SystemDataCenter::CombineLadderPlayerName("Bob", 7), "S7.Bob");
  // The s suffix keeps the zero bytes, at the first of which a plain C string would end. With this
  // field set the club goes between the server's prefix and the name, and a prefix that is there
  // already isn't added again.
  ServerSays(0, "", "\0\0\0\x01"s);
  EXPECT_EQ(SystemDataCenter::CombineClubAndName("s12.Bob", "ABC"), "s12.[ABC]Bob");
  EXPECT_EQ(SystemDataCenter::CombineClubAndName("Bob", "ABC"), "[ABC]Bob");
  EXPECT_EQ(SystemDataCenter::CombineLadderPlayerName("s12.Bob", 7), "s12.Bob");
  EXPECT_EQ(SystemDataCenter::CombineLadderPlayerName("Bob", 7), "S7.Bob");
}
}  // namespace
