#include "servers/listener.h"

#include <httplib.h>

#include <thread>

namespace {
// Works off the connections with one thread; a task that steps aside leaves the rest to a new one.
class OneAtATime : public httplib::TaskQueue {
 public:
  OneAtATime() { Start(); }
  void enqueue(std::function<void()> task) override {
    std::lock_guard lock(mutex_);
    tasks_.push_back(std::move(task));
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
  void Start() {
    std::lock_guard lock(mutex_);
    threads_.emplace_back([this, number = ++present_] { Work(number); });
    changed_.notify_all();
  }
  static thread_local OneAtATime* mine;

 private:
  void Work(int number) {
    mine = this;
    for (;;) {
      std::unique_lock lock(mutex_);
      changed_.wait(lock, [&] { return ended_ || number != present_ || !tasks_.empty(); });
      if (number != present_ || tasks_.empty()) return;
      auto task = std::move(tasks_.front());
      tasks_.pop_front();
      lock.unlock();
      task();
    }
  }
  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<std::function<void()>> tasks_;
  std::list<std::thread> threads_;
  int present_ = 0;
  bool ended_ = false;
};
thread_local OneAtATime* OneAtATime::mine;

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
  server.new_task_queue = [] { return new OneAtATime; };
  server.set_keep_alive_max_count(1);
  server.set_keep_alive_timeout(3);  // a connection on which nothing comes holds up the others
  server.set_tcp_nodelay(true);
  server.set_socket_options([](socket_t socket) {  // a port that another program listens on is taken
    int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  auto respond = [answer = std::move(answer)](const httplib::Request& from, std::string body, httplib::Response& to) {
    auto page = from.path.substr(std::min(from.path.find_first_not_of('/'), from.path.size()));
    WebRequest request{page, {from.params.begin(), from.params.end()}, from.get_header_value("Cookie"), std::move(body)};
    Send(answer(request), to);
  };
  server.Get(".*", [respond](auto& from, auto& to) { respond(from, "", to); });
  // Read by hand: a body that is called a form would be parsed, and refused when it is long.
  server.Post(".*", [respond](auto& from, auto& to, const httplib::ContentReader& read) {
    std::string body;
    read([&](const char* bytes, size_t count) { return body.append(bytes, count), true; });
    auto request = from;
    if (from.get_header_value("Content-Type") == "application/x-www-form-urlencoded")
      httplib::detail::parse_query_text(body, request.params);
    respond(request, std::move(body), to);
  });
  port_ = port == 0 ? server.bind_to_any_port("127.0.0.1") : server.bind_to_port("127.0.0.1", port) ? port : -1;
  if (port_ < 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  http_->thread = std::thread([&server] { server.listen_after_bind(); });
}
Listener::~Listener() {
  // stop() does nothing before the thread listens.
  while (!http_->server.is_running()) std::this_thread::yield();
  http_->server.stop();
  http_->thread.join();
}
void Listener::StepAside() { OneAtATime::mine->Start(); }
