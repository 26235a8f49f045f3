// Two players at one thing: what one of them does, the other hears with the next answer.
#include <gtest/gtest.h>

#include "battle/duel/duel_records.h"
#include "battle/war_messages.h"
#include "club/boss/club_boss_messages.h"
#include "club/dice/dice.h"
#include "club/donation/donation.h"
#include "club/hall/club_records.h"
#include "club/instance/club_battle_messages.h"
#include "club/red_packet/red_packet.h"
#include "club/war/club_war.h"
#include "hero/opponents/arena_records.h"
#include "player/rankings.h"
#include "player/role_records.h"
#include "player/shops/mall_messages.h"
#include "pvp/arena/arena_data_center.h"
#include "pvp/arenanew/season_arena.h"
#include "pvp/team/team_fighting.h"
#include "servers/accounts.h"
#include "servers/club/clubs.h"
#include "servers/gear/ornaments.h"
#include "servers/hero/heroes.h"
#include "servers/player/truce.h"
#include "servers/pve/campaign.h"
#include "servers/pvp/opponents.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/gear/items.h"
#include "tests/servers/post.h"
#include "ui/red_points.h"
#include "world/mine_grabbing/grab_mine.h"
#include "world/mines/mining_map.h"

namespace {
// Gives each test its own realm with two players and a clock that stands still until a test or a
// request moves it. Ask posts a request and returns the raw answer, AskFor picks one message out
// of that answer, and Hear asks for something unrelated, to collect what the deeds of others have
// left waiting. realm.Run works on a player's state directly and leaves the clock alone.
struct TwoPlayers : testing::Test {
  // The comma operator has the tables loaded before the realm is constructed. Members are
  // initialised in the order of their declaration, so realm must stay above the players who are
  // added to it.
  Realm realm = (Table::LoadAll("sample/tables"), Realm("sample", "", 1));
  // Several tests add a third player and go on using these references, so AddPlayer has to leave
  // the players it has already returned where they are.
  Player &first = realm.AddPlayer(), &second = realm.AddPlayer();
  // In milliseconds, 22:13:20 UTC. Tests that depend on the hour or on the day set it to a time of
  // their own.
  int64_t now = 1'700'000'000'000;
  // Counts the requests of all players together, so no two requests of a test share a number as
  // long as there are fewer than 32768.
  int16_t serial = 0;

