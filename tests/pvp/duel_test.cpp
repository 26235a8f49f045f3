/*
 * Duels are played here from start to finish: the test servers fight one out or a test writes its
 * record by hand, and the replay shows it while Run moves the time on. A record written by hand
 * needs PvpDataCenter::Await first, which takes the kind of duel and what is called at its end,
 * and then SetPvpBattleInfo. The tests poll in short steps and compare fighters, buffs and panels
 * with the record. Some look just at the record that Fight returns, or at what PvpDataCenter
 * concludes. Level and duel data are shared, so what one duel leaves there can reach the next.
 */
#include "servers/pvp/duel.h"
#include "battle/duel/pvp_data_center.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "gear/beast_souls/beast_soul_data_center.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/hero_messages.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_bars.h"
#include "pvp/replay/pvp_panel.h"
#include "pvp/replay/pvp_pet.h"
#include "servers/gear/pets.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/errors.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"

namespace {
// The player's heroes and level are set on the server before a test asks for a duel. A test that
// needs another level changes it in the same way, and also before the duel.
struct Duels : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    // With a fixed seed the random draws repeat, so a duel doesn't turn out differently from one
    // run to the next.
    Random::Seed(7);
    servers.As(player, [] {
      for (int hero : {10050, 10060}) Give({ItemKinds::Hero, hero, 1});
      Me().Get<RoleInfoBean>().lv = 12;
    });
  }
  void TearDown() override {
    // The speed belongs to Main and not to the fixture. It goes back to 1 before the base tears
    // down the rest, so that one left over from a duel can't reach the next test.
    Main::SetGameSpeed(1);
    PlayingDuels::TearDown();
  }
  static void Shot(const char* name) { Screen::Save(Str("build/gallery/duel_", name, ".png")); }
  // The instance is dereferenced unchecked, so time must have run since the duel was asked for,
  // until its scene is there.
  static LevelManagerPVP& Level() { return *LevelManagerPVP::instance; }
  // This suits duels that end on the usual result screen. Tests that pass their own showDuelResult
  // watch a flag instead.
  bool IsOver() { return manager->IsPanelOpen(UIPanelDefine::PVPResultPanel); }
};

// A step may have the player fight a duel, or be left open while he does.
TEST_F(Duels, BeginAlsoWhileTheGuideWaitsForThem) {
  // The table is replaced before the guide gets its empty data, so that the guide starts over with
  // the new steps and not with the old ones.
  auto teach = [](const char* steps) {
    Table::LoadCsv("BeginnersGuideTemplateVO",
                   Str("ID,groupID,stepID,openEvent,finishEvent,finishArgument,presentation\n", steps));
    BeginnersGuideLogic::OnGuideDataReceived({});
  };
  // Both steps open with event 4 and differ in what finishes them: event 5 with argument 0, or
  // event 1 with argument 10002. The last column, the presentation, is 2 in the first and 0 in the
  // second.
  for (auto* steps : {"1,200,1,4,5,0,2\n", "1,200,1,4,1,10002,0\n"}) {
    teach(steps);
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::EnterCity, 0);
    PvpCGMessage::CG_PVP_Battle(100, true);
    Run(1);
    // At most 600 steps of 0.2, that is 120 seconds of game time. A duel that a guide holds up
    // runs into this limit and fails the check below instead of hanging the test.
    for (int i = 0; i < 600 && !IsOver(); ++i) Run(0.2);
    EXPECT_TRUE(IsOver()) << steps;
    // The next pass enters the city and asks for a duel again, so this one has to be left first,
    // with time for the change of scene.
    Main::StartCityScene();
    Run(5);
  }
  teach("1,600,1,23,5,0,2\n");
  // Opening the step succeeds, yet no guide counts as playing afterwards. Both have to hold: if
  // the step counted as playing, a duel that waits for the guide and a guide that waits for the
  // duel would block each other.
  EXPECT_TRUE(LevelManagerPVP::tryOpenGuide(EmGuideEvent::FirstEnterEliteCopyPVP));
  EXPECT_FALSE(LevelManagerPVP::isGuidePlaying()) << "it ends with the duel";
}

