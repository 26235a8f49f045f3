/*
 * Runs five servers in one process, each with its own listener. A request reaches Parts::Answer,
 * which finds a page by host and name, runs it inside the realm and then applies the faults that a
 * test has ordered. One mutex guards the realm and the test settings, so the methods called by
 * tests lock it too.
 */
#include "servers/servers.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <iostream>
#include <mutex>

#include "servers/realm.h"

namespace {
constexpr Host hosts[] = {Host::Center, Host::Login, Host::Resource, Host::Statistics, Host::Game};

std::map<std::pair<Host, std::string>, GameServer::Page>& Pages() {
  static std::map<std::pair<Host, std::string>, GameServer::Page> all;
  return all;
}
}  // namespace

// The first page entered for a host and name stays; a second one is ignored and the result is
// false.
bool GameServer::EnterPage(Host host, const std::string& page, Page show) {
  return Pages().emplace(std::pair(host, page), show).second;
}

struct Servers::Parts {
  Options options;
  Realm realm;
  std::map<Host, int> ports;
  std::map<Host, std::unique_ptr<Listener>> listeners;
  // Atomic because SetTime writes it without taking the mutex.
  std::atomic<int64_t> time = 0;  // 0: use the machine's time

  std::mutex mutex;  // protects the members below and the realm
  std::condition_variable changed;
  std::map<std::string, std::string> shown;
  struct Mishap {
    std::string reply;
    Fault fault;
    int times;
  };
  std::vector<Mishap> mishaps;
  int held = 0, letGo = 0;
  std::set<Host> open;

  // The realm reads `options`, since `given` has been moved from. This needs `options` to be
  // declared before `realm`.
  explicit Parts(Options given) : options(std::move(given)), realm(options.sample, options.data, options.seed) {
    if (!options.log) options.log = [](Severity, std::string_view line) { std::cerr << Str("servers: ", line, '\n'); };
    realm.zoneMinutes = options.zoneMinutes;
    realm.plain = options.plain;
    realm.newcomer = options.newcomer;
    realm.clock = [this] {
      using namespace std::chrono;
      return time ? time.load() : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    };
  }

  void Open(Host host) {
    // A port that was used before is taken again, even if the system chose it, so a reopened
    // server keeps its address. Otherwise port 7700 and a host with the value 2 give 7702.
    int wanted = ports.contains(host) ? ports[host] : options.port == 0 ? 0 : options.port + static_cast<int>(host);
    listeners[host] =
        std::make_unique<Listener>(wanted, [this, host](const WebRequest& request) { return Answer(host, request); });
    ports[host] = listeners[host]->Port();
    std::lock_guard lock(mutex);
    open.insert(host);
    realm.addresses[host] = Str("http://127.0.0.1:", ports[host]);
  }

  // Uses up one occurrence of the first fault that fits. The caller must hold the mutex.
  bool Takes(const std::string& reply, Fault fault) {
    for (auto& mishap : mishaps)
      if (mishap.fault == fault && mishap.times > 0 && reply.find(mishap.reply) != reply.npos) {
        mishap.times--;
        return true;
      }
    return false;
  }

  WebReply Answer(Host host, const WebRequest& request) {
    Log::OfThisThread(options.log);
    std::unique_lock lock(mutex);
    // Remains if the page throws, because the reply is only assigned when the page returns.
    WebReply reply{"", 500};
    if (auto text = shown.find(request.page); text != shown.end())
      reply = {text->second};
    else {
      auto page = Pages().find({host, request.page});
      // Pages can stand for a whole folder: "MD5/Android/list.txt" is also looked up as "MD5/".
      if (page == Pages().end()) page = Pages().find({host, request.page.substr(0, request.page.find('/')) + "/"});
      if (page == Pages().end()) {
        Log::Info(Str("page ", request.page, " is unknown"));
        return WebReply{"", 404};
      }
      realm.Run(request.page, nullptr, [&] { reply = page->second(request); });
    }
    auto& name = reply.name.empty() ? request.page : reply.name;
    // Doubled before sealing, so the seal covers both copies. Damage comes after it and hits the
    // sealed bytes.
    if (Takes(name, Fault::Repeat)) reply.body += reply.body;
    if (reply.seal) reply.body = reply.seal(reply.body);
    if (Takes(name, Fault::Damage) && !reply.body.empty()) reply.body[reply.body.size() / 2] ^= 0x55;
    reply.broken = Takes(name, Fault::Break);
    if (Takes(name, Fault::Hold)) {
      Listener::StepAside();
      ++held;
      int before = letGo;
      // Waiting releases the mutex, so other requests are answered meanwhile.
      changed.wait(lock, [&] { return letGo != before || !open.contains(host); });
      // LetGo has already set the count to 0. Only a reply that ends because its server was closed
      // takes itself off.
      if (letGo == before) --held;
    }
    return reply;
  }
};

Servers::Servers(Options options) : parts_(std::make_unique<Parts>(std::move(options))) {
  for (auto host : hosts) Open(host);
}
Servers::~Servers() {
  for (auto host : hosts) Close(host);
}
std::string Servers::AddressOf(Host host) const {
  std::lock_guard lock(parts_->mutex);
  return parts_->realm.addresses[host];
}
void Servers::Open(Host host) { parts_->Open(host); }
// The mutex is released before the listener goes, since held replies need it to wake up and
// finish.
void Servers::Close(Host host) {
  {
    std::lock_guard lock(parts_->mutex);
    parts_->open.erase(host);  // ends replies that are being held back
    parts_->changed.notify_all();
  }
  parts_->listeners.erase(host);
}
void Servers::SetTime(int64_t ms) { parts_->time = ms; }
void Servers::Fail(const std::string& reply, Fault fault, int times) {
  std::lock_guard lock(parts_->mutex);
  parts_->mishaps.push_back({reply, fault, times});
}
void Servers::Refuse(int oneIn) {
  std::lock_guard lock(parts_->mutex);
  parts_->realm.refusesOneIn = oneIn;
}
int Servers::Held() const {
  std::lock_guard lock(parts_->mutex);
  return parts_->held;
}
void Servers::LetGo() {
  std::lock_guard lock(parts_->mutex);
  ++parts_->letGo;
  parts_->held = 0;  // all held replies are being sent
  parts_->changed.notify_all();
}
void Servers::Show(const std::string& page, const std::string& text) {
  std::lock_guard lock(parts_->mutex);
  if (text.empty())
    parts_->shown.erase(page);
  else
    parts_->shown[page] = text;
}
std::string Servers::Mail(const std::string& address) const {
  std::lock_guard lock(parts_->mutex);
  return parts_->realm.mail[address];
}
// The function runs like a request, so its changes are undone if it throws. For an unknown id it
// isn't called.
bool Servers::As(int32_t player, const std::function<void()>& run) {
  std::lock_guard lock(parts_->mutex);
  auto found = parts_->realm.players.find(player);
  return found != parts_->realm.players.end() && parts_->realm.Run("test", &found->second, run);
}
