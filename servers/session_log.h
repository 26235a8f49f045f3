#pragma once
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

// The messages between a player's client and the game server in one session. They are stored together with the player's records,
// so a restarted server neither loses a message nor repeats an action.
struct SessionLog {
  struct Message {
    int16_t id;
    std::string bytes;
  };
  struct Answer {
    int16_t serial;
    std::string request;  // id and body of the request
    std::string block;
  };
  std::vector<Message> waiting;  // messages for the next answer
  std::deque<Answer> answers;    // the last answers, oldest first
  int forgotten = -1;            // serial of the last answer that was dropped

  const Answer* Find(int16_t serial) const;
  // True for a repeated request that is too old to be answered again.
  bool IsPast(int16_t serial) const;
  // Answers a request with all waiting messages, and confirms those serials that have been answered.
  void Give(int16_t serial, std::string request, std::vector<int16_t> unconfirmed);

  std::string Bytes() const;  // the form in which it is stored
  static SessionLog Read(std::string_view bytes);
};
