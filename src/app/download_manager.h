#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "core/keys.h"

namespace Main {
inline const std::string BundleVersion = "1.0.0";  // the client's own
std::string GetSpreadID();                         // the region of the settings file, as the game server is told
}  // namespace Main

// What the settings file says of this client.
struct SettingTemplateVO {
  int32_t settingID = 1;
  int32_t regionID = 0;
  std::string branchNumber;
  std::string centerServerAddress;  // with {0} branch number, {1} game code, {2} signature
};

// Carries the client from the splash screen to the login, state by state: settings, center server, files, game servers, texts and
// tables. Whatever goes wrong on the way is told to the player, who can try again.
namespace DownloadManager {
enum State {
  STATE_NONE = 0,
  STATE_LOAD_SETTING = 1000,
  STATE_LOAD_GAMEUPDATE_LANG = 1010,  // the first: whether the game can run on this device
  STATE_DEVICE_NOTICE = 1020,
  STATE_REQUEST_CENTER_SERVER = 1100,
  STATE_UPDATEVERSION = 1110,
  STATE_LOADVERSIONFILE = 1120,
  STATE_REQUEST_GAME_SERVER = 1130,
  STATE_CHECKDOWNLOAD = 1150,
  STATE_DOWNLOAD = 1160,
  STATE_LOAD_RES = 1200,
  STATE_INITIALIZE = 1210,
  STATE_PREENTERGAME = 1220,
  STATE_INGAME = 1230,
  STATE_ERROR = 1300
};
inline State state = STATE_NONE;
void SetState(State newState);
void StartAgain(State from);  // the player stands at the login: from there on the start is repeated
// Says what went wrong. While the client starts, the player tries again from there or quits; later he only reads it.
void TellFailure(const std::string& text, State again);
void QuitGame();

// Where the servers are, and who asks them.
inline std::string settingFile;
inline SettingTemplateVO setting;
inline std::string centerOfSettings;  // the player may have chosen another region since
using Keys::gameCode, Keys::Sign;
inline std::string AppId = "0", JuheIosAppId;
inline bool ShowServerList = false;
inline bool RechargeDirectly = false;  // for testers: what they buy needs no shop
inline std::string loginServerInfo, resouceServer, statisticianServer;
inline std::string resoruceBanch = "WAN2.5.0_00000_00001";  // the newest version of the files for this client

void LoadSetting();
// Who asks says what comes of the answer, which is null when there was none: he may not want it any more.
using Answered = std::function<void(const std::string* reply)>;
void RequestCenterServer(Answered answered);    // also before the player enters the game: the servers may have moved
bool SetServerInfos(const std::string* reply);  // its answer; false: it helps nobody on
void RequestGameServer(Answered answered);      // for the list of LevelManagerLogin::SetGameServerInfoByStr
void ChangeCenterServ(const std::string& url);  // the player chose another region
}  // namespace DownloadManager
