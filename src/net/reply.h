#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "net/asked.h"

// What one reply holds for one request: its answer, and whatever else the server has to say.
struct ReceiveMessage {
  struct Message {
    int16_t messageID;
    std::string content;
  };
  int16_t serialID;
  std::vector<Message> msgs;
  // The request that it answers.
  int16_t request = 0;
  Asked asked;
  bool heldTouches = false;  // while it was on its way

  // Reads a whole reply. What is cut or contradicts itself throws, so that nothing of a damaged reply counts.
  static std::vector<ReceiveMessage> ReadBlocks(std::string_view bytes);
};