// Whatever the server fights out is seen to its end, and the bars end where the record does.
TEST_F(Duels, ArePlayedAsTheServerFoughtThem) {
  // Level and coat must be there before the duel is asked for, because the record carries the pet
  // with it. The opponent shows the other case: a petId of 0 stands for no pet.
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().lv = 30;
    Me().Get<OwnedPet>().dress = 101;
  });
  FlagCGMessage::CG_Install_Flag(101, 1, true);
  PvpCGMessage::CG_PVP_Battle(100, true);
  Run(1);
  Shot("start");
  ASSERT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  EXPECT_EQ(PvpDataCenter::duel->leftInfo.godBeast.petId, 1);   // it comes along
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.godBeast.petId, 0);  // who is too young has none yet
  // Up to ten seconds for the fighters to appear. The loop also ends when they don't, and the
  // checks below then see whatever is there.
  for (int i = 0; i < 100 && Level().state != LevelManagerPVP::STATE_IN_BORN; ++i) Run(0.1);
  Run(5);
  Shot("first");
  for (bool isLeft : {true, false}) {
    auto& bar = *Level().pvpPanel->Side(isLeft)->hpSlider;
    // The limit counts in ten-thousandths: 5000 is one half, so the mark has to stand within 5
    // units of the position of the progress bar. It is hidden again below so that it doesn't show
    // in the later pictures.
    bar.ShowLimitBar(5000, isLeft);
    EXPECT_NEAR(bar.limitBar->WorldPosition().x, bar.progress->Owner().WorldPosition().x, 5) << "half of it is its middle";
    bar.limitBar->SetActive(false);
  }
  EXPECT_TRUE(Level().pvpPanel->Side(true)->godBeast->imageCtrlFlags[0]->Owner().Active()) << "the soul that it carries";
  EXPECT_EQ(Level().left.pet->resName, "Pet_30011") << "the coat that it wears";
  // Starting at 1 leaves room to notice a value below 0: the least hp seen on the left is kept,
  // and a blow stronger than what is left of a hero must stop at 0.
  int64_t lowest = 1;
  bool isShot = false;
  for (int i = 0; i < 4000 && !IsOver(); ++i) {
    Run(0.1);
    // There may be no fighter at a given moment, so the pointer is tested each time before it is
    // read.
    if (auto* hero = Level().Fighter(true)) lowest = std::min(lowest, hero->curHp);
    auto* hero = Level().Fighter(true);
    // A skill that has run for more than 0.3 seconds is well under way, so the picture shows its
    // effects and not the hero's first movement. The flag keeps later skills from overwriting it.
    if (!isShot && hero && hero->curState == ActorStatus::CastSkill && hero->stateTimer > 0.3) {
      isShot = true;
      Shot("skill");
    }
  }
  ASSERT_TRUE(IsOver());
  EXPECT_GE(lowest, 0);
  Run(5);
  Shot("result");
}

TEST_F(Duels, APetLendsEachHeroAPartOfItsStrength) {
  servers.As(player, [] {
    // Both sides are copies of one team, so the pet that is given to one of them is the sole
    // difference. The same index names the same hero on both sides, and each must gain 560,
    // however strong he is himself.
    auto alone = Duelist::Of(Me()), led = alone;
    led.pet.petId = 20;
    auto record = Fight(led, alone);
    for (size_t i = 0; i < alone.heroes.size(); ++i)
      EXPECT_EQ(record.myHeroList[i].baseHp - record.enemyHeroList[i].baseHp, 560) << i;
  });
}

TEST_F(Duels, HeroesOfOneCampAreStrongerTogether) {
  servers.As(player, [] {
    auto team = Duelist::Of(Me());
    // Without a pet on either side its gift of hit points can't mix with what the camps give. The
    // copy is made after this, so the lone hero has none either.
    team.pet = {};
    auto lone = team;
    lone.heroes.resize(1);
    auto record = Fight(team, lone);
    EXPECT_EQ(record.enemyHeroList[0].baseHp, lone.heroes[0].hp);
    // The whole team gives 22 percent more. Multiplying comes first because the division drops the
    // rest: 1005 hp make 122610 / 100 = 1226, while 1005 / 100 * 122 would make 1220.
    EXPECT_EQ(record.myHeroList[0].baseHp, lone.heroes[0].hp * 122 / 100);  // two pairs of camps, and a dark hero
  });
}

