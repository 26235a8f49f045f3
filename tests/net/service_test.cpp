/*
 * Tests NetService from a request call down to the bytes on the wire, against an HTTP server in
 * the same process. A test asks through SomeCGMessage, FarEnd takes the request apart on a server
 * thread and answers as the test has told it, and the reply comes back through message handlers
 * into globals that the test reads. Run moves the game's time in steps, for the client and for the
 * answers held back alike. NetService keeps static state, so the fixture clears it around each
 * test and then has to give it the address again.
 */
#include "net/service.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <condition_variable>
#include <random>
#include <set>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/log.h"
#include "engine/web.h"
#include "host/network.h"
#include "net/system_module.h"
#include "tests/errors.h"
#include "tests/instead.h"

using namespace std::string_literals;

namespace {
// The number 1000 in four bytes, highest first. The s suffix keeps the zero bytes, at which a
// plain C string would end.
const std::string success = "\0\0\x03\xE8"s;

// The far end of the line: takes requests apart, and answers as a test wants it.
class FarEnd {
 public:
  struct Request {
    int16_t serial, id;
    std::string fields;
    int16_t times = 1;
    std::string cookie, body;
    bool byBuiltInKeys;
  };
  struct Answer {
    std::string body;
    double after = 0;     // seconds of the game's time
    bool broken = false;  // the connection ends in the middle
  };

  FarEnd() {
    server_.new_task_queue = [] { return new httplib::ThreadPool(100); };  // answers that are held back keep theirs
    // A worker stays with its connection, so one request per connection keeps idle connections
    // from holding workers.
    server_.set_keep_alive_max_count(1);
    server_.Post("/hr", [this](auto& request, auto& response) { Handle(request, response); });
    server_.Get("/login", [](auto&, auto& response) {
      response.set_header("set-cookie", "SESSION=abc; Path=/");
      response.set_content("0&welcome", "text/plain");
    });
    port_ = server_.bind_to_any_port("127.0.0.1");
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();
  }
  ~FarEnd() {
    // Handlers may still sleep on released_, and the server's thread ends only after them, so
    // every answer is let go before the join.
    Pass(1e9);
    server_.stop();
    thread_.join();
  }
  std::string Address(const std::string& page) const { return "http://127.0.0.1:" + std::to_string(port_) + page; }

  // The game's time goes on; answers that were held back until now leave.
  void Pass(double seconds) {
    std::unique_lock lock(mutex_);
    now_ += seconds;
    // Drops an entry under the same condition that wakes its handler. Held thus falls at once,
    // before the answer has really left, and Run then waits for that answer.
    std::erase_if(held_, [&](double until) { return until <= now_; });
    released_.notify_all();
  }
  int Held() {
    std::unique_lock lock(mutex_);
    return static_cast<int>(held_.size());
  }
  std::vector<Request> Seen() {
    std::unique_lock lock(mutex_);
    return std::exchange(seen_, {});
  }

  // Called for one request at a time.
  std::function<Answer(const Request&)> answer = [this](auto& request) { return Good(request); };

  // Says that it went well, and to an Ask gives its token back.
  Answer Good(const Request& to, double after = 0) const {
    // The fields of an Ask are its token and its extension, so with 1000 in front they already
    // make a whole 31901.
    auto message = to.id == 31900 ? Message(31901, success + to.fields) : Message(13407, success + "\0\0"s);
    return {Pack(to.serial, Block(to.serial, {message})), after};
  }
  // By hand: the serial of the request, how many messages, and each with its length, id and body.
  static std::string Block(int16_t serial, const std::vector<std::string>& messages) {
    BytesWriter writer;
    writer.writeShort(serial);
    writer.writeByte(static_cast<uint8_t>(messages.size()));
    for (auto& message : messages) writer.writeBytes(message);
    return writer.Bytes();
  }
  static std::string Message(int16_t id, const std::string& body) {
    BytesWriter writer;
    writer.writeInt(static_cast<int32_t>(6 + body.size()));
    writer.writeShort(id);
    writer.writeBytes(body);
    return writer.Bytes();
  }
  std::string Pack(int16_t serial, const std::string& blocks) const {
    return helper.Encode(DataHelper::compress(blocks), serial);
  }
  DataHelper helper;

