#include "servers/servers.h"

#include <gtest/gtest.h>
#include <httplib.h>

namespace {
using namespace std::string_literals;

// Speaks to the game server as the client does, with bytes written by hand.
struct Talk {
  explicit Talk(Servers& servers) : web(servers.AddressOf(Host::Game)) {
    auto reply = web.Get("/checkLogin?uid=10001&usercode=x&serverId=1");
    said = reply->body;
    cookie = reply->get_header_value("Set-Cookie");
    cookie = cookie.substr(0, cookie.find(';'));
  }
  std::string Post(const std::string& bytes) {
    auto reply = web.Post("/hr?uid=10001", {{"Cookie", cookie}}, bytes, "application/x-www-form-urlencoded");
    return reply ? reply->body : "no answer";
  }
  httplib::Client web;
  std::string said, cookie;
};

TEST(GameServer, TellsTheTime) {
  Servers servers({.plain = true, .zoneMinutes = -210});
  servers.SetTime(1'700'000'000'000);  // 22:13:20 in Greenwich
  Talk talk(servers);
  EXPECT_EQ(talk.said, "0&&&0&4711&0&0");

  // The request for the time with serial 9, while 5 isn't confirmed either: as it is sent first, and again.
  auto ask = "\0\x09\0\0\x12\x67\0\0\0\x08\x34\x59\0\0"s;
  auto first = ask + "\0\x0c\x32\xc8\0\0\0\x02\0\x05\0\x09\0\0"s;
  auto again = ask + "\0\x0e\x32\xc8\0\0\0\x02\0\x05\0\x09\0\x02\0\x02"s;
  auto answer = "\0\x09\x02"                                // two messages for serial 9:
                "\0\0\0\x26\x34\x5a\0\0\x03\xe8"            // the time,
                "\0\0\x01\x8b\xcf\xe5\x68\0"                //
                "\0\0\0\0\x02\x34\x93\x40"                  // 10:16:40 hours to the refresh,
                "\0\0\0\x06-03:30\0\0"                      // in the server's zone;
                "\0\0\0\x12\x32\xc9\0\0\x03\xe8\0\0\0\x01\0\x09\0\0"s;  // and that serial 9 has come
  EXPECT_EQ(talk.Post(first), answer);
  servers.SetTime(1'700'000'060'000);
  EXPECT_EQ(talk.Post(again), answer) << "what is done isn't done again";
  EXPECT_NE(talk.Post(first), answer);
}
}  // namespace
