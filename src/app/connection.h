#pragma once
#include <functional>
#include <string>

// What the login needs of the start-up: where the servers are. The settings name the center server, which knows the others.
namespace Connection {
inline const std::string gameCode = "4", clientVersion = "1.0.0";
inline std::string loginServerInfo, resouceServer, statisticianServer;

std::string Setting(const std::string& name);  // of the settings file: "branchNumber"
// Proves to a server that a request comes from this client.
std::string Sign(const std::string& text, bool upperCase = true);

// Asks the center server and then the login server for the list of game servers; `done` hears whether both answered.
void Find(const std::string& settingsFile, std::function<void(bool found)> done);
void RequestCenterServer(std::function<void(bool mayGoOn)> done);  // again, before the player enters the game
void RequestGameServer(std::function<void(bool found)> done = {});
}  // namespace Connection