 private:
  // Runs on a worker thread and under mutex_, except during the wait, which lets other requests
  // and Pass in. The answer function is called with the lock held, so it must not call Pass, Held
  // or Seen, which would lock it again.
  void Handle(const httplib::Request& from, httplib::Response& to) {
    std::unique_lock lock(mutex_);
    auto body = DataHelper::uncompress(helper.Decode(from.body)).value();
    MsgReader reader(body);
    Request request{.serial = reader.readShort()};
    reader.readInt();
    auto length = reader.readInt();
    request.id = reader.readShort();
    // The length counts its own four bytes and the two of the id: 16 announces 10 bytes of fields.
    request.fields = reader.readBytes(static_cast<size_t>(length) - 6);
    // Behind the message comes the list of unconfirmed serials; this int is its short length and
    // its id in one. Its extension is two bytes long in a repeated request and says how often that
    // was sent.
    reader.readInt();
    reader.Read<std::vector<int16_t>>();
    if (reader.readShort() == 2) request.times = reader.readShort();
    request.cookie = from.get_header_value("Cookie");
    request.body = body;
    // The first byte carries 0x80 when the keys that the server handed out were used.
    request.byBuiltInKeys = !(from.body[0] & 0x80);
    seen_.push_back(request);

    auto answered = answer(request);
    if (answered.after > 0) {
      double until = now_ + answered.after;
      held_.push_back(until);
      released_.wait(lock, [&] { return until <= now_; });
    }
    // Promises 100 bytes and delivers none, so for the client the connection ends inside the body.
    if (answered.broken)
      to.set_content_provider(100, "application/octet-stream", [](size_t, size_t, auto&) { return false; });
    else
      to.set_content(answered.body, "application/octet-stream");
  }

  httplib::Server server_;
  std::thread thread_;
  int port_;
  std::mutex mutex_;
  std::condition_variable released_;
  double now_ = 0;
  std::vector<double> held_;
  std::vector<Request> seen_;
};

bool dialogOpen = false, flower = false;
int dialogs = 0;

class SomeCGMessage : CGMessage {
 public:
  // Called with the token and a flag: with false the request waits while two others are under way,
  // with true it leaves at once.
  static constexpr Request<31900, int64_t> CG_Ask{"token"};
};
struct GC_Ask_Msg {
  static constexpr int16_t wireId = 31901;
  int32_t feedback = 0;
  int64_t token = 0;
  Extension extension;
};
using GC_SentHome_Msg = BareReply<31902>;
std::vector<int64_t> answers;
void GC_Ask(const GC_Ask_Msg& msg) { answers.push_back(msg.token); }
MESSAGES(SomeGCMessage);
void SomeGCMessage::CollectObservers() {
  On(GC_Ask);
  On<GC_SentHome_Msg>(NetService::ClearAllData);
}
// Waits as a feature would and writes down how the request ended. The handle is taken by value
// because it is asked again after the wait; the string has to live until then.
Routine Note(Asked asked, std::string* ended) {
  bool isTaken = co_await asked;
  *ended = isTaken ? "taken" : asked.WasRefused() ? "refused" : "lost";
}

struct ServiceTest : testing::Test {
  void SetUp() override {
    dialogOpen = flower = false;
    dialogs = 0;
    answers.clear();
    NetService::ClearAllData();  // serials count from 0
    NetService::uniqueId = 7;
    // Has to follow ClearAllData, which forgets the address too.
    NetService::SetUrl(far.Address("/hr"));
  }
  void TearDown() override { NetService::ClearAllData(); }
  // Before each step this waits, in real time, until no more requests are under way than answers
  // are held back. Replies that are due have then arrived, and results hang on the game's time
  // instead of the machine's speed. The 0.001 keeps rounding from adding a step.
  void Run(double seconds, double step = 0.5) {
    for (double until = Clock::RealTime() + seconds; Clock::RealTime() < until - 0.001;) {
      while (Web::OnTheWay() > far.Held()) Web::Wait(0.001);
      Frame::Step(step);
      far.Pass(step);
    }
  }
  FarEnd far;
  // The service's screens are replaced by functions that only note what it asked for. The dialog
  // never closes by itself; a test has to reset dialogOpen.
  Instead<void, bool> sign{NetService::screens::showFlower, [](bool show) { flower = show; }};
  Instead<bool> isAsked{NetService::screens::isReconnectOpen, [] { return dialogOpen; }};
  Instead<void> asks{NetService::screens::openReconnect, [] {
                       dialogOpen = true;
                       ++dialogs;
                     }};
  Instead<void> lost{NetService::screens::networkLost, [] {}};
};

TEST_F(ServiceTest, ARequestTravelsAndIsAnswered) {
  SomeCGMessage::CG_Ask(42, true);
  EXPECT_TRUE(flower);
  Run(1);
  EXPECT_EQ(answers, std::vector<int64_t>{42});
  EXPECT_FALSE(flower);
  // The server confirms the first: one serial, and that is 0.
  auto confirmation = FarEnd::Message(13001, success +
                                                 "\0\0\0\x01"
                                                 "\0\0"
                                                 "\0\0"s);
  far.answer = [&](auto& request) {
    return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, {confirmation}))};
  };
  SomeCGMessage::CG_Ask(-1, false);
  Run(1);
  SomeCGMessage::CG_Ask(0, false);
  Run(1);

  // By hand: serial, the player's id, length, message id, fields; then length, id and list of what is unconfirmed.
  auto seen = far.Seen();
  ASSERT_EQ(seen.size(), 3u);
  // The first length counts itself: 4 + 2 for the id + 8 of token + 2 of empty extension = 0x10.
  // The second is a short that doesn't: 2 for the id + 4 of count + 2 for one serial + 2 of
  // extension = 0x0A. The serial listed is the request's own, 0.
  EXPECT_EQ(seen[0].body,
            "\0\0"
            "\0\0\0\x07"
            "\0\0\0\x10"
            "\x7C\x9C"
            "\0\0\0\0\0\0\0\x2A"
            "\0\0"
            "\0\x0A"
            "\x32\xC8"
            "\0\0\0\x01"
            "\0\0"
            "\0\0"s);
  // An answer alone confirms nothing: serial 0 is still listed beside 1, so the length grows by
  // two bytes to 0x0C.
  EXPECT_EQ(seen[1].body,
            "\0\x01"
            "\0\0\0\x07"
            "\0\0\0\x10"
            "\x7C\x9C"
            "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"
            "\0\0"
            "\0\x0C"
            "\x32\xC8"
            "\0\0\0\x02"
            "\0\0"
            "\0\x01"
            "\0\0"s);
  // The confirmation came with the second answer, so serial 0 is gone and 1 and 2 are left.
  EXPECT_TRUE(
      seen[2].body.ends_with("\0\x0C"
                             "\x32\xC8"
                             "\0\0\0\x02"
                             "\0\x01"
                             "\0\x02"
                             "\0\0"s));
}

