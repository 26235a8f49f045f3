#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/object.h"

// A game server from the login server's list.
struct GameServerVO {
  int32_t serverID = 0;
  std::string serverName;
  std::string url;  // begins with http:// or https://
  std::string port;
  int32_t serverState = 0;  // 0: closed for maintenance, 1: new, 2: busy
  int32_t serverWorking = 0;
  int32_t showServerID = 0;  // the number that players see
  int32_t linkServerId = 0;
  int32_t isHttps = 0;
  std::string httpsServerAddress;
};

// A server on which the account has a role.
struct GameServerEverLogedVO {
  Ptr<GameServerVO> serverVOInfo;
  int32_t level = 0;
  int32_t headIcon = 0;
  std::string name;
};

// A page of the panel for choosing a server.
struct GameServerArea {
  static constexpr int played = -1;
  int32_t areaID = 0;  // `played` stands for the servers on which the account has roles
  std::vector<Ptr<GameServerVO>> gameServers;
  std::vector<Ptr<GameServerEverLogedVO>> gameServersEverLogined;
};

namespace Main {
void SetGameServerData(std::vector<Ptr<GameServerVO>> list);  // replaces the list with that of the login server
Ptr<GameServerVO> GetGameServerDataByID(int32_t serverID);    // null: unknown id
}  // namespace Main