TEST_F(Duels, TheStrongerSideStrikesFirst) {
  servers.As(player, [] {
    auto strong = Duelist::Of(Me()), weak = strong;
    for (auto& hero : strong.heroes) hero.attackSpeed *= 2;  // its heroes are slow
    // One hero fewer here and double speed there point the same way, so there is no doubt which
    // side is the stronger.
    weak.heroes.pop_back();
    for (bool isLeft : {true, false}) {
      auto record = isLeft ? Fight(strong, weak) : Fight(weak, strong);
      auto& rounds = record.battleInfoList[0].roundInfoList;
      // Rounds without an attack, such as the one that sets the beginning, may come first, so the
      // search is for the first round that strikes.
      auto blow = std::ranges::find_if(rounds, [](auto& round) { return round.attackCount > 0; });
      // ASSERT_NE returns from this lambda alone, but that is enough to keep the end of the list
      // from being dereferenced.
      ASSERT_NE(blow, rounds.end());
      // A defend round is one in which the right side strikes. With the strong team on the left
      // the flag must be missing, with the strong team on the right it must be set; fighting both
      // ways shows that the place doesn't decide.
      EXPECT_EQ(blow->Is(PVPRoundInfo::IS_DEFEND_ROUND), !isLeft);
    }
  });
}

// It strengthens a skill of its hero, and its holy elements count.
TEST_F(Duels, AnArtifactStrengthensItsHeroAsItsTextSays) {
  servers.As(player, [] {
    constexpr int thurnox = 10060, unbroken = 40109;
    HeroAttributeBean hero{.key = 1, .heroId = thurnox, .lv = 60};
    FollowTables(hero);
    // Set after FollowTables, so that this figure is the one that stands. It is large enough to
    // outlast the buff, and below it serves as the measure for the holy damage, too.
    hero.hp = 1'000'000;
    Duelist plain{.heroes = {hero}}, armed = plain;
    // The 1 is the key of the hero above, which ties the artifact to him.
    armed.artifacts[1] = {.templateId = 70001, .type = 3};
    // Fights anew on each call and counts the rounds from the last time the left hero gained the
    // buff to its removal. Gained in round 3 and removed in round 5 gives 2; if it is renewed in
    // round 4, the count starts from there and gives 1.
    auto standsFor = [&](const Duelist& side) {  // rounds
      int since = 0;
      auto record = Fight(side, plain);
      for (auto& round : record.battleInfoList.at(0).roundInfoList)
        for (auto& buff : round.buffList) {
          // Both sides bring the same hero, so the opponent may hold this very buff; his is left
          // out.
          if (buff.buffId != unbroken || !buff.IsLeft()) continue;
          if (buff.type == PVPBuffInfo::Remove) return round.round - since;
          since = round.round;
        }
      // Zero means that the buff wasn't removed in the first battle. The plain side is therefore
      // checked to be above zero before the two are compared.
      return 0;
    };
    EXPECT_GT(standsFor(plain), 0);
    EXPECT_EQ(standsFor(armed), standsFor(plain) + 1);

    auto holy = armed, shielded = plain;
    // Damage and defence are both as large as the hero's whole hp. Against the plain opponent the
    // loss is exactly that hp, so he falls; against the shielded one it has to stay below.
    holy.heroes[0].hoktDamage = shielded.heroes[0].holyDefense = hero.hp;
    EXPECT_EQ(HurtIn(Fight(holy, plain)), hero.hp);
    EXPECT_LT(HurtIn(Fight(holy, shielded)), hero.hp);
  });
}

TEST_F(Duels, AWatchedDuelIsTheOwnOneOnlyIfThePlayerFoughtInIt) {
  // This reference is used across Await and Watch, so both have to keep the duel object in place
  // and change what is in it.
  auto& left = PvpDataCenter::duel->leftInfo.name;
  auto own = RoleDataCenter::Info().name;
  PvpDataCenter::Await({});
  // In a duel that was awaited the player fought himself, so even a strange name on the left
  // doesn't make it somebody else's.
  left = "A team that was lent";
  EXPECT_FALSE(PvpDataCenter::IsOthers());
  PvpDataCenter::Watch({}, 0, 1);
  // A name that merely begins with the player's is another name: the comparison must be of the
  // whole.
  left = own + "son";
  EXPECT_TRUE(PvpDataCenter::IsOthers());
  left = own;
  EXPECT_FALSE(PvpDataCenter::IsOthers());
}

TEST_F(Duels, StayThePlayersOwnWhenHeChangesHisName) {
  int64_t fought = 0;
  // Keep returns the number under which the duel is found again. It is stored here while the
  // player still has his old name.
  servers.As(player, [&] { fought = Me().Get<FoughtDuels>().Keep(Fight(Duelist::Of(Me()), Duelist::Of(Players().at(100)))); });
  RoleCGMessage::CG_Rename("Wanderer", true);
  Run(1);
  PvpDataCenter::Watch({}, 0, fought);
  Run(1);
  // The left name decides whose a watched duel is, as the test above shows. If the old name came
  // back with the record, the player would be told that his own duel was somebody else's.
  EXPECT_EQ(PvpDataCenter::duel->leftInfo.name, "Wanderer");
  EXPECT_FALSE(PvpDataCenter::IsOthers());
}

