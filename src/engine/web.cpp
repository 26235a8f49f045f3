/*
 * Carries out HTTP exchanges with libcurl. Send prepares one, starts it on the shared multi handle
 * and stores it under a number; Work drives the transfers and moves finished ones to `ended`;
 * HandOver, registered with Frame::AtBegin, then calls their callbacks. Fetch shares the
 * preparation and the ending but blocks its caller on a handle of its own. The shared state has no
 * lock, so whatever uses it must stay on one thread.
 */
#include "engine/web.h"

#include <curl/curl.h>

#include <cctype>
#include <cmath>
#include <map>
#include <utility>

#include "engine/frame.h"
#include "engine/log.h"

namespace {
// curl keeps pointers to this object, its header list and the request's body, so it must stay at
// one address until the transfer is over.
struct Exchange {
  Web::Request request;
  std::function<void(const Web::Reply&)> done;
  Web::Reply reply;
  curl_slist* headers = nullptr;
  CURL* easy = curl_easy_init();

  ~Exchange() {
    curl_slist_free_all(headers);
    curl_easy_cleanup(easy);
  }
};
struct Line {
  CURLM* multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
  std::map<int64_t, std::unique_ptr<Exchange>> under, ended;  // by number, in the order of sending
  int64_t next = 1;
};
Line& State() {
  static auto* line = new Line;  // never destroyed, because code may still wait for replies at the program's end
  return *line;
}

size_t TakeBody(char* bytes, size_t, size_t count, void* to) {
  auto& exchange = *static_cast<Exchange*>(to);
  // Returning a count other than the one received makes curl stop with CURLE_WRITE_ERROR, which
  // Finish reports as too long a reply.
  if (exchange.reply.body.size() + count > exchange.request.longestReply) return 0;  // ends the transfer
  exchange.reply.body.append(bytes, count);
  return count;
}
size_t TakeHeader(char* bytes, size_t, size_t count, void* to) {
  auto& headers = static_cast<Exchange*>(to)->reply.headers;
  std::string_view line(bytes, count);
  while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
  if (line.starts_with("HTTP/")) headers.clear();  // the headers before this line belong to a redirection
  if (auto colon = line.find(':'); colon != line.npos) {
    auto value = line.substr(colon + 1);
    value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
    headers.push_back({std::string(line.substr(0, colon)), std::string(value)});
  }
  return count;
}

void Prepare(Exchange& exchange) {
  auto* easy = exchange.easy;
  auto& request = exchange.request;
  curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(request.seconds * 1000));
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &TakeBody);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, &exchange);
  curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &TakeHeader);
  curl_easy_setopt(easy, CURLOPT_HEADERDATA, &exchange);
  if (request.silence > 0) {
    constexpr long nextToNothing = 500;  // bytes a second
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, nextToNothing);
    // Rounded up because curl takes whole seconds here and 0 would switch this limit off: 0.4
    // becomes 1.
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, static_cast<long>(std::ceil(request.silence)));
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, static_cast<long>(std::ceil(request.silence)));
  }
  for (auto& [name, value] : request.headers)
    exchange.headers = curl_slist_append(exchange.headers, (name + ": " + value).c_str());
  if (request.body) {
    // The size is given because the body may contain zero bytes. curl doesn't copy the body.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body->data());
    if (std::ranges::count(request.headers, "Content-Type", &Web::Header::name) == 0)
      exchange.headers = curl_slist_append(exchange.headers, "Content-Type: application/octet-stream");
    exchange.headers = curl_slist_append(exchange.headers, "Expect:");  // send the body at once
  } else {
    // Only requests without a body follow redirections; for the others a 302 ends in Finish as an
    // error.
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
  }
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, exchange.headers);
}
// The status stays 0 if no answer came. One of 300 or above counts as an error, but the body and
// headers received stay in the reply.
void Finish(Exchange& exchange, CURLcode result) {
  auto& reply = exchange.reply;
  long status = 0;
  curl_easy_getinfo(exchange.easy, CURLINFO_RESPONSE_CODE, &status);
  reply.status = static_cast<int>(status);
  // The limit for the whole transfer ends with this result too, not just the ones for silence.
  reply.isSilent = result == CURLE_OPERATION_TIMEDOUT;
  if (result == CURLE_WRITE_ERROR)
    reply.error = "the reply is too long";
  else if (result != CURLE_OK)
    reply.error = curl_easy_strerror(result);
  else if (status >= 300)
    reply.error = Str("status ", status);
}

