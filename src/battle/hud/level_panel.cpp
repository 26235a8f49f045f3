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
#include "ui/anim_center.h"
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

void UIBattleLevelPanel::OnCreate() {
  instance = this;
  scoreFlyBallManager->onHit = [this](int score) { score_ = std::max(score_, score); };
}
void UIBattleLevelPanel::Step() {
  if (!LevelManagerBattle::instance) return;
  ShowBoss();
  ShowTime();
  ShowScore();
}
void UIBattleLevelPanel::ShowBoss() {
  auto* boss = battleRun.curBossAI.Get();
  bool isShown = boss && LevelManagerBattle::IsFighting();
  bossInfo->Owner().SetActive(isShown);
  if (!isShown) return;
  if (shownBoss_ != Handle(boss)) bossInfo->InitBossHp(boss->enemyTemp->blood, boss->enemyTemp->nameID);
  shownBoss_ = boss;
  bossInfo->SetBossHp(boss->actorInfo.hpPer1());
}
void UIBattleLevelPanel::ShowTime() {
  bool isLimited = battleRun.limitTime > 0 && LevelManagerBattle::IsFighting(), isElite = Main::isXtreme == Main::ELITE;
  goLimitTime->SetActive(isLimited);
  starProgress->Owner().SetActive(isLimited && isElite);
  if (!isLimited) return;
  float left = std::max(battleRun.limitTime - battleRun.battleTime, 0.f);
  if (isElite) starProgress->SetProgress(left / battleRun.limitTime);
  if (int seconds = static_cast<int>(left); seconds_.Is(seconds))
    labelTime->SetText(MUtils::Format("{0}:{1:00}", seconds / 60, seconds % 60));
}
void UIBattleLevelPanel::ShowScoreBall(glm::vec3 from, int score) {
  if (instance && instance->Running()) instance->scoreFlyBallManager->ShowFlyBall(from, score);
}
void UIBattleLevelPanel::ShowKill(glm::vec3 at) {
  int score = WaveRecord::GetScoreMonsterDead();
  if (auto now = dailyGoal(score), before = dailyGoal(score - 1); now && now->earned > before->earned)
    BattleTipsMgr::ShowScore(at, static_cast<int>(now->earned - before->earned));
  ShowScoreBall(at, score);
}
// What is left of the goal: monsters to kill, treasure to find, or the life of whom the player protects or hunts.
void UIBattleLevelPanel::ShowScore() {
  auto& level = *LevelManagerBattle::instance;
  auto& wave = battleRun.waveData;
  if (LevelManagerBattle::IsFormation()) score_ = 0, scoreFlyBallManager->Clear();
  auto mode = static_cast<EBattleGameMode>(Main::gameMode);
  bool isHunt = wave.isXtreme == BattleXtreme::BOX;
  auto* watched = isHunt                                ? nullptr
                  : mode == EBattleGameMode::DAILY_NPC  ? static_cast<ActorAIBase*>(level.npcAI.Get())
                  : mode == EBattleGameMode::DAILY_BOSS ? battleRun.curBossAI.Get()
                                                        : nullptr;
  bool isCounted = isHunt || watched || mode == EBattleGameMode::DAILY_SILVER || mode == EBattleGameMode::DAILY_EXP;
  daily_Score->SetActive(isCounted && LevelManagerBattle::IsFighting());
  if (!isCounted) return;
  int all = std::max(isHunt ? wave.npcLv : watched ? 100 : battleRun.waveSpawn.GetTotalScoreMonster(), 1);
  int left = watched ? static_cast<int>(watched->actorInfo.hpPer100()) : std::max(all - score_, 0);
  if (!left_.Is(left)) return;
  daily_labelScore->SetText(watched ? Str(left, "%") : Str(left, " / ", all));
  daily_sliderScore->fillAmount = static_cast<float>(left) / static_cast<float>(all);
  auto goal = isHunt ? std::nullopt : dailyGoal(watched ? level.DailyValue() : score_);
  labelTarget->SetText(isHunt ? NorvikLocalization::Get("box_level_target_des") : goal ? goal->target : "");
  daily_earned->Owner().SetActive(goal.has_value());
  if (goal) daily_earned->SetInfo(goal->id, goal->kind, goal->earned);
}

static void Breathe(const Component& mark, SceneObject* part) {
  constexpr float seconds = 1;
  UIAnimCenter::StartAnim(&mark, part, CurveMethod::Scale_Breath, seconds);
}
void UIMonsterSpawnCtrl::OnEnabled() { Breathe(*this, transBreath); }
void UIEndPointSpawnCtrl::OnEnabled() { Breathe(*this, transBreath); }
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
    endPoints_[i]->hpText->SetText(Str(battleRun.heart));
  }
}
void UIBattleDynamicPanel::ShowEntrances() {
  auto coming = battleRun.waveSpawn.GetComing();
  std::vector<PathEntranceMark*> entrances;
  if (coming.pathIDs && LevelManagerBattle::IsFormationOrFighting())
    for (int path : *coming.pathIDs)
      if (auto* entrance = PathfindingCenter::GetEntrance(path);
          entrance && std::ranges::find(entrances, entrance) == entrances.end())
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