TEST_F(ServiceTest, WithoutAnswerItIsSentThreeTimes) {
  far.answer = [](auto&) { return FarEnd::Answer{.after = 1000}; };
  SomeCGMessage::CG_Ask(1, false);
  std::vector<std::pair<double, int>> sendings;
  double start = Clock::RealTime();
  while (!dialogOpen && Clock::RealTime() < start + 100) {
    Run(0.5);
    for (auto& request : far.Seen()) sendings.emplace_back(Clock::RealTime() - start, request.times);
  }
  ASSERT_EQ(sendings.size(), 3u);
  // The service waits about 5, then 10, then 15 seconds before it asks the player. The tolerance
  // covers the half-second steps in which the test looks.
  EXPECT_NEAR(sendings[1].first, 5.5, 1);
  EXPECT_NEAR(sendings[2].first, 16, 1);
  EXPECT_EQ(sendings[2].second, 3);
  EXPECT_NEAR(Clock::RealTime() - start, 31.5, 1);
  EXPECT_EQ(dialogs, 1);

  // The dialog waits for the player; its button sends the request again, once.
  Run(50);
  EXPECT_TRUE(far.Seen().empty());
  NetService::ResendExceptionPackage();
  dialogOpen = false;
  Run(30);
  EXPECT_EQ(far.Seen().size(), 1u);
  EXPECT_EQ(dialogs, 2);
}

TEST_F(ServiceTest, BackgroundRequestsWaitForTheirTurn) {
  far.answer = [&](auto& request) { return far.Good(request, 2); };
  for (int64_t token = 0; token < 4; ++token) SomeCGMessage::CG_Ask(token, false);
  SomeCGMessage::CG_Ask(4, true);  // this one doesn't
  Run(1);
  // Two of the four background requests and the one that doesn't wait. The other two leave once
  // answers have come after 2 seconds.
  EXPECT_EQ(far.Seen().size(), 3u);
  Run(4);
  EXPECT_EQ(far.Seen().size(), 2u);
}