// Each kind of fight has its own number for a victory.
TEST_F(Duels, TheResultsNumberSaysWhetherADuelWasWon) {
  std::vector<int> won;
  // All numbers from 0 to 69 are asked, so one that wrongly counts as a victory is noticed as well
  // as one that is missing. A new kind of fight needs its number in the list below.
  for (int status = 0; status < 70; ++status)
    if (PvpDataCenter::IsWon(status)) won.push_back(status);
  EXPECT_EQ(won, (std::vector{1, 12, 21, 23, 31, 33, 35, 37, 39, 41, 43, 45, 47, 50, 52, 54, 56, 58, 60, 61, 62}));
}

// A player who leaves a defeat by one of its hints doesn't clear the result.
TEST_F(Duels, ShowTheirOwnResultAndNotTheLastDuels) {
  // Announced beforehand, because each pass empties pvpBattleList at its end while the scene of
  // the duel is there.
  ExpectError("pvpBattleList.Count == 0");
  for (int former : {1, 2}) {  // a victory and a defeat
    servers.As(player, [former] { Reply(GC_Grab_Result_Msg{.status = former}); });
    HeronewCGMessage::CG_Open_Hero_Index(true);  // what comes unasked comes with an answer
    Run(1);
    // The former result has to have arrived, or the test would pass without anything that could be
    // mistaken for the new one.
    ASSERT_TRUE(PvpDataCenter::duel->pvpBattleResult);
    PvpDataCenter::Await({});
    PvpCGMessage::CG_PVP_Battle(100, true);
    for (int i = 0; i < 100 && PvpDataCenter::duel->pvpBattleList.empty(); ++i) Run(0.1);
    ASSERT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
    // The former results are 1 and 2, so if both new duels end alike, a result left over from
    // before contradicts one of them.
    EXPECT_EQ(PvpDataCenter::IsWon(), PvpDataCenter::duel->result == 1) << "after " << former;
    // The list is emptied after loading, for up to ten seconds are given to the scene that may
    // still read it.
    for (int i = 0; i < 50 && LoadingManager::IsLoading(); ++i) Run(0.2);
    PvpDataCenter::duel->pvpBattleList.clear();
  }
}

// A hero may cast as soon as he can: the light of what he has just gained doesn't come on afterwards.
TEST_F(Duels, ShowNoManaThatIsSpentAlready) {
  auto* panel = dynamic_cast<PvpPanel*>(OpenPanel(UIPanelDefine::PvpPanel));
  // The bar is a copy of the panel's pattern, put where the bars of the actors belong, so the test
  // can fill it without any duel.
  auto* bar = panel->actorBar->Owner().Clone(panel->actorBars)->Get<HpAndMpSlider_PVP>();
  bar->Owner().SetActive(true);
  bar->ResetSlider();
  auto lit = [&] {
    // ActiveSelf asks for the light's own switch, whether or not something above it is hidden.
    return std::ranges::count_if(bar->MPSlider->effectCtrls, [](auto& part) { return part->glow->Owner().ActiveSelf(); });
  };
  bar->MPSlider->SetPercent(1);
  Run(2);
  EXPECT_EQ(lit(), 4);
  bar->ResetSlider();
  bar->MPSlider->SetPercent(1);
  // After a tenth of a second the lights of the full bar may still be waiting to come on. The two
  // seconds that follow were enough to light all four before, so none lit then means that the
  // waiting ones were called off.
  Run(0.1);
  bar->MPSlider->SetPercent(0);
  Run(2);
  EXPECT_EQ(lit(), 0);
}

