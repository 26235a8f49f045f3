/*
 * Puts a command into the query of a web request to the current game server and reports whether an
 * answer came.
 */
#include "app/tools/gm_command.h"

#include "app/login/level_manager_login.h"
#include "core/text.h"
#include "net/service.h"
#include "player/role_messages.h"

std::string GMCommand::GetUrl(const std::string& command) {
  auto server = LevelManagerLogin::GetEffectServerInfo();
  if (!server) return {};
  auto escaped = MUtils::UrlEncode(command);
  // Each pass replaces one mark. The loop ends because "%21" itself contains no '!'.
  for (size_t at; (at = escaped.find('!')) != escaped.npos;) escaped.replace(at, 1, "%21");
  return Str(server->url, ':', server->port, "/gmCommand?uid=", MUtils::UrlEncode(LevelManagerLogin::userID),
             "&command=", escaped);
}

void GMCommand::Send(const std::string& command, std::function<void(bool)> done) {
  auto answered = [done = std::move(done)](const std::string* text) {
    if (text) RoleCGMessage::CG_Update_Role(false);  // the next answer then brings the changed data
    if (done) done(text);
  };
  // An empty address counts as no answer: done gets false before Send returns.
  auto url = GetUrl(command);
  url.empty() ? answered(nullptr) : NetService::StartNewCoroutine(url, answered);
}
