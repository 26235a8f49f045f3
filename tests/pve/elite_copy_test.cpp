/*
 * Plays a dungeon whose floor is a board of fifteen closed cards: cards are turned for stamina,
 * fights are reported, events change the fights, and beating the boss opens the way down. Some
 * tests send the requests themselves, others touch the panel, and a few write the client's data
 * directly to try its rules alone. The board kept in elite->EliteCopyInfoData is what they share.
 * It is asked for before a test begins, and asked for again where the server's word must replace
 * the client's.
 */
#include "battle/level/level_manager_battle.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "player/bag_data_center.h"
#include "pve/elite/elite_copy_manager.h"
#include "pve/elite/ids.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "staticdata/battle/monsters.h"
#include "staticdata/static_data_center.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

using namespace EliteCopyManager;
using enum EnumEliteCopyCardType;

namespace {
// Board dereferences the stored answer, so the request in SetUp has to come first.
struct EliteCopyPlaying : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    ElisitcopyCGMessage::CG_Elisitcopy_Info(true);
    Run(0.5);
  }
  static GC_Elisitcopy_Info_Msg& Board() { return *elite->EliteCopyInfoData; }
  // Returns a reference into the client's board. Callers keep a copy, as later answers may change
  // or replace what it refers to.
  const CheckpointBoxBean& Turn(int32_t boxId) {
    ElisitcopyCGMessage::CG_Elisitcopy_open({boxId}, true);
    Run(0.5);
    return *GetCheckPointBoxBean(boxId);
  }
  // Reports a victory without any battle being fought, for tests that only need the card out of
  // the way.
  void Win(const CheckpointBoxBean& card) {
    ElisitcopyCGMessage::CG_Elisitcopy_finish(card.boxId, 5, true);
    Run(0.5);
  }
};
}  // namespace

