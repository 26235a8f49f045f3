/*
 * Plays fights in simulated time and checks how heroes, monsters, cameras, touches and the
 * server's report behave. Most tests enter a wave, put heroes on towers while the formation lasts,
 * call StartPrepare and let time pass with Run until the expected state or a fixed number of steps
 * is reached. Results are read from battleRun, from the lists of LevelManagerBattle and from the
 * objects of the scene. Those lists and the selected tower are static, so towers are looked up
 * again after another Enter. A few tests need no battle: they go through the data tables or build
 * one object by hand.
 */
#include <nlohmann/json.hpp>

#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/actor/npc.h"
#include "battle/actor/scene_actors.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "battle/scene/camera_change.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/assets/templates.h"
#include "engine/fingers.h"
#include "engine/preferences.h"
#include "engine/world/camera.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "hero/lent_heroes.h"
#include "hero/lineup/my_formation.h"
#include "net/service.h"
#include "player/stamina.h"
#include "pve/campaign/battle_field_data_center.h"
#include "scene/background_drag.h"
#include "scene/level_info.h"
#include "show/effect_data.h"
#include "tests/battle/playing_battles.h"
#include "tests/touching.h"

namespace {
// Its own Enter hides the one of PlayingBattles, so a test that wants the inherited one has to
// name the base class.
struct Battle : PlayingBattles {
  // The level follows from the wave by dropping its last two digits: 20203 belongs to level 202.
  // The scene must be the one that belongs to the wave; the default fits the waves of level 101.
  void Enter(int wave, const char* scene = "Battle_MillRoad") {
    Main::BeginFight({.kind = BattleFieldDataCenter::campaignFight, .waveID = wave, .levelID = wave / 100});
    Main::ChangeGameState(Main::GS_BATTLE_PVE);
    LoadingManager::StartLoad(scene);
    // Waits for both, since the end of loading alone doesn't mean that heroes can be placed yet.
    // The limit of 100 steps turns a load that hangs into a failed check instead of an endless
    // test.
    for (int i = 0; i < 100 && (LoadingManager::IsLoading() || !LevelManagerBattle::IsFormation()); ++i) Run(0.1);
    ASSERT_TRUE(LevelManagerBattle::IsFormation());
  }
  void EnterWithFriend() {
    Enter(20203, "Battle_NarrowMile");
    DialogueLogic::FinishDialogImmediatly(true);  // he is told about first
  }
  // Gives up after 110 steps without a failure, so a test that needs the fight to be over has to
  // check IsEnd itself.
  void FightOut() {  // the server knows nothing of it
    for (int i = 0; i < 110 && !LevelManagerBattle::IsEnd(); ++i) Run(1);
  }
};

// Gives the first active effect with this id at or below the object, or nullptr if none is shown.
// Effects that exist but are switched off don't count, so it can also prove that one has
// disappeared.
EffectData* ShownEffect(int id, SceneObject& below) {
  auto all = below.AllBelow<EffectData>();
  auto found =
      std::ranges::find_if(all, [id](auto* effect) { return effect->effectTemp->effectID == id && effect->Owner().Active(); });
  return found == all.end() ? nullptr : *found;
}

TEST_F(Battle, MonstersThatNobodyStopsTakeTheHearts) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  level.StartPrepare();
  // Read after StartPrepare, so only what the fight itself takes is compared. No hero was placed:
  // monsters that get through count as died, but not as killed.
  int hearts = battleRun.heart;
  FightOut();
  EXPECT_LT(battleRun.heart, hearts);
  EXPECT_GT(battleRun.enemyDiedNum, 0);
  EXPECT_EQ(battleRun.enemyKilledNum, 0);
}

TEST_F(Battle, NoWaveIsWonWithoutADefence) {
  for (Row<BattleNormalSetVO> row : BattleNormalSetVODataCenter::Rows()) {
    if (row->waveID == LevelManagerBattle::newbieWave) continue;  // nobody can lose it
    // No fight is played here; the tables alone must add up. Each kind adds its number times its
    // damage: ten monsters that take 2 each make 20, enough against an endHP of 20 but not of 21.
    WaveSpawn wave;
    wave.Init(row->monster, nullptr);
    int taken = 0;
    for (int id : wave.GetMonsterIDs())
      taken += wave.GetMonsterCount(id) * MonsterTemplateVODataCenter::GetTemplateVO(id)->damage;
    EXPECT_GE(taken, row->endHP) << row->waveID;
  }
}

// Else the city's goes on, or it stays silent.
TEST_F(Battle, EveryWaveHasMusicToFightTo) {
  for (Row<BattleNormalSetVO> row : BattleNormalSetVODataCenter::Rows()) {
    // The row is tested before its sound, so a wave whose level is missing from the table fails
    // with its id and doesn't crash the run.
    auto level = BattleLevelInfoVODataCenter::GetTemplateVO(row->levelID);
    EXPECT_TRUE(level && !level->soundID2.empty()) << row->waveID;
  }
}

// The player goes to the next fight over the map. There the field is removed, but the level's manager isn't.
TEST_F(Battle, EffectsOfAFightEndWhenItsFieldIsLeft) {
  Enter(20102, "Battle_WetStair");
  // A handle turns false when its object is removed, which is what the check after leaving looks
  // for. A plain pointer couldn't tell.
  Handle<SceneObject> lights = LevelInfo::instance->GetEffectRoot();
  EXPECT_FALSE(lights->AllBelow<EffectData>().empty());
  Main::StartLevelMapScene(-1, -1, false);
  Run(1);
  EXPECT_FALSE(lights) << "they shine on the next field";
  Enter(10102);
  // The manager outlives the field, so its list could still hold the gate of the field that was
  // left. Exactly one entry, and a living one, shows that the list was filled anew.
  ASSERT_EQ(LevelManagerBattle::instance->endPointList.size(), 1u);
  EXPECT_TRUE(LevelManagerBattle::instance->endPointList[0]);
}

