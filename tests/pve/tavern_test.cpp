/*
 * Follows the tavern's errands from offer to payment: heroes are chosen for the conditions, sent
 * away, hurried or waited for, and return with the reward. Other tests look at what a refresh, a
 * lock, a letter or the passing of hours does to the offered errands. TimeOverQuest fetches the
 * errands into the client, which the fixture does once and tests repeat after changing the
 * server's side. The last ones try the matching of heroes to conditions, which both the choice and
 * the server's refusal rest on.
 */
#include "pve/tavern/tavern.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "tests/playing_screens.h"
#include "ui/purse.h"
#include "ui/red_points.h"

using namespace TavernQuestDataCenter;

namespace {
struct TavernPlaying : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    TimeOverQuest();
    Run(0.5);
  }
  // Leads from the id of an offered errand to its row in the table. Both lookups are dereferenced,
  // so the errand must still be there.
  static const TavernQuestTemplateVO& Row(int64_t id) {
    return *TavernQuestTemplateVODataCenter::GetTemplateVO(GetQuest(id)->questID);
  }
  // An errand for which there are heroes; the tavern may have to offer others first.
  int64_t Feasible() {
    // Tries up to ten boards, refreshing and waiting for the answer between them. ChooseFor may
    // leave places empty, so Answer has to confirm that its choice meets the conditions. Returns 0
    // if nothing was found, which callers must check before using the id.
    for (int tries = 0; tries < 10; ++tries, RefreshQuest(), Run(0.5))
      for (auto& quest : GetTavernQuestData(TQFT_None))
        if (auto conditions = ConditionsOf(Row(quest.id)); Answer(conditions, ChooseFor(Row(quest.id)))) return quest.id;
    return 0;
  }
};
}  // namespace

