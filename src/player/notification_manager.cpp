/*
 * Turns a feature's waiting time into a reminder that the device's Java side schedules. The
 * setters with a waiting time go through NotifyAfter, which cancels, caps or shifts it, while
 * daily reminders take their time straight from the table. Both end in Notify, which replaces the
 * earlier reminder with the same id.
 */
#include "player/notification_manager.h"

#include "core/game_settings.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "engine/clock.h"
#include "host/bridge.h"
#include "player/role_data_center.h"
#include "staticdata/shared/loading.h"
#include "staticdata/static_data_center.h"

namespace {
using Reminder = Row<notificationTemplateVO>;
constexpr int NotificationTypeStrength = 1;
constexpr int64_t OneHour = 3'600'000, OneDayTime = 24 * OneHour;
bool IsWanted() { return GameSettingData::enablePushMessage == PushMessageStatus::ENABLE; }

const GameCallJavaBridge host("com.calderwyn.qmvd.NotificationUtil");
std::string Title(Reminder row) { return NorvikLocalization::Get(row->titleid); }
std::string Content(Reminder row) { return NorvikLocalization::Get(row->contentid); }

// Adds the zone's offset, so that the remainder of a division by a day is the local time of day.
int64_t Local(int64_t utc) { return utc + Clock::ZoneOffsetMs(utc); }
int64_t Hour(int64_t local) { return local % OneDayTime / OneHour; }

// Moves a reminder that would come at night to the morning.
int64_t AvoidNight(int64_t delay) {
  auto& night = StaticDataCenter::GetConstVO()->social;
  auto target = Local(Clock::UtcMs() + delay);  // the offset at that time, since summer time may begin before
  // Negative once the morning hour has passed. With night from 22 to 8, a reminder at 23:00 gets
  // -15 hours plus a day and moves 9 hours on to 8:00; one at 3:00 moves 5 hours; one at 12:00
  // stays.
  auto untilMorning = night.notificationavoidendtime * OneHour - target % OneDayTime;
  if (Hour(target) >= night.notificationavoidbegintime) return delay + untilMorning + OneDayTime;
  return delay + std::max<int64_t>(untilMorning, 0);
}

// No reminder for a player who is usually online at these hours: those of his last login.
bool IsQuiet(Reminder row) {
  // Two zeros switch the check off. Both limits are included, so 18 to 20 lasts until 20:59.
  if (row->pushMinTime == 0 && row->pushMaxTime == 0) return false;
  auto hour = Hour(Local(RoleDataCenter::role->loginTime));
  return row->pushMinTime <= hour && hour <= row->pushMaxTime;
}

void Notify(Reminder row, int64_t time) {
  // Cancels before the checks, so that an outdated reminder goes even if no new one follows.
  NotificationManager::CancelNotify(row->Id);
  if (!NotificationManager::EableNotification() || IsQuiet(row)) return;
  host.CallMethodReturnVoid("SetNotification", {row->Id, Title(row), Content(row), row->type, row->round, time});
}

void NotifyAfter(int id, int64_t leftTime) {
  Log::Info(Str("notification ", id, " after ", leftTime, " ms"));
  // Stands before the check of the setting, so that cancelling here also works while reminders are
  // off.
  if (leftTime <= 0) return NotificationManager::CancelNotify(id);
  if (!NotificationManager::EableNotification()) return;
  leftTime = std::min(leftTime, 3650 * OneDayTime);  // the server might send an absurdly long time
  if (auto row = notificationTemplateVODataCenter::GetTemplateVO(id, true))
    Notify(row, row->type == NotificationTypeStrength ? AvoidNight(leftTime) : leftTime);
}
}  // namespace

namespace NotificationManager {
// Without the constants' row no server is excluded, and the player's setting alone decides.
bool EableNotification() {
  auto row = StaticDataCenter::GetConstVO();
  return IsWanted() && !(row && std::ranges::count(row->role.auditServiceID_IOS, Session::serverID));
}
AT_START {
  GameSettingData::AtChange([] {
    // Switching reminders on again schedules nothing here; they return when the features next set
    // them.
    if (!IsWanted()) CancelAllNotify();
  });
}

void SetHangUpFullNotify(int64_t leftTime) {
  if (EableNotification()) NotifyAfter(1, leftTime);
}
void SetMineralNotify(int64_t leftTime) { NotifyAfter(2, leftTime); }
void SetSignInNotify(int64_t leftTime) { NotifyAfter(3, leftTime); }
void SetEveryNotify(int id) {
  auto row = EableNotification() ? notificationTemplateVODataCenter::GetTemplateVO(id, true) : Reminder();
  if (row) Notify(row, row->parameter);
}

void CancelNotify(int id) {
  if (auto row = notificationTemplateVODataCenter::GetTemplateVO(id))
    host.CallMethodReturnVoid("CancelNotifycation", {row->Id, Title(row), Content(row), row->type});
}
void CancelAllNotify() {
  for (auto* row : notificationTemplateVODataCenter::Rows()) CancelNotify(row->Id);
}
}  // namespace NotificationManager