// The field isn't loaded again in this case.
TEST_F(Battle, HeroesAndMonstersAreRemovedBeforeTheNextFightOnTheSameField) {
  Enter(10101);
  // A hero on a tower and, later, monsters on the road make sure that there is something to clear
  // away when the next wave is entered.
  ASSERT_TRUE(LevelTowerHero::HeroIn(*LevelManagerBattle::towerCtrlList[0], LevelTowerHero::heroList[0]));
  LevelManagerBattle::instance->StartPrepare();
  Run(10);
  ASSERT_FALSE(LevelManagerBattle::GetMonsterList().empty());
  Enter(10102);
  auto& field = LevelInfo::instance->Owner();
  // Whatever stayed from the first fight would still hang below the field without being in the
  // manager's lists, so the field would hold more than they do.
  EXPECT_EQ(field.AllBelow<HeroAI>().size(), LevelManagerBattle::GetHeroList().size());
  EXPECT_EQ(field.AllBelow<MonsterAI>().size(), LevelManagerBattle::GetMonsterList().size());
  EXPECT_EQ(field.AllBelow<EndPointAI>().size(), 1u);
}

TEST_F(Battle, StaminaIsTakenOnceTheFightBegins) {
  auto stamina = [] { return RoleDataCenter::GetStrength().value; };
  int before = stamina(), price = BattleNormalSetVODataCenter::GetTemplateVO(10101)->powerCast;
  // Leaving while heroes are still being placed must cost nothing. The price is due only after
  // StartPrepare, and Restart doesn't ask for it again: with 100 before and a price of 6, both
  // later checks expect 94, not 88.
  PlayingBattles::Enter(10101);
  Main::StartCityScene();  // for another line-up
  Run(3);
  EXPECT_EQ(stamina(), before);
  PlayingBattles::Enter(10101);
  LevelManagerBattle::instance->StartPrepare();
  Run(6);
  EXPECT_EQ(stamina(), before - price);
  LevelManagerBattle::instance->Restart();
  LevelManagerBattle::instance->StartPrepare();
  Run(6);
  EXPECT_EQ(stamina(), before - price) << "begun again, it is paid for";
}

TEST_F(Battle, AChosenPostStaysMarkedWhenTheFightBeginsAgain) {
  Enter(10101);
  LevelManagerBattle::towerCtrlList.at(0)->SelectTower(true);
  // Counts the active marks afresh at each call. After Restart there must be exactly one: none
  // would mean that the choice was lost, two that the old mark stayed beside a new one.
  auto marks = [] {
    return std::ranges::count_if(LevelInfo::instance->GetEffectRoot()->AllBelow<EffectData>(), [](auto* effect) {
      return effect->Owner().Active() && effect->GetEffectId() == CommonDefine::EFFECT_TOWER_NO_HERO_SELECT;
    });
  };
  Run(0.2);
  EXPECT_EQ(marks(), 1);
  LevelManagerBattle::instance->Restart();
  Run(0.2);
  EXPECT_EQ(marks(), 1);
}

TEST_F(Battle, HeroesOnTheirPostsWin) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  // Both conditions are looked at again for each pair, since HeroIn changes them: a hero who has a
  // post is no longer free, and a tower that has its hero takes no other. If a tower refuses one
  // hero, the next free one is tried.
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    for (auto& hero : LevelTowerHero::heroList)
      if (hero.isFree && !tower->myHero) LevelTowerHero::HeroIn(*tower, hero);
  EXPECT_GT(level.HeroNumOnTower(), 0);
  level.StartPrepare();
  FightOut();
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
  EXPECT_TRUE(battleRun.isBattleWin);
  EXPECT_GT(battleRun.enemyKilledNum, 0);
}

TEST_F(Battle, TheServerIsToldWhatTheFightCost) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  battleRun.heroRes = 10000;
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, LevelTowerHero::heroList[0]));
  tower.myHero->LevelUp();
  // OnHeroSellClick is given no tower; it sells the hero of the selected one, which therefore has
  // to be set first.
  TowerCtrl::selectedTower = Handle(&tower);
  UIBattlePanel::instance->OnHeroSellClick();
  // Heroes 2, 1 and 3 get 1, 0 and 2 deaths, which the report has to add up to 3. A hero without
  // deaths is among them to show that he adds nothing.
  for (int deaths : {1, 0, 2}) WaveRecord::GetHero(1, deaths + 1)->reportActor->dieCount = static_cast<int16_t>(deaths);
  // Two skills are dragged and one isn't; skillNum counts them alike, so 3 are expected.
  for (bool isDrag : {true, true, false}) WaveRecord::CastSkill(isDrag, false);
  // The third value is negative here, and ep is still expected to be 0. The last one comes back as
  // goldNum.
  WaveRecord::BattleEnd(20, 10, -1, 70);
  EXPECT_EQ(battleRun.report.stationedNum, 1);
  EXPECT_EQ(battleRun.report.upLvNum, 1);
  EXPECT_EQ(battleRun.report.sellHeroNum, 1);
  EXPECT_EQ(battleRun.report.heroDiedNum, 3);
  EXPECT_EQ(battleRun.report.skillNum, 3);
  EXPECT_EQ(battleRun.report.goldNum, 70);
  EXPECT_EQ(battleRun.report.ep, 0);
  EXPECT_EQ(battleRun.report.warReportInfo.battleTime, 200);
}

// The player has one of the same kind.
TEST_F(Battle, ALentHeroAndThePlayersOwnOfTheSameKindAreToldApart) {
  constexpr int64_t lender = 7;
  auto lent = Make<HeroAttributeBean>(HeroAttributeBean{.key = 99, .heroId = 10010});
  HeroDataCenter::SetHeroHelpList({{.rolekey = lender, .heroDetailed = lent}});
  // The second argument is 0 in each of these calls, so no hero is found by it. The last two calls
  // differ only in the role key: once the list of lent heroes is emptied, the lender has none of
  // this kind, while the player's own is still found.
  EXPECT_EQ(LevelManagerBattle::FindHero(lender, 0, 10010), lent);
  HeroDataCenter::SetHeroHelpList();
  EXPECT_FALSE(LevelManagerBattle::FindHero(lender, 0, 10010));
  EXPECT_TRUE(LevelManagerBattle::FindHero(Session::roleKey, 0, 10010));
}