  void SetUp() override {
    // Reads the member at each call, so a plain assignment to now moves the time of the whole
    // realm.
    realm.clock = [this] { return now; };
    for (auto* player : {&first, &second})  // somebody plays them and listens
      realm.Run("account", player, [] { Me().Get<Admission>() = {.account = Me().id, .server = 3, .cookie = "here"}; });
  }
  // Fields go out in the order given and in the width of their C++ type. That is why callers write
  // int32_t{1} or int64_t{player.id}: a literal of another width would shift all that follows it.
  template <class... Fields>
  std::string Ask(Player& player, int id, const Fields&... fields) {
    BytesWriter body;
    (body.Write(fields), ...);
    body.Write(Extension());
    // The time moves before the request is answered, so after the call now is still the moment at
    // which the answer was made. Each request costs one second, which tests comparing exact times
    // have to count.
    now += 1000;
    return realm.Answer(player, Post(player.id, ++serial, id, body.Bytes())).body;
  }
  // Walks through an answer in the order of its messages: a short that is skipped, a byte with
  // their number, then for each one its length, its id and its content.
  static void ForEach(const std::string& body, const std::function<void(int id, const std::string& message)>& take) {
    MsgReader reader(body);
    reader.readShort();
    for (int left = reader.readByte(); left > 0; --left) {
      int length = reader.readInt(), which = reader.readShort();
      // The length counts its own four bytes and the two of the id, so a message of length 10
      // carries 4 bytes of content.
      take(which, std::string(reader.readBytes(static_cast<size_t>(length) - 6)));
    }
  }
  // Where a later message of the same kind overrules an earlier one, this map is the wrong tool;
  // such tests use ForEach or search the raw answer.
  static std::map<int, std::string> MessagesIn(const std::string& body) {  // the first of each kind
    std::map<int, std::string> messages;
    ForEach(body, [&](int id, const std::string& message) { messages.emplace(id, message); });
    return messages;
  }
  // The reply is named apart from the request, since an answer carries more than the direct reply:
  // 12601 may come with 12602, and 30001 with a plain request for mails. If the reply is missing,
  // the test is marked as failed but runs on with an empty message, so later checks may fail as a
  // consequence.
  template <class Message, class... Fields>
  Message AskFor(int reply, Player& player, int id, const Fields&... fields) {
    auto messages = MessagesIn(Ask(player, id, fields...));
    if (messages.contains(reply)) return MsgReader(messages[reply]).Read<Message>();
    ADD_FAILURE() << id << " isn't answered with " << reply;
    return {};
  }
  // Tests also call it before the deed they watch, so that older news is delivered first and can't
  // be mistaken for the news they wait for.
  std::string Hear(Player& player) {  // with an answer to something else
    constexpr int mails = 10900;
    return Ask(player, mails);
  }
  // What words holds depends on the request: a greeting for RT_Request, "0" for RT_Seize, and the
  // id of the other player as text for RT_Accept and RT_Kick.
  std::string AtMine(Player& player, MineralDataCenter::RequestType what, int32_t mine, const std::string& words = "") {
    return Ask(player, 17000, int32_t{1}, mine, words, int32_t{what});
  }
  // A refresh that names no mine. The answer holds both the mines on the map and, in
  // MyMineralBean, the one where the player digs himself; an ID of 0 there means that he digs
  // nowhere.
  GC_MineralMap_Init_Msg LookAtMines(Player& player) {
    return AskFor<GC_MineralMap_Init_Msg>(17002, player, 17000, int32_t{1}, int32_t{0}, std::string(),
                                          int32_t{MineralDataCenter::RT_Refresh});
  }
};

// The second player mustn't log in before the first has taken the name, because it is his first
// 13002 that has to find it in use. The ASSERT makes sure that the renaming worked, as the last
// check proves nothing without it.
TEST_F(TwoPlayers, ANewcomerDoesntGetTheNameOfAnother) {
  auto numbered = "Player" + std::to_string(second.id);
  Ask(first, 13002);
  Ask(first, 13011, numbered);
  ASSERT_EQ(first.Get<RoleInfoBean>().name, numbered);
  EXPECT_NE(AskFor<GC_Loading_Role_Msg>(13003, second, 13002).roleInfoBean.name, numbered);
}

TEST_F(TwoPlayers, ASeatAtAMineIsAskedForAndGranted) {
  using namespace MineralDataCenter;
  constexpr int32_t free = 103;
  const std::string words = "May I dig at your side?";
  AtMine(first, RT_Refresh, 0);
  AtMine(second, RT_Refresh, 0);
  AtMine(first, RT_Seize, free, "0");
  AtMine(second, RT_Request, free, words);
  // at(0) throws when no application has arrived, which fails the test as well.
  EXPECT_EQ(LookAtMines(first).MyMineralBean.applications.at(0).word, words);

  // Renamed after the request and before the consent, so the name that the second one sees must be
  // the holder's present one.
  realm.Run("name", &first, [] { Me().Get<RoleInfoBean>().name = "The holder"; });
  // The applicant is found by the id in the words; the mine is left at 0, since the holder is
  // asked at his own.
  AtMine(first, RT_Accept, 0, std::to_string(second.id));
  EXPECT_EQ(LookAtMines(second).MyMineralBean.mainMineralMaster.roleName, "The holder") << "the mine where he has a seat now";
}

// Starts with the first player holding mine 103 and the second in a seat beside him, so its tests
// can begin with what separates the two.
struct DigTogether : TwoPlayers {
  static constexpr int64_t minute = 60'000;
  void SetUp() override {  // the second one beside the first
    using namespace MineralDataCenter;
    constexpr int32_t free = 103;
    // Must come first: it sets the clock and the accounts that the requests below build on.
    TwoPlayers::SetUp();
    for (auto* player : {&first, &second}) AtMine(*player, RT_Refresh, 0);
    AtMine(first, RT_Seize, free, "0");
    AtMine(second, RT_Request, free, "May I?");
    AtMine(first, RT_Accept, 0, std::to_string(second.id));
    now += 31 * minute;  // until the first one may seize again
  }
  // Seizes the first free mine that a fresh look shows, so a helper gives up his seat by it and a
  // holder his mine. An ASSERT in here ends this function alone; the test that called it goes on.
  void TakeAnother(Player& player) {
    using namespace MineralDataCenter;
    auto mines = LookAtMines(player).MineralMapBeanList.MineralList;
    auto next = std::ranges::find_if(mines, [](auto& mine) { return !mine.IsHeld(); });
    ASSERT_NE(next, mines.end());
    // Both take an answer between the look and the seizure. The iterator survives that, since
    // mines is a copy belonging to this function.
    for (auto* one : {&first, &second}) Hear(*one);
    AtMine(player, RT_Seize, next->ID, "0");
  }
  // Tells whether the second argument sits among the helpers at the mine where the first one digs,
  // as that player himself is shown it.
  bool Sees(Player& player, const Player& beside) {
    return std::ranges::count(LookAtMines(player).MyMineralBean.subMineralMasterList, beside.id, &MineralMaster::roleId) > 0;
  }
};
TEST_F(DigTogether, TheMinesHolderSeesThatHisHelperHasLeft) {
  // Without this check the one after the move would also pass if the seat had never been granted.
  EXPECT_TRUE(Sees(first, second));
  TakeAnother(second);
  EXPECT_FALSE(Sees(first, second));
}
TEST_F(DigTogether, AHelperSeesThatTheHolderHasSentAnotherOneAway) {
  using namespace MineralDataCenter;
  constexpr int32_t mine = 103;
  auto& third = realm.AddPlayer();
  // The fixture gives accounts to its own two players; whoever is added later needs one from the
  // test.
  realm.Run("account", &third, [] { Me().Get<Admission>().account = Me().id; });
  AtMine(third, RT_Request, mine, "May I too?");
  AtMine(first, RT_Accept, 0, std::to_string(third.id));
  EXPECT_TRUE(Sees(second, third));
  // Unlike the consent above, sending somebody away names the mine.
  AtMine(first, RT_Kick, mine, std::to_string(third.id));
  EXPECT_FALSE(Sees(second, third));
}
TEST_F(DigTogether, AHelperSeesTheNewHolderOnceTheOldOneWasDrivenOut) {
  using namespace MineralDataCenter;
  constexpr int64_t betweenRobbers = 46 * minute;
  bool holds = true;
  // Each round lets 46 minutes pass and looks whether the first one still has a mine. It stops as
  // soon as he has lost it, and after six rounds, 276 minutes, the ASSERT gives up.
  for (int robbers = 0; holds && robbers < 6; ++robbers) {
    now += betweenRobbers;
    holds = LookAtMines(first).MyMineralBean.ID != 0;
  }
  ASSERT_FALSE(holds);
  // The helper's seat outlives the change, so the holder shown to him must be somebody else than
  // the one who was driven out.
  EXPECT_NE(LookAtMines(second).MyMineralBean.mainMineralMaster.roleId, first.id);
}
TEST_F(DigTogether, AHelperIsPaidUntilTheHolderMovesToAnotherMine) {
  TakeAnother(first);
  EXPECT_EQ(LookAtMines(second).MyMineralBean.ID, 0) << "he has no seat any more";
  // A week goes by after the seat is lost. Pay that ran on until his return would be far above the
  // limit checked below.
  now += 7 * 24 * 60 * minute;
  Ask(second, 13002);
  auto mails = AskFor<GC_Get_Email_List_Msg>(10901, second, 10900).getEmailList;
  auto pay = std::ranges::find(mails, "Mail_Mineral_Title", [](auto& mail) { return mail->title; });
  ASSERT_NE(pay, mails.end());
  // He sat there for little more than the 31 minutes of the fixture, so his pay has to stay below
  // the 4800 of a full hour.
  constexpr int anHour = 6 * 800;
  EXPECT_LT((*pay)->rewardDataList.at(0).rewardCount, anHour);
}

// On the last page each look draws the free mines anew, for everybody.
TEST_F(TwoPlayers, NobodyWaitsAtAMineWhoseTimeIsOver) {
  using namespace MineralDataCenter;
  constexpr int32_t free = 103, waits = 31;
  constexpr int64_t aDay = 86'400'000;
  // An answer may hold several 12900 messages with the same dot, and the last one is what the
  // player ends up seeing. MessagesIn would keep the first, hence ForEach. A dot that isn't
  // mentioned counts as dark.
  auto isLit = [&](int request) {  // after the last word of an answer
    bool lit = false;
    ForEach(Ask(first, request), [&](int id, const std::string& message) {
      if (id != 12900) return;
      // The loop binds to a member of the temporary message, which keeps the whole message alive
      // until the loop ends. A function call on the list, such as at(), wouldn't do that.
      for (auto& point : MsgReader(message).Read<GC_Red_Point_Msg>().redPointsList)
        if (point.type == waits) lit = point.isLight;
    });
    return lit;
  };
  for (auto* player : {&first, &second}) AtMine(*player, RT_Refresh, 0);
  AtMine(first, RT_Seize, free, "0");
  AtMine(second, RT_Request, free, "May I?");
  constexpr int city = 12901, login = 13002;
  EXPECT_TRUE(isLit(city));
  now += aDay;
  EXPECT_FALSE(isLit(city));
  // The other player's look draws the mines anew. The old application mustn't light the dot again
  // when the holder logs in afterwards.
  AtMine(second, RT_Refresh, 0);
  EXPECT_FALSE(isLit(login));
}

TEST_F(TwoPlayers, NobodyTakesAnotherMineThanTheOneHeSees) {
  using namespace MineralDataCenter;
  constexpr int32_t random = 3;
  // Looks at the random page six seconds after the last request, five here and one in Ask, and
  // returns the mine that fits, or an empty one when none does.
  auto look = [&](Player& player, auto isMeant) {
    now += 5000;
    auto mines = AskFor<GC_MineralMap_Init_Msg>(17002, player, 17000, random, int32_t{0}, std::string(), int32_t{RT_Refresh})
                     .MineralMapBeanList.MineralList;
    auto mine = std::ranges::find_if(mines, isMeant);
    return mine == mines.end() ? MineralBean() : *mine;
  };
  // It has to be a free one, since those are the mines that are drawn anew.
  auto seen = look(first, [](auto&mine) { return !mine.IsHeld(); }), there = seen;
  while (there.templateId == seen.templateId) there = look(second, [&](auto& mine) { return mine.ID == seen.ID; });
  auto seize = [&] {
    return AskFor<GC_MineralMap_Init_Msg>(17002, first, 17000, random, seen.ID, std::string("0"), int32_t{RT_Seize});
  };
  // The id is still the same, but another mine lies under it than the first one was shown, so the
  // seizure must be refused until he has looked again.
  EXPECT_NE(seize().feedback, 1000);
  there = look(first, [&](auto& mine) { return mine.ID == seen.ID; });
  EXPECT_EQ(seize().MyMineralBean.templateId, there.templateId) << "which he sees by now";
}

TEST_F(TwoPlayers, TheReplayOfALostMinesDuelNamesItsHolderToAHelper) {
  constexpr int32_t mine = 1071, own = 1;
  auto& robber = realm.AddPlayer();
  realm.Run("strong", &robber, [] {
    Me().Get<Admission>().account = Me().id;
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
      // FollowTables has to come after the new level, as it brings the hero in line with it. At
      // level 80 the robber is meant to win for certain.
      hero.lv = 80;
      FollowTables(hero);
    }
  });
  realm.Run("name", &first, [] { Me().Get<RoleInfoBean>().name = "The holder"; });
  Ask(first, 14604, mine);
  Ask(second, 14606, mine);
  Ask(robber, 14614, mine);
  // Asked for by the helper, whose own name would be the wrong one in the replay. The robbery is
  // the latest event, so it is the last entry.
  auto log = AskFor<GC_Mine_MyLog_Msg>(14619, second, 14618, own).logList;
  ASSERT_FALSE(log.empty());
  auto duel = AskFor<GC_PVP_Battle_Msg>(12601, second, 12602, int32_t{0}, log.back().videoId);
  EXPECT_EQ(duel.myName, "The holder");
}