// Counters, bars and figures: nothing is left of the first showing.
TEST_F(Duels, BeginAnewWhenTheyAreShownAgain) {
  // Static, so the callback reaches it without a capture. It also keeps its value between runs of
  // the test, which is why it is set back by hand.
  static bool isOver;
  isOver = false;
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 30; });
  PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
  PvpCGMessage::CG_PVP_Battle(100, true);
  Run(1);
  PvpDataCenter::duel->pvpBattleResult.reset();  // it would be shown on the usual screen, which leaves nothing standing
  // Waits up to 40 seconds for the fighters to appear and writes down their state as text, so that
  // two beginnings can be compared at once and a failure shows the line that differs.
  auto beginning = [this] {
    for (int i = 0; i < 400 && Level().state != LevelManagerPVP::STATE_IN_BORN; ++i) Run(0.1);
    std::string seen;
    for (bool isLeft : {true, false}) {
      for (auto& actor : Level().Side(isLeft).actors) {
        auto& object = actor->Owner();
        seen += Str(isLeft, " ", actor->curHp, "/", actor->maxHp, " ", actor->curMp, " ", actor->killNum, " ",
                    actor->GetStackCount(), " ", object.scale.x, " ", actor->InLoseState(), "\n");
      }
      auto& panel = *Level().pvpPanel->Side(isLeft);
      seen += Str(panel.killObj->Active(), panel.damageCtrl->Owner().Active(), "\n");
    }
    return seen;
  };
  auto first = beginning();
  // The duel has to be played out first, since that is what changes hp, mana, kills and figures. A
  // replay that forgets to set one of them back then differs from the first beginning.
  for (int i = 0; i < 4000 && !isOver; ++i) Run(0.1);
  ASSERT_TRUE(isOver);
  Level().Replay();
  EXPECT_EQ(beginning(), first);
}

// Two arrows on their way, a helper, a blow that strikes back, two who fall together: everything that the record takes is taken.
TEST_F(Duels, EveryLossOfTheRecordIsTakenFromTheFighters) {
  static bool isOver;
  isOver = false;
  constexpr int archer = 10020, axe = 10010;
  GC_PVP_Battle_Msg record;
  for (auto* heroes : {&record.myHeroList, &record.enemyHeroList})
    for (int hero : {archer, axe, archer}) heroes->push_back({.heroId = hero, .baseHp = 1000, .hp = 1000});
  // Adds the flags to whatever the caller has set and fills in what all these rounds share. The
  // damage given here replaces any enemyDamagehp in it, but its myDamagehp stays, which the blow
  // that strikes back needs.
  auto round = [](int flags, int64_t damage, PVPRoundInfo more = {}) {
    more.attackType |= flags;
    more.round = 1;
    more.enemyDamagehp = damage;
    more.mymaxhp = more.enemymaxhp = 1000;
    return more;
  };
  using enum PVPRoundInfo::Flag;
  auto begin = [](int64_t left, int64_t right) {
    return PVPRoundInfo{
        .attackType = IS_INIT_ROUND, .round = 1, .myCurehp = left, .mymaxhp = 1000, .enemyCurehp = right, .enemymaxhp = 1000};
  };
  // With isMe at 1 the buff goes to the right side; where the tests leave it out, it goes to the
  // left. Hero indices in the record count from 1, the lists of buffs from 0.
  PVPBuffInfo burns{.type = PVPBuffInfo::Add, .isMe = 1, .heroIndex = 1, .buffId = 40101, .stackCount = 1};
  record.enemyName = "$tefan";
  // In a defend round enemyDamagehp is the loss of the left. So the first battle takes 200 + 100 +
  // 700 from the right hero, who falls, and 300 + 200 from the left one, who enters the second
  // battle with 500. There the last 500 come back at him while he takes 1000, and both fall. Left
  // hero 2 then beats right hero 3 unhurt, and left hero 3 never fights: 0 1000 1000 against 0 0
  // 0.
  record.battleInfoList = {
      {.win = PVPBattleInfo::BATTLE_WIN,
       .heroIndex = 1,
       .enemyHeroIndex = 1,
       .roundInfoList = {begin(1000, 1000), round(0, -200, {.attackCount = 2, .buffList = {burns}}),
                         round(IS_DEFEND_ROUND, -300, {.attackCount = 1}),
                         round(0, -100, {.attackHeroIndex = 2, .attackCount = 1}),
                         round(IS_DEFEND_ROUND, -200, {.attackCount = 2}), round(0, -700)}},
      {.win = PVPBattleInfo::BATTLE_DRAW,
       .heroIndex = 1,
       .enemyHeroIndex = 2,
       .roundInfoList = {begin(500, 1000), round(IS_REFECTDAMAGE, -1000, {.attackCount = 2, .myDamagehp = -500})}},
      {.win = PVPBattleInfo::BATTLE_WIN,
       .heroIndex = 2,
       .enemyHeroIndex = 3,
       .roundInfoList = {begin(1000, 1000), round(0, -1000)}}};
  PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
  PvpDataCenter::SetPvpBattleInfo(record);
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.name, "$tefan") << "no key of a text";
  for (int i = 0; i < 2000 && !isOver; ++i) Run(0.05);
  ASSERT_TRUE(isOver);
  std::string left;
  for (bool isLeft : {true, false})
    for (auto& actor : Level().Side(isLeft).actors) left += Str(actor->curHp, " ");
  EXPECT_EQ(left, "0 1000 1000 0 0 0 ");
  EXPECT_EQ(Level().right.buffs[0].size(), 1u) << "two blows, one buff";
}

