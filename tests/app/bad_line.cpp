#include "tests/app/bad_line.h"

#include <httplib.h>

#include "core/text.h"
#include "engine/log.h"

BadLine::BadLine(std::string server, unsigned seed, unsigned odds)
    : server_(std::move(server)),
      random_(seed),
      odds_(odds),
      listener_(std::make_unique<Listener>(0, [this](const WebRequest& request) { return Carry(request); })) {}
BadLine::~BadLine() {
  Pass(1e9);
  listener_ = nullptr;
}

void BadLine::Pass(double seconds) {
  std::lock_guard lock(mutex_);
  now_ += seconds;
  passed_.notify_all();
}
int BadLine::Held() {
  std::lock_guard lock(mutex_);
  return held_;
}
void BadLine::Wait(std::unique_lock<std::mutex>& lock, double seconds) {
  Listener::StepAside();
  ++held_;
  passed_.wait(lock, [this, until = now_ + seconds] { return now_ >= until; });
  --held_;
}

WebReply BadLine::Forward(const WebRequest& request) const {
  httplib::Client server(server_);
  std::string address = "/" + request.page;
  for (auto& [name, value] : request.query)
    address += Str(address.find('?') == address.npos ? '?' : '&', name, '=', MUtils::UrlEncode(value));
  httplib::Headers headers{{"Cookie", request.cookie}};
  auto reply = request.body.empty() ? server.Get(address, headers)
                                    : server.Post(address, headers, request.body, "application/octet-stream");
  if (!reply) return {.status = 502};
  auto cookie = reply->get_header_value("Set-Cookie");
  return {.body = reply->body, .status = reply->status, .cookie = cookie.substr(0, cookie.find(';'))};
}

WebReply BadLine::Carry(const WebRequest& request) {
  std::unique_lock lock(mutex_);
  if (random_() % odds_ > 0) return Forward(request);
  ++spoiled;
  constexpr double tooLate = 6, forEver = 1e8;
  bool canWait = !request.body.empty();  // pages are asked for in the machine's own time
  WebReply nothing{.broken = true};
  switch (random_() % (canWait ? 8 : 3)) {
    case 0:  // it gets there, and nothing comes back
      Forward(request);
      return nothing;
    case 1:
      return {.status = 502};
    case 2: {
      auto cut = Forward(request);
      cut.broken = true;
      return cut;
    }
    case 3:
      Forward(request);
      Wait(lock, forEver);
      return nothing;
    case 4:  // the next one is there before it
      Wait(lock, tooLate);
      return Forward(request);
    case 5: {
      auto late = Forward(request);
      Wait(lock, tooLate + random_() % 10);
      return late;
    }
    case 6:
      Forward(request);
      return Forward(request);
    default: {
      auto garbled = Forward(request);
      for (auto& byte : garbled.body)
        if (random_() % 4 == 0) byte = static_cast<char>(random_());
      return garbled;
    }
  }
}