TEST_F(TwoPlayers, TheMinesLogTellsWhenTheWorkEndedAndNotWhenThePlayerCameBack) {
  constexpr int32_t mine = 1071, own = 1, day = 86'400;
  Ask(first, 14604, mine);
  // Ask has set now to the time of the answer, so this is the second in which the work began:
  // 1,700,000,001. The entry must say 1,700,086,401, a day later, although the player looks at it
  // in 1,700,259,202.
  auto began = static_cast<int32_t>(now / 1000);
  now += int64_t{3} * day * 1000;
  EXPECT_EQ(AskFor<GC_Mine_MyLog_Msg>(14619, first, 14618, own).logList.back().createTime, began + day);
}

// Together the members of a club earn more; who gives up takes nothing from what the others have earned by then.
TEST_F(TwoPlayers, AMinesOreStaysWhenAnotherMemberOfTheClubGivesHisMineUp) {
  constexpr int32_t mine = 1071, another = 1072;
  constexpr int64_t time = 55 * 60'000;
  auto& helper = realm.AddPlayer();
  realm.Run("account", &helper, [] { Me().Get<Admission>().account = Me().id; });
  // The helper is left out of the club on purpose of the comparison: the two holders are the
  // members whose work counts together.
  for (auto* member : {&first, &second}) realm.Run("club", member, [] { Me().Get<RoleInfoBean>().clubId = 1; });
  auto output = [&] { return AskFor<GC_Mine_Data_Msg>(14603, first, 14602, mine).outPut; };
  Ask(first, 14604, mine);
  Ask(second, 14604, another);
  Ask(helper, 14606, mine);
  now += time;
  // Read before the other mine is given up. The work goes on for some seconds between the two
  // readings, so the later one may be larger but not smaller.
  int32_t before = output();
  Ask(second, 14612, another);
  EXPECT_GE(output(), before);
}

TEST_F(TwoPlayers, EachStandsOnTheLeftInTheirDuelOfTheContest) {
  int64_t duel = 0;
  // The duel is kept once, with the first player on the left. Shown to the second one it has to be
  // turned round, so that myName is the viewer's own name for both.
  realm.Run("contest", &first, [&] { duel = Shared<PublicDuels>()->Keep(Fight(Duelist::Of(first), Duelist::Of(second))); });
  for (auto* player : {&first, &second})
    EXPECT_EQ(AskFor<GC_PVP_Battle_Msg>(12601, *player, 12602, int32_t{0}, duel).myName, player->Get<RoleInfoBean>().name);
}

// The season arena's rewards ask for points, and a defeat takes some.
TEST_F(TwoPlayers, ADefeatThatCostsPointsTakesAnUnclaimedSeasonRewardOutOfReach) {
  constexpr int32_t reward = 1, done = 1000;
  // Sets all heroes of a player to one level and then lets their other values follow from the
  // tables.
  auto train = [this](Player& player, int level) {
    realm.Run("train", &player, [level] {
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
        hero.lv = level;
        FollowTables(hero);
      }
    });
  };
  auto state = [](const GC_Show_Arenanew_Msg& told) { return told.arenanewTaskBeanList.at(0).receieveState; };
  train(first, 80);
  // With heroes of level 80 he beats a robot and gains the points for the first reward, which he
  // leaves unclaimed.
  Ask(first, 14704, SeasonRobot(69), int32_t{ArenaNewDataCenter::Rival});
  ASSERT_EQ(state(AskFor<GC_Show_Arenanew_Msg>(14701, first, 14700)), ArenanewTaskBean::Reached);
  // Weakened after his victory, so that the second player defeats him and his points fall below
  // what the reward asks for.
  train(first, 1);
  train(second, 80);
  Ask(second, 14704, int64_t{first.id}, int32_t{ArenaNewDataCenter::Rival});
  // The claim is tried before the state is asked for, so the refusal can't depend on the list
  // having been shown again.
  EXPECT_NE(AskFor<GC_PointReward_Arenanew_Msg>(14707, first, 14706, reward).feedback, done);
  EXPECT_EQ(state(AskFor<GC_Show_Arenanew_Msg>(14701, first, 14700)), ArenanewTaskBean::NotReached);
}

