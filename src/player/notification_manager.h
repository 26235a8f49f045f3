#pragma once
#include <cstdint>

// What the device tells the player while the game isn't running: a feature says how long until something happens, the rows of
// notificationTemplateVO say the rest. Reminders of one kind don't disturb the night.
namespace NotificationManager {
bool EableNotification();  // the player wants them, and this isn't a server for the shop's testers

// In milliseconds from now; 0: it has happened, or won't.
void SetHangUpFullNotify(int64_t leftTime);  // the idle rewards are full
void SetMineralNotify(int64_t leftTime);     // the player's mine is his no longer
void SetSignInNotify(int64_t leftTime);      // reminds the player when he can sign in again
void SetEveryNotify(int id);                 // each day, at the row's time
void CancelNotify(int id);
void CancelAllNotify();
}  // namespace NotificationManager
