#pragma once
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

// Web requests, http and https only, which run beside the game. `done` gets the reply at the start of a later frame. Several
// replies come in the order in which their requests were sent.
namespace Web {
struct Header {
  std::string name, value;
};
struct Request {
  std::string url;
  std::vector<Header> headers;
  std::optional<std::string> body;  // with a body, even an empty one, the request is a POST
  double seconds = 60;              // the machine's own time after which the request fails
  double silence = 0;               // the request also fails when nothing has arrived for this time; 0: it doesn't
  size_t longestReply = 64 * 1024 * 1024;
};
struct Reply {
  std::string error;      // empty: the request succeeded; a status like 404 is an error, too
  int status = 0;         // 0: there was no reply
  bool isSilent = false;  // the time ran out
  std::string body;
  std::vector<Header> headers;
  const std::string* Find(std::string_view header) const;  // upper and lower case are the same; null: there is no such header
};
void Send(Request request, std::function<void(const Reply&)> done);

// Requests that wait for their reply. A game that runs faster than the machine's time stops its clock while there are any:
//   while (Web::OnTheWay() > 0) Web::Wait(0.01);
int OnTheWay();
void Wait(double seconds);  // waits until something happens, but not longer than this

// For threads that work beside the game's. Returns with the reply, or soon after `stop` was requested.
Reply Fetch(Request request, std::stop_token stop);

// The address without its query and user name, which can contain passwords. For texts in the log.
std::string ForLog(std::string_view url);
}  // namespace Web
