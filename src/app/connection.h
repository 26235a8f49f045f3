#pragma once
#include <functional>
#include <string>

// Where the game's servers are: the settings name the center server, which knows the others.
namespace Connection {
inline const std::string gameCode = "4";
inline std::string loginServerInfo, resouceServer, statisticianServer;
struct GameServer {
  std::string id, name, url, port;
};
inline GameServer gameServer;

// Asks the servers in turn; `done` hears whether a game server was found.
void Find(const std::string& settingsFile, std::function<void(bool found)> done);
}  // namespace Connection
