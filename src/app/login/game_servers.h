#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/object.h"

// A game server, as the login server lists it.
struct GameServerVO {
  int32_t serverID = 0;
  std::string serverName;
  std::string url;  // with its scheme
  std::string port;
  int32_t serverState = 0;  // 0: closed for maintenance, 1: new, 2: busy
  int32_t serverWorking = 0;
  int32_t showServerID = 0;  // the number that players know
  int32_t linkServerId = 0;
  int32_t isHttps = 0;
  std::string httpsServerAddress;
};

// One on which the account has a role.
struct GameServerEverLogedVO {
  Ptr<GameServerVO> serverVOInfo;
  int32_t level = 0;
  int32_t headIcon = 0;
  std::string name;
};

// A page of the server choice.
struct GameServerArea {
  static constexpr int played = -1;
  int32_t areaID = 0;  // `played`: the servers on which the account has roles
  std::vector<Ptr<GameServerVO>> gameServers;
  std::vector<Ptr<GameServerEverLogedVO>> gameServersEverLogined;
};

namespace Main {
void SetGameServerData(std::vector<Ptr<GameServerVO>> list);  // the login server's, whole
Ptr<GameServerVO> GetGameServerDataByID(int32_t serverID);    // null: there is no such server
}  // namespace Main
