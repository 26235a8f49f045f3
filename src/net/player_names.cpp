/*
 * Puts club flags, line breaks and server prefixes into players' names. OwnName finds the place
 * for the first two, so the club flag stands between the old server and the player's own name.
 */
#include "net/player_names.h"

#include "core/format.h"
#include "net/name_lines.h"
#include "net/server_time.h"

namespace SystemDataCenter {
// Where the player's own name begins: behind the old server's, if there is one.
static size_t OwnName(const std::string& nickname) {
  // Only on a joined server does a dot end a prefix: there "s12.Bob" gives 4 and "Bob" gives 0.
  // Elsewhere it is part of the name.
  auto dot = isCombineServer > 0 ? nickname.find('.') : nickname.npos;
  return dot == nickname.npos ? 0 : dot + 1;
}
static std::string WithClub(const std::string& nickname, const std::string& clubFlag, const char* between) {
  if (clubFlag.empty()) return nickname;
  return std::string(nickname).insert(OwnName(nickname), MUtils::Format("[{0}]{1}", clubFlag, between));
}
std::string CombineClubAndName(const std::string& nickname, const std::string& clubFlag) {
  return WithClub(nickname, clubFlag, "");
}
std::string ClubAboveName(const std::string& nickname, const std::string& clubFlag) { return WithClub(nickname, clubFlag, "\n"); }
std::string ServerAboveName(const std::string& nickname) {
  auto own = OwnName(nickname);
  return own == 0 ? nickname : std::string(nickname).insert(own, "\n");
}
std::string CombineLadderPlayerName(const std::string& nickname, int32_t serverId) {
  // A name that already carries its old server gets no second prefix.
  return OwnName(nickname) > 0 ? nickname : MUtils::Format("S{0}.{1}", serverId, nickname);
}
}  // namespace SystemDataCenter