TEST_F(ServiceTest, AnswersToTheOldGameAreIgnoredAfterThePlayerHasLeft) {
  far.answer = [&](auto& request) { return far.Good(request, 3); };
  SomeCGMessage::CG_Ask(1, true);
  SomeCGMessage::CG_Ask(1, true);
  SystemCGMessage::CG_Sys_Exit(false);  // has to wait behind them
  NetService::ClearAllData();
  // There is no address at this moment, so this request never goes out: it is neither among the
  // three seen nor answered.
  SomeCGMessage::CG_Ask(2, true);  // to whom?
  NetService::SetUrl(far.Address("/hr"));
  Run(1);
  EXPECT_EQ(far.Seen().size(), 3u);  // the exit has got through
  SomeCGMessage::CG_Ask(3, true);    // with the serial of the first
  Run(6);
  // The answer to the old serial 0 arrives while the new serial 0 is still open; the token shows
  // that the two weren't mixed up.
  EXPECT_EQ(answers, std::vector<int64_t>{3});
}

TEST_F(ServiceTest, OfflineRepliesWait) {
  static int lost = 0;
  NetService::screens::networkLost = [] { ++lost; };
  far.answer = [&](auto& request) { return far.Good(request, 3); };
  SomeCGMessage::CG_Ask(1, true);
  // The reply arrives after 3 seconds but is kept until there is a network again. The player is
  // told once, not in each frame.
  Host::SetInternetReachability(Host::Reachability::None);
  Run(10);
  EXPECT_EQ(lost, 1);
  EXPECT_TRUE(answers.empty());
  Host::SetInternetReachability(Host::Reachability::Carrier);
  Run(3);
  EXPECT_EQ(answers, std::vector<int64_t>{1});

  // Throws away what was sent so far. The line is then silent until a heartbeat goes out some 300
  // seconds later.
  far.Seen();
  Run(299);
  EXPECT_TRUE(far.Seen().empty());
  Run(4);
  auto seen = far.Seen();
  ASSERT_EQ(seen.size(), 1u);
  EXPECT_EQ(seen[0].id, 13401);  // the heartbeat
}

TEST_F(ServiceTest, TheLoginBringsACookieAndKeys) {
  std::string got;
  NetService::StartNewCoroutine(
      far.Address("/login?password=1"), [&](auto* text) { got = text ? *text : "nothing"; }, true);
  Run(1);
  EXPECT_EQ(got, "0&welcome");

  static bool loggedIn = false;
  SystemGCHandler::LoginAuthenSucc = [] { loggedIn = true; };
  // Success, stages, pq, e, d, and 64 bytes of key.
  auto keys = success +
              "\xF0"
              "\0\x01\0\x01"
              "\0\0\x27\x17"
              "\0\0\x5E\x04"
              "\0\x40"s +
              std::string(64, 'k');
  far.answer = [&](auto& request) {
    return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, {FarEnd::Message(13410, keys)}))};
  };
  SystemGCHandler::RequestKey();
  Run(1);
  EXPECT_TRUE(loggedIn);
  // The far end changes its keys only now: the reply that carried them had to be readable with the
  // built-in ones, and the next request already comes in the new ones.
  EXPECT_TRUE(far.helper.Init({0xF0, 65537, 10007, 24068, std::string(64, 'k')}));
  SomeCGMessage::CG_Ask(5, false);
  Run(1);
  auto seen = far.Seen();
  ASSERT_EQ(seen.size(), 2u);
  EXPECT_EQ(seen[0].cookie, "SESSION=abc");
  EXPECT_TRUE(seen[0].byBuiltInKeys);
  EXPECT_FALSE(seen[1].byBuiltInKeys);
  EXPECT_EQ(seen[1].id, 31900);
}