// His owner may know him by the key of one of the player's.
TEST_F(Battle, ALentHeroFightsWithHisOwnAttackWhenAHeroOfThePlayerHasTheSameKey) {
  constexpr int64_t lender = 7;
  constexpr int kind = 10050, strong = 100'000;
  // The player's hero gets an attack that no other has by chance, and the lent one gets his key.
  // If the two were mixed up by key, the lent hero would enter with 100000.
  auto own = HeroDataCenter::GetAllHero().at(0)->heroServerData;
  own->tdAttack = strong;
  auto lent = Make<HeroAttributeBean>(HeroAttributeBean{.key = own->key, .heroId = kind, .lv = 1, .hp = 100});
  HeroDataCenter::SetHeroHelpList({{.rolekey = lender, .heroDetailed = lent}});
  // The lent hero has to be in the help list before this, because the test then expects him in
  // heroList, where he is recognised by his lender's role key.
  Enter(10102);
  auto hero = std::ranges::find(LevelTowerHero::heroList, lender, &TowerHeroData::roleKey);
  ASSERT_NE(hero, LevelTowerHero::heroList.end());
  auto& tower = *LevelManagerBattle::towerCtrlList.at(0);
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, *hero));
  EXPECT_LT(tower.myHero->actorInfo.attack, strong);
  // The damage has to be booked under the kind of the lent hero. Looked up by key alone, it could
  // land with the player's hero who shares that key.
  LevelManagerBattle::instance->ReportDamage(*tower.myHero, 5);
  EXPECT_TRUE(battleRun.totalDamageDic.contains(kind)) << "shown as another hero";
  // The list is shared data, so it is emptied again to keep the lent hero out of what follows.
  HeroDataCenter::SetHeroHelpList();
}

// Heroes who fight hand to hand don't go far from their posts: whoever shot at them from further away would do so for ever.
TEST_F(Battle, ArchersComeWithinReach) {
  Enter(10301, "Battle_OldQuarry");
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    for (auto& hero : LevelTowerHero::heroList)
      if (hero.isFree && !tower->myHero) LevelTowerHero::HeroIn(*tower, hero);
  // With so much health the heroes outlast the fight. An archer who stopped out of their reach
  // would then keep shooting without end, and IsEnd would stay false. Both values are set, so that
  // curHp doesn't exceed maxHp.
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    if (tower->myHero) tower->myHero->actorInfo.curHp = tower->myHero->actorInfo.maxHp = 1'000'000;
  LevelManagerBattle::instance->StartPrepare();
  Run(200, 0.1);
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
}

// Chances are made sure or impossible by the luck that evens them out.
TEST_F(Battle, DodgingParryingAndCriticalHitsChangeTheDamage) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  // Two monsters of one kind serve as attacker and target. Which kind doesn't matter, since the
  // loop replaces their actorInfo in each case.
  auto *from = level.CreateMonster(20001, 1, 0, {}, 0), *to = level.CreateMonster(20001, 1, 0, {}, 0);
  constexpr int sure = 20000, never = -10000;
  // Here dodge, parry and crit are luck values, not chances; the chances are the same in all
  // cases. The loop takes the fields apart by position, so their order must agree with its list of
  // names.
  struct Case {
    const char* name;
    int attack, realAvoid, dodge, parry, crit, damage;
  };
  // A plain hit is attack plus realDamage minus realAvoid: 100 + 5 - 2 = 103. A critical one adds
  // 5000 of 10000, so 154.5 becomes 154; a parried one keeps 3000 of 10000, so 30.9 becomes 30. A
  // parry rules out the critical hit, and a dodge comes before both. 10 + 5 - 50 is raised to 1,
  // but a parry still cuts that to 0.3, which becomes 0.
  for (auto& [name, attack, realAvoid, dodge, parry, crit, damage] : std::initializer_list<Case>{
           {"a plain hit", 100, 2, never, never, never, 103},
           {"critical", 100, 2, never, never, sure, 154},
           {"parried", 100, 2, never, sure, never, 30},
           {"never both", 100, 2, never, sure, sure, 30},
           {"dodged", 100, 2, sure, sure, sure, 0},
           {"at least one", 10, 50, never, never, never, 1},
           {"less if it is parried", 10, 50, never, sure, never, 0},
       }) {
    from->actorInfo = {.attack = attack, .crit = 100, .critDamage = 5000, .realDamage = 5};
    to->actorInfo = {.dodge = 100, .block = 100, .blockValue = 3000, .realAvoid = realAvoid, .curHp = 1000, .maxHp = 1000};
    // Luck is set again before each hit, as what an earlier hit left behind would shift the odds.
    to->dodgeLuck = dodge;
    to->parryLuck = parry;
    from->critLuck = crit;
    // It is called on the one who is hit, with the attacker as argument. Besides returning the
    // damage it takes it from curHp, which is why the next check must come after it.
    EXPECT_EQ(to->CalculateAttackDamage(*from, 0), damage) << name;
    EXPECT_EQ(to->actorInfo.curHp, 1000 - damage) << name;
  }
}

// The others stand still while a great skill is shown, but not for ever: neither when another one's skill is set off by what
// still flies, nor when the hero is sold meanwhile.
TEST_F(Battle, AGreatSkillEndsIfItsHeroIsSoldAndWoundsStay) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  auto& data = LevelTowerHero::heroList[0];
  battleRun.heroRes = 10000;
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, data));
  ASSERT_TRUE(LevelTowerHero::HeroIn(*LevelManagerBattle::towerCtrlList[1], LevelTowerHero::heroList[1]));
  level.StartPrepare();
  Run(8);
  // Mana for as many skills as the test likes, so that a refused cast can only have another
  // reason.
  battleRun.curMana = battleRun.maxMana = 1000000;
  // Plain pointers, good until HeroOut. After that the hero is reached through tower.myHero again,
  // because HeroIn may bring another object.
  auto *hero = tower.myHero.Get(), *other = LevelManagerBattle::towerCtrlList[1]->myHero.Get();
  // Clears the cooldown first, so it can be used twice in a row. While the skill is shown, the
  // monsters must not update, and the close-up camera needs the same field of view as the main
  // one.
  auto cast = [&] {
    hero->skillAI->skill1->CDTime = 0;
    ASSERT_FALSE(level.monsterList.empty());
    ASSERT_TRUE(hero->skillAI->PlayHeroSkill(hero->Position()));
    EXPECT_TRUE(battleRun.inCastSkillScreenEffect);
    EXPECT_FALSE(level.monsterList[0]->canUpdate);
    EXPECT_EQ(Camera::Tagged("CloseUpCamera")->fieldOfView, Camera::Tagged("MainCamera")->fieldOfView) << "he grows or shrinks";
  };
  cast();
  // Another hero's skill starts while the first is still being shown. Afterwards the show must be
  // over and both heroes must move again; neither skill may leave the other's hero frozen.
  other->CastSkill(AniType::JiNeng01, *other->skillAI->skill1);
  Run(4);
  EXPECT_FALSE(battleRun.inCastSkillScreenEffect);
  EXPECT_TRUE(hero->canUpdate && other->canUpdate);
  // The field is brought nearer before the second cast, so the two cameras are also compared at a
  // zoom other than the one at the start.
  Touch(*this, "pinch 300,900\nseconds 0.1");
  cast();
  hero->actorInfo.curHp = 7;
  // Sold in the middle of the show, the hero can no longer end it himself, so HeroOut has to free
  // the monsters at once: no time passes before the checks.
  LevelTowerHero::HeroOut(tower);
  EXPECT_FALSE(battleRun.inCastSkillScreenEffect);
  EXPECT_TRUE(level.monsterList[0]->canUpdate);
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, data));
  EXPECT_EQ(tower.myHero->actorInfo.curHp, 7);
  auto* bar = tower.myHero->Owner().Child("Hp");
  EXPECT_TRUE(bar && bar->Active()) << "his wounds are seen before the next blow";
  // He leaves while the temptation still lasts. After a step, no entry of monsterList may point to
  // a removed object.
  tower.myHero->BeTempted(5);
  LevelTowerHero::HeroOut(tower);
  Run(0.1);
  EXPECT_TRUE(std::ranges::all_of(level.monsterList, [](auto& enemy) { return static_cast<bool>(enemy); }));
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, data));
  // He came back with 7, so this blow is just enough to fell him. His data must remember it, since
  // HeroIn has to refuse him even though the tower is empty.
  tower.myHero->Hurt(nullptr, 7);
  LevelTowerHero::HeroOut(tower);
  EXPECT_FALSE(LevelTowerHero::HeroIn(tower, data)) << "who fell stays away";
}

