#include "battle/hud/level_panel.h"

#include "battle/actor/end_point.h"
#include "battle/actor/npc.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/battle_tips.h"
#include "battle/level/level_manager_battle.h"
#include "battle/path/pathfinding_center.h"
#include "battle/scene/path_entrance.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/static_data_center.h"
#include "ui/list_items.h"

COMPONENT(UIStarProgress, Component);
COMPONENT(UIBattleLevelPanel, Component);
COMPONENT(UIMonsterSpawnCtrl, Component, OnClick);
COMPONENT(UIEndPointSpawnCtrl, Component);
COMPONENT(UIBattleDynamicPanel, Component);

void UIStarProgress::SetProgress(float left) {
  auto& constants = StaticDataCenter::GetConstVO()->battle;
  auto share = [](int tenThousandths) { return static_cast<float>(tenThousandths) / 10000; };
  const float from[] = {0, share(constants.eliteBattleTimeStar2), share(constants.eliteBattleTimeStar3)};
  sprProgress->fillAmount = left;
  auto width = static_cast<float>(sprProgress->width);
  for (size_t i = 0; i < sprStar.size(); ++i) {
    sprStar[i]->Owner().position.x = width * (from[i] - 0.5f);
    sprStar[i]->grey = left <= from[i];
  }
}

void UIBattleLevelPanel::Step() {
  if (!LevelManagerBattle::instance) return;
  ShowBoss();
  ShowTime();
  ShowScore();
}
void UIBattleLevelPanel::ShowBoss() {
  auto* boss = LevelManagerBattle::curBossAI.Get();
  bool isShown = boss && LevelManagerBattle::IsFighting();
  bossInfo->Owner().SetActive(isShown);
  if (!isShown) return;
  if (shownBoss_ != Handle(boss)) bossInfo->InitBossHp(boss->enemyTemp->blood, boss->enemyTemp->nameID);
  shownBoss_ = boss;
  bossInfo->SetBossHp(boss->actorInfo.hpPer1());
}
void UIBattleLevelPanel::ShowTime() {
  auto& level = *LevelManagerBattle::instance;
  bool isLimited = level.limitTime > 0 && LevelManagerBattle::IsFighting(), isElite = Main::isXtreme == Main::ELITE;
  goLimitTime->SetActive(isLimited);
  starProgress->Owner().SetActive(isLimited && isElite);
  if (!isLimited) return;
  float left = std::max(level.limitTime - level.battleTime, 0.f);
  if (isElite) starProgress->SetProgress(left / level.limitTime);
  if (int seconds = static_cast<int>(left); seconds_.Is(seconds)) labelTime->SetText(MUtils::Format("{0}:{1:00}", seconds / 60, seconds % 60));
}
// What is left of the goal: monsters to kill, treasure to find, or the life of whom the player protects.
void UIBattleLevelPanel::ShowScore() {
  auto& level = *LevelManagerBattle::instance;
  auto& wave = *LevelManagerBattle::waveData;
  auto mode = static_cast<EBattleGameMode>(Main::gameMode);
  bool isHunt = wave.isXtreme == BattleXtreme::BOX, protects = !isHunt && mode == EBattleGameMode::DAILY_NPC && level.npcAI;
  bool isCounted = isHunt || protects || mode == EBattleGameMode::DAILY_SILVER || mode == EBattleGameMode::DAILY_EXP;
  daily_Score->SetActive(isCounted && LevelManagerBattle::IsFighting());
  if (!isCounted) return;
  int all = std::max(isHunt ? wave.npcLv : protects ? 100 : level.waveSpawn.GetTotalScoreMonster(), 1);
  int left = isHunt     ? all - level.boxScore
             : protects ? static_cast<int>(level.npcAI->actorInfo.hpPer100())
                        : all - level.enemyKilledNum;
  if (left = std::max(left, 0); !score_.Is(left)) return;
  daily_labelScore->SetText(protects ? Str(left, "%") : Str(left, " / ", all));
  daily_sliderScore->fillAmount = static_cast<float>(left) / static_cast<float>(all);
  labelTarget->SetText(isHunt ? NorvikLocalization::Get("box_level_target_des") : "");
}

void UIMonsterSpawnCtrl::SetEntrance(PathEntranceMark& mark) { pointToCam->SetPoint(&mark.Owner()); }
void UIMonsterSpawnCtrl::OnClick() {
  auto at = pointToCam->GetWorldPos();
  if (LevelManagerBattle::IsFormation()) return UIBattlePanel::instance->onFightBtnClick();
  if (int reward = LevelManagerBattle::instance->SpawnNow()) BattleTipsMgr::ShowResource(at, reward);
}

void UIBattleDynamicPanel::Step() {
  if (!LevelManagerBattle::instance) return;
  ShowEntrances();
  ShowEndPoints();
}
// Only those that the screen doesn't show: over the others there is a bar.
void UIBattleDynamicPanel::ShowEndPoints() {
  auto& all = LevelManagerBattle::instance->endPointList;
  ProvideItems(endPoints_, *spawnList, endPoint, static_cast<int>(all.size()));
  for (size_t i = 0; i < endPoints_.size(); ++i) {
    auto* place = i < all.size() && all[i]->IsAlive() && LevelManagerBattle::IsFighting() ? all[i].Get() : nullptr;
    endPoints_[i]->Owner().SetActive(place);
    if (!place) continue;
    endPoints_[i]->pointToCam->SetPoint(&place->Owner());
    endPoints_[i]->pointToCam->Owner().SetActive(endPoints_[i]->pointToCam->IsOffScreen());
    endPoints_[i]->hpText->SetText(Str(EndPointAI::heart));
  }
}
void UIBattleDynamicPanel::ShowEntrances() {
  auto coming = LevelManagerBattle::instance->waveSpawn.GetComing();
  std::vector<PathEntranceMark*> entrances;
  if (coming.pathIDs && LevelManagerBattle::IsFormationOrFighting())
    for (int path : *coming.pathIDs)
      if (auto* entrance = PathfindingCenter::GetEntrance(path); entrance && std::ranges::find(entrances, entrance) == entrances.end())
        entrances.push_back(entrance);
  ProvideItems(spawns_, *spawnList, spawn, static_cast<int>(entrances.size()));
  float left = coming.total > 0 ? 1 - static_cast<float>(coming.elapsed) / static_cast<float>(coming.total) : 1;
  for (size_t i = 0; i < spawns_.size(); ++i) {
    spawns_[i]->Owner().SetActive(i < entrances.size());
    if (i >= entrances.size()) continue;
    spawns_[i]->SetEntrance(*entrances[i]);
    spawns_[i]->ShowSpawnCD(left);
  }
}
