#pragma once
#include <string>

// The center server may know of a newer client. Then the player gets it or leaves: this one goes no further.
namespace UpdateVersionManager {
enum Answer { UPDATE_NOSTATE = 0, UPDATE_UPDATESTATE = 1, UPDATE_CANCELSTATE = 2 };
inline Answer updateState = UPDATE_NOSTATE;
inline std::string appVersion, packageSize, downloadPackageUrl, forceUpdateDesc;

// True when the offer is newer than this client and the player has been asked.
bool SetUpdateInfo(const std::string& version, const std::string& size, const std::string& downloadUrl, const std::string& desc);
bool CheckIfAppShouldUpdate();

inline bool IsChoosedUpdateState() { return updateState != UPDATE_NOSTATE; }
inline bool ChoosedUpdate() { return updateState == UPDATE_UPDATESTATE; }
void UpdateNewVersion();
void CancelUpdateNewVersion();
}  // namespace UpdateVersionManager
