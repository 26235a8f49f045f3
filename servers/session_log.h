#pragma once
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

// What travels between a player's client and the game server in one session. It is kept together with what it tells of: a server
// that is started anew neither forgets to tell something nor does anything twice.
struct SessionLog {
  struct Message {
    int16_t id;
    std::string bytes;
  };
  struct Answer {
    int16_t serial;
    std::string request;  // its id and body
    std::string block;
  };
  std::vector<Message> waiting;  // for the next answer
  std::deque<Answer> answers;    // the last ones, in the order in which they were given
  int forgotten = -1;            // the serial of the last one that isn't kept any more

  const Answer* Find(int16_t serial) const;
  // A copy of a request that was answered so long ago that nobody can wait for it.
  bool IsPast(int16_t serial) const;
  // Answers a request with all that waits, and confirms those of the serials that have been answered.
  void Give(int16_t serial, std::string request, std::vector<int16_t> unconfirmed);

  std::string Bytes() const;  // as it lies in a file
  static SessionLog Read(std::string_view bytes);
};
