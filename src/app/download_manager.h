#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "core/keys.h"

namespace Main {
inline const std::string BundleVersion = "1.0.0";  // of the client itself
std::string GetSpreadID();                         // the region number of the settings file, which is sent to the game server
}  // namespace Main

// What the settings file says about this client.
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
  STATE_LOAD_GAMEUPDATE_LANG = 1010,  // the first state: checks whether the game can run on this device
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
void StartAgain(State from);  // repeats the start from this state on, for a player at the login
// Shows an error. During the start the player can try again from state `again` or quit; later he can only close the message.
void TellFailure(const std::string& text, State again);
void QuitGame();

// The addresses of the servers, and what identifies this client to them.
inline std::string settingFile;
inline SettingTemplateVO setting;
inline std::string centerOfSettings;  // the address in the settings file, though the player has chosen another region
using Keys::gameCode, Keys::Sign;
inline std::string AppId = "0", JuheIosAppId;
inline bool ShowServerList = false;
inline bool RechargeDirectly = false;  // in test builds: purchases need no shop
inline std::string loginServerInfo, resouceServer, statisticianServer;
inline std::string resoruceBanch = "WAN2.5.0_00000_00001";  // the newest version of the game's files

void LoadSetting();
// Called with the server's answer, or with null when there was none.
using Answered = std::function<void(const std::string* reply)>;
// At the start, and again before the player enters the game: the servers may have moved.
void RequestCenterServer(Answered answered);
bool SetServerInfos(const std::string* reply);  // reads that answer; false: it was an error, which has been handled
void RequestGameServer(Answered answered);  // for the list of game servers, which LevelManagerLogin::SetGameServerInfoByStr reads
void ChangeCenterServ(const std::string& url);  // goes on with the center server of another region
}  // namespace DownloadManager
