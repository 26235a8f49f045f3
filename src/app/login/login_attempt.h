#pragma once
#include <functional>
#include <string>

#include "core/notices.h"
#include "engine/object.h"
#include "platform/host_receiver.h"

struct GameServerVO;

// One attempt to get into the game: a login or registration, a new password, another server, the step into the game. It holds
// what was asked with and what it waits for. There is one at a time: what the player does next takes its place, and so does a
// login that his shop reports. An answer that comes after that is nobody's.
//   LoginAttempt::Begin({.account = account, .password = password}).Ask(url, GetLoginResult);
struct LoginAttempt {
  bool isGuest = false;
  std::string account, password;  // remembered once it has succeeded; a shop's players have none
  LoginBy by = LoginBy::Shop;
  std::string userID, userCode;  // a new account that waits for the role of a guest who plays
  Ptr<GameServerVO> server;      // which is to let him in
  Held wait;

  static LoginAttempt& Begin(LoginAttempt attempt);
  static LoginAttempt& Begin() { return Begin(LoginAttempt()); }
  static void Succeed();                                  // the player is in the game, or has his account
  static void End();                                      // he goes another way
  static const std::shared_ptr<LoginAttempt>& Present();  // null: nothing is tried

  // What it waits for: `run` does nothing once another attempt has taken its place.
  template <class F>
  static auto Mine(F run) {
    return [own = std::weak_ptr(Present()), run = std::move(run)](auto&&... answer) {
      if (auto attempt = own.lock(); attempt && attempt == Present()) run(std::forward<decltype(answer)>(answer)...);
    };
  }
  // The player waits for the answer behind the blocker, `closeAuto` seconds at most when that isn't 0.
  using Answered = void (*)(LoginAttempt& attempt, const std::string* reply);  // null: there was none
  void Ask(const std::string& url, Answered answered, float closeAuto = 0);
};
