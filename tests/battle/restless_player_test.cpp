// A player who does whatever comes to his mind while he fights: posts, raises and sells heroes, sends guards about, casts and
// calls the next monsters. SEED=7 plays with another chance, FIGHTS=50 for longer.
#include <random>

#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "core/text.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "pve/campaign/battle_field_data_center.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "staticdata/shared/scene_objects.h"
#include "tests/battle/playing_battles.h"
#include "tests/chosen.h"
#include "tests/errors.h"
#include "tests/varied_tables.h"

namespace {
// Plays whole battles with random input and checks after each step that the fighters' state hangs
// together. The tests grow the heroes, pick a wave from Waves(), load it with Enter() and then
// call Fight(), which expects a level in formation. Fight() acts a few times, starts the battle
// and then goes on in short steps of time, with Look() after each and DoSomething() now and then,
// until the level has ended. What the player does is drawn from one generator, so a seed repeats
// his choices. OtherTables also alters cells of the static tables before a fight and puts them
// back after it.
struct RestlessPlayer : PlayingBattles {
  std::mt19937 chance{static_cast<uint32_t>(Chosen("SEED", 1))};
  // Keyed by address, so an entry must go when its actor does: Look() erases those in neither list
  // and Enter() clears the rest. Otherwise a new actor at an old address would inherit a time that
  // isn't his.
  std::map<ActorAIBase*, std::pair<ActorStatus, float>> busySince;  // with what, and from when on

  // From 0 to below - 1; below must be positive, since 0 would divide by zero, so One() can't take
  // an empty list.
  int Roll(int below) { return static_cast<int>(chance() % static_cast<uint32_t>(below)); }
  template <class T>
  T& One(std::vector<T>& list) {
    return list[static_cast<size_t>(Roll(static_cast<int>(list.size())))];
  }

  // Until it is over; nobody knows who wins.
  void Fight() {
    for (int i = 0; i < 8; ++i) DoSomething();
    LevelManagerBattle::instance->StartPrepare();
    // At most 8000 * 0.05 = 400 seconds. A failure in Look() ends it sooner, so that one broken
    // state isn't reported at every later step.
    for (int i = 0; i < 8000 && !LevelManagerBattle::IsEnd() && !HasFailure(); ++i) {
      if (i % 10 == 0) DoSomething();
      Run(0.05);
      Look();
    }
    EXPECT_TRUE(LevelManagerBattle::IsEnd()) << WhoIsThere();
    Main::StartCityScene();
    Run(8);  // the city asks what has come of it
  }
  static std::string WhoIsThere() {
    auto text = Str(Main::waveID, " after ", battleRun.battleTime, " seconds of ", battleRun.limitTime, ", ",
                    battleRun.waveSpawn.IsCompleted() ? "all have come" : "more will come");
    auto& level = *LevelManagerBattle::instance;
    for (auto* side : {&level.heroList, &level.monsterList})
      for (auto& actor : *side) {
        auto& info = actor->actorInfo;
        text +=
            Str("\n", info.myId, " in state ", static_cast<int>(actor->curState), " with ", info.curHp, " hit points, attack ",
                info.attack, " each ", info.attackCd, ", speed ", info.moveSpeed, ", range ", info.range, " of ", info.warning,
                " at ", actor->Position().x, ", ", actor->Position().z, actor->attackTarget ? ", has a target" : "");
      }
    return text;
  }
  void GrowHeroes() {
    servers.As(player, [] {
      for (int id : {10020, 10050, 10060}) GrantHero(id);
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
        hero.lv = 20;
        UpdateHero(hero);
      }
    });
    Run(2);
  }
  // The pointers go into the static tables. OtherTables changes rows where they stand and can keep
  // its list, but after LoadVariedTables() the list is taken anew.
  static std::vector<const BattleNormalSetVO*> Waves() {
    std::vector<const BattleNormalSetVO*> waves;
    for (auto* wave : BattleNormalSetVODataCenter::Rows())
      if (wave->waveID != LevelManagerBattle::newbieWave && wave->cgTime == 0 && !wave->mapID.empty()) waves.push_back(wave);
    return waves;
  }
  // Sets the fight up directly and not through CG_War_Start(), as the base's Enter(int) does,
  // which this one hides. The level id is the wave without its last two digits: 10101 gives 101.
  void Enter(const BattleNormalSetVO& wave) {
    Main::BeginFight({.kind = BattleFieldDataCenter::campaignFight, .waveID = wave.waveID, .levelID = wave.waveID / 100});
    Main::ChangeGameState(Main::GS_BATTLE_PVE);
    LoadingManager::StartLoad(wave.mapID);
    for (int i = 0; i < 100 && (LoadingManager::IsLoading() || !LevelManagerBattle::IsFormation()); ++i) Run(0.1);
    ASSERT_TRUE(LevelManagerBattle::IsFormation());
    DialogueLogic::FinishDialogImmediatly(true);
    battleRun.heroRes = 600;
    busySince.clear();
  }
  void DoSomething() {
    auto& level = *LevelManagerBattle::instance;
    if (LevelManagerBattle::towerCtrlList.empty() || LevelTowerHero::heroList.empty()) return void(DialogueLogic::GoOn());
    auto& tower = *One(LevelManagerBattle::towerCtrlList);
    auto* hero = tower.myHero.Get();
    // Roll gives 0 to 9, and 0 to 3 mean Post, so four turns in ten try to post a hero. Selling
    // needs a second roll and comes up once in thirty. A choice that doesn't suit the moment does
    // nothing.
    enum { Post = 3, Sell, Raise, Guard, Cast, Call, Tap };
    int what = Roll(Tap + 1);
    if (what <= Post && !tower.isLockOrHide) {
      auto other = One(LevelTowerHero::heroList);
      if (other.isFree && other.heroTemp->buildRes <= battleRun.heroRes) LevelTowerHero::HeroIn(tower, other);
    } else if (what == Sell && hero && Roll(3) == 0) {
      LevelTowerHero::HeroOut(tower);
    } else if (what == Raise || what == Guard) {
      TowerCtrl::ClearSelectTower();
      tower.SelectTower(true);
      if (what == Raise)
        level.HeroLevelUp();
      else if (tower.TrySetGuardPos())
        tower.OnSetGuardPos(tower.Owner().WorldPosition() + glm::vec3(Roll(700) - 350, 0, Roll(700) - 350));
    } else if (what == Cast && hero && LevelManagerBattle::IsFighting()) {
      battleRun.curMana = battleRun.maxMana;
      InputManager::PlayHeroSkill(*hero->skillAI,
                                  level.monsterList.empty() ? hero->Position() : One(level.monsterList)->Position());
    } else if (what == Call && LevelManagerBattle::IsFighting() && Roll(3) == 0) {
      level.SpawnEnemyClicked({});
    } else if (what == Tap) {
      DialogueLogic::GoOn();
      InputManager::OnClick(Screen::ToPixel({Roll(1600) - 800, Roll(900) - 450}));
    }
  }

