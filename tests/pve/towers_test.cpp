/*
 * Climbs two towers. In the first, three passes clear a floor and earn stars, which buy bonuses
 * and allow sweeps, until a defeat ends the climb and a reset starts it anew. In the second, dice
 * give a bonus for a fight and victories lead upwards. The duels are decided by the server and
 * skipped on the client, so tests steer them by the heroes' levels and read the outcome from the
 * towers' data or from the screens. A day passing, a refusal or a held answer shows how the
 * screens keep up with the server.
 */
#include "battle/duel/pvp_data_center.h"
#include "hero/lineup/my_formation.h"
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "pve/dice_tower/dice_tower.h"
#include "pve/dice_tower/ids.h"
#include "pve/tower/ids.h"
#include "pve/tower/infinite_tower.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "servers/hero/heroes.h"
#include "servers/pvp/duel.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/hidden_floors.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/purse.h"

namespace {
struct TowerPlaying : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Main::ChangeGameState(Main::GS_TOWER);
    PvpDataCenter::duel->isSkipped = true;  // only the results count here
    ArenaDataCenter::RequestArenaEmbattle(true);
    TrainHeroes(40);
  }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
  // Writes the level of all the player's heroes into the server's record, then asks for the tower
  // again. Level 1 or 40 is how a test chooses between defeat and victory.
  void TrainHeroes(int lv) {
    servers.As(player, [=] {
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = lv;
    });
    InfiniteTowerDataCenter::RequirestSeverData();
    Run(0.5);
  }
  // Finds a button by the operation it calls. One must exist below the screen, since the result is
  // dereferenced at once.
  static SceneObject& ButtonOf(SceneObject& screen, const char* operation) {
    auto buttons = screen.AllBelow<Button>();
    return (*std::ranges::find(buttons, operation, &Button::calls))->Owner();
  }
};
}  // namespace