TEST_F(Battle, HeroesAreKeptForTheNextLevel) {
  auto* level = SceneObject::Create("Level")->Add<LevelManagerBase>();
  // Builds a hero without any battle and hands him to the manager, which switches him off and
  // keeps him. A key of -1 stands for no key at all.
  auto hero = [&](int32_t id, int64_t key) {
    auto* actor = SceneObject::Create("Hero")->Add<HeroAI>();
    actor->actorInfo.myId = id;
    actor->actorInfo.myKey = key;
    level->MoveHeroToPreload(actor);
    return actor;
  };
  auto *first = hero(7, 100), *second = hero(7, -1);
  // Handing in the same hero twice must not list him twice; otherwise he could be given out for
  // two posts.
  level->MoveHeroToPreload(first);
  EXPECT_EQ(level->preloadList.size(), 2u);
  EXPECT_FALSE(first->Owner().Active());
  EXPECT_EQ(level->GetHeroFromPreloadByHeroKey(-1, true), nullptr) << "nobody's key";
  // Both have id 7, yet the two calls must give different heroes. The second is still in the
  // manager's care afterwards, since the unloading below removes him.
  EXPECT_EQ(level->GetHeroFromPreload(7, true), first);
  EXPECT_EQ(level->GetHeroFromPreload(7, false), second);
  Handle<HeroAI> left = second;
  level->UnloadPreloadHeroRes();
  Run(0.1);
  EXPECT_TRUE(level->preloadList.empty());
  EXPECT_FALSE(left);
}

// A box that is touched in time counts, once; one that isn't goes by itself. What stands beside the road casts when it is
// touched.
TEST_F(Battle, BoxesAndThingsAnswerToTouches) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  auto& root = level.levelInfo()->Owner();
  // The mark has to hang below the root before boxManager.Init is given that root, or there would
  // be no place for a box.
  SceneObject::Create("BoxMark", &root)->Add<BoxMark>();
  level.boxManager.Init(root, 10101);
  auto* thing = SceneObject::Create("Bowl", &root)->Add<InteractiveAI>();
  thing->Init(1);
  // The field was loaded before this object was made, so it is entered into the list by hand.
  level.interactiveList.emplace_back(thing);
  level.StartPrepare();
  for (int i = 0; i < 200 && !root.GetBelow<BoxAI>(); ++i) Run(0.1);
  auto* box = root.GetBelow<BoxAI>();
  ASSERT_TRUE(box);
  int before = battleRun.boxScore, value = box->boxTemp->value;
  battleRun.waveData.npcLv = 1000;
  // Aims at four fifths of the box's height, since its position lies at the bottom and the finger
  // should meet the box itself.
  glm::vec3 lid(0, 0.8f * box->actorHeight, 0);
  auto finger = Camera::Tagged("MainCamera")->WorldToScreen(box->Position() + lid);
  for (int touch = 0; touch < 2; ++touch) InputManager::OnClick(finger);
  // Two touches, but the value is added once: from 0 a box of 10 gives 10, not 20. A box may also
  // take something, but not below zero: 5 with a value of -8 ends at 0.
  EXPECT_EQ(battleRun.boxScore, std::max(before + value, 0));
  thing->OnMouseClickEvent();
  EXPECT_EQ(thing->curState, ActorStatus::TriggerCast);
  Run(1.5);
  EXPECT_EQ(thing->curState, ActorStatus::TriggerCD);
  EXPECT_FALSE(root.GetBelow<BoxAI>());
}

// A hero who stands in front of another post, or an object beside it, doesn't take its touches. The road beside the object stays
// free.
TEST_F(Battle, ATouchSelectsTheClosestTarget) {
  Enter(20102, "Battle_WetStair");
  auto& level = *LevelManagerBattle::instance;
  auto &near = *LevelManagerBattle::towerCtrlList.at(0), &far = *LevelManagerBattle::towerCtrlList.at(1);
  ASSERT_TRUE(LevelTowerHero::HeroIn(near, LevelTowerHero::heroList.at(0)));
  auto* guard = near.myHero.Get();
  // The old selection is cleared first, so the result comes from this click alone. It is nullptr
  // when the click met no tower, even if it set off something else.
  auto selectedAt = [](glm::vec3 place) {
    TowerCtrl::ClearSelectTower();
    InputManager::OnClick(Camera::Tagged("MainCamera")->WorldToScreen(place));
    return TowerCtrl::selectedTower.Get();
  };
  auto post = far.Owner().WorldPosition();
  // The hero of the near tower now stands a little in front of the far post. A click on the post
  // must still choose the far tower, while one on the hero chooses his own.
  guard->Owner().SetWorldPosition(post + glm::vec3(-50, 0, -60));
  EXPECT_EQ(selectedAt(post), &far);
  EXPECT_EQ(selectedAt(guard->Position()), &near);
  // He goes back, so that the clicks below are contested only by the bowl and the post.
  guard->Owner().SetWorldPosition(near.Owner().WorldPosition());

  level.StartPrepare();
  for (int i = 0; i < 100 && !LevelManagerBattle::IsFighting(); ++i) Run(0.1);
  auto& bowl = *level.interactiveList.at(0);
  for (int i = 0; i < 100 && bowl.curState != ActorStatus::TriggerReady; ++i) Run(0.1);
  // Once the bowl is ready, it is moved next to the post. A click on the post must pass it by, and
  // clicks on the road 125 to the side or 110 in front must neither select a tower nor set it off.
  bowl.Owner().SetWorldPosition(post - glm::vec3(60, 0, 190));
  EXPECT_EQ(selectedAt(post), &far);
  for (auto road : {glm::vec3(125, 0, 0), glm::vec3(0, 0, -110)}) EXPECT_EQ(selectedAt(bowl.Position() + road), nullptr);
  EXPECT_EQ(bowl.curState, ActorStatus::TriggerReady);
  // A little above its foot the bowl itself is hit. No tower is selected, so only the changed
  // state shows that the touch arrived.
  EXPECT_EQ(selectedAt(bowl.Position() + glm::vec3(0, 50, 0)), nullptr);
  EXPECT_EQ(bowl.curState, ActorStatus::TriggerCast);
}