  // Who fights whom is known to both, nobody stands still, and nobody is for ever on his way.
  void Look(ActorAIBase& actor, bool isOnPlayersSide) {
    auto who = Str(actor.actorInfo.name, " in state ", static_cast<int>(actor.curState), " of wave ", Main::waveID);
    EXPECT_EQ(actor.isCampHero, isOnPlayersSide) << who;
    EXPECT_TRUE(actor.actorInfo.curHp >= 0 && actor.actorInfo.curHp <= actor.actorInfo.maxHp) << who;
    // attackTarget and attackerList mirror each other: whoever has a target stands exactly once in
    // that target's list, and the loop below checks the way back. tauntCount counts just the
    // attackers where both sides are melee.
    EXPECT_TRUE(!actor.attackTarget || std::ranges::count(actor.attackTarget->attackerList, Handle(&actor)) == 1) << who;
    int melee = 0;
    for (auto& attacker : actor.attackerList) {
      ASSERT_TRUE(attacker && attacker->attackTarget == Handle(&actor)) << who;
      melee += attacker->isMelee && actor.isMelee;
    }
    EXPECT_EQ(actor.tauntCount, melee) << who;
    if (!LevelManagerBattle::IsFighting()) return;
    EXPECT_TRUE(actor.canUpdate || !actor.isInited || battleRun.inCastSkillScreenEffect) << who;
    using enum ActorStatus;
    constexpr std::array passing{Born, MovePos, Assault, AssaultBack, CastSkill, Die, Grave, Disappear, Portal};
    constexpr float longest = 20;
    auto& [state, since] = busySince.try_emplace(&actor, actor.curState, battleRun.battleTime).first->second;
    bool canGoOn = actor.actorInfo.moveSpeed > 0;
    // The clock runs only while a mobile actor stays in one passing state. Entering CastSkill at
    // 30 sets since to 30, and still being in it at 50 gives 20, which is no longer below the
    // limit. The comparison needs the former state, so that is updated after this line.
    if (state != actor.curState || !canGoOn || std::ranges::count(passing, state) == 0) since = battleRun.battleTime;
    state = actor.curState;
    if (actor.actorInfo.moveSpeed > 0) { EXPECT_LT(battleRun.battleTime - since, longest) << who; }
  }
  void Look() {
    auto& level = *LevelManagerBattle::instance;
    std::set<ActorAIBase*> all;
    for (auto* side : {&level.heroList, &level.monsterList})
      for (auto& actor : *side) {
        // An actor who changes sides must leave one list as he enters the other; if he is in both,
        // or twice in one, the insertion fails.
        ASSERT_TRUE(actor && all.insert(actor.Get()).second);
        Look(*actor, side == &level.heroList);
      }
    std::erase_if(busySince, [&](auto& one) { return !all.contains(one.first); });
    EXPECT_GE(battleRun.heroRes, 0);
  }
};

// The tables of another server: any cell may hold what another row has there, or nothing.
struct OtherTables : RestlessPlayer {
  std::vector<std::function<void()>> giveBack;
  std::vector<std::string> broken;  // what a component couldn't do
  int receiver = 0;

