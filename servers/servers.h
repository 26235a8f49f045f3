#pragma once
#include <functional>
#include <memory>
#include <string>

#include "servers/page.h"

// Faults that tests can cause in a reply.
enum class Fault {
  Hold,    // the reply waits until LetGo is called
  Break,   // the connection ends in the middle
  Damage,  // one byte is wrong
  Repeat,  // the reply contains its messages twice
};

// The game's servers on this machine: center server, login centre, resource server, statistics server and game server. They run
// on their own threads as soon as the object exists.
class Servers {
 public:
  struct Options {
    std::string sample = "sample";  // folder with the sample world
    std::string data;               // folder for the players' data; empty: it isn't stored
    int port = 0;                   // port of the center server; the others use the next ones; 0: any free ports
    uint64_t seed = 1;              // for all random numbers
    std::string newcomer = "new";   // file in players/ for new players; "led": with the beginner's guide
    bool plain = false;             // messages are neither compressed nor scrambled
    int zoneMinutes = 0;            // time zone of the servers, in minutes east of Greenwich
    Log::Receiver log;              // receives the servers' log; null: the console
  };
  explicit Servers(Options options);
  ~Servers();

  std::string AddressOf(Host host) const;
  void Close(Host host);  // connections to this server fail from now on
  void Open(Host host);   // opens it again at the same address

  // Stops the servers' clock at this time, until it is set again.
  void SetTime(int64_t ms);

  // Causes a fault in the next replies of a page ("login.py", or a part of its path), or to a request ("13002").
  void Fail(const std::string& reply, Fault fault, int times = 1);
  void Refuse(int oneIn);  // refuses one of this many requests from now on; 0: none
  int Held() const;        // number of replies that are being held back
  void LetGo();            // sends all of them

  // The page returns this text from now on. An empty text restores its own.
  void Show(const std::string& page, const std::string& text);

  std::string Mail(const std::string& address) const;  // the last e-mail to this address

  // Runs a function inside the game server, for the player with this id: Give(...), Me().Send(...). False: it has thrown.
  bool As(int32_t player, const std::function<void()>& run);

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};