TEST_F(Battle, AnEscortedFriendWinsWhereItsWayEnds) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  auto* npc = SceneObject::Create("Npc", &level.levelInfo()->Owner())->Add<NpcAI>();
  // The friend is made from a monster's template, but must fight on the heroes' side. He is put
  // into heroList as well as npcAI, because he was not part of the field when it was loaded.
  npc->Init(20001, 1);
  level.heroList.push_back(npc);
  level.npcAI = npc;
  level.StartPrepare();
  Run(4);
  EXPECT_EQ(npc->actorInfo.camp, CampType::Hero);
  for (int i = 0; i < 100 && battleRun.waveSpawn.GetComing().total == 0; ++i) Run(0.1);  // until there is a pause
  EXPECT_EQ(battleRun.waveSpawn.waveIndex, 1);
  auto* trigger = SceneObject::Create("Trigger", &level.levelInfo()->Owner());
  // Placed where the friend is just now, and before the mark is added, so the mark is at the right
  // spot from its first moment. It calls the next wave during the pause.
  trigger->SetWorldPosition(npc->Position());
  trigger->Add<TriggerMark>();
  Run(0.3);
  EXPECT_EQ(battleRun.waveSpawn.waveIndex, 2) << "where it comes by, the next wave comes";
  for (int i = 0; i < 100 && LevelManagerBattle::IsFighting(); ++i) Run(1);
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
  EXPECT_TRUE(battleRun.isBattleWin);
}

// A stream that monsters leap over, a post that is still closed, a bowl that burns whoever is near, and art beside the road.
TEST_F(Battle, TheWetStairHasAClosedPostAStreamAndAFireThatBurns) {
  Enter(20102, "Battle_WetStair");
  auto& level = *LevelManagerBattle::instance;
  auto closed = [](auto& tower) { return tower->isLockOrHide; };
  EXPECT_EQ(std::ranges::count_if(LevelManagerBattle::towerCtrlList, closed), 1);
  auto& post = **std::ranges::find_if(LevelManagerBattle::towerCtrlList, closed);
  // A closed post stays unselected even when it is touched exactly where it stands.
  InputManager::OnClick(Camera::Tagged("MainCamera")->WorldToScreen(post.Owner().WorldPosition()));
  EXPECT_FALSE(TowerCtrl::selectedTower);
  auto& root = level.levelInfo()->Owner();
  EXPECT_TRUE(root.GetBelow<DecorationMark>()->resObj);
  EXPECT_TRUE(root.GetBelow<InteractiveMark>()->resObj);
  auto& figure = *SceneObject::Create("Figure", &root)->Add<DecorationMark>();
  figure.id = 64;  // of the other table
  // The figure was added after the field had loaded its marks, so they have to be loaded once more
  // for it to get its object.
  LoadingManager::beginLoadMarkAssets();
  EXPECT_TRUE(figure.resObj);
  ASSERT_EQ(level.interactiveList.size(), 1u);
  glm::vec3 water{-40, 0, 270};
  EXPECT_TRUE(PathfindingCenter::IsPointInInaccessibleArea(water));
  Screen::Save("build/gallery/battle_wet_stair.png");
  level.StartPrepare();
  int hearts = battleRun.heart;
  bool isLeaping = false;
  auto& bowl = *level.interactiveList[0];
  // Stops with the first heart that is lost, which shows that a monster got past the stream, or
  // after 900 steps.
  for (int i = 0; i < 900 && battleRun.heart == hearts; ++i) {
    Run(0.1);
    for (auto& monster : level.monsterList) {
      // The leap lasts only a while, so it is remembered over all steps instead of being checked
      // at the end.
      isLeaping |= monster->curState == ActorStatus::Portal;
      bool isNear = glm::distance(monster->Position(), bowl.Position()) < 200;
      if (isNear && bowl.curState == ActorStatus::TriggerReady) bowl.OnMouseClickEvent();
    }
    if (i == 180) Screen::Save("build/gallery/battle_wet_stair_fight.png");
  }
  EXPECT_TRUE(isLeaping);
  EXPECT_LT(battleRun.heart, hearts) << "they arrive behind the stream";
  // The loop may set the bowl off several times, but its casts are expected in a single record,
  // with the damage added up.
  auto& casts = battleRun.report.warReportInteractSkill;
  ASSERT_EQ(casts.size(), 1u);
  EXPECT_GT(casts[0]->reportSkillEffectList.at(0)->totalValue, 100) << "it burns monsters, and not only a little";
}

