#pragma once
#include <functional>
#include <string>

// Sends commands like "!addGold 5000", which only game servers for developers accept.
namespace GMCommand {
std::string GetUrl(const std::string& command);  // empty: no game server is known yet
void Send(const std::string& command, std::function<void(bool arrived)> done = {});
}  // namespace GMCommand
