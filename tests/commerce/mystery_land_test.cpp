/*
 * Plays the board game of the mystery land against the test servers: a hero is chosen, throws cost
 * strength, and the hero walks, meets incidents and picks paths until the end. The fixture opens
 * the board and chooses the first hero, so each test that uses it starts with a hero ready to go.
 * What the server has told is read from land->data, what the player sees from the board. Other
 * tests leave the board in the middle of a walk, end the event, drag the map and compare the hands
 * of the duel.
 */
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/mystery/ids.h"
#include "commerce/mystery/mystery_panels.h"
#include "engine/input.h"
#include "hero/hero_data_center.h"
#include "net/service.h"
#include "player/role_data_center.h"
#include "servers/hero/heroes.h"
#include "staticdata/static_data_center.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/purse.h"

using namespace MysteryLandDataCenter;

namespace {
struct MysteryLandPlaying : PlayingScreens {
  MysteryLandMainPanel* board = nullptr;
  void SetUp() override {
    PlayingScreens::SetUp();
    board = Open<MysteryLandMainPanel>(UIPanelDefine::MysteryLandMainPanel);
    Run(0.5);
    // The board has to be open by now, and the hero is named by his server key. The time after it
    // lets the board get ready for the first throw.
    ActivityCGMessage::CG_Select_Hero(HeroDataCenter::GetAllHero().at(0)->heroServerData->key);
    Run(1.5);
  }
  // Does whatever can be done next.
  void Act(int turn) {
    // An open incident comes first, since the walk waits for it. Then comes a throw, if the button
    // is there and no mask blocks clicks, and last a fork in the path. If none applies, the turn
    // passes and the walk simply runs on.
    if (manager->IsPanelOpen(UIPanelDefine::MysteryLandEventPanel)) {
      auto* incident = manager->TryGetPanel(UIPanelDefine::MysteryLandEventPanel);
      incident->Call("OnBtn1Clicked");
      incident->Call("OnBgClicked");
    } else if (board->goGroup->ActiveSelf() && !board->clickMask->ActiveSelf())
      board->OnGoBtnClicked();
    else if (board->mapCtrl->flags[0]->ActiveSelf())
      board->mapCtrl->OnFlagClickChoosePath(turn % 2);
  }
};
}  // namespace