// Two roads end at a gate each. Marks stand over the roads, not over the tower beside one or over the gates.
TEST_F(Battle, TheTwoGatesAreMarkedWhereTheRoadsLeadToThem) {
  Enter(20261, "Battle_TwoGates");
  auto& level = *LevelManagerBattle::instance;
  ASSERT_EQ(level.endPointList.size(), 2u);
  // The argument only carries the type to look for and is never dereferenced, so the callers pass
  // a null pointer of that type. Marks that aren't active are dropped.
  auto marks = [](auto* of) {
    auto all = UIBattleDynamicPanel::instance->spawnList->template AllBelow<std::remove_pointer_t<decltype(of)>>();
    std::erase_if(all, [](auto* mark) { return !mark->Owner().Active(); });
    return all;
  };
  // Marks lie on the screen and roads in the field, so places are turned into screen points before
  // they are compared. The depth is left out.
  auto over = [](glm::vec3 place) { return glm::vec2(Camera::Tagged("MainCamera")->WorldToScreen(place)); };
  auto at = [](auto* mark) { return glm::vec2(mark->pointToCam->Owner().WorldPosition()); };
  Run(0.2);
  Screen::Save("build/gallery/battle_two_gates.png");
  auto comes = marks(static_cast<UIMonsterSpawnCtrl*>(nullptr));
  ASSERT_FALSE(comes.empty());
  EXPECT_LT(glm::distance(at(comes[0]), over({-800, 0, 50})), 20);
  level.StartPrepare();
  for (int i = 0; i < 100 && !LevelManagerBattle::IsFighting(); ++i) Run(0.1);
  Run(0.2);
  Screen::Save("build/gallery/battle_two_gates_fight.png");
  auto gates = marks(static_cast<UIEndPointSpawnCtrl*>(nullptr));
  ASSERT_EQ(gates.size(), 2u);
  EXPECT_LT(glm::distance(at(gates[0]), over({850, 0, 410})), 1);
}

TEST_F(Battle, AnEscortedFriendReachesTheGateThroughAWholeFight) {
  EnterWithFriend();
  auto& level = *LevelManagerBattle::instance;
  ASSERT_TRUE(level.npcAI);
  Screen::Save("build/gallery/battle_escort.png");
  level.StartPrepare();
  for (int i = 0; i < 150 && !LevelManagerBattle::IsEnd(); ++i) {
    Run(1);
    if (i == 14) Screen::Save("build/gallery/battle_escort_fight.png");
  }
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
}

TEST_F(Battle, NobodyWinsWhoseFriendHasFallen) {
  EnterWithFriend();
  auto& level = *LevelManagerBattle::instance;
  level.StartPrepare();
  Run(4);
  // Far more than the friend can have, and from no attacker. The fight must then end by itself,
  // and as a defeat.
  level.npcAI->Hurt(nullptr, 1e6f);
  Run(4);
  EXPECT_TRUE(LevelManagerBattle::IsEnd());
  EXPECT_FALSE(battleRun.isBattleWin);
}
// The server goes by what the report says is left.
TEST_F(Battle, AFriendWhoLivesDoesNotSaveALostFight) {
  EnterWithFriend();
  auto& level = *LevelManagerBattle::instance;
  level.StartPrepare();
  Run(4);
  // Puts the clock at its limit instead of playing until then, so the next step ends the fight.
  // The friend is still alive at that moment, yet ep must be 0.
  battleRun.battleTime = battleRun.limitTime;
  Run(0.1);
  ASSERT_TRUE(LevelManagerBattle::IsEnd());
  EXPECT_TRUE(level.npcAI->IsAlive());
  EXPECT_EQ(battleRun.report.ep, 0);
}

// Heroes may walk beside the road, but not among the trees.
TEST_F(Battle, HeroesCanOnlyBeSentWhereAWayLeads) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  auto fighter = std::ranges::find(LevelTowerHero::heroList, 10010, [](auto& hero) { return hero.heroTemp->heroID; });
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, *fighter));
  Run(2);
  // Kept to show that a refused order changes nothing: the hero must not be left with a place that
  // he can't reach.
  auto guard = tower.myHero->guardPosition;
  EXPECT_FALSE(tower.myHero->SetAssemblePos({-560, 0, 440}, false));
  EXPECT_EQ(tower.myHero->guardPosition, guard);
  EXPECT_TRUE(tower.myHero->SetAssemblePos({-520, 0, 200}, false));
}

// The waves of a level share the saved position, but may have different fields.
TEST_F(Battle, AGuardPositionIsIgnoredOnAnotherField) {
  // The key is made of the level and the tower's id, without the wave: wave 10151 with tower 1
  // gives GuardX-101-1. Each position here is one where nobody can stand on that field. The
  // preferences are written before Enter, so they are there when the hero takes his post.
  struct {
    int wave;
    const char* field;
    int post;
    float x, z;
  } kept[] = {{10151, "Battle_MillRoad", 1, 900, -150},  // among the trees
              {20101, "Battle_WetStair", 2, -9, 164}};   // in the stream
  for (auto& [wave, field, post, x, z] : kept) {
    Preferences::SetFloat(Str("GuardX-", wave / 100, "-", post), x);
    Preferences::SetFloat(Str("GuardZ-", wave / 100, "-", post), z);
    Enter(wave, field);
    auto& tower = *LevelManagerBattle::GetTowerByTowerId(post);
    auto fighter = std::ranges::find(LevelTowerHero::heroList, 10010, [](auto& hero) { return hero.heroTemp->heroID; });
    ASSERT_TRUE(LevelTowerHero::HeroIn(tower, *fighter));
    Run(4);
    // The saved place is passed over for the tower's own guard point, and he must really arrive
    // there.
    EXPECT_EQ(tower.myHero->guardPosition, tower.GuardPoint()) << field;
    EXPECT_TRUE(tower.myHero->InGuardPosition()) << field;
  }
}

TEST_F(Battle, ARingMarksTheSelectedFighterAndMovesWithHim) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  auto fighter = std::ranges::find(LevelTowerHero::heroList, 10010, [](auto& hero) { return hero.heroTemp->heroID; });
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, *fighter));
  Run(2);
  // Searches again at each call, so it notices a ring that has been removed as well as one that
  // was put up anew.
  auto ring = [] {
    constexpr int selected = 10;
    return ShownEffect(selected, *LevelInfo::instance->GetEffectRoot());
  };
  EXPECT_FALSE(ring());
  tower.SelectTower(true);
  ASSERT_TRUE(ring());
  ASSERT_TRUE(tower.myHero->SetAssemblePos({-520, 0, 200}, false));
  Run(1);
  // Compared with where he is now, not with where he was sent, so it holds even while he is still
  // walking.
  EXPECT_LT(glm::distance(ring()->Owner().WorldPosition(), tower.myHero->Position()), 1);
  tower.SelectTower(false);
  EXPECT_FALSE(ring());
}

