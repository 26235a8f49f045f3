#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

struct WebRequest {
  std::string page;  // the path without leading slashes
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
  std::string cookie;   // the client sends it with all further requests
  bool broken = false;  // the connection ends in the middle of the body
  std::string name;     // the name by which tests refer to the reply; empty: the page
  // Converts the body into the form that is sent.
  std::function<std::string(const std::string& body)> seal;
};

// Answers web requests at a port of this machine, one at a time in the order of their arrival.
class Listener {
 public:
  // Port 0 means any free port. Throws if the port is used.
  Listener(int port, std::function<WebReply(const WebRequest&)> answer);
  ~Listener();  // waits until the present answer is finished
  int Port() const { return port_; }

  // Called when the present answer will take long, so that the next requests don't wait for it.
  static void StepAside();

 private:
  struct Http;
  std::unique_ptr<Http> http_;
  int port_;
};
