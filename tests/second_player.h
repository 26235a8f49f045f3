/*
 * Adds a player to the running realm and sends his requests to the game server over HTTP. The
 * constructor creates him on the servers' side and then asks for his role. A request is written,
 * compressed and encoded with its serial and posted; the test's game runs on until the reply has
 * come, so requests go out one after another.
 */
#pragma once
#include "engine/web.h"
#include "player/role_messages.h"
#include "servers/accounts.h"
#include "tests/playing.h"
#include "tests/servers/post.h"

// Another player on the servers of a test's game. He has no screens and no client, only requests:
//   SecondPlayer leader(*this);
//   leader.Ask(ClubCGMessage::CG_Accept_Apply, player, club);
class SecondPlayer {
 public:
  explicit SecondPlayer(Playing& game) : game_(game) {
    game.servers.As(game.player, [this] {
      auto& added = Realm::Running().AddPlayer();
      // Cookie() is made from id, so id has to be set before the admission is filled in.
      id = added.id;
      added.Get<Admission>() = {.account = 1'000'000 + id, .server = 3, .cookie = Cookie()};
    });
    Ask(RoleCGMessage::CG_Loading_Role);
  }
  template <int16_t request, class... Fields>
  void Ask(const CGMessage::Request<request, Fields...>&, const std::type_identity_t<Fields>&... fields) {
    BytesWriter body;
    (body.Write(fields), ...);
    body.Write(Extension());
    ++serial_;
    bool isDone = false;
    auto sealed = DataHelper().Encode(DataHelper::compress(Post(id, serial_, request, body.Bytes())), serial_);
    Web::Send({.url = game_.servers.AddressOf(Host::Game) + "/hr", .headers = {{"Cookie", Cookie()}}, .body = sealed},
              [&](const Web::Reply& reply) {
                EXPECT_EQ(reply.error, "");
                isDone = true;
              });
    while (!isDone) game_.Run(0.1);
  }
  int32_t id = 0;

 private:
  std::string Cookie() const { return "SESSION=second" + std::to_string(id); }
  Playing& game_;
  int16_t serial_ = 0;
};
