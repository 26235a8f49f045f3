#pragma once
#include <functional>
#include <string>

// Commands that game servers for developers obey: "!addGold 5000".
namespace GMCommand {
std::string GetUrl(const std::string& command);  // empty while no game server is known
void Send(const std::string& command, std::function<void(bool arrived)> done = {});
}  // namespace GMCommand
