#pragma once

namespace GameServer {
// What clients have to bear, because the protocol allows it.
enum class Mood {
  Fair,
  Stubborn,  // each kind of request is refused when it is asked first
  Untidy,    // the messages of an answer come in any order
};
void Be(Mood mood);  // from now on, all that run here
}  // namespace GameServer
