// What a fight costs and pays, who comes to help, and what it tells the server of all that.
#include "battle/hud/battle_panel.h"
#include "core/localization.h"
#include "tests/battle/playing_battles.h"
#include "tests/touching.h"

namespace {
// A quiet fight in which neither money nor mana comes by itself, so that a difference in either is
// due to the deed under test.
struct Accounts : QuietFight {
  TowerCtrl& Post(size_t at) { return *LevelManagerBattle::towerCtrlList.at(at); }
  void SetUp() override {
    QuietFight::SetUp();
    battleRun.autoAddResTime = 1000;  // nothing comes by itself
    battleRun.waveData.norRestMpNum = 0;
    // High enough that the boosted mana below, about a million, isn't cut off.
    battleRun.maxMana = 10'000'000;
  }
  // The result is signed: spending is negative. Calls can be nested, also within Mana, since each
  // keeps its own starting value. An ASSERT inside the deed ends only the deed, and the difference
  // is still returned.
  int Paid(const std::function<void()>& deed) {
    int before = battleRun.heroRes;
    deed();
    return battleRun.heroRes - before;
  }
  int Mana(const std::function<void()>& deed) {
    int before = battleRun.curMana;
    deed();
    return battleRun.curMana - before;
  }
};

// By a table without a time limit: the last monster stands where no hero can go.
TEST_F(Accounts, AFightInWhichNothingCanHappenIsOver) {
  auto* monster = Stand(0, 3000);
  battleRun.limitTime = 0;
  // The fight ends after a time without a blow that lies between 50 and 65 seconds. The blow after
  // the first 50 starts the count anew: otherwise the fight would be over within the second 50.
  Run(50);
  monster->Hurt(hero, 5);  // somebody has reached it after all
  Run(50);
  EXPECT_TRUE(LevelManagerBattle::IsFighting());
  Run(15);
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
  EXPECT_FALSE(battleRun.isBattleWin);
}

// Once, for the first of its prices; whoever goes home gives half of all that back, and everything before the fight.
TEST_F(Accounts, AHeroIsRaisedAndSentHome) {
  auto row = hero->heroTemp;
  auto before = hero->actorInfoBackUp;
  auto raise = [&](TowerCtrl& post) {
    post.SelectTower(true);
    LevelManagerBattle::instance->HeroLevelUp();
  };
  // The second raise costs nothing because it doesn't happen: attack stays at 12/10 and range at
  // 11/10 of the values from before. On going home the two prices are halved separately, so an odd
  // raise price loses its half: 75 gives back 37.
  int price = row->lvupRes.at(0);
  EXPECT_EQ(Paid([&] { raise(Post(0)); }), -price);
  EXPECT_EQ(Paid([&] { raise(Post(0)); }), 0);
  EXPECT_EQ(hero->actorInfo.attack, before.attack * 12 / 10);
  EXPECT_EQ(hero->actorInfo.range, before.range * 11 / 10);
  EXPECT_EQ(Paid([&] { LevelTowerHero::HeroOut(Post(0)); }), row->buildRes / 2 + price / 2);
  Handle<HeroAI> sold = hero;
  sold->LoadActorAsset(20001);  // it had to be fetched, and comes too late
  EXPECT_FALSE(sold->isInited) << "he would appear once more, and use his skills";
  // Entering again brings back the time before the fight, where placing, raising and sending home
  // must add up to zero.
  Enter(10101);
  EXPECT_EQ(Paid([&] {
              auto& post = Post(2);
              ASSERT_TRUE(LevelTowerHero::HeroIn(post, LevelTowerHero::heroList[1]));
              raise(post);
              LevelTowerHero::HeroOut(post);
            }),
            0);
}

TEST_F(Accounts, AKillPaysOnceWhenItsBallArrives) {
  auto kill = [&](MonsterAI* monster) { monster->Hurt(hero, 1e9f); };
  auto *first = Stand(0, 200), *late = Stand(0, 300);
  Stand(0, 400);
  auto row = first->enemyTemp;
  // Mana is measured around both steps, the kill and the ball's way, while money is measured for
  // each: nothing at the kill, the full reward within the next 4 seconds.
  EXPECT_EQ(Mana([&] {
              EXPECT_EQ(Paid([&] { kill(first); }), 0);
              EXPECT_EQ(Paid([&] { Run(4); }), row->killRes);
            }),
            row->killMana);
  // The ball of this kill is still on its way when the fight ends, so it brings nothing.
  EXPECT_EQ(Paid([&] {
              kill(late);
              LevelManagerBattle::instance->WinLose(true);
              Run(4);
            }),
            0)
      << "it is over";
}

TEST_F(Accounts, ASkillTakesItsPrice) {
  battleRun.curMana = battleRun.maxMana;
  auto& skill = *hero->skillAI->skill1;
  // With a price of 0 the comparison below would prove nothing.
  ASSERT_GT(skill.consumeMana, 0);
  EXPECT_EQ(Mana([&] { EXPECT_TRUE(hero->skillAI->PlayHeroSkill(hero->Position())); }), -skill.consumeMana);
  // Without the cooldown, the one missing point of mana is the only thing left that can forbid the
  // skill.
  skill.CDTime = 0;
  battleRun.curMana = skill.consumeMana - 1;
  EXPECT_FALSE(skill.CanCast());
}

// While the faster mana lasts, it replaces the normal one.
TEST_F(Accounts, ManaGrowsWithTimeAndFasterDuringABoost) {
  Stand(0, 200);
  // This lets the money flow that SetUp held back: about 10 in 20 seconds.
  battleRun.autoAddResTime = 0;
  EXPECT_NEAR(Paid([&] { Run(20); }), 10, 1);
  // Intervals are in milliseconds: 20 seconds hold 10 portions of 5000, which makes 50,000. The
  // tolerance is one portion, as the first may come sooner or later.
  battleRun.waveData.norRestMpInterval = 2000;
  battleRun.waveData.norRestMpNum = 5000;
  EXPECT_NEAR(Mana([&] { Run(20); }), 50'000, 5000);
  constexpr int id = 7'000'000;
  // The boost starts now and lasts 10,000 ms, in which 10 portions of 100,000 come. The 20 seconds
  // after it must bring the normal 50,000 again.
  int now = static_cast<int>(battleRun.battleTime * 1000);
  RestoreMpVODataCenter::AddTemplateVO(
      id, {.ID = id, .triggerTime = now, .lastTime = 10'000, .highRestMpInterval = 1000, .highRestMpNum = 100'000});
  battleRun.speedUpManaRecover = RestoreMpVODataCenter::GetTemplateVO(id);
  EXPECT_NEAR(Mana([&] { Run(10); }), 1'000'000, 100'000);
  EXPECT_NEAR(Mana([&] { Run(20); }), 50'000, 5000);
}

// Each kind has its own delay, number and interval. A wave is over when its last monster has come, and a pause below 0 at once.
TEST_F(Accounts, MonstersComeAtTheirTimes) {
  constexpr int group = 7'000'000;
  BattleGroupVO kinds{.groupID = group};
  // Kind 1 comes three times, 1000 ms apart; kind 2 starts at 2500 and kind 3 at 500. Only kind 3
  // has a last number, and it is the one that arrives with a place to stand.
  kinds.monster[0] = "0,1,3,1000|2500,2,7|500,3,1,0,0,400";
  BattleGroupVODataCenter::AddTemplateVO(group, kinds);
  std::string came;
  float time = 0;
  WaveSpawn waves;
  // The sign ~ parts waves and pauses, while | joins groups of one wave, each with its own delay
  // and path.
  waves.Init(Str("1000,", group, ",1~-1~3000~0,", group, ",1|6000,", group, ",2~5000"),
             [&](int kind, int path, float, glm::vec3, int stands) {
               came += Str(kind, path == 2 ? "'" : "", "@", std::lround(time * 10), stands ? "+" : "", " ");
             });
  waves.StartLevel();
  waves.StartWave();
  // The limit of 100 seconds keeps a wave that never completes from hanging the test.
  for (; !waves.IsCompleted() && time < 100; time += 0.1f) waves.UpdateWave(0.1f);
  // Times are tenths of a second, + marks a monster that stands and ' the second path. The first
  // wave ends at 3.5; the pause of -1 passes at once, and the one of 3000 leads, with the steps of
  // 0.1, to 6.7. The group delayed by 6000 follows at 12.7.
  EXPECT_EQ(came, "1@10 3@15+ 1@20 1@30 2@35 1@67 3@72+ 1@77 1@87 2@92 1'@127 3'@132+ 1'@137 1'@147 2'@152 ");
}

TEST_F(Accounts, CallingTheNextWaveEarlyPaysOnceForTheTimeLeft) {
  battleRun.waveSpawn = {};
  // A pause of 2500 ms comes before the wave. Calling it at once pays 25, one for each 100 ms
  // left; the second call finds no pause to shorten.
  battleRun.waveSpawn.Init("2500~0,1,1", [](int, int, float, glm::vec3, int) {});
  battleRun.waveSpawn.StartWave();
  EXPECT_EQ(Paid([] { LevelManagerBattle::instance->SpawnEnemyClicked({}); }), 25);
  EXPECT_EQ(Paid([] { LevelManagerBattle::instance->SpawnEnemyClicked({}); }), 0);
}

TEST_F(Accounts, NoMoreHeroesAreSentThanAWaveHasRoomFor) {
  // The hero of the fixture already fills the only place. The refusal must leave the number at 1
  // and be shown in an active label, since a hidden one could hold the text too.
  battleRun.waveData.heroCountLimit = 1;
  UIBattlePanel::instance->heroList->SendHero(TowerHeroData(LevelTowerHero::heroList[1]));
  Run(0.3);
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 1);
  auto labels = UIPanelManagerGlobal::instance->Owner().AllBelow<Label>();
  auto told = NorvikLocalization::Get("hero_battle_limit");
  EXPECT_TRUE(std::ranges::any_of(labels, [&](auto* label) { return label->Owner().Active() && label->text == told; }));
  battleRun.waveData.heroCountLimit = 2;
  UIBattlePanel::instance->heroList->SendHero(TowerHeroData(LevelTowerHero::heroList[1]));
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 2);
}

// With a monster, when one is close to the end, or at a time.
TEST_F(Accounts, HelpComesWhenItIsDue) {
  using enum EmAutoSendHeroToBattleType;
  constexpr int hisId = 10010, kind = 20003;
  // Help arrives on this post, so it must be empty, and it is emptied again after each case.
  LevelTowerHero::HeroOut(Post(0));
  auto& level = *LevelManagerBattle::instance;
  struct Case {
    EmAutoSendHeroToBattleType type;
    int argument;
    std::function<void()> tooEarly, due;
  };
  // The last case counts from here: the first two take about 0.8 seconds, so its early check falls
  // near 2.0, before the 5 seconds are over, and its late one near 7.
  int now = static_cast<int>(battleRun.battleTime * 1000);
  for (auto& [type, argument, tooEarly, due] : std::vector<Case>{
           {CreateMonster, kind, [&] { level.CreateMonster(20001, 1, 0, {}, 0)->canUpdate = false; },
            [&] { level.CreateMonster(kind, 1, 0, {}, 0)->canUpdate = false; }},
           {EnemyCloseToEn, 100'000,
            [&] {
              while (!level.monsterList.empty()) LevelManagerBattle::DestroyMonster(*level.monsterList[0]);
            },
            [&] { level.CreateMonster(20001, 1, 400, {}, 0); }},
           {TimeCountdown, now + 5000, [&] { Run(1); }, [&] { Run(5); }},
       }) {
    // Each case gets a new template id, so none meets the row of an earlier one.
    static int id = 7'000'000;
    auto& post = Post(0);
    GMTemplateVODataCenter::AddTemplateVO(++id, {.ID = id,
                                                 .itemType = ItemKinds::Hero,
                                                 .itemID = hisId,
                                                 .heroAutoEnterBattleType = type,
                                                 .heroAutoEnterBattleArg = argument,
                                                 .towerID = post.towerID});
    battleRun.broughtHeroes = {GMTemplateVODataCenter::GetTemplateVO(id)};
    tooEarly();
    Run(0.2);
    EXPECT_FALSE(post.myHero) << id;
    due();
    Run(0.2);
    ASSERT_TRUE(post.myHero) << id;
    EXPECT_EQ(post.myHero->heroTemp->heroID, hisId);
    LevelTowerHero::HeroOut(post);
  }
}

TEST_F(Accounts, TheReportTellsWhatHappened) {
  auto& report = battleRun.report;
  battleRun.heroRes = 1000;
  constexpr int kind = 20003;
  std::vector<MonsterAI*> monsters;
  for (float z : {200, 300, 400}) monsters.push_back(Stand(0, z, kind));
  auto& target = *monsters[2];
  // The record belongs to the kind, not to one monster: all three share it.
  auto& told = *WaveRecord::GetMonster(kind);

  // The lucks force each outcome in turn: a plain blow, a critical one, a dodged one and a parried
  // one. All ratings are set to the same values before each blow, so that nothing but the luck
  // differs.
  constexpr int sure = 20000, never = -10000;
  int64_t whole = target.actorInfo.curHp;
  struct Blow {
    int dodge, parry, crit;
  };
  for (auto [dodge, parry, crit] :
       std::initializer_list<Blow>{{never, never, never}, {never, never, sure}, {sure, never, never}, {never, sure, never}}) {
    target.actorInfo.dodge = target.actorInfo.block = hero->actorInfo.crit = 100;
    hero->actorInfo.hit = hero->actorInfo.norvik = target.actorInfo.tenacity = 0;
    target.dodgeLuck = dodge;
    target.parryLuck = parry;
    hero->critLuck = crit;
    target.CalculateAttackDamage(*hero, 0);
  }
  auto &struck = *told.reportActor, &striking = *hero->report;
  // Dodged and parried blows count as hits too, hence 4 on both sides.
  EXPECT_EQ(std::tuple(struck.beHitCount, struck.beCritCount, struck.dodgeCount, struck.parryCount), std::tuple(4, 1, 1, 1));
  EXPECT_EQ(std::tuple(striking.hitCount, striking.critCount, striking.beDodgeCount, striking.beParryCount),
            std::tuple(4, 1, 1, 1));
  EXPECT_EQ(struck.beHitTotal, whole - target.actorInfo.curHp);
  EXPECT_EQ(striking.hitTotal, struck.beHitTotal);

  Post(0).SelectTower(true);
  LevelManagerBattle::instance->HeroLevelUp();
  ASSERT_TRUE(LevelTowerHero::HeroIn(Post(1), LevelTowerHero::heroList[1]));
  Run(1);
  // The button sells whoever stands on the selected post. He is the second hero stationed; the
  // first one is raised, and falls later.
  Post(1).SelectTower(true);
  Run(0.5);
  Touch(*this, "click Battle/UIBattlePanel/OnHeroSell");
  // Waits until the first monster is 10 seconds old; the second is struck 10 seconds later, at 20.
  Run(10 - (Clock::GameTime() - monsters[0]->birthTime));
  monsters[0]->Hurt(hero, 1e9f);
  Run(10);
  monsters[1]->Hurt(hero, 1e9f);
  hero->Hurt(nullptr, 1e9f);
  Run(0.5);
  // Read before the end, so that the report is compared with what the fight itself left.
  int left = battleRun.heroRes, hearts = battleRun.heart;
  LevelManagerBattle::instance->WinLose(true);
  EXPECT_EQ(std::tuple(report.stationedNum, report.upLvNum, report.sellHeroNum, report.heroDiedNum), std::tuple(2, 1, 1, 1));
  EXPECT_EQ(std::tuple(report.goldNum, report.ep), std::tuple(left, hearts));
  EXPECT_EQ(std::tuple(told.monsterCount, struck.dieCount), std::tuple(3, 2));
  // In tenths of a second the two killed monsters lived 100 and 200. The third still lives but is
  // counted in the division: (100 + 200) / 3 = 100.
  EXPECT_NEAR(told.ts, 100, 2);
  EXPECT_NEAR(told.tl, 200, 2);
  EXPECT_NEAR(told.ta, 100, 2) << "of all three";
}
}  // namespace
