#pragma once
#include <cstdint>
#include <functional>
#include <list>

// Who plays, and on which server.
namespace Session {
inline int32_t serverID = 0;  // the game server that was chosen
inline int64_t roleKey = 0;   // the role on it; 0 until it is loaded

// Ends the player's stay: every PerPlayer begins anew, so that nothing of one account shows in the next.
void Leave();

using Resets = std::list<std::function<void()>>;
Resets& AtLeave();
}  // namespace Session

// A feature's state of the present player, one struct: PerPlayer<BagState> bag; ... bag->items. What outlives the player stands in
// a second one that is not wrapped.
template <class State>
class PerPlayer {
 public:
  PerPlayer() : place_(Session::AtLeave().insert(Session::AtLeave().end(), [this] { state_ = State(); })) {}
  ~PerPlayer() { Session::AtLeave().erase(place_); }
  PerPlayer(const PerPlayer&) = delete;
  PerPlayer& operator=(const PerPlayer&) = delete;

  State* operator->() { return &state_; }
  State& operator*() { return state_; }

 private:
  State state_{};
  Session::Resets::iterator place_;
};
