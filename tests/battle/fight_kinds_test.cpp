// Whatever was fought before, each kind of fight finds what is its own.
#include "battle/duel/pvp_data_center.h"
#include "battle/hud/battle_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/war_messages.h"
#include "club/instance/club_battle_data_center.h"
#include "player/role_data_center.h"
#include "pve/daily/daily_instance_data_center.h"
#include "pvp/arenanew/season_arena.h"
#include "pvp/highest/war_highest.h"
#include "pvp/team/team_fighting.h"
#include "scene/loading_panel.h"
#include "servers/game.h"
#include "tests/battle/playing_battles.h"
#include "world/mines/mining_map.h"

namespace {
// Plays seven kinds of fight through one fixture and records what each shows. SetUp fills the
// shared state the modes start from, See runs one mode from start to exit, and the test compares a
// first round with a second in another order.
struct FightKinds : PlayingBattles {
  // What a player sees of one.
  struct Seen {
    // Stays empty for a PvP fight, as does heroes, so those kinds must differ in the remaining
    // fields.
    std::vector<std::string> names;
    std::vector<int> heroes;
    std::vector<std::string> buttons;
    int wave = 0, battleType = 0, wayBack = 0;
    bool operator==(const Seen&) const = default;
  };
  struct Mode {
    const char* name;
    std::function<void()> start;
  };
  std::vector<Mode> modes;

  void SetUp() override {
    PlayingBattles::SetUp();
    servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 15; });
    Main::ChangeGameState(Main::GS_CITY);
    // The same instance, 11, that the daily mode challenges below.
    DailyInstanceDataCenter::daily->curInstance = DailyInstanceTemplateVODataCenter::GetTemplateVO(11);
    auto hero = Make<HeroAttributeBean>();
    hero->heroId = 10050;
    hero->key = 77;
    TeamFightingDataCenter::team->showTeamDataMsg.emplace().memberList = {TeamMemberInfo{.heroList = {hero}}};
    WarhighestCGMessage::CG_WarHighest_Enter(true);
    Run(0.5);
    // Sets level and wave anew at each start, so both rounds enter with the same values.
    auto highest = [] {
      auto& chosen = *WarhighestDataCenter::highest;
      chosen.curEnterLevelID = 1;
      chosen.curEnterWaveData = {.waveId = 5170011, .mapId = "Battle_MillRoad"};
      Main::StartWarHighestPVEScene(WarhighestDataCenter::Challenge(), 1, 5170011);
    };
    auto duel = [](const FightKind& kind) {
      PvpDataCenter::Await(kind);
      PvpCGMessage::CG_PVP_Battle(100, true);
    };
    modes = {
        {"campaign", [] { WarCGMessage::CG_War_Start(0, 10101, 1, true); }},
        {"daily", [] { WarDailyCGMessage::CG_WarDaily_Challenge(11, true); }},
        {"team", [] { Main::StartTeamFightingPveScene(TeamFightingDataCenter::teamFight, 5130001); }},
        {"siege", [] { Main::StartClubPVEScene(ClubBattleDataCenter::siege, 1010101); }},
        {"highest", highest},
        {"mine", [=] { duel(MineralDataCenter::mineDuel); }},
        {"season", [=] { duel(ArenaNewDataCenter::seasonDuel); }},
    };
  }
  // Gives up after 200 runs of 0.1 without reporting a failure; the checks that follow have to
  // notice.
  template <class Is>
  void Await(Is is) {
    for (int i = 0; i < 200 && !is(); ++i) Run(0.1);
  }
  Seen See(const Mode& mode) {
    mode.start();
    // Waits for loading to begin before waiting for it to end; otherwise the second wait could
    // pass at once, before loading had started.
    Await(LoadingManager::IsLoading);
    Await([] { return !LoadingManager::IsLoading(); });
    Seen seen;
    if (!Main::IsInPvpBattle()) {
      auto* panel = UIBattlePanel::instance.Get();
      if (!panel) {
        ADD_FAILURE() << mode.name;
        return seen;
      }
      seen.names = {panel->postPanel->waveNameLabel->text, panel->postPanel->waveNumLabel->text};
      for (auto& hero : battleRun.heroList) seen.heroes.push_back(hero.heroTemp->heroID);
      for (auto* button : panel->postPanel->waysOut->AllBelow<Touchable>())
        if (button->Owner().Active()) seen.buttons.push_back(button->Owner().name);
    } else {
      seen.buttons.push_back(Main::fight.kind.maySkip ? "skip" : "");
    }
    // Read before LeaveFight, after which both are expected back at 0 and NORMAL_BATTLE.
    seen.wave = Main::waveID;
    seen.battleType = Main::battleType;
    Main::LeaveFight();
    Await([] { return !LoadingManager::IsLoading(); });
    Run(0.5);
    seen.wayBack = Main::curState;
    EXPECT_EQ(Main::battleType, Main::NORMAL_BATTLE) << mode.name;
    EXPECT_EQ(Main::waveID, 0) << mode.name;
    return seen;
  }
};

TEST_F(FightKinds, EachKindOfFightLooksTheSameAfterAnyOther) {
  std::vector<Seen> first;
  for (auto& mode : modes) first.push_back(See(mode));
  // Every pair must differ in at least one field, or the second round could not tell one kind's
  // leftovers from another's.
  for (size_t i = 0; i < modes.size(); ++i)
    for (size_t j = 0; j < i; ++j) EXPECT_FALSE(first[i] == first[j]) << modes[i].name << modes[j].name;
  // With seven modes the order is 3, 6, 2, 5, 1, 4, 0, so each runs once and follows a different
  // mode than in the first round. A mode count divisible by 3 would repeat some and miss others.
  constexpr size_t step = 3;  // behind others than before
  for (size_t i = 0, at = step; i < modes.size(); ++i, at = (at + step) % modes.size()) {
    auto again = See(modes[at]);
    EXPECT_EQ(again.names, first[at].names) << modes[at].name;
    EXPECT_EQ(again.heroes, first[at].heroes) << modes[at].name;
    EXPECT_EQ(again.buttons, first[at].buttons) << modes[at].name;
    EXPECT_EQ(again.wayBack, first[at].wayBack) << modes[at].name;
  }
}
}  // namespace
