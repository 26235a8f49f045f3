#pragma once
#include <string>
#include <string_view>

// Players' names with what goes before them. On a server that was joined from several a name is "s12.Bob".
namespace SystemDataCenter {
std::string CombineClubAndName(const std::string& nickname, const std::string& clubFlag);  // "[ABC]Bob", "s12.[ABC]Bob"
std::string CombineLadderPlayerName(const std::string& nickname, int32_t serverId);        // "S7.Bob"; a joined server's as it is
inline bool IsConfirmRule(std::string_view name) { return name.find_first_not_of(' ') == name.npos; }  // empty or blank
}  // namespace SystemDataCenter