// Somebody has to wake them before their fire is home.
TEST_F(Battle, AFallenHeroIsRevivedInTimeOrLeavesHisPost) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  battleRun.heroRes = 10000;
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, LevelTowerHero::heroList[0]));
  LevelManagerBattle::instance->StartPrepare();
  Run(6);
  auto& hero = *tower.myHero;
  // The blow is far beyond his health, but he reaches the grave only after a while. The wait is
  // limited to 30 steps.
  auto fall = [&] {
    hero.Hurt(nullptr, 1e9f);
    for (int i = 0; i < 30 && hero.curState != ActorStatus::Grave; ++i) Run(0.1);
    ASSERT_EQ(hero.curState, ActorStatus::Grave);
  };
  fall();
  hero.ChangeState(ActorStatus::Reborn);
  Run(0.5);
  EXPECT_TRUE(hero.IsAvaliable() && hero.canUpdate);
  EXPECT_EQ(hero.actorInfo.curHp, hero.actorInfo.maxHp);
  // Both are read while he still stands, since his sell price can't be asked for once he has left
  // the post. The last check allows for more, because the fight goes on and may bring in something
  // too.
  int left = battleRun.heroRes, back = hero.GetHeroSellGold();
  fall();
  Run(3);
  EXPECT_FALSE(tower.myHero);
  EXPECT_GE(battleRun.heroRes, left + back);
}

// Two fingers bring the field nearer, up to its limit and back.
TEST_F(Battle, TwoFingersBringTheFieldNearer) {
  Enter(10101);
  auto& camera = *Camera::Tagged("MainCamera");
  auto& posts = LevelManagerBattle::towerCtrlList;
  // The distance between two posts on the screen serves as the measure of the zoom.
  auto apart = [&] {
    return glm::distance(glm::vec2(camera.WorldToScreen(posts[0]->Owner().WorldPosition())),
                         glm::vec2(camera.WorldToScreen(posts[1]->Owner().WorldPosition())));
  };
  float before = apart();
  Touch(*this, "pinch 300,900\nseconds 0.1");
  EXPECT_GT(apart(), before * 1.3f);
  // Twice the widest spread would go beyond the limit, so the distance must stop at double the
  // first one. The same movement backwards must end where it began and not show more than the
  // whole field.
  Touch(*this, "pinch 100,1900\npinch 100,1900\nseconds 0.1");
  EXPECT_NEAR(apart(), before * 2, before * 0.02f);
  Touch(*this, "pinch 1900,100\npinch 1900,100\nseconds 0.1");
  EXPECT_NEAR(apart(), before, 1);
}

// A scene may let the player lead its camera by himself.
TEST_F(Battle, ACameraGoesWithTwoFingersAndToAPlaceAndBack) {
  auto layout = nlohmann::ordered_json::parse(R"({"class": "CameraChange", "children": [{"name": "MyCamera"}]})");
  auto& change = *Templates::Instantiate("(camera)", layout, nullptr, false)->Get<CameraChange>();
  auto& camera = *change.MyCamera;
  camera.fieldOfView = 40;
  // The first finger rests while the second moves in steps of 10, so from and to must differ by a
  // multiple of 10 or the loop would miss its end. The place "to" itself isn't touched: from 200
  // to 700 the last one is 690. Lifting both fingers lets the next pinch start anew.
  auto pinch = [&](int from, int to) {
    Input::FingerAt(1, {100, 300});
    for (int at = from; at != to; at += from < to ? 10 : -10) {
      Input::FingerAt(2, {at, 300});
      Run(0.05, 0.05);
    }
    for (int finger : {1, 2}) Input::FingerUp(finger);
    Run(0.05, 0.05);
  };
  pinch(200, 700);
  EXPECT_NEAR(camera.fieldOfView, 29, 1);
  pinch(700, 200);
  EXPECT_NEAR(camera.fieldOfView, 51, 1);

  auto* place = SceneObject::Create("Place");
  place->position = {100, 0, 0};
  auto rests = camera.Owner().position;
  change.ChangCameraPosition(place, 2);
  Run(1.5);
  EXPECT_NEAR(camera.Owner().position.x, rests.x + 100, 8);
  Run(2);
  EXPECT_NEAR(camera.Owner().position.x, rests.x, 12);
}

// Each of these monsters does what its card says.
TEST_F(Battle, SpecialMonstersDoWhatTheirCardsSay) {
  Enter(10101);
  auto& level = *LevelManagerBattle::instance;
  battleRun.heroRes = 10000;
  for (size_t i = 0; i < 3; ++i) {
    auto hero = LevelTowerHero::heroList.at(i);
    ASSERT_TRUE(LevelTowerHero::HeroIn(*LevelManagerBattle::towerCtrlList[i], hero));
  }
  level.StartPrepare();
  Run(4);
  auto* mother = level.CreateMonster(20024, 1, 200, {}, 0);
  auto* crawler = level.CreateMonster(20034, 1, 300, {}, 0);
  for (int caster : {20044, 20054}) level.CreateMonster(caster, 1, 700, {}, 0);
  // Looks for the monster that names the crawler as its summoner. The crawler is captured by
  // reference, so after a new one is created below, the same function finds the new one's rider.
  auto rider = [&]() -> MonsterAI* {
    for (auto& actor : level.monsterList)
      if (auto* monster = dynamic_cast<MonsterAI*>(actor.Get()); monster && monster->summoner == crawler) return monster;
    return nullptr;
  };
  ASSERT_TRUE(rider());
  EXPECT_EQ(rider()->curState, ActorStatus::Hang);
  // Counted when the special monsters and the rider are already there, so only those called later
  // make a difference.
  size_t before = level.monsterList.size();
  auto* hero = LevelManagerBattle::towerCtrlList[0]->myHero.Get();
  // The hero strikes the mother here: the one on whom it is called takes the hit, and that makes
  // her call others.
  mother->CalculateAttackDamage(*hero, 0);
  Run(3);
  EXPECT_GE(level.monsterList.size(), before + 2) << "she calls two";
  Run(6);
  Screen::Save("build/gallery/battle_specials.png");

  // A fresh crawler, because the first one has been in the fight for a while and may have fallen.
  crawler = level.CreateMonster(20034, 1, 300, {}, 0);
  Run(0.2);
  auto* carried = rider();
  ASSERT_TRUE(carried);
  EXPECT_LT(carried->Position().y, 0) << "it hangs below who carries it";
  crawler->Hurt(nullptr, static_cast<float>(crawler->actorInfo.maxHp));
  Run(0.2);
  EXPECT_EQ(carried->Position().y, 0) << "it goes on upon the road";
}

