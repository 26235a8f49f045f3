/*
 * Carries each request that reaches its own listener on to the real server and brings the answer
 * back, spoiling some on the way. Carry draws from the seeded generator whether and how an
 * exchange goes wrong, and Forward does the real round trip. Delays run on now_, which moves only
 * when Pass is called, so a held exchange stays held until the test lets time go on.
 */
#include "tests/app/bad_line.h"

#include <httplib.h>

#include "core/text.h"
#include "engine/log.h"

BadLine::BadLine(std::string server, unsigned seed)
    : server_(std::move(server)),
      random_(seed),
      listener_(std::make_unique<Listener>(0, [this](const WebRequest& request) { return Carry(request); })) {}
BadLine::~BadLine() {
  // Outlasts even the waits of 1e8 seconds, so that no exchange is still held when the listener
  // goes.
  Pass(1e9);
  listener_ = nullptr;
}

void BadLine::Spoil(Fault fault, unsigned odds) {
  std::lock_guard lock(mutex_);
  fault_ = fault;
  odds_ = odds;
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
// Waiting gives the lock up, so other exchanges, Pass and Held get through meanwhile.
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
  // Only the part before the first semicolon is kept, without attributes such as the path.
  auto cookie = reply->get_header_value("Set-Cookie");
  return {.body = reply->body, .status = reply->status, .cookie = cookie.substr(0, cookie.find(';'))};
}

WebReply BadLine::Carry(const WebRequest& request) {
  // Held while forwarding too: exchanges pass one at a time, except where one waits.
  std::unique_lock lock(mutex_);
  // With odds of 10 a draw of 20 spoils and 21 doesn't; odds of 1 spoil every time.
  if (odds_ == 0 || random_() % odds_ > 0) return Forward(request);
  ++spoiled;
  constexpr double tooLate = 6, forEver = 1e8;
  constexpr unsigned isLost = 0, comesLate = 5, comesTwice = 6, all = 8;
  bool canWait = !request.body.empty();  // pages are asked for in the machine's own time
  if (fault_ != Fault::Any && !canWait) return Forward(request);
  WebReply nothing{.broken = true};
  // Without a body only kinds 0 to 2 can be drawn, none of which waits.
  auto kind = fault_ == Fault::Late    ? comesLate
              : fault_ == Fault::Lossy ? (random_() % 2 == 0 ? isLost : comesTwice)
                                       : random_() % (canWait ? all : 3);
  switch (kind) {
    case isLost:  // it gets there, and nothing comes back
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
    case comesLate: {
      auto late = Forward(request);
      // 1 to 5 seconds for Late, otherwise 6 to 15.
      Wait(lock, fault_ == Fault::Late ? 1 + random_() % 5 : tooLate + random_() % 10);
      return late;
    }
    case comesTwice:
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