TEST_F(TowerPlaying, ThreePassesClearAFloorAndADefeatEndsTheClimb) {
  using namespace InfiniteTowerDataCenter;
  for (int pass = 1; pass <= 3; ++pass) {
    ASSERT_EQ(tower->climbInfo.pass, pass);
    Challenge(3);
    Run(1);
  }
  EXPECT_EQ(tower->floorInfo.steps, 2);
  EXPECT_EQ(tower->preFloorStarList.size(), 3);
  // Three passes at difficulty 3 bring three stars each.
  EXPECT_EQ(tower->climbInfo.currentstar, 9);
  ASSERT_EQ(tower->climbInfo.status, 0) << "a bonus waits to be chosen";
  auto offer = tower->climbInfo.selectAttList.at(0);
  ClimbCGMessage::CG_Select_Att(offer.attid, true);
  Run(0.5);
  EXPECT_EQ(tower->climbInfo.addAttList.at(0).attvalue, offer.attvalue);

  // Heroes this weak lose the next fight, which ends the climb.
  TrainHeroes(1);
  Challenge(3);
  Run(1);
  EXPECT_FALSE(tower->climbInfo.GoesOn());
  // The price is read before the reset, because the one after it may cost something else.
  int diamonds = static_cast<int>(RoleDataCenter::Resources().diamond), cost = NextReset()->cost;
  EXPECT_GT(cost, 0);
  Reset();
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - cost);
  // A second reset at the foot of the tower would change nothing, so it must cost nothing.
  ClimbCGMessage::CG_Reset_Climb(true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - cost) << "he stands at the foot already";
  EXPECT_EQ(tower->floorInfo.steps, 1);
  EXPECT_TRUE(tower->climbInfo.addAttList.empty());

  SweepOut();
  Run(0.5);
  EXPECT_EQ(tower->floorInfo.steps, 2) << "nine stars allow a sweep";
  // The first floor was won with nine stars, the second never was, so a second sweep must not move
  // him on.
  SweepOut();
  Run(0.5);
  EXPECT_EQ(tower->floorInfo.steps, 2);

  // The sweep has left a bonus to choose, as a cleared floor does. The defeat below must withdraw
  // that offer.
  ASSERT_EQ(tower->climbInfo.status, 0);
  Challenge(3);
  Run(1);
  EXPECT_FALSE(tower->climbInfo.GoesOn());
  EXPECT_NE(tower->climbInfo.status, 0) << "a bonus would help nobody after the climb";
}
TEST_F(TowerPlaying, ItsScreenSellsBonusesAndANewClimbAndSweepsOneFloorAtATime) {
  using namespace InfiniteTowerDataCenter;
  // Fights the given number of passes, then clears the panels they opened, which would catch the
  // touches that follow.
  auto climb = [this](int passes) {
    for (; passes > 0; --passes) {
      Challenge(3);
      Run(1);
    }
    UIPanelManagerGlobal::instance->ClearPanel(false);  // what the fights have brought
    Run(0.5);
  };
  auto& screen = OpenPanel(UIPanelDefine::InfiniteTowerPanel)->Owner();
  for (int floor = 1; floor <= 2; ++floor) {
    climb(3);
    // The second offer is taken, and its price noted, before the touch, since the choice changes
    // both the offers and the stars.
    auto offer = tower->climbInfo.selectAttList.at(1);
    int price = StaticDataCenter::GetAttributeBonusTemplate(offer.attid)->useStar, stars = tower->climbInfo.currentstar;
    Touch(*this, "click City/InfiniteTowerPanel/itemCtrlArray1\nseconds 1");
    EXPECT_EQ(tower->climbInfo.currentstar, stars - price);
    EXPECT_EQ(tower->climbInfo.status, 1) << "it was chosen";
  }
  // A defeat is needed here, so that the screen offers a new climb.
  TrainHeroes(1);
  climb(1);
  // The trader's page may have opened by itself and would lie over the button.
  screen.Descendant("infiniteTreasurePage")->SetActive(false);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  int price = NextReset()->cost;
  Touch(*this, "click City/InfiniteTowerPanel/resetBtn\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - price);
  ASSERT_EQ(tower->floorInfo.steps, 1);
  // The second floor was cleared too, so the server would allow a second sweep. The screen has to
  // stop the hasty tap by showing the result of the first.
  TapHastily(*this, ButtonOf(screen, "OnSweepOutBtnClicked"));
  Run(1);
  EXPECT_EQ(tower->floorInfo.steps, 2) << "the second floor can be swept too, once the player has seen what this one brought";
  EXPECT_TRUE(screen.Descendant("sweepResultPage")->ActiveSelf());
}
TEST_F(TowerPlaying, AFloorThatWasRefusedAtFirstComesByItself) {
  using namespace InfiniteTowerDataCenter;
  // Empties what the fixture has fetched, so that the three opponents can come only from an answer
  // after the refusal. The test asks just once, while it is refused.
  tower->floorInfo = {};
  servers.Refuse(1);
  RequirestSeverData();
  OpenPanel(UIPanelDefine::InfiniteTowerPanel);
  Run(1);
  servers.Refuse(0);
  Run(10);
  EXPECT_EQ(tower->floorInfo.passRoleList.size(), 3);
}
TEST_F(TowerPlaying, TheTraderOnTheStairsSellsForHisPriceAndOnce) {
  using namespace InfiniteTowerDataCenter;
  // The floor on which the trader appears isn't fixed here, so up to nine fights are made until he
  // does.
  for (int fights = 0; fights < 9 && tower->expandInfo.preciousstatus == GC_Climb_ExpandInfo_Msg::None; ++fights) {
    Challenge(3);
    Run(1);
    // A waiting bonus is chosen at once so that the climb can go on.
    if (tower->climbInfo.status == 0) ClimbCGMessage::CG_Select_Att(tower->climbInfo.selectAttList.at(0).attid, true);
    Run(0.5);
  }
  auto row = StaticDataCenter::GetTreasureTemplate(tower->expandInfo.precious);
  ASSERT_TRUE(row);
  auto& screen = OpenPanel(UIPanelDefine::InfiniteTowerPanel)->Owner();
  Run(0.5);
  UIPanelManagerGlobal::instance->ClearPanel(false);  // what the fights have brought
  Run(0.5);
  // Both amounts are read after the fights, whose rewards would otherwise be counted as part of
  // the purchase.
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond),
       had = RoleDataCenter::GetMoneyNum(row->item.kind, row->item.id);
  auto& page = *screen.Descendant("infiniteTreasurePage");
  // The page may be open already, and the button is touched only if it isn't.
  if (!page.ActiveSelf()) Touch(*this, "click City/InfiniteTowerPanel/infiniteTreasureBtn");
  Touch(*this, "click City/InfiniteTowerPanel/infiniteTreasurePage/buyBtn\nseconds 1");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - row->agioPrice);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(row->item.kind, row->item.id), had + row->item.count);
  EXPECT_FALSE(page.Descendant("buyBtn")->Active());
  EXPECT_TRUE(page.Descendant("purchasedBtn")->ActiveSelf());
}
TEST_F(TowerPlaying, TheTowerCanBeResetAfterItsLastFloor) {
  using namespace InfiniteTowerDataCenter;
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().lv = 60;
    // Finds the highest number of stars first, then grants heroes who have it until the player
    // owns ten.
    int strongest = 0;
    for (auto* hero : HeroTemplateVODataCenter::Rows()) strongest = std::max(strongest, hero->star);
    for (auto* hero : HeroTemplateVODataCenter::Rows())
      if (hero->star == strongest && Me().Get<OwnedHeroes>().heroes.size() < 10) GrantHero(hero->heroID);
  });
  TrainHeroes(80);
  int fights = 0, last = EndlessDekaronTemplateVODataCenter::Rows().back()->layer;
  // Stops at the expected number of fights as well, so that a climb which never ends can't hang
  // the test.
  for (; tower->climbInfo.GoesOn() && fights < last * passes; ++fights) {
    // Read before the fight, because a victory moves the tower on to the next pass.
    int recommended = RowOf(tower->floorInfo.steps, tower->climbInfo.pass, 1)->fightingForce;
    Challenge(1);
    Run(0.5);
    EXPECT_EQ(PvpDataCenter::duel->rightInfo.Power(), recommended) << "pass " << fights + 1;
  }
  EXPECT_EQ(fights, last * passes);
  EXPECT_FALSE(tower->climbInfo.GoesOn());
  EXPECT_EQ(tower->climbInfo.historymaxpass, last);
  // No floor follows the last, so the tower stays there although the climb is over.
  EXPECT_EQ(tower->floorInfo.steps, last);
  // Difficulty 1 brings one star for a pass, so the stars equal the number of passes.
  EXPECT_EQ(tower->climbInfo.Stars(), passes) << "the box of the last floor tells what was won";
  Reset();
  Run(0.5);
  EXPECT_TRUE(tower->climbInfo.GoesOn());
  EXPECT_EQ(tower->floorInfo.steps, 1);
}
// A new climb costs diamonds; it doesn't pay for itself.
TEST_F(TowerPlaying, DiamondsComeOnceForAFloorAndNotWithEachClimb) {
  auto holds = [](auto& rewards) { return std::ranges::count(rewards, ItemKinds::Diamond, &RewardSlot::kind) > 0; };
  // Passes, their boxes and hidden floors come again with a new climb and may hold no diamonds.
  // The rewards for reaching a layer must.
  for (auto* pass : EndlessDekaronTemplateVODataCenter::Rows())
    EXPECT_FALSE(holds(pass->rewards) || holds(pass->box)) << pass->ID;
  for (auto* hidden : MysticalTemplateVODataCenter::Rows()) EXPECT_FALSE(holds(hidden->rewards)) << hidden->ID;
  for (auto* floor : LayerRewardTemplateVODataCenter::Rows()) EXPECT_TRUE(holds(floor->items)) << floor->ID;
}
TEST_F(TowerPlaying, ANewcomerWinsTheFirstPassAndKnowsAgainstWhom) {
  using namespace InfiniteTowerDataCenter;
  TrainHeroes(1);
  Challenge(1);
  Run(1);
  EXPECT_EQ(tower->climbInfo.pass, 2);
  // The opponent's power must be the very number the table recommends for floor 1, pass 1,
  // difficulty 1.
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.Power(), RowOf(1, 1, 1)->fightingForce);
}
TEST_F(TowerPlaying, YesterdaysClimbGivesABonusInTheTowerToday) {
  using namespace InfiniteTowerDataCenter;
  Challenge(1);
  Run(1);
  // Some progress is needed, or the return to the first pass a day later would show nothing.
  ASSERT_EQ(tower->climbInfo.pass, 2);
  constexpr double day = 86400;
  Run(day, day / 10);
  RequirestSeverData();
  Run(0.5);
  EXPECT_EQ(tower->climbInfo.pass, 1);
  ASSERT_EQ(tower->climbInfo.addAttList.size(), 1);
  auto* panel = OpenPanel(UIPanelDefine::InfiniteTowerPanel);
  Run(0.5);
  EXPECT_TRUE(panel->Owner().Descendant("extraRewardAttributeTipPage")->ActiveSelf());
}
TEST_F(TowerPlaying, ANewDayClosesThePagesOfWhatItTakes) {
  using namespace InfiniteTowerDataCenter;
  // Clears a whole floor, so that a bonus is on offer and its page has a reason to be open.
  for (int pass = 1; pass <= passes; ++pass) {
    Challenge(1);
    Run(1);
  }
  tower->preFloorStarList.clear();
  auto* offers = OpenPanel(UIPanelDefine::InfiniteTowerPanel)->Owner().Descendant("chooseAttributePage");
  OpenPanel(UIPanelDefine::InfiniteTowerChooseDifficultyPanel, 2, 1);
  Run(0.5);
  EXPECT_TRUE(offers->ActiveSelf());
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::InfiniteTowerChooseDifficultyPanel));
  constexpr double day = 86400;
  // The day changes while both pages are open, and the test asks for nothing, so the screens must
  // close what belongs to the old climb by themselves.
  Run(day, day / 10);
  EXPECT_FALSE(offers->ActiveSelf());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::InfiniteTowerChooseDifficultyPanel));
}
TEST_F(TowerPlaying, TheBossesOfTheFloorStandInItsScene) {
  Assets::Mount("sample/Scenes", "Scenes");
  SceneObject::Create("Loading")->Add<LoadingManager>();
  Main::StartTowerScene();
  Run(3);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::InfiniteTowerPanel));
  // A beaten boss leaves his mark in the scene, but with nothing standing on it. A missing mark
  // counts as not beaten, so a scene that failed to load can't pass for a victory.
  auto beaten = [](int place) {
    auto* mark = Scene::Find(Str("towerMarks", place));
    return mark && mark->Children().empty();
  };
  EXPECT_FALSE(beaten(0));
  InfiniteTowerDataCenter::Challenge(1);
  Run(2);
  EXPECT_TRUE(beaten(0));
  EXPECT_FALSE(beaten(1));
  Assets::Unmount("sample/Scenes");
}
TEST_F(TowerPlaying, TheDiceTowerIsClimbedByVictoriesThatAllCanWatch) {
  using namespace ClimbTowerDataCenter;
  TowerCGMessage::CG_Tower_Info(true);
  Run(0.5);
  ASSERT_EQ(diceTower->info->towerId, 1);
  // There are no dice yet, so the throw must be turned down before anything is asked of the
  // server.
  EXPECT_FALSE(ThrowDice().IsOpen());
  TowerCGMessage::CG_Tower_RewardReceive(true);
  Run(0.5);  // there are dice in the box
  auto dice = BagDataCenter::GetItemNumByID(DiceItem());
  ASSERT_GT(dice, 0);
  EXPECT_TRUE(ThrowDice().IsOpen());
  Run(0.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(DiceItem()), dice - 1);
  EXPECT_GT(diceTower->info->buffId, 0);

  TowerCGMessage::CG_Tower_Fight(1, true);
  Run(0.5);
  TowerCGMessage::CG_Tower_Info(true);
  Run(0.5);
  EXPECT_EQ(diceTower->info->towerId, 2);
  // The bonus of a die is used up by the fight it was thrown for.
  EXPECT_EQ(diceTower->info->buffId, 0);
  auto floors = GetTowerDataList();
  // The floor below, the current one and five above it make seven.
  EXPECT_EQ(floors.size(), 7);
  EXPECT_EQ(floors[0].state, OneLayerTowerData::Won);
  EXPECT_EQ(floors[1].state, OneLayerTowerData::Current);

  std::vector<TowerRankInfo> winners;
  // The callback is a plain function and can't capture the list, so it goes through a static
  // pointer. That is set again in the next line because a static is initialised only once, and a
  // repeated test would write to a list that is gone.
  static std::vector<TowerRankInfo>* told = &winners;
  told = &winners;
  DynamicDataCenter::RequestData(
      EmDataType::ClimbTowerWinnerList, +[](const Args& args) { *told = args.Get<std::vector<TowerRankInfo>>(0); });
  TowerCGMessage::CG_Tower_History(1, true);
  Run(0.5);
  ASSERT_FALSE(winners.empty());
  EXPECT_EQ(winners.back().player.roleKey, RoleDataCenter::Info().roleKey);
  servers.As(player, [] {
    // Forty other duels are kept after the climb; the tower's winners must remain watchable
    // nevertheless.
    for (int fights = 0; fights < 40; ++fights) Me().Get<FoughtDuels>().Keep({});  // since then, elsewhere
  });
  for (auto& winner : {winners.front(), winners.back()}) {
    // Emptied before each request, so that the report of the former winner can't be taken for this
    // one's.
    PvpDataCenter::duel->pvpBattleList.clear();
    PvpCGMessage::CG_PVP_Battle_Report_Other(winner.player.roleKey, 58, winner.videoId, true);
    Run(0.5);
    EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty()) << winner.player.name;
  }
}
TEST_F(TowerPlaying, ADieThatIsThrownOnAFloorsPageShowsWhatItBrings) {
  using namespace ClimbTowerDataCenter;
  auto* screen = OpenPanel(UIPanelDefine::UIClimbTowerPanel);
  TowerCGMessage::CG_Tower_RewardReceive(true);  // there are dice in the box
  Run(1);
  auto& page = OpenPanel(UIPanelDefine::UIClimbTowerLevelInfoPanel, 1)->Owner();
  Run(1);
  UIPanelManagerGlobal::instance->ClearPanel(false);  // what was in the box
  Run(0.5);
  auto dice = BagDataCenter::GetItemNumByID(DiceItem());
  TapHastily(*this, ButtonOf(page, "OnDiceClick"));
  Run(1);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(DiceItem()), dice - 1) << "a hasty second tap throws none";
  ASSERT_GT(diceTower->info->buffId, 0);
  // The label belongs to the tower's screen beneath the floor's page, which must have learnt of
  // the throw too.
  auto* buff = screen->Owner().Descendant("buffLabel");
  EXPECT_TRUE(buff->ActiveSelf());
  EXPECT_EQ(buff->Get<Label>()->text, BuffText(diceTower->info->buffId));

  // It is there again when the screen is, also while the news are on their way.
  manager->ClosePanel(UIPanelDefine::UIClimbTowerPanel, true);
  // Holds back the server's answer, so the reopened screen has to show the bonus from what the
  // client knows already.
  servers.Fail("14417", Fault::Hold);
  screen = OpenPanel(UIPanelDefine::UIClimbTowerPanel);
  Run(0.5);
  EXPECT_EQ(screen->Owner().Descendant("buffLabel")->Get<Label>()->text, BuffText(diceTower->info->buffId));
  servers.LetGo();
}
// The server would fight with the one before.
TEST_F(TowerPlaying, NobodyFightsWhenTheServerRefusesHisLineUp) {
  TowerCGMessage::CG_Tower_Info(true);
  Run(0.5);
  auto fight = [this](bool isRefused) {
    ClimbTowerDataCenter::Fight(1);
    Run(0.5);
    // Refused only from here on, so that it is the saved line-up that fails and nothing before it.
    servers.Refuse(isRefused);
    Touch(*this, "click City/MineralFomationPanel/OnSaveFormation\nseconds 1");
    UIPanelManagerGlobal::instance->ClearPanel(false);
  };
  // The refused attempt comes first: after a successful one, a tower duel could already be noted
  // as the next.
  fight(true);
  EXPECT_NE(PvpDataCenter::duel->next.kind.battleType, Main::CLIMBTOWER_BATTLE) << "no duel is awaited";
  fight(false);
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
}
TEST_F(TowerPlaying, TheTopOfTheDiceTowerIsMarked) {
  using namespace ClimbTowerDataCenter;
  using enum OneLayerTowerData::State;
  // Writes the floor directly into the client's data and returns the states of the floors listed
  // for it, from below upwards.
  auto at = [](int floor) {
    diceTower->info = GC_Tower_Info_Msg{.towerId = floor};
    std::vector<int> states;
    for (auto& one : GetTowerDataList()) states.push_back(one.state);
    return states;
  };
  int last = EndlessTowerTemplateVODataCenter::Rows().back()->ID;
  // Nothing lies below floor 1, so the list starts with it and has six entries.
  EXPECT_EQ(at(1), (std::vector<int>{Current, Locked, Locked, Locked, Locked, Locked}));
  // Only one floor follows the current one here, and the mark for the end of the table comes after
  // it.
  EXPECT_EQ(at(last - 1), (std::vector<int>{Won, Current, Locked, ComingSoon}));
  // Beyond the last floor there is no current one any more, just the floor that was won and the
  // mark.
  EXPECT_EQ(at(last + 1), (std::vector<int>{Won, ComingSoon}));
}