// What a monster prepares for a while can be broken; what it has begun can't.
TEST_F(Battle, PreparedSkillsCanBeBroken) {
  Enter(10101);
  LevelManagerBattle::instance->StartPrepare();
  Run(4);
  auto* boss = LevelManagerBattle::instance->CreateMonster(20010, 1, 0, {}, 0);
  Run(2);
  auto* skills = boss->skillAI.Get();
  ASSERT_TRUE(skills->passiveSkills[0]);
  auto& skill = *skills->passiveSkills[0];
  auto cast = [&] {
    skill.CDTime = 0;
    return skills->PlayPassiveSkilll(skill);
  };
  ASSERT_TRUE(cast());
  Run(0.1);
  ASSERT_TRUE(boss->Owner().Child("Cast"));
  EXPECT_TRUE(boss->Owner().Child("Cast")->ActiveSelf());
  constexpr int warning = 12;
  auto& field = *LevelInfo::instance->GetEffectRoot();
  EXPECT_TRUE(ShownEffect(warning, field));
  Run(0.8);
  Screen::Save("build/gallery/battle_cast.png");
  // No time passes between this and the checks, so the bar, the skill and the warning on the
  // ground all have to end at once.
  boss->BeDizziness(1);
  EXPECT_FALSE(boss->Owner().Child("Cast")->ActiveSelf());
  EXPECT_FALSE(skill.IsPlaying());
  EXPECT_FALSE(ShownEffect(warning, field));
}

TEST_F(Battle, AnInvisibleFighterIsHiddenButEffectsOnHimAreSeen) {
  Enter(10101);
  LevelManagerBattle::instance->StartPrepare();
  auto* monster = LevelManagerBattle::instance->CreateMonster(20001, 1, 100, {}, 0);
  Run(1);
  constexpr int blow = 1;
  EffectController::PlayEffect(blow, monster, EffectPlayType::RELEASE);
  // The effect hangs below the monster and must remain active, so he can't be hidden by switching
  // off his whole object. What counts is what the camera sees.
  monster->SetInvisible(true);
  auto* effect = ShownEffect(blow, monster->Owner());
  ASSERT_TRUE(effect);
  auto& eye = *Camera::Tagged("MainCamera");
  auto* body = monster->resObject->GetBelow<Visual>();
  EXPECT_FALSE(eye.Sees(body->Owner()));
  EXPECT_TRUE(eye.Sees(effect->Owner().GetBelow<Visual>()->Owner()));
  monster->SetInvisible(false);
  EXPECT_TRUE(eye.Sees(body->Owner()));
}

// A card of the board sets its monsters' strength, not that of who walks with the player.
TEST_F(Battle, CardsMakeMonstersStrongerButNoFriends) {
  Enter(10101);
  battleRun.enemyRatio = {.hp = 200};
  // The card replaces the general ratio for monsters. With 1000 hp a monster gets 1000 * 150 / 100
  // = 1500, of which 8000 in 10000 leave 1200, while the friend keeps to the general 200 percent
  // and gets 2000. Each division rounds down, so the order matters.
  battleRun.cardRatio = EnemyRatio{.hp = 150, .left = 8000};
  auto& level = *LevelManagerBattle::instance;
  int64_t hp = MonsterTemplateVODataCenter::GetTemplateVO(20001)->hp;
  EXPECT_EQ(level.CreateMonster(20001, 1, 0, {}, 0)->actorInfo.maxHp, hp * 150 / 100 * 8000 / 10000);
  auto* npc = SceneObject::Create("Npc", &level.levelInfo()->Owner())->Add<NpcAI>();
  npc->Init(20001, 1);
  EXPECT_EQ(npc->actorInfo.maxHp, hp * 2);
}

// The whole field is shown first. Then the player can drag it up to its edges.
TEST_F(Battle, AFieldWiderThanTheScreenCanBeDragged) {
  Enter(20201, "Battle_LongDike");
  auto& field = *UIScreenBackgroundDrag::instance;
  EXPECT_NEAR(field.CameraPos().x, 0, 1) << "the opening ends where it began";
  auto* message = LevelInfo::instance->Owner().GetBelow<UIScreenBackgroundMessage>();
  auto& camera = *Camera::Tagged("MainCamera");
  auto gate = [&] { return camera.WorldToScreen(LevelManagerBattle::instance->endPointList[0]->Position()).x; };
  float before = gate();
  EXPECT_GT(before, Screen::Size().x / 2);
  Screen::Save("build/gallery/battle_long.png");
  message->OnDragStart();
  message->OnDrag({-200, 0});
  EXPECT_NEAR(gate(), before - 200, 20) << "it goes with the finger";
  // Twenty more pulls make 4000, further than the field reaches, so the camera must stop at its
  // edge. The gate, first right of the middle, is then left of it.
  for (int i = 0; i < 20; ++i) message->OnDrag({-200, 0});
  message->OnDragEnd();
  Run(1);
  EXPECT_NEAR(field.CameraPos().x, field.Reach().x, 1);
  EXPECT_LT(gate(), Screen::Size().x / 2);
  Screen::Save("build/gallery/battle_long_end.png");
}

TEST_F(Battle, HeroesStandWhereTheyStoodTheLastTime) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[1];
  // A copy, as its key is still needed after the player has left and the battle has been entered
  // again.
  auto hero = LevelTowerHero::heroList[1];
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, hero));
  LevelManagerBattle::instance->StartPrepare();
  Run(0.5);
  Session::Leave();  // and comes back another day
  // A new session starts from nothing: the address, the role and the saved line-up have to be
  // fetched again, and the answers need a moment before the battle is entered.
  NetService::SetUrl(servers.AddressOf(Host::Game) + "/hr");
  RoleCGMessage::CG_Loading_Role(true);
  ArenaDataCenter::RequestArenaEmbattle(true);
  Run(0.5);
  Enter(10101);
  auto& again = *LevelManagerBattle::towerCtrlList[1];
  ASSERT_TRUE(again.myHero);
  EXPECT_EQ(again.myHero->heroKey, hero.heroBean->key);
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 1);
  Touch(*this, "click Battle/UIBattlePanel/levelUpTip");  // of that hero, from the first moment on
  EXPECT_EQ(TowerCtrl::selectedTower, Handle(&again));
  LevelTowerHero::HeroOut(again);
  // The empty line-up has to be sent as well, or the hero would be back on his post at the next
  // Enter.
  LevelTowerHero::SendHeroXyToServer();
  Enter(10101);
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 0);
}
}  // namespace
