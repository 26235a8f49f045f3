#pragma once
#include <functional>
#include <string>

#include "core/notices.h"
#include "engine/object.h"
#include "platform/host_receiver.h"

struct GameServerVO;

// An attempt to get into the game: a login, a registration, a new password, a change of server, or entering the game. It holds
// the data that was sent and what the player waits for. Only one exists at a time. The player's next step replaces it, and so
// does a login that his shop reports. Answers to a replaced attempt are ignored.
//   LoginAttempt::Begin({.account = account, .password = password}).Ask(url, GetLoginResult);
struct LoginAttempt {
  bool isGuest = false;
  std::string account, password;  // remembered after a success; empty for a shop's players
  LoginBy by = LoginBy::Shop;
  std::string userID, userCode;  // the new account that gets the role of a guest who is playing
  Ptr<GameServerVO> server;      // the game server that the player wants to enter
  Held wait;

  static LoginAttempt& Begin(LoginAttempt attempt);
  static LoginAttempt& Begin() { return Begin(LoginAttempt()); }
  static void Succeed();                                  // the player has entered the game, or his account is ready
  static void End();                                      // the player gives the attempt up
  static const std::shared_ptr<LoginAttempt>& Present();  // null: there is no attempt

  // Wraps `run` so that it does nothing once another attempt has replaced this one.
  template <class F>
  static auto Mine(F run) {
    return [own = std::weak_ptr(Present()), run = std::move(run)](auto&&... answer) {
      if (auto attempt = own.lock(); attempt && attempt == Present()) run(std::forward<decltype(answer)>(answer)...);
    };
  }
  // Sends the request and blocks the screen until the answer comes, `closeAuto` seconds at most (0: without a limit).
  using Answered = void (*)(LoginAttempt& attempt, const std::string* reply);  // null: no answer came
  void Ask(const std::string& url, Answered answered, float closeAuto = 0);
};
