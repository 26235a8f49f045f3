#include "servers/listener.h"

#include <httplib.h>
#include <netinet/tcp.h>

#include <thread>

namespace {
// Reads all connections at the same time, each on its own thread, but answers them one at a time in the order of their arrival. A
// connection that doesn't send its whole request in time lets the next ones pass.
class Connections : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> task) override {
    std::lock_guard lock(mutex_);
    tasks_.emplace_back(++last_, std::move(task));
    turns_[last_] = Clock::now() + patience;
    if (tasks_.size() > idle_) threads_.emplace_back([this] { Work(); });
    changed_.notify_all();
  }
  void shutdown() override {
    {
      std::lock_guard lock(mutex_);
      ended_ = true;
      changed_.notify_all();
    }
    for (auto& thread : threads_) thread.join();
  }

  // Called before and after answering the connection of this thread.
  static void AwaitTurn() { mine->Await(number); }
  static void EndTurn() { mine->End(number); }

 private:
  using Clock = std::chrono::steady_clock;
  static constexpr auto patience = std::chrono::seconds(1);
  static thread_local Connections* mine;
  static thread_local int64_t number;

  void Work() {
    std::unique_lock lock(mutex_);
    for (mine = this;;) {
      ++idle_;
      changed_.wait(lock, [&] { return ended_ || !tasks_.empty(); });
      --idle_;
      if (tasks_.empty()) return;
      auto task = std::move(tasks_.front());
      tasks_.pop_front();
      lock.unlock();
      number = task.first;
      task.second();
      End(number);
      lock.lock();
    }
  }
  void Await(int64_t which) {
    std::unique_lock lock(mutex_);
    turns_[which] = Clock::time_point::max();
    for (;;) {
      auto until = Clock::now();
      for (auto turn = turns_.begin(); turn->first != which; ++turn) until = std::max(until, turn->second);
      if (until <= Clock::now()) return;
      if (until == Clock::time_point::max())
        changed_.wait(lock);
      else
        changed_.wait_until(lock, until);
    }
  }
  void End(int64_t which) {
    std::lock_guard lock(mutex_);
    turns_.erase(which);
    changed_.notify_all();
  }

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<std::pair<int64_t, std::function<void()>>> tasks_;
  std::map<int64_t, Clock::time_point> turns_;  // requests without an answer yet, and how long the next ones wait for them
  std::list<std::thread> threads_;
  size_t idle_ = 0;
  int64_t last_ = 0;
  bool ended_ = false;
};
thread_local Connections* Connections::mine;
thread_local int64_t Connections::number;

void Send(const WebReply& reply, httplib::Response& to) {
  to.status = reply.status;
  if (!reply.cookie.empty()) to.set_header("Set-Cookie", reply.cookie + "; Path=/; HttpOnly");
  if (!reply.broken) return to.set_content(reply.body, "application/octet-stream");
  to.set_content_provider(reply.body.size() + 1, "application/octet-stream",
                          [half = reply.body.substr(0, reply.body.size() / 2)](size_t, size_t, httplib::DataSink& sink) {
                            sink.write(half.data(), half.size());
                            return false;
                          });
}
}  // namespace

struct Listener::Http {
  httplib::Server server;
  std::thread thread;
};

Listener::Listener(int port, std::function<WebReply(const WebRequest&)> answer) : http_(std::make_unique<Http>()) {
  auto& server = http_->server;
  constexpr size_t longestRequest = 1 << 20;
  server.new_task_queue = [] { return new Connections; };
  server.set_keep_alive_max_count(1);
  server.set_payload_max_length(longestRequest);
  server.set_tcp_nodelay(true);
  socket_t listening = INVALID_SOCKET;
  server.set_socket_options([&](socket_t socket) {  // otherwise the port could be shared with another program
    int yes = 1, seconds = 60;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    // A connection that sends nothing isn't accepted.
    setsockopt(socket, IPPROTO_TCP, TCP_DEFER_ACCEPT, &seconds, sizeof seconds);
    listening = socket;
  });
  auto respond = [answer = std::move(answer)](const httplib::Request& from, std::string body, httplib::Response& to) {
    auto page = from.path.substr(std::min(from.path.find_first_not_of('/'), from.path.size()));
    WebRequest request{page, {from.params.begin(), from.params.end()}, from.get_header_value("Cookie"), std::move(body)};
    Connections::AwaitTurn();
    auto reply = answer(request);
    Connections::EndTurn();
    Send(reply, to);
  };
  server.Get(".*", [respond](auto& from, auto& to) { respond(from, "", to); });
  // Reads the body by hand, because the library would parse form data and refuse long ones.
  server.Post(".*", [respond](auto& from, auto& to, const httplib::ContentReader& read) {
    std::string body;
    bool whole = read([&](const char* bytes, size_t count) {
      if (body.size() + count > longestRequest) return false;
      body.append(bytes, count);
      return true;
    });
    if (!whole) {
      to.status = 413;
      return;
    }
    auto request = from;
    if (from.get_header_value("Content-Type") == "application/x-www-form-urlencoded")
      httplib::detail::parse_query_text(body, request.params);
    respond(request, std::move(body), to);
  });
  port_ = port == 0 ? server.bind_to_any_port("127.0.0.1") : server.bind_to_port("127.0.0.1", port) ? port : -1;
  if (port_ < 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  constexpr int mostAtTheDoor = 1000;
  listen(listening, mostAtTheDoor);
  http_->thread = std::thread([&server] { server.listen_after_bind(); });
}
Listener::~Listener() {
  // stop() only works when the thread is already listening.
  while (!http_->server.is_running()) std::this_thread::yield();
  http_->server.stop();
  http_->thread.join();
}
void Listener::StepAside() { Connections::EndTurn(); }