// What a skill or a blow ends is over, even if its hero falls by what strikes back.
TEST_F(Duels, BuffsEndWithTheRoundThatEndsThem) {
  static bool isOver;
  constexpr int rallied = 40105;
  using enum PVPRoundInfo::Flag;
  auto buff = [](PVPBuffInfo::Type type) {
    return PVPBuffInfo{.type = type, .isMe = 1, .heroIndex = 1, .buffId = rallied, .stackCount = 1};
  };
  HeroBean hero{.heroId = 10010, .baseHp = 1000, .hp = 1000};
  PVPRoundInfo begin{.attackType = IS_INIT_ROUND, .myCurehp = 1000, .mymaxhp = 1000, .enemyCurehp = 1000, .enemymaxhp = 1000};
  // The buff is there from the start on the right hero, so that the last round has something to
  // remove.
  auto held = begin;
  held.buffList = {buff(PVPBuffInfo::Add)};
  int skill = HeroSkillTemplateVODataCenter::GetTemplateVO(hero.heroId)->skillPVP[0];
  // One pass with a skill and one with a plain blow. The braces turn the lone flag into an int, as
  // both entries of the list must have one type.
  for (int flags : {IS_SKILL | IS_REFECTDAMAGE, int{IS_REFECTDAMAGE}}) {
    isOver = false;
    // The attacker on the left loses all his 1000 to what strikes back, the right hero loses 100
    // and keeps 900. The removal comes with this same round, so it must happen although the
    // attacker is down.
    PVPRoundInfo ends{.attackType = flags,
                      .round = 1,
                      .attackCount = 2,
                      .myDamagehp = -1000,
                      .mymaxhp = 1000,
                      .enemyDamagehp = -100,
                      .enemymaxhp = 1000,
                      .skillId = skill,
                      .buffList = {buff(PVPBuffInfo::Remove)}};
    PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
    PvpDataCenter::SetPvpBattleInfo(
        {.myHeroList = {hero},
         .enemyHeroList = {hero},
         .battleInfoList = {
             {.win = PVPBattleInfo::BATTLE_LOSE, .heroIndex = 1, .enemyHeroIndex = 1, .roundInfoList = {held, ends}}}});
    for (int i = 0; i < 1000 && !isOver; ++i) Run(0.05);
    ASSERT_TRUE(isOver);
    EXPECT_EQ(Level().Fighter(false)->curHp, 900);
    EXPECT_EQ(Level().right.buffs[0], std::vector<int>()) << flags;
    Main::LeaveFight();
    Run(5);
  }
}