TEST_F(MysteryLandPlaying, AHeroWalksToTheEndAndBeginsAnew) {
  EXPECT_EQ(land->data.treasure, FullStrength());
  servers.As(player, [] { Give({ItemKinds::MysteryLandStrength, 0, 50}); });
  ActivityCGMessage::CG_Show_Treasure_Data();
  // At half a second each, 300 turns are 150 seconds of play; a walk that gets stuck ends there
  // and fails below instead of looping for ever.
  for (int turn = 0; turn < 300 && !IsEnd(); ++turn) {
    Act(turn);
    Run(0.5);
  }
  ASSERT_TRUE(IsEnd()) << "he stands at " << land->data.point;
  // He began with full strength and was given 50 more, so anything below the sum shows that throws
  // have cost some.
  EXPECT_LT(land->data.treasure, FullStrength() + 50);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  // Price and diamonds are read before the reset, as both may be different after it.
  int price = ResetPrice();
  Run(0.5);
  EXPECT_TRUE(board->resetGroup->ActiveSelf());
  board->OnResetBtnClicked();
  Run(0.5);
  // A key of 0 means that no hero is chosen, which is why the board offers the start again.
  EXPECT_EQ(land->data.heroKey, 0);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - price);
  EXPECT_TRUE(board->startGroup->ActiveSelf());
}
TEST_F(MysteryLandPlaying, StrengthIsSoldForWhatItsWindowSays) {
  auto& rules = StaticDataCenter::GetConstVO()->campaign;
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  int strength = land->data.treasure;
  OpenPanel(UIPanelDefine::MysteryLandQuickBuyPanel);
  Touch(*this, "seconds 0.3\nclick City/MysteryLandQuickBuyPanel/OnBuyBtnClicked\nseconds 0.5");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond),
            diamonds - rules.mysteryLandBuyLifeCost * rules.mysteryLandBuyLifeNum);
  EXPECT_EQ(land->data.treasure, strength + rules.mysteryLandBuyLifeNum);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::MysteryLandQuickBuyPanel));
}
// Who leaves in the middle of a walk finds the hero where the server has him, and he goes on.
TEST_F(MysteryLandPlaying, AWalkGoesOnAfterTheBoardWasLeft) {
  board->OnGoBtnClicked();
  Run(1.6);
  // The dice are thrown but the steps aren't all done, so there is a walk left to be resumed.
  ASSERT_GT(land->data.dice, 0);
  int before = land->data.point;
  board->ClosePanel();
  Run(2);
  EXPECT_EQ(land->data.point, before);
  Open<MysteryLandMainPanel>(UIPanelDefine::MysteryLandMainPanel);
  // No second throw is made here: the hero moves on with the steps he still had.
  Run(2);
  EXPECT_GT(land->data.point, before);
}
// Else the next hero would begin at the first place, again and again, and nobody had to pay for that.
TEST_F(MysteryLandPlaying, AWalkGoesOnWhenItsHeroIsUsedUp) {
  // A copy, because land->data changes as the walk goes on.
  auto before = land->data;
  servers.As(player, [&] { UseUp({before.heroKey}); });
  board->ClosePanel();
  Open<MysteryLandMainPanel>(UIPanelDefine::MysteryLandMainPanel);
  Run(1);
  // The full strength depends on the hero and is 0 without him, yet the strength that was left
  // must remain and still pay for a throw.
  EXPECT_EQ(FullStrength(), 0);
  EXPECT_EQ(land->data.heroKey, before.heroKey);
  EXPECT_EQ(board->strengthLabel->text, std::to_string(before.treasure));
  board->OnGoBtnClicked();
  Run(3);
  EXPECT_GT(land->data.point, before.point);
}
// The server may refuse that then, and a notice would come each time the strength would grow.
TEST_F(MysteryLandPlaying, NobodyAsksForStrengthOnceTheEventHasEnded) {
  using namespace OperationActivityDataCenter;
  board->OnGoBtnClicked();
  Run(1);
  // Strength is still due to grow; else the silence checked below would prove nothing.
  ASSERT_GT(UntilStrength(), 0);
  // The news are made from the client's own entry for the event, with operType 0 for its end, and
  // handed straight to the handler.
  GC_Show_Activity_Msg news{.activityList = {GetActivityByTYpe(MYSTERY_LAND)->activityListData}};
  news.activityList[0].operType = 0;
  ShowAcitivity(Make<GC_Show_Activity_Msg>(news));
  int asked = 0;
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) {
    // Adds 1 for the request in question and 0 for all others.
    asked += request.messageID == ActivityCGMessage::CG_Show_Treasure_Data.id;
  });
  Run(700, 1);
  EXPECT_FALSE(board->countdownLabel->Owner().ActiveSelf());
  EXPECT_EQ(asked, 0);
}
TEST_F(MysteryLandPlaying, AThrowInTheNextEventBeginsWithTheChoiceOfAHero) {
  ASSERT_TRUE(board->goGroup->ActiveSelf());
  constexpr double week = 7 * 86400;
  // A week passes in ten big steps of 60480 seconds, so the board still shows the old event when
  // its button is touched.
  Playing::Run(week, week / 10);
  Touch(*this, "click City/MysteryLandMainPanel/OnGoBtnClicked\nseconds 2\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_TRUE(board->startGroup->ActiveSelf());
  EXPECT_FALSE(board->goGroup->ActiveSelf());
}
TEST_F(MysteryLandPlaying, TheBoardFollowsAFingerToItsEdge) {
  auto drag = [&](glm::vec2 by) {
    Input::PointerDown(Screen::ToPixel({0, 0}));
    // The finger stops halfway and at the end, with time for the board to follow at each stop: for
    // -300 that is -150 and then -300.
    for (float share : {0.5f, 1.f}) {
      Input::PointerMove(Screen::ToPixel(by * share));
      Run(0.04, 0.02);
    }
    Input::PointerUp(Screen::ToPixel(by));
    Run(0.1);
  };
  auto& ground = *board->mapCtrl->ground;
  float edge = ground.position.x;  // he stands at the left end
  drag({-300, 0});
  EXPECT_NEAR(ground.position.x, edge - 300, 20);
  // From 300 left of the edge, 900 to the right would end 600 beyond it. The board must stop
  // exactly at the edge, hence no tolerance here.
  drag({900, 0});
  EXPECT_EQ(ground.position.x, edge);
}
TEST_F(MysteryLandPlaying, TheBoardShowsItselfFromOneEndToTheOther) {
  float edge = board->mapCtrl->ground->position.x;
  board->mapCtrl->SetCameraAutoMove();
  auto at = [&](double seconds) {
    Run(seconds);
    return board->mapCtrl->ground->position.x;
  };
  // After about five seconds it is far to the left, and after five more it is back exactly where
  // it began.
  EXPECT_LT(at(5.1), edge - 300);
  EXPECT_EQ(at(5.1), edge);
}
TEST(MysteryLandDuel, EachHandBeatsOne) {
  using Duel = GC_Select_Incident_Msg;
  // Each pair names the winner first. Swapped it has to lose, and the same hand twice is no win
  // either.
  for (auto [mine, other] : {std::pair(Duel::Rock, Duel::Scissors), {Duel::Scissors, Duel::Paper}, {Duel::Paper, Duel::Rock}}) {
    EXPECT_TRUE((Duel{.C_result = mine, .S_result = other}).IsWon());
    EXPECT_FALSE((Duel{.C_result = other, .S_result = mine}).IsWon());
    EXPECT_FALSE((Duel{.C_result = mine, .S_result = mine}).IsWon());
  }
}
