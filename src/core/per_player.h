#pragma once
#include <cstdint>
#include <functional>
#include <list>
#include <typeinfo>

// Who plays, and on which server.
namespace Session {
inline int32_t serverID = 0;  // the game server that was chosen
inline int64_t roleKey = 0;   // the role on it; 0 until it is loaded

// Ends the player's stay: every PerPlayer begins anew, so that nothing of one account shows in the next.
void Leave();

using Resets = std::list<std::function<void()>>;
Resets& AtLeave();

// The memory of each PerPlayer state. A test watches it to find what writes there while nobody plays.
struct Place {
  const char* type;
  const void* state;
  size_t size;
};
std::list<Place>& Places();
}  // namespace Session

// A feature's state of the present player, one struct: PerPlayer<BagState> bag; ... bag->items. What outlives the player stands
// in a second one that is not wrapped.
template <class State>
class PerPlayer {
 public:
  PerPlayer()
      : reset_(Session::AtLeave().insert(Session::AtLeave().end(), [this] { state_ = State(); })),
        place_(Session::Places().insert(Session::Places().end(), {typeid(State).name(), &state_, sizeof state_})) {}
  ~PerPlayer() {
    Session::AtLeave().erase(reset_);
    Session::Places().erase(place_);
  }
  PerPlayer(const PerPlayer&) = delete;
  PerPlayer& operator=(const PerPlayer&) = delete;

  State* operator->() { return &state_; }
  State& operator*() { return state_; }

 private:
  State state_{};
  Session::Resets::iterator reset_;
  std::list<Session::Place>::iterator place_;
};