  void SetUp() override {
    RestlessPlayer::SetUp();
    receiver = Log::AddReceiver([this](Severity severity, std::string_view line) {
      bool isBroken = line.find("empty ") != line.npos || line.find("range") != line.npos || line.find("invalid") != line.npos;
      if (severity == Severity::Error && isBroken) broken.emplace_back(line);
    });
  }
  // The receiver captures this, so it goes before the fixture does. GiveBack() does nothing if the
  // test has already called it, as it empties the list.
  void TearDown() override {
    Log::RemoveReceiver(receiver);
    GiveBack();
    RestlessPlayer::TearDown();
  }
  void GiveBack() {
    for (auto& back : std::exchange(giveBack, {})) back();
  }
  // Columns without which there is no fight, or none that could end, keep their values.
  template <class T>
  void Vary(int cells, auto... kept) {
    auto rows = StaticTable<T>::Rows();
    for (int i = 0; i < cells; ++i) {
      auto any = [&]() -> const T& { return *rows[Roll(static_cast<int>(rows.size()))]; };
      auto& row = const_cast<T&>(any());
      const T before = row, other = any();
      // Put in front, so that undoing runs from the newest change to the oldest. If a row is hit
      // twice, the second copy already holds the first change, and only the first copy, applied
      // last, restores it. The row must stay where it is until then.
      giveBack.insert(giveBack.begin(), [&row, before] { row = before; });
      auto columns = static_cast<int>(boost::pfr::tuple_size_v<T>);
      // Column 0 is never drawn: with 10 columns Roll(9) gives 0 to 8, hence 1 to 9. One time in
      // three the cell is emptied, else it takes the other row's value, which may be the same.
      auto column = static_cast<size_t>(1 + Roll(columns - 1));
      bool isEmpty = Roll(3) == 0;
      boost::pfr::for_each_field(row, [&](auto& cell, size_t at) {
        if (at != column) return;
        using Cell = std::remove_reference_t<decltype(cell)>;
        if (isEmpty) cell = Cell{};
        if (!isEmpty)
          boost::pfr::for_each_field(other, [&](auto& theirs, size_t place) {
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(theirs)>, Cell>)
              if (place == column) cell = theirs;
          });
      });
      ((row.*kept = before.*kept), ...);
    }
  }
};
TEST_F(OtherTables, FightsEndThoughTheirTablesAreScrambled) {
  ExpectAnyErrors();
  GrowHeroes();
  auto waves = Waves();
  for (int fights = Chosen("FIGHTS", 4); fights > 0 && !HasFailure(); --fights) {
    Vary<SkillTemplateVO>(60);
    Vary<SkillTargetTemplateVO>(40);
    Vary<SkillEffectTemplateVO>(40);
    Vary<SkillBuffTemplateVO>(40);
    Vary<SkillControlTemplateVO>(30);
    Vary<SkillTriggerTemplateVO>(20);
    Vary<EffectTemplateVO>(40);
    Vary<HeroTemplateVO>(20);
    Vary<HeroSkillTemplateVO>(10);
    Vary<SkillUpTemplateVO>(10);
    Vary<BattleGroupVO>(10);
    Vary<BattleBoxVO>(5);
    Vary<RestoreMpVO>(5);
    Vary<SceneInteractiveTemplateVO>(5);
    Vary<SceneBoxTemplateVO>(5);
    Vary<BubbleDialogueTemplateVO>(10);
    Vary<MonsterTemplateVO>(60, &MonsterTemplateVO::moveSpeed);
    Vary<BattleNormalSetVO>(60, &BattleNormalSetVO::mapID, &BattleNormalSetVO::levelID, &BattleNormalSetVO::time);
    Enter(*One(waves));
    Fight();
    EXPECT_EQ(broken, std::vector<std::string>()) << Main::waveID;
    GiveBack();
  }
}

TEST_F(RestlessPlayer, FightsToTheEnd) {
  GrowHeroes();
  auto waves = Waves();
  for (int fights = Chosen("FIGHTS", 4); fights > 0 && !HasFailure(); --fights) {
    Enter(*One(waves));
    Fight();
  }
}
// By the tables of other servers. TABLES=7 begins with other ones.
TEST_F(RestlessPlayer, FightsToTheEndWhateverTheTablesSay) {
  ExpectAnyErrors();
  GrowHeroes();
  auto seed = static_cast<uint32_t>(Chosen("TABLES", 1));
  // The seed goes up with the fights: TABLES=7 and four fights use 7, 8, 9 and 10, and the trace
  // names the one that failed.
  for (int fights = Chosen("FIGHTS", 4); fights > 0 && !HasFailure(); --fights, ++seed) {
    SCOPED_TRACE(Str("TABLES=", seed));
    constexpr unsigned odds = 40;
    LoadVariedTables(seed, odds);
    auto waves = Waves();
    Enter(*One(waves));
    Fight();
  }
}
}  // namespace
