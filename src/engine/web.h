#pragma once
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

// Web requests beside the frames, http and https only. A reply is handed over at the start of a later frame; of those that came
// since the last one, the earliest sent goes first.
namespace Web {
struct Header {
  std::string name, value;
};
struct Request {
  std::string url;
  std::vector<Header> headers;
  std::optional<std::string> body;  // with one, also an empty one, it is a POST
  double seconds = 60;              // of the machine's own time; then it has failed
  double silence = 0;               // it also has when nothing came for so long; 0: however long
  size_t longestReply = 64 * 1024 * 1024;
};
struct Reply {
  std::string error;      // empty when it succeeded; an answer like 404 is an error too
  int status = 0;         // 0: there was no answer
  bool isSilent = false;  // the time ran out
  std::string body;
  std::vector<Header> headers;
  const std::string* Find(std::string_view header) const;  // in whatever case; null when there is none
};
void Send(Request request, std::function<void(const Reply&)> done);

// Requests that wait for their reply. A game that runs faster than the machine's time stops its clock while there are any:
//   while (Web::OnTheWay() > 0) Web::Wait(0.01);
int OnTheWay();
void Wait(double seconds);  // at most, until something happens

// For threads that work beside the game's: returns with the reply, or soon after it was told to stop.
Reply Fetch(Request request, std::stop_token stop);

// An address as a log may show it: queries and names in addresses hold passwords.
std::string ForLog(std::string_view url);
}  // namespace Web
