/*
 * Compares hearts, resource and wave in battleRun with the values last seen on each step and
 * rewrites a label when its own value differs. Money takes one of two ways: as a flying ball,
 * whose onHit callback credits it on arrival, or straight to the level.
 */
#include "battle/hud/battle_info.h"

#include "battle/actor/end_point.h"
#include "battle/level/level_manager_battle.h"
#include "ui/anim_center.h"

COMPONENT(BattleInfo, Component);

void BattleInfo::OnCreate() {
  instance = this;
  flyBallManager->onHit = [](int value) {
    auto* level = LevelManagerBattle::instance.Get();
    // A ball that lands when no fight is running adds nothing.
    if (level && level->IsInFighting()) level->ChangeRes(value);
  };
}
void BattleInfo::ShowGoldTrans() {
  constexpr float below = 140, seconds = 0.4f;
  auto rests = goldTran->position;
  goldTran->SetActive(true);
  UIAnimCenter::StartAnim(this, goldTran, rests - glm::vec3(0, below, 0), rests, CurveMethod::Pos_EaseOut, seconds);
}
void BattleInfo::ShowMoneyBall(glm::vec3 from, int value) {
  // Without a running manager no ball would arrive to credit the value, so the other branch adds
  // it at once. Doing both would count it twice.
  if (instance && instance->flyBallManager->Running())
    instance->flyBallManager->ShowFlyBall(from, value);
  else
    LevelManagerBattle::instance->ChangeRes(value);
}
void BattleInfo::Step() {
  if (!LevelManagerBattle::instance) return;
  auto& spawn = battleRun.waveSpawn;
  if (hearts_.Is({battleRun.heart, battleRun.maxHeart})) RefreshHp();
  if (resource_.Is(battleRun.heroRes)) RefreshRes();
  // Both numbers are packed into one int, so wave index 2 of 15 gives 2015. Different pairs stay
  // different while the count is below 1000.
  if (wave_.Is(spawn.waveIndex * 1000 + spawn.waveCount)) RefreshWave();
}
void BattleInfo::RefreshHp() { labelEndPointHp->SetText(Str(battleRun.heart, "/", battleRun.maxHeart)); }
void BattleInfo::RefreshRes() { labelResources2->SetText(Str(battleRun.heroRes)); }
void BattleInfo::RefreshWave() {
  auto text = battleRun.waveSpawn.GetWaveInfo();
  labelWaveNumber->SetText(text);
  if (labelCurryWaveNum) labelCurryWaveNum->SetText(text);
}