// Whatever else the server says beside the answer.
TEST_F(ServiceTest, ARequestEndsAsItsOwnAnswerSays) {
  ExpectError("31901: the message ends early");
  // This static hook outlives the test, so the old one is put back at the end. True means that the
  // feedback was a failure.
  auto* shown = GCMessage::ShowGCMessageError;
  GCMessage::ShowGCMessageError = [](int32_t feedback) { return feedback != 1000; };
  // The refusal is -2. Ten zero bytes are a token and an empty extension, two are the extension
  // alone.
  const std::string refusal = "\xFF\xFF\xFF\xFE", nothing(10, '\0'), rest(2, '\0');
  const auto good = FarEnd::Message(31901, success + nothing), bad = FarEnd::Message(31901, refusal + nothing);
  const auto otherGood = FarEnd::Message(13407, success + rest), otherBad = FarEnd::Message(13407, refusal + rest);
  // A readable 31901 decides, whatever the other messages say; without one the others do. One too
  // short for its feedback leaves the request lost. In the last case the service is cleared before
  // the good answer is reached.
  struct {
    std::vector<std::string> told;
    std::string ended;
  } const cases[] = {
      {{good, otherBad}, "taken"},
      {{otherGood, bad, otherGood}, "refused"},
      {{otherGood}, "taken"},   // some are only confirmed,
      {{otherBad}, "refused"},  // or refused by the news that they would have brought
      {{FarEnd::Message(31901, "")}, "lost"},
      {{FarEnd::Message(31902, success + rest), good}, "lost"},  // the first sends the player back to the login
  };
  for (auto& [told, ended] : cases) {
    SCOPED_TRACE(ended);
    NetService::SetUrl(far.Address("/hr"));
    far.answer = [&](auto& request) { return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, told))}; };
    std::string noted = "open";
    Note(SomeCGMessage::CG_Ask(0), &noted);
    Run(1);
    EXPECT_EQ(noted, ended);
  }
  GCMessage::ShowGCMessageError = shown;
}
TEST_F(ServiceTest, OpenRequestsAreLostWhenThePlayerLeaves) {
  far.answer = [](auto&) { return FarEnd::Answer{.after = 1000}; };
  std::string sent = "open", queued = "open";
  SomeCGMessage::CG_Ask(0);
  Note(SomeCGMessage::CG_Ask(1), &sent);
  Note(SomeCGMessage::CG_Ask(2, false), &queued);  // has to wait behind them
  Run(1);
  EXPECT_EQ(sent + queued, "openopen");
  NetService::ClearAllData();
  Run(1);
  EXPECT_EQ(sent + queued, "lostlost");
}

// A failure is told to the player instead of the feature; an error in one message costs that message.
TEST_F(ServiceTest, AReplyMayHoldSeveralMessages) {
  ExpectError("31901: the message ends early");
  ExpectError("未找到消息处理方法");
  static std::vector<int32_t> told;
  auto* shown = GCMessage::ShowGCMessageError;
  GCMessage::ShowGCMessageError = [](int32_t feedback) { return feedback != 1000 && (told.push_back(feedback), true); };
  auto token = [](char last) { return "\0\0\0\0\0\0\0"s + last + "\0\0"s; };
  std::vector messages{FarEnd::Message(31901, success + token(1)), FarEnd::Message(31901, "\xFF\xFF\xFF\xFE" + token(2)),
                       FarEnd::Message(31901, ""), FarEnd::Message(1, "nobody reads this"),
                       FarEnd::Message(31901, success + token(3))};
  far.answer = [&](auto& request) { return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, messages))}; };
  SomeCGMessage::CG_Ask(0, true);
  Run(1);
  // The second message is refused, the third ends before its feedback and the fourth has no
  // handler; the fifth is handled all the same.
  EXPECT_EQ(answers, (std::vector<int64_t>{1, 3}));
  EXPECT_EQ(told, std::vector{-2});
  GCMessage::ShowGCMessageError = shown;
}

// A server repeats what it said when an answer was lost, the time too, whatever it was asked.
TEST_F(ServiceTest, AServerTimeThatArrivesLateIsRequestedAgain) {
  auto time = FarEnd::Message(13402, success + std::string(8, '\0') + "\0\0\0\1"s + std::string(4 + 4 + 2, '\0'));
  auto asked = [&](double answeredAfter) {
    // The delay is copied, because this function stays in far.answer after asked has returned.
    far.answer = [&, answeredAfter](auto& request) {
      return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, {time})),
                            request.id == 31900 ? answeredAfter : 7};
    };
    far.Seen();
    SomeCGMessage::CG_Ask(0, true);
    // Both calls together stay below the 300 seconds of the heartbeat, whose 13401 would be
    // counted too.
    Run(100);
    return std::ranges::count(far.Seen(), 13401, &FarEnd::Request::id);
  };
  EXPECT_EQ(asked(1), 0);
  EXPECT_EQ(asked(14), 2) << "once, and once more as its answer takes long; then it is good enough";
}

// A reply that ends behind a serial says nothing about the request.
TEST_F(ServiceTest, AnIncompleteReplyDoesntCompleteItsRequest) {
  ExpectError("异常");
  // The first reply unpacks well, but holds just the two bytes of serial 0 and no count of
  // messages. The request stays open, and its second sending after about 5 seconds gets a whole
  // answer.
  far.answer = [&](auto& request) {
    return request.times > 1 ? far.Good(request) : FarEnd::Answer{far.Pack(request.serial, std::string(2, '\0'))};
  };
  auto request = SomeCGMessage::CG_Ask(8, true);
  Run(1);
  EXPECT_TRUE(request.IsOpen());
  Run(6);
  EXPECT_EQ(answers, std::vector<int64_t>{8});
}

