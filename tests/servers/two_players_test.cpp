// Two players at one thing: what one of them does, the other hears with the next answer.
#include <gtest/gtest.h>

#include "player/role_records.h"
#include "servers/accounts.h"
#include "tests/servers/post.h"
#include "world/mines/mining_map.h"

namespace {
struct TwoPlayers : testing::Test {
  Realm realm = (Table::LoadAll("sample/tables"), Realm("sample", "", 1));
  Player &first = realm.AddPlayer(), &second = realm.AddPlayer();
  int64_t now = 1'700'000'000'000;
  int16_t serial = 0;

  void SetUp() override {
    realm.clock = [this] { return now; };
    for (auto* player : {&first, &second})  // somebody plays them and listens
      realm.Run("account", player, [] { Me().Get<Admission>() = {.account = Me().id, .server = 3, .cookie = "here"}; });
  }
  template <class... Fields>
  std::string Ask(Player& player, int id, const Fields&... fields) {
    BytesWriter body;
    (body.Write(fields), ...);
    body.Write(Extension());
    now += 1000;
    return realm.Answer(player, Post(player, ++serial, id, body.Bytes())).body;
  }
  std::string Hear(Player& player) {  // with an answer to something else
    constexpr int mails = 10900;
    return Ask(player, mails);
  }
  std::string AtMine(Player& player, MineralDataCenter::RequestType what, int32_t mine, const std::string& words = "") {
    return Ask(player, 17000, int32_t{1}, mine, words, int32_t{what});
  }
};

TEST_F(TwoPlayers, WhoHoldsAMineHearsWhoWantsASeatAndWhoIsLetIn) {
  using namespace MineralDataCenter;
  constexpr int32_t free = 103;
  const std::string words = "May I dig at your side?";
  AtMine(first, RT_Refresh, 0);
  AtMine(second, RT_Refresh, 0);
  AtMine(first, RT_Seize, free, "0");
  AtMine(second, RT_Request, free, words);
  EXPECT_NE(Hear(first).find(words), std::string::npos);

  realm.Run("name", &first, [] { Me().Get<RoleInfoBean>().name = "The holder"; });
  Hear(second);
  AtMine(first, RT_Accept, 0, std::to_string(second.id));
  EXPECT_NE(Hear(second).find("The holder"), std::string::npos) << "the mine where he has a seat now";
}
}  // namespace
