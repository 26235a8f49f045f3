#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

struct WebRequest {
  std::string page;  // the path without the slashes it begins with
  std::map<std::string, std::string> query;
  std::string cookie, body;
  std::string operator[](const std::string& name) const {
    auto found = query.find(name);
    return found == query.end() ? "" : found->second;
  }
};
struct WebReply {
  std::string body;
  int status = 200;
  std::string cookie;   // the client sends it with all that follows
  bool broken = false;  // the connection ends in the middle of the body
  std::string name;     // what tests call it, else the page
  // Makes of the body what travels.
  std::function<std::string(const std::string& body)> seal;
};

// Answers web requests on a port of this machine, one at a time and in the order in which they come.
class Listener {
 public:
  // Port 0: any free one. Throws when the port is taken.
  Listener(int port, std::function<WebReply(const WebRequest&)> answer);
  ~Listener();  // waits for the answer that is being made
  int Port() const { return port_; }

  // The answer that is being made will take a while: the next ones don't wait for it.
  static void StepAside();

 private:
  struct Http;
  std::unique_ptr<Http> http_;
  int port_;
};
