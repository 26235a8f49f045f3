#pragma once
#include <condition_variable>
#include <mutex>
#include <random>

#include "servers/listener.h"

// Stands between the client and a server of its own, and lets one exchange in `odds` go wrong: what is asked or answered is lost,
// late, doubled, cut or garbled. The same seed spoils the same ones.
class BadLine {
 public:
  BadLine(std::string server, unsigned seed, unsigned odds);
  ~BadLine();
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
  const unsigned odds_;
  std::mutex mutex_;
  std::condition_variable passed_;
  double now_ = 0;
  int held_ = 0;
  std::unique_ptr<Listener> listener_;
};