// Who rises again hasn't fallen, and what a hero holds who waits unseen isn't seen either.
TEST_F(Duels, AHeroWhoRisesAgainIsntCountedAsFallen) {
  constexpr int rises = 40108, rallied = 40105;
  using enum PVPRoundInfo::Flag;
  GC_PVP_Battle_Msg record;
  for (auto* heroes : {&record.myHeroList, &record.enemyHeroList})
    for (int i = 0; i < 4; ++i) heroes->push_back({.heroId = 10010, .baseHp = 1000, .hp = 1000});
  // The index in the record is narrower than int, and braces don't allow narrowing, hence the
  // cast.
  auto holds = [](int place, int id) {
    return PVPBuffInfo{.type = PVPBuffInfo::Add, .heroIndex = static_cast<uint8_t>(place), .buffId = id, .stackCount = 1};
  };
  // Left hero 1 goes from 1000 to 0, then the buff round sets him to 500 through myCurehp, and he
  // strikes once more. Hero 4 holds a buff as well, although he doesn't fight.
  record.battleInfoList = {
      {.win = PVPBattleInfo::BATTLE_WIN,
       .heroIndex = 1,
       .enemyHeroIndex = 1,
       .roundInfoList = {
           {.attackType = IS_INIT_ROUND,
            .myCurehp = 1000,
            .mymaxhp = 1000,
            .enemyCurehp = 1000,
            .enemymaxhp = 1000,
            .buffList = {holds(1, rises), holds(4, rallied)}},
           {.attackType = IS_DEFEND_ROUND, .round = 1, .mymaxhp = 1000, .enemyDamagehp = -1000, .enemymaxhp = 1000},
           {.attackType = IS_BUFF, .round = 1, .myCurehp = 500, .mymaxhp = 1000, .enemymaxhp = 1000, .skillId = rises},
           {.round = 2, .mymaxhp = 1000, .enemyDamagehp = -1, .enemymaxhp = 1000}}}};
  PvpDataCenter::Await({.pvpType = EmPVPType::Arena});
  PvpDataCenter::SetPvpBattleInfo(record);
  auto until = [this](auto isSo) {
    for (int i = 0; i < 1000 && !isSo(); ++i) Run(0.05);
    return isSo();
  };
  // The fighter may not be there yet, so the pointer is tested first. Seeing 0 before 500 proves
  // that he really was down, which is the moment when he could be counted as fallen.
  ASSERT_TRUE(until([] { return Level().Fighter(true) && Level().Fighter(true)->curHp == 0; }));
  ASSERT_TRUE(until([] { return Level().Fighter(true)->curHp == 500; }));
  auto& side = *Level().pvpPanel->leftPvpInfo;
  // All four must still be counted; 3 would mean that the fall was taken as final.
  EXPECT_EQ(side.teamHeroNumLab->text.substr(0, 1), "4");
  auto lists = side.Owner().AllBelow<PvpPanelBuffCtrl>();
  // An active list can still be fully transparent, so both are asked. One may be seen, that of the
  // fighting hero, and not that of hero 4.
  EXPECT_EQ(std::ranges::count_if(
                lists, [](PvpPanelBuffCtrl* list) { return list->Owner().Active() && list->Owner().Get<Widget>()->color.a > 0; }),
            1);
  Touch(*this, "click Battle/PvpPanel/leftPvpInfo/OnBtnClicked\nseconds 2\nclick Battle/PvpPanel/leftPvpInfo/ShowAllBuff");
  Run(0.5);
  EXPECT_TRUE(Level().pvpPanel->buffDetailsObj->Owner().ActiveSelf()) << "a touch tells what it is";
}

// Also with a pet that has nothing to give of its own, or that comes when the first round is over.
TEST_F(Duels, HeroesBeginWithWhatTheRecordGivesThem) {
  static bool isOver;
  constexpr int rallied = 40105, burns = 40101;
  using enum PVPRoundInfo::Flag;
  auto buff = [](PVPBuffInfo::Type type, int id) {
    return PVPBuffInfo{.type = type, .heroIndex = 1, .buffId = id, .stackCount = 1};
  };
  GC_PVP_Battle_Msg record{.myGodBeast = {.petId = 1}};
  for (auto* heroes : {&record.myHeroList, &record.enemyHeroList})
    heroes->push_back({.heroId = 10010, .baseHp = 1000, .hp = 1000});
  record.battleInfoList = {{.heroIndex = 1,
                            .enemyHeroIndex = 1,
                            .roundInfoList = {{.attackType = IS_INIT_ROUND,
                                               .myCurehp = 1000,
                                               .mymaxhp = 1000,
                                               .enemyCurehp = 1000,
                                               .enemymaxhp = 1000,
                                               .buffList = {buff(PVPBuffInfo::Add, rallied), buff(PVPBuffInfo::Add, burns)}},
                                              {.attackType = IS_BUFF,
                                               .round = 1,
                                               .mymaxhp = 1000,
                                               .enemymaxhp = 1000,
                                               .buffList = {buff(PVPBuffInfo::Remove, burns)}},
                                              {.round = 1, .mymaxhp = 1000, .enemyDamagehp = -1000, .enemymaxhp = 1000}}}};
  // The same record is shown three times, so showing it must not use it up. Whatever the pet's
  // buffTime, rallied and burns come with the beginning, burns is removed in the buff round, and
  // rallied alone is left.
  for (int buffTime : {400, 0, 5000}) {
    Table::LoadCsv("PetTemplateVO", Str("ID,model,buffTime\n1,30001,", buffTime, "\n"));
    isOver = false;
    PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
    PvpDataCenter::SetPvpBattleInfo(record);
    for (int i = 0; i < 1000 && !isOver; ++i) Run(0.05);
    ASSERT_TRUE(isOver);
    EXPECT_EQ(Level().left.buffs[0], std::vector{rallied}) << buffTime;
    Main::LeaveFight();
    Run(5);
  }
}

