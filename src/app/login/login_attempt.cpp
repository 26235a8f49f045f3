#include "app/login/login_attempt.h"

#include "app/login/game_servers.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "engine/hook.h"
#include "engine/log.h"
#include "net/service.h"

static std::shared_ptr<LoginAttempt> present;

const std::shared_ptr<LoginAttempt>& LoginAttempt::Present() { return present; }
void LoginAttempt::Succeed() {
  present = nullptr;
  ForceInputCtrl::Hide();
}
void LoginAttempt::End() {
  bool isHalfIn = present && present->server;
  Succeed();
  if (!isHalfIn) return;
  // Otherwise the game server would still let the player in. If it has already sent his role, the whole session ends.
  Session::roleKey == 0 ? NetService::ClearAllData() : Session::Leave();
}
LoginAttempt& LoginAttempt::Begin(LoginAttempt attempt) {
  End();
  present = std::make_shared<LoginAttempt>(std::move(attempt));
  return *present;
}
void LoginAttempt::Ask(const std::string& url, Answered answered, float closeAuto) {
  if (url.empty()) {
    Log::Error("a login has no address to ask");
    return End();
  }
  wait = ForceInputCtrl::ShowForceInputPanel(NorvikLocalization::Get("Call_Platform_login"), closeAuto);
  bool opensSession = bool(server);
  auto take = [answered](const std::string* reply) {
    auto own = present;  // keeps the attempt alive, since the handler may end it
    own->wait = nullptr;
    ForceInputCtrl::Hide();
    answered(*own, reply);
  };
  NetService::StartNewCoroutine(url, Mine(take), opensSession);
}
AT_START { Session::AtLeave().push_back(LoginAttempt::End); }
