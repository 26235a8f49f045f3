#pragma once
#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "battle/war_messages.h"
#include "engine/random.h"
#include "scene/loading_manager.h"
#include "tests/playing_screens.h"

// A player who goes into battles; luck is the same each time.
struct PlayingBattles : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Random::Seed(7);
    Assets::Mount("sample/Scenes", "Scenes");
    SceneObject::Create("Loading")->Add<LoadingManager>();
  }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    Main::EndFight();
    PlayingScreens::TearDown();
  }
  void Enter(int wave) {  // of the campaign, as the server lets one in
    WarCGMessage::CG_War_Start(0, wave, 1, true);
    for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
    ASSERT_TRUE(LevelManagerBattle::IsFormation());
    Run(0.2);
  }
};

// A fight that brings nobody by itself, with one hero who only does what he is told.
struct QuietFight : PlayingBattles {
  HeroAI* hero = nullptr;

  void SetUp() override {
    PlayingBattles::SetUp();
    Enter(10101);
    battleRun.heroRes = 10000;
    auto& tower = *LevelManagerBattle::towerCtrlList[0];
    ASSERT_TRUE(LevelTowerHero::HeroIn(tower, LevelTowerHero::heroList[0]));
    LevelManagerBattle::instance->StartPrepare();
    Run(4);
    ASSERT_TRUE(LevelManagerBattle::IsFighting());
    battleRun.waveSpawn.StopWave();
    while (!LevelManagerBattle::instance->monsterList.empty())
      LevelManagerBattle::DestroyMonster(*LevelManagerBattle::instance->monsterList[0]);
    hero = tower.myHero;
    hero->targetType = ActorAIBase::TargetNone;
    hero->TurnTowards({0, 0, 1});
  }
  // One that neither walks nor strikes, beside the hero.
  MonsterAI* Stand(float x, float z, int kind = 20001) {
    auto* monster = LevelManagerBattle::instance->CreateMonster(kind, 1, 0, {}, 0);
    monster->actorInfo.curHp = monster->actorInfo.maxHp = 1000000;
    monster->actorInfo.moveSpeed = monster->actorInfoBackUp.moveSpeed = 0;
    monster->targetType = ActorAIBase::TargetNone;
    monster->ChangeState(ActorStatus::AttackIdle);
    monster->SetPosition(hero->Position() + glm::vec3(x, 0, z));
    return monster;
  }
};
