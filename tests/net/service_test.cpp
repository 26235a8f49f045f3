#include "net/service.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <condition_variable>
#include <random>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/web.h"
#include "host/network.h"
#include "net/system_module.h"

using namespace std::string_literals;

namespace {
// The far end of the line: takes requests apart, and answers as a test wants it.
class FarEnd {
 public:
  struct Request {
    int16_t serial, id;
    int32_t uid;
    std::string fields;
    std::vector<int16_t> unconfirmed;
    int16_t times = 1;
    std::string cookie;
  };
  struct Answer {
    std::string body;
    double after = 0;     // seconds of the game's time
    bool broken = false;  // the connection ends in the middle
  };

  FarEnd() {
    server_.new_task_queue = [] { return new httplib::ThreadPool(100); };  // answers that are held back keep theirs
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
    Pass(1e9);
    server_.stop();
    thread_.join();
  }
  std::string Address(const std::string& page) const { return "http://127.0.0.1:" + std::to_string(port_) + page; }

  // The game's time goes on; answers that were held back until now leave.
  void Pass(double seconds) {
    std::unique_lock lock(mutex_);
    now_ += seconds;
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

  // Called for one request at a time; by default each is answered with success.
  std::function<Answer(const Request&)> answer = [this](auto& request) { return Answer{Pack(request.serial, Block(request.serial))}; };

  // A reply to a request, by hand: its serial, how many messages, and each with its length, id and body.
  static std::string Block(int16_t serial, int16_t id = 13407, const std::string& body = "\0\0\x03\xE8\0\0"s) {
    BytesWriter writer;
    writer.writeShort(serial);
    writer.writeByte(1);
    writer.writeInt(static_cast<int32_t>(6 + body.size()));
    writer.writeShort(id);
    writer.writeBytes(body);
    return writer.Bytes();
  }
  std::string Pack(int16_t serial, const std::string& blocks) const { return helper_.Encode(DataHelper::compress(blocks), serial); }

 private:
  void Handle(const httplib::Request& from, httplib::Response& to) {
    std::unique_lock lock(mutex_);
    auto body = DataHelper::uncompress(helper_.Decode(from.body)).value();
    MsgReader reader(body);
    Request request{.serial = reader.readShort()};
    request.uid = reader.readInt();
    auto length = reader.readInt();
    request.id = reader.readShort();
    request.fields = reader.readBytes(static_cast<size_t>(length) - 6);
    reader.readShort();
    EXPECT_EQ(reader.readShort(), 13000);
    request.unconfirmed = reader.Read<std::vector<int16_t>>();
    auto extension = reader.Read<Extension>();
    if (extension.optionalSize == 2) request.times = MsgReader(extension.optionalData).readShort();
    EXPECT_EQ(reader.Left(), 0u);
    request.cookie = from.get_header_value("Cookie");
    seen_.push_back(request);

    auto answered = answer(request);
    if (answered.after > 0) {
      double until = now_ + answered.after;
      held_.push_back(until);
      released_.wait(lock, [&] { return until <= now_; });
    }
    if (answered.broken) to.set_content_provider(100, "application/octet-stream", [](size_t, size_t, auto&) { return false; });
    else to.set_content(answered.body, "application/octet-stream");
  }

  httplib::Server server_;
  std::thread thread_;
  int port_;
  DataHelper helper_;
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
  static void CG_Ask(int64_t token, bool needWait) { Send(31900, needWait, token); }
};
struct GC_Ask_Msg {
  int32_t feedback = 0;
  int64_t token = 0;
  Extension extension;
};
std::vector<int64_t> answers;
void GC_Ask(const GC_Ask_Msg& msg) { answers.push_back(msg.token); }
MESSAGES(SomeGCMessage);
void SomeGCMessage::CollectObservers() { On(31901, GC_Ask); }

struct ServiceTest : testing::Test {
  void SetUp() override {
    NetService::screens = {.showFlower = [](bool show) { flower = show; },
                           .isReconnectOpen = [] { return dialogOpen; },
                           .openReconnect = [] { dialogOpen = true, ++dialogs; }};
    dialogOpen = flower = false, dialogs = 0;
    answers.clear();
    NetService::uniqueId = 7;
    NetService::SetUrl(far.Address("/hr"));
  }
  void TearDown() override {
    NetService::ClearAllData();
    NetService::screens = {};
  }
  void Run(double seconds, double step = 0.5) {
    for (double until = Clock::RealTime() + seconds; Clock::RealTime() < until - 0.001;) {
      while (Web::OnTheWay() > far.Held()) Web::Wait(0.001);
      Frame::Step(step);
      far.Pass(step);
    }
  }
  FarEnd far;
};

std::string TokenBody(std::string_view fields) { return "\0\0\x03\xE8"s + std::string(fields); }  // success, the token, the trailer

TEST_F(ServiceTest, ARequestIsAnsweredAndItsWriterServesAgain) {
  far.answer = [&](auto& request) { return FarEnd::Answer{far.Pack(request.serial, FarEnd::Block(request.serial, 31901, TokenBody(request.fields)))}; };
  SomeCGMessage::CG_Ask(42, true);
  EXPECT_TRUE(flower);
  Run(1);
  EXPECT_EQ(answers, std::vector<int64_t>{42});
  EXPECT_FALSE(flower);
  auto seen = far.Seen();
  ASSERT_EQ(seen.size(), 1u);
  EXPECT_EQ(seen[0].id, 31900);
  EXPECT_EQ(seen[0].uid, 7);
  EXPECT_EQ(seen[0].fields, "\0\0\0\0\0\0\0\x2A\0\0"s);
  EXPECT_EQ(seen[0].unconfirmed, std::vector{seen[0].serial});  // until the server confirms it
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
  EXPECT_NEAR(sendings[1].first, 5.5, 1);
  EXPECT_NEAR(sendings[2].first, 16, 1);
  EXPECT_EQ(sendings[2].second, 3);
  EXPECT_NEAR(Clock::RealTime() - start, 31.5, 1);
  EXPECT_EQ(dialogs, 1);

  // The dialog's button sends it again, once.
  NetService::ResendExceptionPackage();
  dialogOpen = false;
  Run(30);
  EXPECT_EQ(far.Seen().size(), 1u);
  EXPECT_EQ(dialogs, 2);
}
}  // namespace