TEST_F(TavernPlaying, AnErrandTakesHeroesAwayAndPays) {
  auto id = Feasible();
  ASSERT_NE(id, 0);
  auto board = ChooseFor(Row(id));
  AcceptQuest(id, {board.begin(), board.end()});
  Run(0.5);
  ASSERT_EQ(GetQuest(id)->state, TQS_Start);
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(board[0])->heroServerData->tavernQuestId, id);
  EXPECT_EQ(std::ranges::count(ChooseFor(Row(id)), board[0]), 0) << "who is away can't go again";
  // Asking for the end too early must leave the errand running.
  RequestFinishQuest(id);
  Run(0.5);
  EXPECT_EQ(GetQuest(id)->state, TQS_Start) << "it takes hours";
  SpeedUpQuest(id);
  Run(0.5);
  EXPECT_EQ(GetQuest(id)->state, TQS_Complete);
  // The reward ends the errand: it disappears from the list, and its heroes are free again.
  ReveieveQuest(id);
  Run(0.5);
  EXPECT_EQ(GetQuest(id), nullptr);
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(board[0])->heroServerData->tavernQuestId, 0);
  // Counted after the errand is gone, so the refresh must not fill the place it left.
  auto left = GetTavernQuestData(TQFT_None).size();
  RefreshQuest();
  Run(0.5);
  EXPECT_EQ(GetTavernQuestData(TQFT_None).size(), left) << "only those that are paid for are renewed";
}
TEST_F(TavernPlaying, HurryingAFinishedErrandCostsNothing) {
  auto id = Feasible();
  ASSERT_NE(id, 0);
  auto board = ChooseFor(Row(id));
  AcceptQuest(id, {board.begin(), board.end()});
  constexpr double longest = 8 * 3600;
  // A minute beyond the longest errand, so it is over whichever one was found.
  Playing::Run(longest + 60, 600);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  SpeedUpQuest(id);
  Run(0.5);
  EXPECT_EQ(GetQuest(id)->state, TQS_Complete);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds);
}
TEST_F(TavernPlaying, AnErrandEndsInTimeAndLightsTheTavernsRedDot) {
  // The dot is lit by a stored number above 0; no number at all counts as 0.
  auto isLit = [] { return RedPointManager::eventDispatcher.GetData("TavernQuestHasCompleted").Get<int64_t>(0) > 0; };
  Main::startingCity();
  auto id = Feasible();
  ASSERT_NE(id, 0);
  auto board = ChooseFor(Row(id));
  AcceptQuest(id, {board.begin(), board.end()});
  Run(0.5);
  auto left = [&] { return GetQuest(id)->endTime.Left(); };
  auto before = left();
  constexpr double someTime = 1800;
  Playing::Run(someTime, 60);
  auto others = GetTavernQuestData(TQFT_None);
  // Locking an errand nobody has begun makes the server send news that don't concern the running
  // one.
  SetLockQuest(std::ranges::find(others, TQS_Ready, &TavernQuestBean::state)->id, true);
  Run(0.5);
  // Times left are in milliseconds: half an hour is 1,800,000. The 5000 allow for the short waits
  // around it.
  EXPECT_NEAR(static_cast<double>(before - left()), someTime * 1000, 5000) << "news of another errand don't begin it anew";
  EXPECT_FALSE(isLit());
  // Runs for what is left, turned into seconds, and a minute more.
  Playing::Run(static_cast<double>(left()) / 1000 + 60, 60);
  Run(1);
  EXPECT_TRUE(isLit());
}
TEST_F(TavernPlaying, ARefreshReplacesEveryErrandThatIsOffered) {
  constexpr int letter = 50151;
  servers.As(player, [] { Give({ItemKinds::NormalItem, letter, 2}); });
  TimeOverQuest();  // they travel with its answer
  Run(0.5);
  // Opens both letters, so that errands from letters are among those the refresh has to replace.
  BagInfoCGMessage::CG_UseItem_BagInfo(BagDataCenter::GetItemByID(letter)->Key(), 2, true);
  Run(0.5);
  auto before = GetTavernQuestData(TQFT_None);
  RefreshQuest();
  Run(0.5);
  EXPECT_EQ(GetTavernQuestData(TQFT_None).size(), before.size());
  EXPECT_FALSE(GetQuest(before[0].id));
}
// The tavern has offered others meanwhile.
TEST_F(TavernPlaying, AfterALaterLoginTheTavernsFormerErrandsAreGone) {
  constexpr double hour = 3600;
  auto offered = GetTavernQuestData(TQFT_None).size();
  *tavern = {};
  // The client has forgotten everything, as after a new login, and nine hours bring new offers. If
  // the server still sent the former ones as well, there would be more than before.
  Playing::Run(9 * hour, hour);
  TimeOverQuest();
  Run(0.5);
  EXPECT_EQ(GetTavernQuestData(TQFT_None).size(), offered);
}
TEST_F(TavernPlaying, LockedErrandsSurviveARefresh) {
  auto before = GetTavernQuestData(TQFT_None);
  ASSERT_GT(before.size(), 1);
  SetLockQuest(before[0].id, true);
  Run(0.5);
  // The locked errand is neither counted nor paid for.
  EXPECT_EQ(CanRefreshCount(), std::ssize(before) - 1);
  RefreshQuest();
  Run(0.5);
  EXPECT_TRUE(GetQuest(before[0].id));
  EXPECT_FALSE(GetQuest(before[1].id));
  EXPECT_EQ(GetTavernQuestData(TQFT_None).size(), before.size());
}
TEST_F(TavernPlaying, AnErrandFromALetterStaysWhenTheTavernsOwnChange) {
  constexpr int letter = 50151;
  constexpr double hour = 3600;
  servers.As(player, [] { Give({ItemKinds::NormalItem, letter, 1}); });
  TimeOverQuest();
  Run(0.5);
  BagInfoCGMessage::CG_UseItem_BagInfo(BagDataCenter::GetItemByID(letter)->Key(), 1, true);
  Run(0.5);
  // The id is kept before the hours pass, as it alone tells the letter's errand from the tavern's
  // own.
  auto id = tavern->newAddQuestID;
  ASSERT_TRUE(GetQuest(id));
  Playing::Run(9 * hour, hour);
  TimeOverQuest();
  Run(0.5);
  EXPECT_TRUE(GetQuest(id));
}
TEST_F(TavernPlaying, TwoThatAskForTheSameNeedTwoHeroes) {
  auto& heroes = HeroDataCenter::GetAllHero();
  ASSERT_GT(heroes.size(), 1);
  using enum ConditionInfo::EmTavernConditionType;
  int camp = heroes[0]->heroTmpl->campType, star = heroes[0]->heroTmpl->star;
  // All three conditions are taken from the first hero, so he fits each of them. He can fill just
  // one of the two equal camps, but his stars may count besides.
  std::vector<ConditionInfo> twice = {{CT_Camp, camp}, {CT_Camp, camp}, {CT_Star, star}};
  EXPECT_FALSE(Answer(twice, {heroes[0]->heroServerData->key}));
  EXPECT_NE(twice[0].heroKey, 0);
  EXPECT_EQ(twice[1].heroKey, 0);
  EXPECT_NE(twice[2].heroKey, 0) << "one hero may answer two questions";
}
TEST_F(TavernPlaying, AnErrandRefusesHeroesWhoDontFitAndOneHeroInTwoPlaces) {
  int tried = 0;
  for (auto& quest : GetTavernQuestData(TQFT_None))
    for (auto& hero : HeroDataCenter::GetAllHero()) {
      auto conditions = ConditionsOf(Row(quest.id));
      int64_t key = hero->heroServerData->key;
      int places = Row(quest.id).needHeroCount;
      // A single place with a fitting hero would be a proper errand, so it is skipped. What
      // remains is a hero who doesn't fit or the same one in several places.
      if (places == 1 && Answer(conditions, {key})) continue;
      AcceptQuest(quest.id, std::vector<int64_t>(static_cast<size_t>(places), key));
      Run(0.3);
      EXPECT_EQ(GetQuest(quest.id)->state, TQS_Ready) << quest.questID << " by " << key;
      ++tried;
    }
  // Guards against a board on which everything was skipped and nothing was tested.
  EXPECT_GT(tried, 0);
}
TEST_F(TavernPlaying, WherePlacesAreFewOneHeroMeetsSeveralConditions) {
  constexpr int weak = 10050, strong = 10051, others = 10010;
  servers.As(player, [] {
    for (int hero : {weak, weak, strong, others}) GrantHero(hero);
  });
  TimeOverQuest();  // they travel with its answer
  Run(0.5);
  auto camp = [](int hero) { return std::to_string(HeroDataCenter::GetHeroDataByHeroId(hero)->heroTmpl->campType); };
  // The second case asks for two different camps and would mean nothing if these were the same.
  ASSERT_NE(camp(strong), camp(others));
  // Camps are joined by "=". One hero must meet camp and stars at a single place; two camps need
  // two heroes, one of whom also has the stars; the same camp twice needs two heroes as well; and
  // stars that nobody has leave places empty.
  struct {
    int places;
    std::string camps, stars;
    int sent;
    bool isMet;
  } cases[] = {{1, camp(strong), "50000", 1, true},
               {2, camp(others) + "=" + camp(strong), "50000", 2, true},
               {2, camp(strong) + "=" + camp(strong), "50000", 2, true},
               {3, camp(strong), "990000", 1, false}};  // the rest stays empty where nobody will do
  for (auto& [places, camps, stars, sent, isMet] : cases) {
    TavernQuestTemplateVO quest{.needHeroCount = places, .heroCamp = camps, .heroStar = stars};
    auto board = ChooseFor(quest);
    auto conditions = ConditionsOf(quest);
    EXPECT_EQ(Answer(conditions, board), isMet) << camps;
    // Empty places are zeros in the board, so what remains after taking them away is the number of
    // heroes sent.
    EXPECT_EQ(std::ssize(board) - std::ranges::count(board, 0), sent) << camps;
  }
}
