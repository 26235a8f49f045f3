#pragma once
#include <map>
#include <optional>
#include <random>
#include <string>
#include <string_view>

namespace GameServer {
// What clients have to bear, because the protocol allows it, or because servers have faults too.
enum class Mood {
  Fair,
  Stubborn,   // each kind of request is refused when it is asked first
  Untidy,     // the messages of an answer come in any order, but for those of the login
  Tardy,      // the news that a request brings come with the next answer
  Senseless,  // numbers, lists and texts are now and then others than they should be
};
inline const std::map<std::string_view, Mood> moods = {
    {"stubborn", Mood::Stubborn}, {"untidy", Mood::Untidy}, {"tardy", Mood::Tardy}, {"senseless", Mood::Senseless}};
void Be(Mood mood);  // from now on, all that run here

// The same message with values that make no sense, but can be read. None when it isn't one that is known here.
std::optional<std::string> Distort(int message, std::string_view bytes, std::mt19937_64& chance);
}  // namespace GameServer
