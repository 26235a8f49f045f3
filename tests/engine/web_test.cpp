#include "engine/web.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include "engine/frame.h"

namespace {
struct WebTest : testing::Test {
  void SetUp() override {
    server.Post("/echo", [](auto& request, auto& response) {
      response.set_header("X-Cookie", request.get_header_value("Cookie"));
      response.set_content(request.body + "!", "application/octet-stream");
    });
    server.Get("/moved", [](auto&, auto& response) { response.set_redirect("/text"); });
    server.Get("/text", [](auto&, auto& response) { response.set_content("text", "text/plain"); });
    server.Get("/file", [](auto&, auto& response) { response.set_redirect("file:///etc/hostname"); });
    server.Get("/slow", [](auto&, auto&) { std::this_thread::sleep_for(std::chrono::milliseconds(500)); });
    address = "http://127.0.0.1:" + Start(server);
  }
  void TearDown() override {
    for (auto& [running, thread] : threads) {
      running->stop();
      thread.join();
    }
  }
  std::string Start(httplib::Server& one) {
    one.set_keep_alive_max_count(1);  // else it waits for further requests when it stops
    int port = one.bind_to_any_port("127.0.0.1");
    threads.emplace_back(&one, std::thread([&one] { one.listen_after_bind(); }));
    while (!one.is_running()) std::this_thread::yield();
    return std::to_string(port);
  }
  Web::Reply Ask(Web::Request request) {
    if (request.url.starts_with('/')) request.url = address + request.url;
    Web::Reply got;
    int times = 0;
    Web::Send(std::move(request), [&](auto& reply) {
      got = reply;
      ++times;
    });
    while (Web::OnTheWay() > 0) Web::Wait(1);
    EXPECT_EQ(times, 0);  // not before a frame begins
    Frame::Step(0.1);
    Frame::Step(0.1);
    EXPECT_EQ(times, 1);
    return got;
  }
  httplib::Server server;
  std::unique_ptr<httplib::Server> secure;
  std::vector<std::pair<httplib::Server*, std::thread>> threads;
  std::string address;
};

TEST_F(WebTest, AsksAndIsAnswered) {
  using namespace std::string_literals;
  auto reply = Ask({.url = "/echo", .headers = {{"Cookie", "a=1"}}, .body = "\0\xFF"s});
  EXPECT_EQ(reply.error, "");
  EXPECT_EQ(reply.body, "\0\xFF!"s);
  ASSERT_TRUE(reply.Find("x-cookie"));
  EXPECT_EQ(*reply.Find("x-cookie"), "a=1");
  EXPECT_EQ(Ask({.url = "/moved"}).body, "text");
}

TEST_F(WebTest, FailuresAreErrors) {
  EXPECT_EQ(Ask({.url = "/nothing"}).status, 404);
  Web::Request bad[] = {{.url = "/nothing"},
                        {.url = "/slow", .seconds = 0.05},
                        {.url = "/text", .longestReply = 3},
                        {.url = "/file"},
                        {.url = "file:///etc/hostname"},
                        {.url = "http://127.0.0.1:1/"},
                        {.url = ""},
                        {.url = "http://:"}};
  for (auto& request : bad) {
    auto reply = Ask(request);
    EXPECT_NE(reply.error, "") << request.url;
    EXPECT_NE(reply.body, "text");
  }
}

TEST_F(WebTest, RefusesAServerForWhichNobodyVouches) {
  std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
  std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
  X509_set_pubkey(certificate.get(), key.get());
  X509_sign(certificate.get(), key.get(), EVP_sha256());
  secure = std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
  static int asked = 0;
  secure->Get("/text", [](auto&, auto&) { ++asked; });
  EXPECT_NE(Ask({.url = "https://127.0.0.1:" + Start(*secure) + "/text"}).error, "");
  EXPECT_EQ(asked, 0);
}

TEST(Web, LogsNoSecrets) {
  EXPECT_EQ(Web::ForLog("https://anna:secret@host:1/login?password=x#y"), "https://host:1/login");
  EXPECT_EQ(Web::ForLog("http://host/a@b"), "http://host/a@b");
}
}  // namespace