// Lets all transfers go on, and moves those that are over to `ended`.
void Work() {
  auto& line = State();
  int running = 0, left = 0;
  curl_multi_perform(line.multi, &running);
  while (auto* message = curl_multi_info_read(line.multi, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    // Copied first, because the message is no longer valid once its handle is removed.
    auto* easy = message->easy_handle;
    auto result = message->data.result;
    void* number = nullptr;
    curl_easy_getinfo(easy, CURLINFO_PRIVATE, &number);
    curl_multi_remove_handle(line.multi, easy);
    auto exchange = line.under.extract(reinterpret_cast<int64_t>(number));
    Finish(*exchange.mapped(), result);
    line.ended.insert(std::move(exchange));
  }
}

void HandOver() {
  Work();
  // The list is taken out first: a callback may call Send, whose Work can add to `ended` during
  // the loop. Such replies wait for the next HandOver.
  for (auto& [number, exchange] : std::exchange(State().ended, {}))
    Guard("web reply", [&] {
      if (exchange->done) exchange->done(exchange->reply);
    });
}
const bool entered = (Frame::AtBegin(&HandOver), true);
}  // namespace

namespace Web {
const std::string* Reply::Find(std::string_view header) const {
  // HTTP header names ignore case. The parameters are unsigned because tolower isn't defined for
  // most negative values.
  auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
  auto at = std::find_if(headers.begin(), headers.end(), [&](auto& one) {
    return std::equal(one.name.begin(), one.name.end(), header.begin(), header.end(), same);
  });
  return at == headers.end() ? nullptr : &at->value;
}

void Send(Request request, std::function<void(const Reply&)> done) {
  auto& line = State();
  auto exchange = std::make_unique<Exchange>();
  exchange->request = std::move(request);
  exchange->done = std::move(done);
  int64_t number = line.next++;
  Prepare(*exchange);
  curl_easy_setopt(exchange->easy, CURLOPT_PRIVATE, reinterpret_cast<void*>(number));
  curl_multi_add_handle(line.multi, exchange->easy);
  // Must be stored before Work, which looks up a finished transfer by its number. Even one that
  // ends at once only gets to `ended`, so Send itself never calls `done`.
  line.under[number] = std::move(exchange);
  Work();
}

Reply Fetch(Request request, std::stop_token stop) {
  Exchange exchange;
  exchange.request = std::move(request);
  Prepare(exchange);
  // Without this curl doesn't call the progress function, whose nonzero result ends the transfer.
  curl_easy_setopt(exchange.easy, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(exchange.easy, CURLOPT_XFERINFODATA, &stop);
  curl_easy_setopt(
      exchange.easy, CURLOPT_XFERINFOFUNCTION, +[](void* stop, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int {
        return static_cast<std::stop_token*>(stop)->stop_requested();
      });
  Finish(exchange, curl_easy_perform(exchange.easy));
  return std::move(exchange.reply);
}

int OnTheWay() { return static_cast<int>(State().under.size()); }
void Wait(double seconds) {
  if (OnTheWay() == 0) return;
  // Returns early when a transfer has something to do. Work then only collects what is over; the
  // callbacks wait for HandOver.
  curl_multi_poll(State().multi, nullptr, 0, static_cast<int>(seconds * 1000), nullptr);
  Work();
}

std::string ForLog(std::string_view url) {
  std::string text(url.substr(0, url.find_first_of("?#")));
  size_t host = text.find("://");
  host = host == text.npos ? 0 : host + 3;
  // Looks for the last @ before the path, so that a name and password are cut out even if they
  // contain one, while an @ in the path stays.
  auto name = text.substr(0, text.find('/', host)).rfind('@');
  if (name != text.npos && name >= host) text.erase(host, name + 1 - host);
  return text;
}
}  // namespace Web