// Chips of ornaments are snatched by players, and in the night by those who live there.
struct ChipsAreSnatched : TwoPlayers {
  static constexpr int32_t chip = 8000101, duel = 1, allMissing = 3;
  void SetUp() override {
    TwoPlayers::SetUp();
    for (auto* player : {&first, &second}) {
      Ask(*player, 13002);
      // Enough for up to ten robberies in one test.
      realm.Run("energy", player, [] { Give({ItemKinds::Energy, 0, 1000}); });
    }
  }
  // Adds up all stacks with this code, read from the player's state and not through a message, so
  // nothing is settled by asking.
  static int ChipsOf(Player& player) {
    int count = 0;
    for (auto& stack : player.Get<OwnedOrnaments>().chips) count += stack.code == chip ? stack.count : 0;
    return count;
  }
  // Whether a mail tells that a chip is gone; none when no mail speaks of chips.
  std::optional<bool> IsToldOfLoss(Player& player) {
    for (auto& mail : AskFor<GC_Get_Email_List_Msg>(10901, player, 10900).getEmailList)
      if (mail->content.starts_with("Mail_Chip")) return mail->content == "Mail_ChipLost";
    return {};
  }
};
TEST_F(ChipsAreSnatched, TheLoserOfAChipIsToldOfItAndTheRobberIsNot) {
  int before = ChipsOf(first);
  ASSERT_GT(before, 0);
  realm.Run("grows", &second, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  // A victory needn't bring the chip, so the robbery is repeated until one is gone, ten times at
  // most.
  for (int i = 0; i < 10 && ChipsOf(first) == before; ++i) Ask(second, 12418, int64_t{first.id}, chip, duel);
  EXPECT_LT(ChipsOf(first), before);
  EXPECT_EQ(IsToldOfLoss(first), true);
  EXPECT_EQ(IsToldOfLoss(second), std::nullopt);
}
TEST_F(ChipsAreSnatched, AChipMayBeRobbedOvernightUnlessThereIsATruce) {
  // The code of a chip without its last two digits: 8000101 / 100 gives 80001.
  constexpr int32_t ring = chip / 100;
  constexpr int64_t day = 86'400'000;
  for (auto* player : {&first, &second}) {
    // Each starts with a single chip of another code, 8000102. The request below brings those that
    // are missing, and the ASSERT makes sure that one of them is the chip in question.
    realm.Run("none", player, [] { Me().Get<OwnedOrnaments>().chips = {{.key = 1, .code = chip + 1, .count = 1}}; });
    Ask(*player, 12418, int64_t{0}, ring, allMissing);
    ASSERT_EQ(ChipsOf(*player), 1);
  }
  // The truce ends at the very moment to which the clock is moved next, so the whole night lies
  // within it.
  realm.Run("truce", &second, [] { Me().Get<Truce>().ends = Now() + day; });
  now += day;
  // Kept in a variable so that the request surely comes before the chips are counted; the order in
  // which the arguments of a check are evaluated isn't fixed.
  auto isLost = IsToldOfLoss(first);
  // Whether the chip is lost is left to chance, but a mail must come in both cases and agree with
  // what he still has.
  EXPECT_EQ(isLost, ChipsOf(first) == 0);
  EXPECT_EQ(IsToldOfLoss(second), std::nullopt);
  EXPECT_EQ(ChipsOf(second), 1);
  now += day;
  Hear(first);
  auto mails = AskFor<GC_Get_Email_List_Msg>(10901, first, 10900).getEmailList;
  EXPECT_EQ(std::ranges::count_if(mails, [](auto& mail) { return mail->content.starts_with("Mail_Chip"); }), 1) << "only once";
}

// One plays edition after edition of the all-star tournament. The other, who would be its best, has long gone.
TEST_F(TwoPlayers, AnAbsentPlayerIsSentThePrizesOfTwoTournamentsAtMost) {
  constexpr int stagesWithPrizes = 3, tournament = 10800;
  constexpr int64_t edition = 2'160'000;
  // Has to be set before AddPlayer, and thus applies to the third player and not to the two of the
  // fixture.
  realm.newcomer = "rich";
  auto& gone = realm.AddPlayer();
  realm.Run("account", &gone, [] { Me().Get<Admission>() = {.account = Me().id, .server = 3, .cookie = "here"}; });
  Ask(gone, tournament);
  // The absent one takes part once; after that the first player's visits move the tournament on.
  // Five editions with three prizes each would make 15 mails, and he may get 6 at most.
  for (int i = 0; i < 5; ++i) {
    now += edition;
    Ask(first, tournament);
  }
  auto mails = AskFor<GC_Get_Email_List_Msg>(10901, gone, 10900).getEmailList;
  auto prizes = std::ranges::count(mails, "Mail_AllStar", [](auto& mail) { return mail->content; });
  EXPECT_GT(prizes, 0);
  EXPECT_LE(prizes, 2 * stagesWithPrizes);
}

TEST_F(TwoPlayers, AskingForAnotherPlayersHeroIsRefusedOnceTheHeroIsGone) {
  constexpr int select = 10104, sharedInChat = 11337, maelorin = 10040;
  int64_t spare = 0;
  // The key is kept for the requests after the hero is gone, as a client would that has seen him
  // before.
  realm.Run("spare", &second, [&] { spare = GrantHero(maelorin).key; });
  auto told = AskFor<GC_Select_RoleHero_Msg>(select + 1, first, select, int64_t{second.id}, spare);
  ASSERT_TRUE(told.showHeroDetailed);
  EXPECT_GT(told.showHeroDetailed->hp, 0);
  realm.Run("gone", &second, [&] { UseUp({spare}); });
  EXPECT_NE(AskFor<GC_Select_RoleHero_Msg>(select + 1, first, select, int64_t{second.id}, spare).feedback, 0);
  EXPECT_NE(AskFor<GC_Hero_Info_Msg>(sharedInChat + 1, first, sharedInChat, int64_t{second.id}, spare).feedback, 0);
}

TEST_F(TwoPlayers, HearWhichCastlesTheOtherHasChosen) {
  constexpr int32_t thornCircle = 3;
  constexpr int64_t noon = 1'700'049'600'000;
  // Both are put into the club by their role alone, without an application, and with the same
  // title.
  for (auto* leader : {&first, &second})
    realm.Run("leads", leader, [] {
      auto& role = Me().Get<RoleInfoBean>();
      role.clubId = thornCircle;
      role.myInfo.title = 2;
    });
  now = noon;
  // The second one has had an answer before the choice is made, so he must learn of it by the
  // answer to a later request.
  Hear(second);
  Ask(first, 21005, thornCircle, int32_t{1});
  EXPECT_EQ(AskFor<GC_Club_Level_Info_Msg>(21006, second, 21000, thornCircle).selectLevel, 1);
}

// All races end in one night.
struct RacesEnd : TwoPlayers {
  void SetUp() override {
    TwoPlayers::SetUp();
    now = 1'700'434'800'000;
    for (auto* player : {&first, &second}) {
      realm.Run("has come so far", player, [] { Me().Get<RoleInfoBean>().lv = 10; });
      Ask(*player, 13002);
    }
  }
  // Returns the place as the mail words it, such as "5", or an empty text when no mail of that
  // race has come.
  std::string PaidPlace(Player& player, const char* race) {  // the next morning
    // Keeps a later time as it is, so a second call in the same test doesn't turn the clock back.
    now = std::max<int64_t>(now, 1'700'460'000'000);
    auto mails = AskFor<GC_Get_Email_List_Msg>(10901, player, 10900).getEmailList;
    auto prize = std::ranges::find(mails, race, [](auto& mail) { return mail->title; });
    return prize == mails.end() ? "" : (*prize)->contentParamList.at(0);
  }
};

TEST_F(RacesEnd, ADefeatAfterTheArenaWasSettledDoesntChangeThePrize) {
  auto rank = [&](Player& player) { return AskFor<GC_Show_Arena_Msg>(10101, player, 10100).rank; };
  int32_t held = rank(first);
  // As neighbours they change places by a single defeat, which the ASSERT after the fight
  // confirms.
  ASSERT_EQ(rank(second), held + 1);
  realm.Run("grows", &second, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  Ask(second, 10109, int64_t{first.id});
  ASSERT_EQ(rank(first), held + 1);
  // The fight came after the settlement, so the prize is still for the place held before it.
  EXPECT_EQ(PaidPlace(first, "ArenaGoal_01"), std::to_string(held));
}

TEST_F(RacesEnd, EqualsArePaidForThePlacesThatTheRankingShows) {
  for (auto* player : {&first, &second}) {
    // For the second player this is asked on Monday already, since paying the first one has moved
    // the clock. Shown and paid place must agree then too.
    int32_t shown = AskFor<GC_Self_Rank_Msg>(12703, *player, 12702, Rankings::LevelRanking).rank;
    EXPECT_EQ(PaidPlace(*player, "LevelRace_01"), std::to_string(shown));
  }
}

// Others play on, and each round is settled for everybody.
TEST_F(RacesEnd, AnAbsentPlayerIsSentOneMailOfEachRaceInEightWeeks) {
  // Two visits enter the absent player in the races that need one; from here on he asks for
  // nothing until his mails are counted.
  for (int place : {10100, 20200}) Ask(second, place);
  constexpr int64_t week = 7 * 86'400'000LL;
  for (int64_t monday = 1'700'460'000'000, weeks = 0; weeks < 8; ++weeks) {
    // Computed from the first Monday, so the seconds that requests take don't add up over the
    // weeks.
    now = monday + weeks * week;
    Ask(first, 20200);
  }
  std::map<std::string, int> mails;
  for (auto& mail : AskFor<GC_Get_Email_List_Msg>(10901, second, 10900).getEmailList) ++mails[mail->title];
  for (auto* race : {"ArenaGoal_01", "LevelRace_01", "PowerRace_01", "ThunderEvent_01", "Mail_Ladder_Title"})
    EXPECT_EQ(mails[race], 1) << race;
}

TEST_F(RacesEnd, RacesThatArentOpenToANewPlayerSendHimNothing) {
  // Lowered after the login of the fixture, and before the races are paid out the next morning.
  realm.Run("is new", &second, [] { Me().Get<RoleInfoBean>().lv = 4; });
  EXPECT_EQ(PaidPlace(second, "LevelRace_01"), "");
}

// The first player founds a club and the second is let in on his application, so club is the id of
// a club with exactly these two, led by the first.
struct InOneClub : TwoPlayers {
  int32_t club = 0;
  void SetUp() override {
    TwoPlayers::SetUp();
    realm.Run("rich", &first, [] { Give({ItemKinds::Diamond, 0, 5000}); });
    club = AskFor<GC_Create_Club_Msg>(20019, first, 20018, std::string("The Hollow"), std::string("TH"), int32_t{2}, int32_t{1},
                                      int32_t{0})
               .clubId;
    Ask(second, 20014, club);
    EXPECT_EQ(LetIn(first, second).applyState, 0);
  }
  GC_Accept_Apply_Msg LetIn(Player& leader, const Player& applicant) {
    return AskFor<GC_Accept_Apply_Msg>(20049, leader, 20048, int64_t{applicant.id}, club);
  }
  // The projection returns a view into the mail, which stays valid because mails is kept until the
  // count is done.
  int64_t MailsOf(Player& player, std::string_view title) {
    auto mails = AskFor<GC_Get_Email_List_Msg>(10901, player, 10900).getEmailList;
    return std::ranges::count(mails, title, [](auto& mail) { return std::string_view(mail->title); });
  }
};

TEST_F(InOneClub, ASecondLeaderIsToldHowTheFirstHasDecidedOnApplicants) {
  constexpr int32_t done = 1000;
  Ask(first, 20056, club, int64_t{second.id});
  auto &welcome = realm.AddPlayer(), &refused = realm.AddPlayer();
  for (auto* applicant : {&welcome, &refused}) Ask(*applicant, 20014, club);
  // Both decisions are taken while the second leader hasn't asked for anything, so he acts on a
  // list that is out of date. Accepting the welcome one again succeeds, while the refused one
  // can't be accepted any more.
  LetIn(first, welcome);
  Ask(first, 20050, std::vector<int64_t>{refused.id}, club);
  auto told = LetIn(second, welcome);
  EXPECT_EQ(told.feedback, done);
  EXPECT_EQ(told.applyState, 0) << "he is in no other club but this one";
  EXPECT_EQ(LetIn(second, refused).feedback, NotNow);
}

TEST_F(InOneClub, AMemberOfAClubCanNeitherJoinNorFoundAnother) {
  constexpr int32_t hasClub = -1293, winterWatch = 1;
  std::string name = "Second Home", flag = "SH";
  // Applying to his own club is refused for the same reason as applying to another one or founding
  // one.
  EXPECT_EQ(AskFor<GC_Join_Club_Msg>(20015, second, 20014, club).feedback, hasClub);
  EXPECT_EQ(AskFor<GC_Join_Club_Msg>(20015, second, 20014, winterWatch).feedback, hasClub);
  EXPECT_EQ(AskFor<GC_Create_Club_Msg>(20019, second, 20018, name, flag, int32_t{1}, int32_t{1}, int32_t{0}).feedback, hasClub);
}

TEST_F(InOneClub, ProposedNamesAreFree) {
  std::set<std::string> proposed;
  // Names are drawn by chance, so a clash may show up only after many of them. The set leaves each
  // proposal once.
  for (int i = 0; i < 300; ++i) proposed.insert(AskFor<GC_ReFresh_Club_Name_Msg>(20017, first, 20016).clubName);
  for (auto& one : AskFor<GC_Club_List_Info_Msg>(20011, first, 20010).clubList) EXPECT_FALSE(proposed.contains(one.clubName));
}

TEST_F(InOneClub, TheRewardsOfTheDayAreMailedToMembersWhenTheyLoseTheirClub) {
  realm.Run("gold", &first, [] { Give({ItemKinds::Silver, 0, 50'000}); });
  // Only the first one donates, yet both get the mail for the contribution: that reward belongs to
  // the members of the club and not to the giver.
  for (int32_t gift : {1, 2}) Ask(first, 20038, gift, club);
  for (auto* player : {&first, &second}) Ask(*player, 21034, club, int64_t{player->id});  // throws the dice
  Ask(first, 20042, int64_t{second.id}, club);                                            // sent away,
  Ask(first, 20060, club);                                                                // and dissolved
  for (auto* player : {&first, &second})
    for (auto* title : {"Club_Building_Contribution", "Club_Building_Dice"}) EXPECT_EQ(MailsOf(*player, title), 1) << title;
}

TEST_F(InOneClub, ThreeDaysOfDicePrizesComeToAnAbsentMemberInOneMail) {
  constexpr int64_t day = 86'400'000;
  // The step after the third day moves the clock once more, so that day is over as well when the
  // first player is heard.
  for (int days = 0; days < 3; ++days, now += day)
    for (int throws = 0; throws < 3; ++throws)
      for (int request : {21034, 21038}) Ask(first, request, club, int64_t{first.id});
  // Lets the last day be settled while the other is still away; his own first request then finds
  // all three days done.
  Hear(first);
  EXPECT_EQ(MailsOf(second, "Mail_ClubDice_Title"), 1);
}

// What he has thrown for it stays with the club; where he goes he has done nothing yet.
TEST_F(InOneClub, AMembersThrowsStayWithTheClubThatSentHimAway) {
  constexpr int32_t winterWatch = 1, gold = 4;
  realm.Run("rich", &second, [] { Give({ItemKinds::Diamond, 0, 1000}); });
  for (int throws = 0; throws < 3; ++throws)
    for (int request : {21034, 21038}) Ask(second, request, club, int64_t{second.id});
  Ask(second, 30004, club, gold);
  // The sum that the ranking shows for the club, not for a single member.
  auto heroes = [&] {
    auto ranks = AskFor<GC_Club_Dice_Rank_Msg>(21041, first, 21040).clubDiceRankList;
    return std::ranges::find(ranks, club, &ClubDiceRankBean::clubId)->clubImageCount;
  };
  int32_t thrown = heroes();
  ASSERT_GT(thrown, 0);
  Ask(first, 20042, int64_t{second.id}, club);
  EXPECT_EQ(heroes(), thrown);
  // This club takes him in without a leader's consent, so he is a member in the requests that
  // follow.
  Ask(second, 20014, winterWatch);
  auto throwers = AskFor<GC_Club_Show_Image_Msg>(21043, second, 21042, winterWatch).clubDiceRoleList;
  EXPECT_EQ(std::ranges::find(throwers, int64_t{second.id}, &ClubDiceRoleBean::roleKey)->roleImageCount, 0);
  auto senders = AskFor<GC_Show_RoleSendGiftRank_Msg>(30009, second, 30008, winterWatch, int32_t{1}).clubGiftRankList;
  EXPECT_EQ(std::ranges::count(senders, int64_t{second.id}, &ClubGiftRankBean::uid), 0);
}

TEST_F(InOneClub, ThanksForTwoDonationsNameTheirRecipientOnce) {
  constexpr int32_t fragment = 1002000;
  constexpr int64_t hour = 3'600'000;
  realm.Run("has some", &first, [] { Give({ItemKinds::HeroDebris, fragment, 5}); });
  // Two rounds of asking and giving, five hours apart, leave two donations to the same player and
  // one name to thank for.
  for (int times = 0; times < 2; ++times, now += 5 * hour) {
    Ask(second, 20098, fragment, std::string("Please"));
    Ask(first, 20100, int64_t{second.id});
  }
  // He leaves before the giver looks, so his name must be known without his membership.
  Ask(second, 20040, club);
  EXPECT_EQ(AskFor<GC_Show_DonateData_Msg>(20095, first, 20094).nameList.size(), 1u);
}

TEST_F(TwoPlayers, AnAbsentMemberIsSentOneMailForEachKindOfClubPrize) {
  constexpr int32_t winterWatch = 1;
  constexpr int64_t hour = 3'600'000;
  for (auto* player : {&first, &second}) Ask(*player, 20014, winterWatch);
  // Three days in steps of an hour. The first player's looks drive the war and the castles on,
  // while the second one does nothing but fetch mails.
  for (int hours = 0; hours < 72; ++hours, now += hour) {
    Ask(first, 13902, int32_t{0}, winterWatch);  // looks at the war,
    Ask(first, 21000, winterWatch);              // and at the castles
    Hear(second);
  }
  std::map<std::string, int> times;
  for (auto& mail : AskFor<GC_Get_Email_List_Msg>(10901, second, 10900).getEmailList)
    ++times[mail->content + (mail->contentParamList.empty() ? "" : " " + mail->contentParamList[0])];
  EXPECT_TRUE(times.contains("Mail_ClubWar 1"));
  for (auto& [words, count] : times) EXPECT_EQ(count, 1) << words;
}

TEST_F(InOneClub, ADonationIsRefusedOnceTheMemberWhoAskedHasLeft) {
  constexpr int32_t fragment = 1002000, somebodyWasFaster = -51801;
  Ask(second, 20098, fragment, std::string("Please"));
  EXPECT_EQ(AskFor<GC_Show_DonateData_Msg>(20095, first, 20094).requestList.size(), 1u);
  // The request leaves the list together with its member, and a giver who still sees it gets the
  // answer for a request that is settled.
  Ask(second, 20040, club);
  EXPECT_EQ(AskFor<GC_Answer_Donate_Msg>(20101, first, 20100, int64_t{second.id}).feedback, somebodyWasFaster);
  EXPECT_TRUE(AskFor<GC_Show_DonateData_Msg>(20095, first, 20094).requestList.empty());
}

TEST_F(InOneClub, ARedPacketCantBeOpenedAfterADayAndIsShownAsOld) {
  constexpr int64_t hour = 3'600'000;
  constexpr int32_t gold = 4, nothingToTake = -1848;
  Hear(second);
  Ask(first, 30004, club, gold);
  // After 23 hours the packet is still open, with state 0, and its key is kept. Two more hours
  // make 25, beyond the day it lasts.
  now += 23 * hour;
  int64_t packet = 0;
  for (auto& one : AskFor<GC_Load_Club_Gift_Info_Msg>(30000, second, 10900).roleGiftInfoList) {
    EXPECT_EQ(one->giftState, 0);
    packet = one->giftKey;
  }
  ASSERT_GT(packet, 0);
  now += 2 * hour;
  EXPECT_EQ(AskFor<GC_GetClubGift_Msg>(30007, second, 30006, club, packet, gold).feedback, nothingToTake);
  // The same request once more, this time read for the update that comes with the refusal: it
  // marks the packet as old.
  EXPECT_EQ(AskFor<GC_Update_GetClubGift_Msg>(30001, second, 30006, club, packet, gold).gift.giftState, 1);
}

TEST_F(InOneClub, EachMemberHearsOfItsFirstBoss) {
  constexpr int32_t toSecondLevel = 1000;
  BytesWriter dot;
  // The dot is written out as it would stand in a message, and its bytes are searched for in the
  // whole answer. So it doesn't matter which of several messages with dots holds it.
  dot.Write(RedPointInfo{.type = static_cast<int32_t>(ClubDot::Boss), .isLight = true});
  Hear(second);
  // Works on the club itself; with this experience it reaches the level at which its first boss
  // appears.
  realm.Run("exp", &first, [&] { GainExp(*ClubById(club), toSecondLevel); });
  EXPECT_NE(Hear(second).find(dot.Bytes()), std::string::npos);
}

TEST_F(InOneClub, TheClubBossHasLessHealthForAllAfterOneMembersFight) {
  constexpr int32_t toSecondLevel = 1000, floor = 1;
  realm.Run("exp", &first, [&] { GainExp(*ClubById(club), toSecondLevel); });
  // Asked by the member who doesn't fight, so a lower value proves that the health belongs to the
  // club and not to each player.
  auto left = [&] { return AskFor<GC_Get_Club_BossInfo_Msg>(22001, second, 22000).clubBossBeanList.at(0).hp; };
  int64_t before = left();
  Ask(first, 22006, floor);
  EXPECT_LT(left(), before);
}

TEST_F(InOneClub, FightsWithTheClubBossComeBackEachDay) {
  constexpr int32_t toSecondLevel = 1000, floor = 1;
  constexpr int64_t day = 86'400'000;
  realm.Run("exp", &first, [&] { GainExp(*ClubById(club), toSecondLevel); });
  auto fights = [&] { return AskFor<GC_Get_Club_BossInfo_Msg>(22001, first, 22000).surplustimes; };
  int32_t before = fights();
  Ask(first, 22006, floor);
  EXPECT_EQ(fights(), before - 1);
  now += day;
  // Equal to the number at the start, so the fight of the day before is given back and nothing is
  // added on top.
  EXPECT_EQ(fights(), before);
}

TEST_F(InOneClub, TheClubsWarehouseTellsOthersWhatWasTakenOut) {
  constexpr int stock = 22010;
  // Any item that clubs may hand out will do, so the test doesn't depend on a certain row of the
  // tables.
  auto thing = ItemTemplateVODataCenter::First([](auto& row) { return row.isDistribution == 1; });
  std::array spoils{RewardSlot{thing->type, thing->itmeID, 2}};
  auto lies = [&] { return AskFor<GC_ClubBoss_Show_BagInfo_List_Msg>(stock, second, 22009).showClubBossBagList; };
  realm.Run("spoils", &first, [&] { Store(*ClubById(club), spoils); });
  ASSERT_EQ(lies().at(0).count, 2);
  for (int32_t left : {1, 0}) {  // also of what is gone it is told, since he may have seen it
    // The key comes from a new look each time. After the second gift the entry is still listed,
    // with a count of 0.
    Ask(first, 22011, lies().at(0).key, int32_t{1}, int64_t{second.id});
    EXPECT_EQ(lies().at(0).count, left);
  }
}

// The others don't know whose hero it is.
TEST_F(InOneClub, HeroesMovingBetweenCastlesAreToldToMembersWhoLookedAtThem) {
  constexpr int64_t early = 1'700'020'800'000;
  constexpr int32_t castle = 12;
  constexpr int moved = 21018;
  now = early;
  Ask(first, 21012, club, first.Get<OwnedHeroes>().heroes.at(0).heroId, castle);
  // The same request twice; the one difference is whether the second player has looked at the
  // castles before. Fetching mails doesn't count as looking.
  for (bool looks : {false, true}) {
    if (looks) Ask(second, 21000, club);
    Ask(first, 21016, club, int64_t{first.id}, castle);
    EXPECT_EQ(MessagesIn(Hear(second)).contains(moved), looks);
  }
}

TEST_F(InOneClub, ALineUpWithTheHeroOfAFormerMemberIsRefused) {
  constexpr int64_t noon = 1'700'049'600'000, hour = 3'600'000;
  now = noon;
  // Returns the castle in which a member's hero helps, or 0 when he has none there.
  auto castleOf = [&](Player& lender) {
    for (auto& lent : AskFor<GC_Club_HeroHelpList_Show_Msg>(21011, first, 21000, club).clubHeroHelpInfoList)
      if (lent.rolekey == lender.id) return lent.castleId;
    return 0;
  };
  int32_t castle = castleOf(second);
  ASSERT_GT(castle, 0);
  // A helping hero is named by the id of the player who lends him, not by the key of the hero.
  std::vector<HeroXYInfo> lineup{{.key = second.id, .coordId = 1}};
  auto save = [&] { return AskFor<GC_Club_Battle_HeroIn_Msg>(21026, first, 21025, club, castle, lineup).feedback; };
  EXPECT_EQ(save(), 1000);
  Ask(first, 20042, int64_t{second.id}, club);
  EXPECT_EQ(save(), HasGone);
  EXPECT_EQ(castleOf(second), 0);
  // The line-up saved earlier has to lose the hero as well; refusing new ones isn't enough.
  for (auto& one : AskFor<GC_Club_Enter_Battle_Msg>(21001, first, 21000, club).clubCastleInfoList)
    EXPECT_TRUE(one.heroXYInfoPvpList.empty());
  // Past midnight UTC the time for fighting is over, and that is answered before the missing hero
  // is.
  now += 12 * hour;
  EXPECT_EQ(save(), FightIsOver);
}

TEST_F(InOneClub, AtTheCastlesMembersAreToldOfANewMembersHero) {
  constexpr int64_t noon = 1'700'049'600'000;
  constexpr int32_t comes = 21014;
  now = noon;
  // This look makes him one of those who are told about changes at the castles.
  Ask(second, 21000, club);
  auto& late = realm.AddPlayer();
  Ask(late, 20014, club);
  ASSERT_EQ(LetIn(first, late).applyState, 0);
  // Takes away what the joining itself has caused, so the message below stems from the newcomer's
  // own look at the castles.
  Hear(second);
  Ask(late, 21000, club);
  auto heard = MessagesIn(Hear(second));
  ASSERT_TRUE(heard.contains(comes));
  EXPECT_EQ(MsgReader(heard[comes]).Read<GC_Club_Help_Hero_Msg>().clubHeroHelpInfo.rolekey, late.id);
}

TEST_F(InOneClub, AtTheCastlesMembersAreToldWhoseHeroHasLeft) {
  constexpr int64_t noon = 1'700'049'600'000;
  constexpr int gone = 21019;
  now = noon;
  Ask(first, 21000, club);
  // The leader who sends him away has looked at the castles too, and hears of it in the answer to
  // his own request.
  auto heard = MessagesIn(Ask(first, 20042, int64_t{second.id}, club));
  ASSERT_TRUE(heard.contains(gone));
  EXPECT_EQ(MsgReader(heard[gone]).Read<GC_Club_Help_Hero_Delete_Msg>().rolekey, second.id);
}

TEST_F(InOneClub, AtTheCastlesMembersAreToldThatOneWasTaken) {
  constexpr int64_t noon = 1'700'049'600'000;
  constexpr int32_t boss = 2;
  now = noon;
  // Level and strength are set directly, so that neither the club's level nor a lost fight stands
  // in the way.
  realm.Run("strong", &first, [&] {
    ClubById(club)->lv = 5;
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 80;
  });
  Ask(second, 21000, club);
  int32_t castle = 0, gate = 0;
  for (auto& one : AskFor<GC_Club_Enter_Battle_Msg>(21001, first, 21000, club).clubCastleInfoList)
    if (one.isHelp == 1) castle = one.castleId, gate = one.waveId;
  Ask(first, 13657, gate);
  Ask(first, 13800, CG_War_Report_Msg{.ep = 20, .warReportInfo = {.waveId = gate}});
  Ask(first, 21025, club, castle, std::vector<HeroXYInfo>{{.key = first.id, .coordId = 1}});
  // What the preparation has caused is delivered here, so the 21002 below belongs to the fight at
  // the castle.
  Hear(second);
  Ask(first, 21027, club, castle, boss);
  auto heard = MessagesIn(Hear(second));
  ASSERT_TRUE(heard.contains(21002)) << "it tells him to look";
  for (auto& one : AskFor<GC_Club_Enter_Battle_Msg>(21001, second, 21000, club).clubCastleInfoList)
    EXPECT_EQ(one.isFinishPvp, one.castleId == castle) << one.castleId;
  EXPECT_EQ(AskFor<GC_Club_Level_Info_Msg>(21006, second, 21000, club).openLevel, 2) << "nobody else has to be beaten";
}

// Also those who came too late to have a city of their own.
TEST_F(InOneClub, EachMemberSeesTheWarGoOn) {
  constexpr int64_t minute = 60'000;
  constexpr int32_t any = 0;
  constexpr int cities = 13903;
  // Each look takes a second of its own, so the loop below moves on by 61 seconds a round until
  // the fighting begins.
  auto war = [&] { return AskFor<GC_Show_Club_Fight_Info_Msg>(13901, first, 13902, any, club); };
  while (war().roundStatus != EmClubWarRoundStatus::Fighting) now += minute;
  auto& late = realm.AddPlayer();
  realm.Run("account", &late, [] { Me().Get<Admission>() = {.account = Me().id, .server = 3, .cookie = "here"}; });
  Ask(late, 20014, club);
  ASSERT_EQ(LetIn(first, late).applyState, 0);
  Hear(late);
  int32_t enemy = 0;
  for (auto& one : war().groupClubInfo)
    if (one.clubId != club) enemy = one.clubId;
  // The first member of the enemy's club whose city is shown; its owner's id is what the fight is
  // asked for.
  auto city = AskFor<GC_Club_Fight_Member_Info_Msg>(cities, first, 13902, any, enemy).ClubMemberInfo.at(0).Uid;
  Ask(first, 13912, city, any);
  EXPECT_TRUE(MessagesIn(Hear(late)).contains(13901)) << "it tells him to look";
}

TEST_F(InOneClub, TheClubShopSellsNothingToAFormerMember) {
  constexpr int32_t shop = 7, notes = 701;
  // He is sent away before he buys, so the refusal must rest on his membership at the time of the
  // purchase.
  Ask(first, 20042, int64_t{second.id}, club);
  EXPECT_EQ(AskFor<GC_Buy_Mall_Msg>(11802, second, 11801, shop, notes, int32_t{1}).feedback, NotAMember);
}

TEST_F(TwoPlayers, ALatePlayerIsShownWhoHasJoinedHisTeamMeanwhile) {
  constexpr int32_t level = 51301;
  auto prepare = [&](Player& player, int64_t team) {
    // The first hero is enough to take part.
    int64_t hero = player.Get<OwnedHeroes>().heroes.at(0).key;
    return AskFor<GC_Show_Team_Data_Msg>(20301, player, 20304, level, int32_t{0}, team, std::vector{hero}).memberList.size();
  };
  auto team = AskFor<GC_Match_Team_Msg>(20303, second, 20302, level).teamId;
  EXPECT_EQ(prepare(first, team), 2u);
  EXPECT_TRUE(MessagesIn(Hear(second)).contains(20301)) << "he looks at the team";
  Ask(first, 20300);  // a third one has come
  Hear(second);
  // He has missed the newcomers while he prepared nothing; his own preparation must answer with
  // the full team.
  EXPECT_EQ(prepare(second, team), TeamFightingDataCenter::startMemberCount);
}

TEST_F(TwoPlayers, MeetInATeamAlthoughOthersWouldLikeToJoinIt) {
  constexpr int32_t level = 51301, world = 3;
  auto prepare = [&](Player& player, int64_t team) {
    int64_t hero = player.Get<OwnedHeroes>().heroes.at(0).key;
    return AskFor<GC_Prepare_Team_Msg>(20305, player, 20304, level, int32_t{0}, team, std::vector{hero}).teamId;
  };
  // A team of 0 asks for a new one. This one is left to run out, and its remains mustn't keep him
  // from joining another later.
  prepare(second, 0);
  now += 11 * 60'000;  // nobody came, and that team is over
  Hear(second);        // he is there
  auto team = prepare(first, 0);
  Ask(first, 20308, world);
  // Here others could fill the team, but the place has to last until the second player has joined;
  // the full number is checked at the end.
  Ask(first, 20300);
  EXPECT_EQ(AskFor<GC_Show_Team_Data_Msg>(20301, second, 20310, world, team).teamId, team);
  EXPECT_EQ(prepare(second, team), team);
  EXPECT_EQ(AskFor<GC_Show_Team_Data_Msg>(20301, first, 20300).memberList.size(), TeamFightingDataCenter::startMemberCount);
}

// Each fights by himself, but the boxes are those of the team.
TEST_F(TwoPlayers, SeeTheSameBoxesAfterTheirTeamsFights) {
  static constexpr int32_t level = 51301, wave = 5130001;
  int64_t team = 0;
  for (auto* player : {&first, &second}) {
    int64_t hero = player->Get<OwnedHeroes>().heroes.at(0).key;
    // The first round starts with 0 and gets a new team; its id is passed on, so the second player
    // joins the same one.
    team = AskFor<GC_Prepare_Team_Msg>(20305, *player, 20304, level, int32_t{0}, team, std::vector{hero}).teamId;
  }
  Ask(first, 20300);  // a third one comes
  auto fight = [&](Player& player) {
    Ask(player, 20317, wave, team);
    // Offers the victory to one handler after another and stops at the first that takes it, in
    // place of a fight that is played out.
    realm.Run("wins", &player, [] { std::ranges::any_of(otherFights, [](auto take) { return take(WaveRow(wave), 3); }); });
    return AskFor<GC_Fight_Result_Msg>(20312, player, 10900).drawList;
  };
  // Both fights are done before anything is compared, and box by box the content and the owner
  // must be the same for both viewers.
  auto seen = fight(first), there = fight(second);
  ASSERT_FALSE(seen.empty());
  ASSERT_EQ(seen.size(), there.size());
  for (size_t i = 0; i < seen.size(); ++i) {
    EXPECT_EQ(seen[i].boxId, there[i].boxId);
    EXPECT_EQ(seen[i].userId, there[i].userId);
  }
}
}  // namespace
