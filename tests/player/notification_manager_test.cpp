/*
 * Checks which notifications the manager hands to the host, and for when. Each test sets the
 * clock, login time or push setting, calls the manager or a role update and reads the plan back
 * from Host::Notifications() by id. These things outlive a test, so the fixture begins on a fixed
 * afternoon with nothing planned and turns pushes on again at the end.
 */
#include "player/notification_manager.h"

#include <gtest/gtest.h>

#include "core/game_settings.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "engine/clock.h"
#include "host/notifications.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "staticdata/table.h"

namespace {
constexpr int64_t hour = 3'600'000, day = 24 * hour, midnight = 19'700 * day;

struct Notifications : testing::Test {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    Clock::SetZone("UTC");
    At(15);
    NotificationManager::CancelAllNotify();
  }
  void TearDown() override {
    GameSettingData::SetPushMesageType(PushMessageStatus::ENABLE);
    Session::Leave();
    Clock::SetZone("");
  }
  void At(double hours) { Clock::SetUtc(midnight + static_cast<int64_t>(hours * hour)); }
  // Turns the planned milliseconds into hours: 7'200'000 gives 2. An id without a plan gives -1,
  // which can't be taken for a due time.
  double HoursUntil(int id) {
    auto planned = Host::Notifications().find(id);
    return planned == Host::Notifications().end() ? -1 : static_cast<double>(planned->second.time) / hour;
  }
};

// The sample's night lasts from 22 to 8 o'clock.
TEST_F(Notifications, OfIdleRewardsWaitForTheMorning) {
  struct {
    double now, after, expected;
  } cases[] = {{15, 2, 2}, {15, 8, 17}, {15, 15.5, 17}, {1, 2, 7}, {23, 0.5, 9}};
  // A due time in the night moves to 8 o'clock: 15 + 8 is 23 o'clock, from where it is 17 hours
  // after now; 1 + 2 is 3 o'clock, which becomes 7 hours. 15 + 2 is 17 o'clock and stays.
  for (auto [now, after, expected] : cases) {
    At(now);
    NotificationManager::SetHangUpFullNotify(static_cast<int64_t>(after * hour));
    EXPECT_DOUBLE_EQ(HoursUntil(1), expected) << now << " + " << after;
  }
  At(15);
  NotificationManager::SetSignInNotify(8 * hour);  // others come when they are due
  EXPECT_EQ(HoursUntil(3), 8);
  NotificationManager::SetHangUpFullNotify(0);
  EXPECT_EQ(HoursUntil(1), -1);

  Clock::SetZone("Europe/Berlin");
  Clock::SetUtc(1'711'825'200'000);  // eight in the evening before summer time begins
  // 11.5 hours after 20:00 are 7:30 by winter time but 8:30 by summer time. With the old offset
  // the plan would move to 12 hours.
  NotificationManager::SetHangUpFullNotify(23 * hour / 2);
  EXPECT_EQ(HoursUntil(1), 11.5) << "it is past eight by then";
}

TEST_F(Notifications, OfIdleRewardsOutliveTheNextStamina) {
  NotificationManager::SetHangUpFullNotify(2 * hour);
  RoleDataCenter::UpdateRoleStrengthEnergyInfo({.physical = 5});
  EXPECT_EQ(HoursUntil(1), 2);
}

TEST_F(Notifications, OfEachDayAreLeftOutForThoseWhoPlayThen) {
  RoleDataCenter::role->loginTime = midnight + 9 * hour;
  NotificationManager::SetEveryNotify(4);
  EXPECT_EQ(HoursUntil(4), 12);
  EXPECT_EQ(Host::Notifications().at(4).title, "Your heroes");
  RoleDataCenter::role->loginTime = midnight + 13 * hour + hour / 2;
  // This call must also withdraw what the first one planned, not merely plan nothing new.
  NotificationManager::SetEveryNotify(4);
  EXPECT_EQ(HoursUntil(4), -1);
}

// Players of any level hear them, so they call to what everybody has.
TEST_F(Notifications, OfEachDayCallToTheMeals) {
  for (int id : {4, 5}) {
    NotificationManager::SetEveryNotify(id);
    EXPECT_TRUE(StrengthRaiseDataCenter::GetCurStrengthResumeTmpl(Host::Notifications().at(id).time)) << id;
  }
}

TEST_F(Notifications, EndWhenThePlayerWantsNone) {
  NotificationManager::SetSignInNotify(hour);
  NotificationManager::SetMineralNotify(hour);
  GameSettingData::SetPushMesageType(PushMessageStatus::DISABLE);
  EXPECT_TRUE(Host::Notifications().empty());
  NotificationManager::SetSignInNotify(hour);
  NotificationManager::SetEveryNotify(5);
  EXPECT_TRUE(Host::Notifications().empty());
}
}  // namespace