TEST_F(ServiceTest, RepliesCanBeHandledInTheOrderOfTheirRequests) {
  NetService::ANALYSIS_NET_MESSAGE_ORDERLY = true;
  // Only the first answer is late; those to 2 and 3 are there at once but have to wait for it.
  far.answer = [&](auto& request) { return far.Good(request, request.serial == 0 ? 3 : 0); };
  for (int64_t token : {1, 2, 3}) SomeCGMessage::CG_Ask(token, true);
  Run(2);
  EXPECT_TRUE(answers.empty());
  Run(4);
  EXPECT_EQ(answers, (std::vector<int64_t>{1, 2, 3}));
  NetService::ANALYSIS_NET_MESSAGE_ORDERLY = false;
}

// Over a line that loses, breaks, delays, repeats or damages one answer in five, each request ends once: with its answer, or with
// the return to the login that the reconnect dialog ends in.
TEST_F(ServiceTest, EachRequestEndsOnceOverABadLine) {
  constexpr int64_t requests = 10'000;
  far.answer = [&](auto& request) {
    // The same each time, in whatever order the requests arrive.
    std::minstd_rand random(static_cast<unsigned>(MsgReader(request.fields).readLong() * 8 + request.times));
    // Neighbouring seeds give similar first numbers, so a few are skipped. The seed changes with
    // each sending, so a repetition may fare better.
    random.discard(5);
    auto good = far.Good(request).body;
    if (random() % 5 > 0) return FarEnd::Answer{good};
    switch (random() % 6) {
      case 0:
        return FarEnd::Answer{};
      case 1:
        return FarEnd::Answer{.broken = true};
      case 2:
        // Late by 1 to 40 seconds, so often only after the request has been sent again.
        return FarEnd::Answer{good, 1.0 + random() % 40};
      case 3: {
        // A block with a foreign serial, which must not be taken for the request's, then the right
        // one twice, of which only one may count.
        auto block = FarEnd::Block(request.serial, {FarEnd::Message(31901, success + request.fields)});
        auto nobodys = FarEnd::Block(9999, {FarEnd::Message(31901, success + "nobody asked")});
        return FarEnd::Answer{far.Pack(request.serial, nobodys + block + block)};
      }
      case 4:
        return FarEnd::Answer{good.substr(0, random() % good.size())};
      default:
        for (auto& byte : good)
          if (random() % 4 == 0) byte = static_cast<char>(random());
        return FarEnd::Answer{good};
    }
  };
  Log::OfThisThread([](auto, auto) {});  // thousands of errors that are meant
  std::map<int64_t, Asked> open;
  int64_t next = 0, answered = 0, forgotten = 0;
  int presses = 0;
  while (answered + forgotten < requests) {
    for (; next < requests && open.size() < 5; ++next) { open[next] = SomeCGMessage::CG_Ask(next, next % 10 > 0); }
    Run(1, 1);
    for (auto token : std::exchange(answers, {})) {
      ASSERT_TRUE(open[token].WasTaken()) << token;
      answered += open.erase(token) ? 1 : requests;
    }
    if (!std::exchange(dialogOpen, false)) continue;
    // Three presses of four send again. The fourth returns to the login, where the open requests
    // have to end without having been taken.
    if (++presses % 4 > 0) {
      NetService::ResendExceptionPackage();
      continue;
    }
    for (auto& [token, asked] : open) ASSERT_TRUE(asked.IsOpen()) << token;
    NetService::ClearAllData();
    for (auto& [token, asked] : open) ASSERT_FALSE(asked.IsOpen() || asked.WasTaken()) << token;
    forgotten += static_cast<int64_t>(std::exchange(open, {}).size());
    NetService::SetUrl(far.Address("/hr"));
  }
  EXPECT_EQ(answered + forgotten, requests);
  // Keeps the test from passing by forgetting most of the requests.
  EXPECT_GT(answered, requests / 2);
  // Longer than the longest delay of 40 seconds.
  Run(50, 1);  // the last late answers change nothing
  EXPECT_TRUE(answers.empty());
  Log::OfThisThread({});
}
}  // namespace
