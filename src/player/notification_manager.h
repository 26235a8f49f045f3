#pragma once
#include <cstdint>

// Notifications of the device while the game isn't running. A feature only says how long until something happens;
// notificationTemplateVO holds the texts and the rest. Reminders of one type aren't shown at night.
namespace NotificationManager {
bool EableNotification();  // true if the player wants them and this isn't a server for a store's reviewers

// Milliseconds from now. 0 cancels the notification.
void SetHangUpFullNotify(int64_t leftTime);  // the idle rewards are full
void SetMineralNotify(int64_t leftTime);     // the player's time at his mine is over
void SetSignInNotify(int64_t leftTime);      // the player can sign in again
void SetEveryNotify(int id);                 // daily, at the time in the row
void CancelNotify(int id);
void CancelAllNotify();
}  // namespace NotificationManager
