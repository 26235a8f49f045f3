// Some players share clubs and mines, and ask for anything at any time: what they may do, and what they mayn't or are too late
// for. MANY=7 plays with another chance, MANY_ROUNDS=500 for longer.
#include <gtest/gtest.h>

#include "club/hall/club_data_center.h"
#include "core/text.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/club/clubs.h"
#include "tests/chosen.h"
#include "tests/servers/post.h"

namespace {
// A letter for each field; Write tells what it stands for.
struct Request {
  int id;
  const char* fields;
};
// What happened while nobody looked has happened after these, and whoever is in no club has joined the newest.
constexpr Request looks[] = {{20014, "C"}, {14600, "nn"}, {17000, "10t1"}, {13902, "0c"}, {21000, "c"}, {22000, ""}};
// The fields must add up to what the handler reads, as Ask adds only the closing Extension. "n1c0"
// for 20032 is 1 or 2, then 1, then his club's id, then 0.
constexpr Request requests[] = {
    // Clubs: the way in and out, and their leaders.
    {20014, "C"},
    {20018, "tt110"},
    {20026, "ttc"},
    {20032, "n1c0"},
    {20040, "c"},
    {20042, "pc"},
    {20044, "pc"},
    {20046, "c"},
    {20048, "pc"},
    {20050, "lc"},
    {20056, "cp"},
    {20058, "cp"},
    {20060, "c"},
    // What members give, play and win.
    {20036, "nc"},
    {20038, "nc"},
    {20063, ""},
    {20100, "p"},
    {20102, ""},
    {20112, "n"},
    {21003, "cn"},
    {21007, "c"},
    {21034, "cp"},
    {21036, "cpn"},
    {21038, "cp"},
    {22006, "1"},
    {22011, "knp"},
    {30004, "c4"},
    {30006, "ck1"},
    // Both kinds of mines.
    {14604, "m"},
    {14606, "m"},
    {14608, "pm"},
    {14610, "mn"},
    {14612, "m"},
    {14614, "m"},
    {14620, "m"},
    {17000, "1vs2"},
    {17000, "1vs3"},
    {17000, "1vt4"},
    {17000, "1vP5"},
    {17000, "1vP6"},
    {17000, "1vt9"},
};

// Four players share one realm in this process, which is asked directly and not over a network.
// The clock stands still unless the test moves now.
struct ManyPlayers : testing::Test {
  // The comma loads the tables before the realm is built on them.
  Realm realm = (Table::LoadAll("sample/tables"), Realm("sample", "", 1));
  std::vector<Player*> players;
  int64_t now = 1'700'000'000'000;
  int16_t serial = 0;
  std::mt19937 chance{static_cast<uint32_t>(Chosen("MANY", 1))};
  std::string complaint, last;

