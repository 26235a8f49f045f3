#include "battle/hud/battle_info.h"

#include "battle/actor/end_point.h"
#include "battle/level/level_manager_battle.h"
#include "ui/anim_center.h"

COMPONENT(BattleInfo, Component);

void BattleInfo::OnCreate() {
  instance = this;
  flyBallManager->onHit = [](int value) {
    if (LevelManagerBattle::IsFighting()) LevelManagerBattle::instance->ChangeRes(value);
  };
}
void BattleInfo::ShowGoldTrans() {
  constexpr float below = 140, seconds = 0.4f;
  auto rests = goldTran->position;
  goldTran->SetActive(true);
  UIAnimCenter::StartAnim(this, goldTran, rests - glm::vec3(0, below, 0), rests, CurveMethod::Pos_EaseOut, seconds);
}
void BattleInfo::ShowMoneyBall(glm::vec3 from, int value) {
  if (instance && instance->flyBallManager->Running())
    instance->flyBallManager->ShowFlyBall(from, value);
  else
    LevelManagerBattle::instance->ChangeRes(value);
}
void BattleInfo::Step() {
  if (!LevelManagerBattle::instance) return;
  if (hearts_.Is({battleRun.heart, battleRun.maxHeart})) labelEndPointHp->SetText(Str(battleRun.heart, "/", battleRun.maxHeart));
  if (resource_.Is(battleRun.heroRes)) labelResources2->SetText(Str(battleRun.heroRes));
  auto& spawn = battleRun.waveSpawn;
  if (!wave_.Is(spawn.waveIndex * 1000 + spawn.waveCount)) return;
  labelWaveNumber->SetText(spawn.GetWaveInfo());
  if (labelCurryWaveNum) labelCurryWaveNum->SetText(spawn.GetWaveInfo());
}
