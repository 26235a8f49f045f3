#pragma once
#include <map>
#include <optional>
#include <random>
#include <string>
#include <string_view>

namespace GameServer {
// Behaviour of servers that clients must be able to handle: the protocol allows it, or servers may have faults.
enum class Mood {
  Fair,
  Stubborn,   // refuses each kind of request once, at its first time
  Untidy,     // shuffles the messages of a reply, except at the login
  Tardy,      // delays the news that a request causes until the next reply
  Senseless,  // now and then sends wrong numbers, lists and texts
};
inline const std::map<std::string_view, Mood> moods = {
    {"stubborn", Mood::Stubborn}, {"untidy", Mood::Untidy}, {"tardy", Mood::Tardy}, {"senseless", Mood::Senseless}};
void Be(Mood mood);  // for all servers in this process, from now on

// Returns the message with some senseless but readable values. Empty if the message isn't known here.
std::optional<std::string> Distort(int message, std::string_view bytes, std::mt19937_64& chance);
}  // namespace GameServer