// The words before a duel of the campaign halt the game, however long somebody reads them.
TEST_F(Duels, BeginOnceWhatIsSaidBeforeThemWasRead) {
  static bool isOver;
  constexpr int wave = 20304, speaks = 5;
  // The row that begins with 100001,,3,1 becomes 20304,,,5, which gives the words to the wave that
  // is passed to Await below.
  LoadChanged("WaveDialogueTemplateVO", {{"100001,,3,1", Str(wave, ",,,", speaks)}});
  PVPBattleInfo won{.heroIndex = 1, .enemyHeroIndex = 1, .roundInfoList = {{.enemyDamagehp = -1000}}};
  HeroBean hero{.heroId = 10010, .baseHp = 1000, .hp = 1000};
  for (size_t heroes : {1, 3}) {
    isOver = false;
    PvpDataCenter::Await({.pvpType = EmPVPType::PVE, .showDuelResult = [] { return isOver = true; }}, wave);
    PvpDataCenter::SetPvpBattleInfo({.myGodBeast = {.petId = 1},
                                     .myHeroList = std::vector(heroes, hero),
                                     .enemyHeroList = std::vector(heroes, hero),
                                     .battleInfoList = {won}});
    for (int i = 0; i < 200 && !DialogueLogic::IsPlaying(speaks); ++i) Run(0.05);
    // Ten seconds pass in which nobody answers, and the words must still be there afterwards.
    Run(10);
    ASSERT_TRUE(DialogueLogic::IsPlaying(speaks));
    DialogueLogic::FinishDialogImmediatly(false);
    // The pet may be gone again by the end of the duel, so each step is looked at and one sighting
    // is enough.
    bool hasPetCome = false;
    for (int i = 0; i < 1000 && !isOver; ++i) {
      Run(0.05);
      hasPetCome |= Level().left.pet->Owner().Active();
    }
    EXPECT_TRUE(isOver) << heroes;
    EXPECT_TRUE(hasPetCome) << heroes;
    Main::LeaveFight();
    Run(5);
  }
}

// A hero whom the tables don't know, more duels than heroes, nobody at all, a helper who has fallen.
TEST_F(Duels, EndThoughTheRecordMakesNoSense) {
  // The errors are announced before the duels that cause them. The helper is 0 in the message
  // because the record counts heroes from 1 and the level from 0.
  ExpectError("Id=4711 isn't found in HeroTemplateVO");
  ExpectError("HeroTemplateVO or HeroSkillTemplateVO is null");
  ExpectError("InitHp: maxHp=0");
  ExpectError("is not in leftActorList");
  ExpectError("is not in rightActorList");
  ExpectError("There is no hero in list.");
  ExpectError("There is no helper 0");
  static bool isOver;
  PVPBattleInfo lost{
      .win = PVPBattleInfo::BATTLE_LOSE, .heroIndex = 1, .enemyHeroIndex = 1, .roundInfoList = {{.attackType = 0}}};
  auto next = lost;
  next.heroIndex = 2;
  auto helped = next;
  // Hero 1 has lost the first battle, and now a round that names him as the attacker is put before
  // the one of hero 2.
  helped.roundInfoList.insert(helped.roundInfoList.begin(), {.attackHeroIndex = 1});
  HeroBean hero{.heroId = 10010, .baseHp = 1000, .hp = 1000}, unknown{.heroId = 4711, .baseHp = 1000, .hp = 1000};
  GC_PVP_Battle_Msg records[] = {{.myHeroList = {unknown}, .enemyHeroList = {hero}, .battleInfoList = {lost}},
                                 {.myHeroList = {hero}, .enemyHeroList = {hero}, .battleInfoList = {lost, next}},
                                 {.battleInfoList = {lost}},
                                 {.myHeroList = {hero, hero}, .enemyHeroList = {hero}, .battleInfoList = {lost, helped}}};
  for (auto& record : records) {
    isOver = false;
    PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
    PvpDataCenter::SetPvpBattleInfo(record);
    // A fixed time instead of a loop: within 20 seconds each duel has to report its end, and the
    // start screen has to be closed by then, too.
    Run(20);
    EXPECT_TRUE(isOver) << &record - records;
    EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::PvpPanelStart)) << &record - records;
    Main::LeaveFight();
    Run(5);
  }
}
}  // namespace
