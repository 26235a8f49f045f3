#pragma once
#include <string>

// The center server may offer a newer client. The player then has to update or to quit; this client doesn't start.
namespace UpdateVersionManager {
enum Answer { UPDATE_NOSTATE = 0, UPDATE_UPDATESTATE = 1, UPDATE_CANCELSTATE = 2 };
inline Answer updateState = UPDATE_NOSTATE;
inline std::string appVersion, packageSize, downloadPackageUrl, forceUpdateDesc;

// Keeps what the center server offers. True: the offered client is newer, and the player has been asked.
bool SetUpdateInfo(const std::string& version, const std::string& size, const std::string& downloadUrl, const std::string& desc);
bool CheckIfAppShouldUpdate();

inline bool IsChoosedUpdateState() { return updateState != UPDATE_NOSTATE; }
inline bool ChoosedUpdate() { return updateState == UPDATE_UPDATESTATE; }
void UpdateNewVersion();
void CancelUpdateNewVersion();
}  // namespace UpdateVersionManager