TEST_F(EliteCopyPlaying, TellsNothingOfClosedCardsAndTakesStaminaForEach) {
  ASSERT_EQ(Board().checkpointBoxBean.size(), 15);
  for (auto& card : Board().checkpointBoxBean) EXPECT_EQ(card.status, Null);
  int before = Board().tili;
  auto card = Turn(1);
  EXPECT_NE(card.status, Null);
  // Stamina stays within 0 and 10. With 10 before, a card that changes it by -1 leaves 9, while
  // one that changes it by +2 leaves 10.
  EXPECT_EQ(Board().tili, std::clamp(before + card.tiliChange, 0, 10));
  before = Board().tili;
  Turn(1);
  EXPECT_EQ(Board().tili, before) << "it is open already";
}
TEST_F(EliteCopyPlaying, TheBackKeyDoesntLeaveTheDungeonWhileACardIsTurned) {
  // Marks the tip of the first opening as seen, so that it doesn't lie over the cards when they
  // are touched.
  SetEliteCopyTipState("EliteCopy_FirstOpenTipShow", 1);
  OpenPanel(UIPanelDefine::EliteCopyPanel);
  // The back key comes 0.7 seconds after the tap, while the card is still turning, and must be
  // ignored then.
  Touch(*this, "seconds 2\nclick City/EliteCopyPanel/cards0\nseconds 0.7\nback\nseconds 0.2");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::EliteCopyPanel));
}
TEST_F(EliteCopyPlaying, AHastySecondTapTurnsNoOtherCard) {
  SetEliteCopyTipState("EliteCopy_FirstOpenTipShow", 1);
  auto& screen = OpenPanel(UIPanelDefine::EliteCopyPanel)->Owner();
  Run(2);
  // The second tap lands on another card before the first has been answered. Exactly one card may
  // be open afterwards.
  TapHastily(*this, *screen.Descendant("cards0"), screen.Descendant("cards1"));
  Run(0.5);
  EXPECT_EQ(std::ranges::count(Board().checkpointBoxBean, 1, &CheckpointBoxBean::isOpen), 1);
}
TEST_F(EliteCopyPlaying, AKeyIsToldOnceItsLastFragmentIsFound) {
  SetEliteCopyTipState("EliteCopy_FirstOpenTipShow", 1);
  OpenPanel(UIPanelDefine::EliteCopyPanel);
  Run(1);
  auto tells = [this](int32_t found, int32_t all) {
    // Hands the client an answer directly, without the server. Both calls bring 3 fragments and
    // only the total differs, so the total decides. The call that must open nothing comes first,
    // since a reward panel left open would spoil it.
    DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_OPEN, GC_Elisitcopy_open_Msg{.count = found, .keyFragmentNum = all});
    Run(0.2);
    return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel);
  };
  EXPECT_FALSE(tells(3, 9));
  EXPECT_TRUE(tells(3, 12));
}
TEST_F(EliteCopyPlaying, TheWayDownOpensBehindTheBoss) {
  // Asking for the next floor while the boss still stands must change nothing.
  ElisitcopyCGMessage::CG_Elisitcopy_nextIn(true);
  Run(0.5);
  EXPECT_EQ(Board().checkpointId, 1);
  for (int32_t boxId = 1; !IsBossBeaten(); ++boxId) {
    // Ends the loop with a failure if the whole board is open and the boss still isn't beaten.
    ASSERT_LE(boxId, 15);
    constexpr double day = 86400;
    if (Board().tili < 1) {
      // Without stamina no card can be turned. A day passes to renew it, and the board must be
      // asked for again before the client knows.
      Run(day, day / 10);
      ElisitcopyCGMessage::CG_Elisitcopy_Info(true);
      Run(0.5);
    }
    // A copy, because the requests below bring news of the board while the card is still needed.
    auto card = Turn(boxId);
    if (card.IsFight() && card.fightType == CheckpointBoxBean::TowerDefence) Win(card);
    ElisitcopyCGMessage::CG_Elisitcopy_Info(true);
    Run(0.5);
  }
  SetEliteCopyTipState("EliteCopy_FirstOpenTipShow", 1);
  auto& screen = OpenPanel(UIPanelDefine::EliteCopyPanel)->Owner();
  Run(5);
  UIPanelManagerGlobal::instance->ClearPanel(false);  // what lay there still
  Run(0.5);
  // Two quick taps on the way down. The floor must be 2 and not 3, and the second tap mustn't
  // leave a question open either.
  TapHastily(*this, *screen.Descendant("nextCopyObj"));
  Run(0.5);
  EXPECT_EQ(Board().checkpointId, 2);
  EXPECT_FALSE(IsBossBeaten());
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << "the second tap asks for nothing";
}
TEST_F(EliteCopyPlaying, EventsChangeTheFightsInTheirOrder) {
  BattleRun run;
  // Sets up the given events as the only ones, prepares a fight and returns its money. The run is
  // shared with the test, so after a call the other values of that fight can be read too.
  auto money = [&](const std::vector<int32_t>& events) {
    elite->EliteCopyInfoData = GC_Elisitcopy_Info_Msg{.specialId = events};
    // Events are kept by type, so those of the previous call would go on working if they weren't
    // cleared.
    elite->EliteCopySpecialEventList.clear();
    for (int id : events) {
      auto row = ChallengeEventTemplateVODataCenter::GetTemplateVO(id);
      elite->EliteCopySpecialEventList[row->EventType] = row;
    }
    run = {.heroRes = 101, .heart = 20};
    PrepareFight(run);
    return run.heroRes;
  };
  elite->challengBattleTemplate = ChallengeBattleTemplateVODataCenter::GetTemplateVO(1);
  elite->EliteBattleType = Boss;
  // The events multiply one after the other and each step drops its fraction: 101 becomes 70, and
  // 70 becomes 105.
  EXPECT_EQ(money({4, 5}), 101 * 7000 / 10000 * 15000 / 10000);
  EXPECT_EQ(money({5, 4}), 101 * 15000 / 10000 * 7000 / 10000);
  EXPECT_EQ(money({1, 6, 3}), 101);
  EXPECT_EQ(run.heart, 20) << "the stronger gate wins";
  EXPECT_EQ(run.cardRatio->hp, elite->challengBattleTemplate->hpRatioB);
  EXPECT_EQ(run.cardRatio->left, 8500);
}
TEST_F(EliteCopyPlaying, AnEventThatANewOneReplacesIsMarkedAsEnded) {
  enum { Old = 1, New };
  // Card 1 carries event 4, which is in force. Card 2 then brings event 5, which takes its place,
  // so the card that caused the old one has to be closed.
  SetInfoDataInfo({.specialId = {4},
                   .boxId = {Old},
                   .checkpointBoxBean = {{.boxId = Old, .status = SpecialEvent}, {.boxId = New, .status = SpecialEvent}}});
  EXPECT_GT(GetEliteSpecialEvent(EnumEliteCopySpecialEvent::MoneyHalf), 0);
  SetEliteSpecialEvent({5}, {New});
  EXPECT_EQ(GetCheckPointBoxBean(Old)->isKill, CheckpointBoxBean::Ended);
  EXPECT_EQ(GetCheckPointBoxBean(New)->isKill, CheckpointBoxBean::NotYet);
  EXPECT_EQ(GetEliteSpecialEvent(EnumEliteCopySpecialEvent::MoneyHalf), 0);
}
TEST_F(EliteCopyPlaying, AFightIsReportedForItsOwnCardAndOnlyWonByAVictory) {
  Assets::Mount("sample/Scenes", "Scenes");
  SceneObject::Create("Loading")->Add<LoadingManager>();
  int32_t fought = 0;
  // Which cards hide fights isn't known beforehand, so they are turned in order until one with a
  // tower defence fight appears.
  for (int32_t boxId = 1; boxId <= 15 && fought == 0; ++boxId)
    if (auto card = Turn(boxId); card.IsFight() && card.fightType == CheckpointBoxBean::TowerDefence) fought = boxId;
  ASSERT_NE(fought, 0);
  // The defeat comes first: it must leave the card unbeaten, so that the same card can be fought
  // again and won.
  for (bool isWon : {false, true}) {
    Fight(*GetCheckPointBoxBean(fought));
    // Loading takes an unknown time; waits up to 20 seconds and goes on as soon as the line-up can
    // be chosen.
    for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
    ASSERT_TRUE(LevelManagerBattle::IsFormation());
    LevelManagerBattle::instance->StartPrepare();
    for (int i = 0; i < 100 && !LevelManagerBattle::IsFighting(); ++i) Run(0.1);
    LevelManagerBattle::instance->WinLose(isWon);
    Run(1);
    ElisitcopyCGMessage::CG_Elisitcopy_Info(true);
    Run(0.5);
    // Looks at all fights of the board, as a report for the wrong card would mark another one as
    // beaten.
    for (auto& card : Board().checkpointBoxBean)
      if (card.IsFight()) { EXPECT_EQ(card.isKill == CheckpointBoxBean::Beaten, isWon && card.boxId == fought) << card.boxId; }
    // The next fight must start from the city, with the loading finished.
    Main::StartCityScene();
    for (int i = 0; i < 200 && (!Main::IsInCity() || LoadingManager::IsLoading()); ++i) Run(0.1);
  }
  Main::ChangeGameState(Main::GS_NONE);
  Main::EndFight();
}
TEST_F(EliteCopyPlaying, IsFoughtByTheStrongestUntilOthersAreChosen) {
  // With both line-ups empty nothing has been chosen, so the heroes must come from the choice by
  // power.
  for (auto* tag : {CommonFormation::BattleFormationTag, CommonFormation::EliteCopyFormationTarget})
    CommonFormation::SaveFormation(tag, {}, false);
  auto lineup = GetEliteCopyFormationHeroData();
  ASSERT_FALSE(lineup.empty());
  auto strongest =
      std::ranges::max(HeroDataCenter::GetAllHero(), {}, [](auto& hero) { return hero->heroServerData->fightPower; });
  EXPECT_EQ(lineup[0], strongest->heroServerData->key);
  CommonFormation::SaveFormation(CommonFormation::EliteCopyFormationTarget, {lineup.back()}, false);
  EXPECT_EQ(GetEliteCopyFormationHeroData(), std::vector{lineup.back()});
}
// Otherwise the player could win without fighting.
TEST_F(EliteCopyPlaying, AllEnemiesOfAFieldTogetherCanBreakTheStrongestGate) {
  auto gate = [](EnumEliteCopySpecialEvent kind) {
    return ChallengeEventTemplateVODataCenter::First([=](auto& event) { return event.EventType == kind; })->EventParameter;
  };
  for (auto* row : ChallengeBattleTemplateVODataCenter::Rows())
    for (int id : MUtils::GetIntArrayInString(row->MonsterID + "|" + row->BOSSID, '|')) {
      auto wave = StaticDataCenter::Get<BattleNormalSetVO>(id);
      WaveSpawn enemies;
      // The spawner gets a callback that does nothing; it is used just to count the monsters of
      // the wave.
      enemies.Init(wave->monster, [](auto...) {});
      int blows = 0;
      for (int monster : enemies.GetMonsterIDs())
        blows += enemies.GetMonsterCount(monster) * MonsterTemplateVODataCenter::GetTemplateVO(monster)->damage;
      // A weakened gate must be below the usual one, a strengthened one above it, and the enemies'
      // blows, their number times their damage added up, above even that.
      EXPECT_LT(gate(EnumEliteCopySpecialEvent::EndPointHpMinus), wave->endHP) << id;
      EXPECT_GT(gate(EnumEliteCopySpecialEvent::EndPointHpAdd), wave->endHP) << id;
      EXPECT_LT(gate(EnumEliteCopySpecialEvent::EndPointHpAdd), blows) << id;
    }
}
TEST_F(EliteCopyPlaying, ANewDayBringsNewStamina) {
  SetEliteCopyTipState("EliteCopy_FirstOpenTipShow", 1);
  OpenPanel(UIPanelDefine::EliteCopyPanel);
  Run(1);
  Turn(1);
  // Stamina that was still full would prove nothing about its renewal.
  ASSERT_LT(Board().tili, 10);
  constexpr double day = 86400;
  Playing::Run(day, day / 10);
  LogInAgain(*this);
  ElisitcopyCGMessage::CG_Elisitcopy_Info(true);
  Run(0.5);
  EXPECT_EQ(Board().tili, 10);
}
