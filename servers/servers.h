#pragma once
#include <functional>
#include <memory>
#include <string>

#include "servers/page.h"

// How a reply goes wrong.
enum class Fault {
  Hold,    // it waits until it is let go
  Break,   // the connection ends in the middle
  Damage,  // one of its bytes is another
  Repeat,  // what a request is told, it is told twice
};

// The game's servers on this machine: center server, login centre, resource, statistics and game server. They answer on threads
// of their own from the construction on.
class Servers {
 public:
  struct Options {
    std::string sample = "sample";  // the world that they show
    std::string data;               // where they remember it; empty: nowhere
    int port = 0;                   // the center server's, the others follow; 0: any free ones
    uint64_t seed = 1;              // of all chance
    std::string newcomer = "new";   // the file of players/ with which new ones begin; "led": the beginners' guide leads them
    bool plain = false;             // messages travel neither compressed nor scrambled
    int zoneMinutes = 0;            // where the servers stand, east of Greenwich
    Log::Receiver log;              // their log, apart from the game's; the console when there is none
  };
  explicit Servers(Options options);
  ~Servers();

  std::string AddressOf(Host host) const;
  void Close(Host host);  // nobody listens there any more
  void Open(Host host);   // again, at the same address

  // From now on the servers' clock shows this time, until it is set again.
  void SetTime(int64_t ms);

  // The next replies go wrong: those of a page ("login.py", or a part of its path) or to a request ("13002").
  void Fail(const std::string& reply, Fault fault, int times = 1);
  void Refuse(int oneIn);  // of the players' requests, from now on; 0: none
  int Held() const;        // replies that wait now
  void LetGo();            // all of them

  // The page shows this text from now on; an empty one brings back its own.
  void Show(const std::string& page, const std::string& text);

  std::string Mail(const std::string& address) const;  // what a player was sent last

  // Runs as a part of the game server, for the player with this id: Give(...), Me().Send(...). False when it threw.
  bool As(int32_t player, const std::function<void()>& run);

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};
