#pragma once
#include <functional>
#include <string>

// Some stores deliver a part of the game's data apart from the program, as expansion files. This is what such a store offers.
namespace Host {
struct ExpansionFiles {
  std::string publicKey;                  // the game's public key at the store
  std::function<std::string()> folder;    // empty: the device has no storage for them
  std::function<std::string()> mainFile;  // its path; empty: it isn't here
  std::function<void()> fetch;            // opens the store's screen over the game
};
inline ExpansionFiles* expansionFiles = nullptr;  // none: everything came with the program
}  // namespace Host
