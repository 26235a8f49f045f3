/*
 * Logs in to the service and translates texts through plain web requests whose replies arrive in
 * callbacks. The callbacks hold the shared state only weakly, so a reply that outlives the client
 * finds nothing and does nothing. Failure leads back to the login: a translation without any
 * answer closes the connection, and a new login follows if the settings allow it.
 */
#include "social/chat/rtm_client.h"

#include "core/text.h"
#include "engine/routine.h"
#include "engine/web.h"

RtmClient::RtmClient(Settings settings, Listener listener)
    : state_(std::make_shared<State>(State{std::move(settings), std::move(listener)})) {}

static Routine After(float seconds, std::function<void()> run) {
  co_await RealSeconds(seconds);
  run();
}

void RtmClient::Login() { Login(state_); }
void RtmClient::Login(const std::shared_ptr<State>& state) {
  auto& own = state->settings;
  auto address = Str(own.gate, "rtmLogin.py?pid=", own.project, "&uid=", own.uid, "&token=", MUtils::UrlEncode(own.token),
                     "&lang=", own.language);
  for (auto& [name, value] : own.attributes) address += Str('&', MUtils::UrlEncode(name), '=', MUtils::UrlEncode(value));
  Web::Send({.url = address, .seconds = own.timeout}, [kept = std::weak_ptr(state)](const Web::Reply& reply) {
    auto state = kept.lock();
    if (!state) return;
    bool isAnswered = reply.error.empty();
    // A reply other than "ok" is a refusal: its body becomes the fault, and no retry follows. Only
    // a request without an answer is repeated, after the pause.
    state->isOpen = isAnswered && reply.body == "ok";
    state->listener.login(state->isOpen ? "" : isAnswered ? reply.body : reply.error);
    constexpr float pause = 5;
    if (!isAnswered && state->settings.reconnects)
      After(pause, [kept] {
        if (auto state = kept.lock()) Login(state);
      });
  });
}
void RtmClient::Lose(const std::shared_ptr<State>& state) {
  // Of several translations that fail together, only the first reports the loss and logs in again.
  if (!state->isOpen) return;
  state->isOpen = false;
  state->listener.close();
  if (state->settings.reconnects) Login(state);
}

void RtmClient::Translate(const Text& text, Answer done) {
  auto& own = state_->settings;
  auto address = Str(own.gate, "translate.py?pid=", own.project, "&uid=", own.uid, "&token=", MUtils::UrlEncode(own.token),
                     "&from=", text.source, "&to=", text.target, "&type=", text.type, "&profanity=", text.profanity,
                     "&text=", MUtils::UrlEncode(text.words));
  Web::Send({.url = address, .seconds = text.timeout}, [kept = std::weak_ptr(state_), done](const Web::Reply& reply) {
    auto state = kept.lock();
    if (!state) return;
    done(reply.error.empty() ? &reply.body : nullptr, reply.error);
    if (reply.status == 0) Lose(state);  // without any answer the connection counts as lost
  });
}
