#pragma once
#include <condition_variable>
#include <mutex>
#include <random>

#include "servers/listener.h"

// Stands between the client and a server of its own, and lets some exchanges go wrong. The same seed spoils the same ones.
class BadLine {
 public:
  enum class Fault {
    Any,    // what is asked or answered is lost, late, doubled, cut or garbled
    Late,   // answers come after some seconds
    Lossy,  // they are lost, or what was asked arrives twice
  };
  BadLine(std::string server, unsigned seed);
  ~BadLine();
  void Spoil(Fault fault, unsigned odds);  // one in so many from now on; 0: none
  int Port() const { return listener_->Port(); }

  void Pass(double seconds);  // the game's time goes on; what is late arrives
  int Held();                 // exchanges that wait for that
  int spoiled = 0;

 private:
  WebReply Carry(const WebRequest& request);
  WebReply Forward(const WebRequest& request) const;
  void Wait(std::unique_lock<std::mutex>& lock, double seconds);

  const std::string server_;
  std::minstd_rand random_;
  unsigned odds_ = 0;
  Fault fault_ = Fault::Any;
  std::mutex mutex_;
  std::condition_variable passed_;
  double now_ = 0;
  int held_ = 0;
  std::unique_ptr<Listener> listener_;
};