  void SetUp() override {
    realm.clock = [this] { return now; };
    Log::OfThisThread([this](Severity severity, std::string_view line) {
      // Only errors fail the test. Ask clears the complaint before a request and looks at it
      // afterwards.
      if (severity == Severity::Error) complaint = line;
    });
    while (players.size() < 4) {
      players.push_back(&realm.AddPlayer());
      realm.Run("begins", players.back(), [] {
        Me().Get<Admission>() = {.account = Me().id, .server = 3, .cookie = "here"};
        Role(Me()).lv = 40;
        Give({ItemKinds::Silver, 0, 1'000'000});
        Give({ItemKinds::Diamond, 0, 20'000});
      });
      Ask(*players.back(), {13002, ""});
    }
  }
  void TearDown() override { Log::OfThisThread({}); }

  // Both ends can come up: Roll(1, 6) adds 1 to a remainder of 0 to 5. AnyPlayer counts on the
  // four players that SetUp makes.
  int Roll(int from, int to) { return from + static_cast<int>(chance() % static_cast<uint32_t>(to - from + 1)); }
  int64_t AnyPlayer() { return players[static_cast<size_t>(Roll(0, 3))]->id; }
  void Write(BytesWriter& body, char field, Player& player) {
    constexpr int32_t firstMine = 1011, firstVein = 101;  // of pages with six
    auto& clubs = Shared<Clubs>()->all;
    switch (field) {
      case 'c':
        return body.Write(Role(player).clubId);
      case 'C':
        return body.Write(clubs.back().id);
      case 'p':
        return body.Write(AnyPlayer());
      case 'P':
        return body.Write(std::to_string(AnyPlayer()));
      case 'l':
        return body.Write(std::vector{AnyPlayer()});
      case 'k':
        return body.Write(int64_t{Roll(1, 40)});  // a key
      case 'n':
        return body.Write(int32_t{Roll(1, 2)});
      case 'm':
        return body.Write(firstMine + Roll(0, 5));
      case 'v':
        return body.Write(firstVein + Roll(0, 5));
      case 's':
        return body.Write(std::to_string(Roll(0, 1)));  // whether he fights for it
      case 't':
        return body.Write(Str("H", Roll(100, 999)));
      default:
        // A digit stands for itself in four bytes: '4' - '0' is 4.
        return body.Write(int32_t{field - '0'});
    }
  }
  // Whether it was done.
  bool Ask(Player& player, const Request& request) {
    BytesWriter body;
    for (char field : std::string_view(request.fields)) Write(body, field, player);
    body.Write(Extension());
    // Goes from 1 to 9999 and back to 1, as 9999 % 9999 + 1 is 1, so 0 isn't used. The players
    // share the count, so two requests in a row differ in it.
    serial = static_cast<int16_t>(serial % 9999 + 1);
    complaint.clear();
    last = Str(player.id, " asks ", request.id, " (", request.fields, ")");
    auto answer = realm.Answer(player, Post(player.id, serial, request.id, body.Bytes())).body;
    EXPECT_EQ(complaint, "") << last;
    MsgReader reader(answer);
    reader.readShort();
    constexpr int32_t done = 1000;
    for (int left = reader.readByte(); left > 0; --left) {
      // The length counts its own four bytes and the two of the id, so 6 come off for what
      // follows.
      int length = reader.readInt(), id = reader.readShort();
      auto message = reader.readBytes(static_cast<size_t>(length) - 6);
      // 20014 is answered by 20015, but 17000 may be answered by 17002. The answer's first number
      // tells whether it was done; other messages in the reply are passed over.
      if (id == request.id + 1 || (id == 17002 && request.id == 17000)) return MsgReader(message).readInt() == done;
    }
    return true;  // with something else, a duel for example
  }
  std::vector<RoleResBean> Purses() {
    std::vector<RoleResBean> purses;
    for (auto* player : players) purses.push_back(player->Get<RoleResBean>());
    return purses;
  }
  // Titles are kept in the players' roles, so they are counted over the members. Whatever was
  // asked, one leader must be left, and no more holders of the second title than the club's level
  // allows.
  void LookAtClubs() {
    for (auto& club : Shared<Clubs>()->all) {
      auto members = MembersOf(club);
      auto have = [&](int job) {
        return std::ranges::count(members, job, [](auto* one) { return int{Role(*one).myInfo.title}; });
      };
      EXPECT_EQ(have(ClubDataCenter::JOB_ZHANGMEN), 1) << "leaders of " << club.name << " after " << last;
      EXPECT_LE(have(ClubDataCenter::JOB_FUZHANGLAO), LevelOf(club).job2Num) << club.name << " after " << last;
    }
    // Having a club's id and being found in a club must go together, also after he has left.
    for (auto* player : players) EXPECT_EQ(Role(*player).clubId != 0, ClubOf(*player) != nullptr) << "after " << last;
  }
};

// The looks come first in each round, so that what the passed time brings or takes is settled
// before purses are compared.
TEST_F(ManyPlayers, TakeNothingFromEachOtherAndPayForNothingRefused) {
  constexpr int64_t minute = 60'000;
  for (int round = Chosen("MANY_ROUNDS", 15); round > 0 && !HasFailure(); --round) {
    now += Roll(1, 600) * minute;
    for (auto* player : players)
      for (auto& look : looks) Ask(*player, look);
    for (int i = 0; i < 20 && !HasFailure(); ++i) {
      auto before = Purses();
      auto asks = static_cast<size_t>(Roll(0, 3));
      bool isDone = Ask(*players[asks], requests[static_cast<size_t>(Roll(0, std::size(requests) - 1))]);
      auto after = Purses();
      // Whoever asked may have paid if it was done, so he is left out then. For the others, and
      // for him when he is refused, the purse may grow but not shrink.
      for (size_t one = 0; one < players.size(); ++one)
        if (one != asks || !isDone) {
          EXPECT_GE(after[one].gold, before[one].gold) << players[one]->id << " after " << last;
          EXPECT_GE(after[one].diamond, before[one].diamond) << players[one]->id << " after " << last;
          EXPECT_GE(after[one].mineral, before[one].mineral) << players[one]->id << " after " << last;
        }
      LookAtClubs();
    }
  }
}
}  // namespace
