/*
 * Keeps the counters at the top of the fight up to date: the boss's health, the time left with its
 * stars, and the goal of the level. Step refreshes them in a fixed order, the boss first, because
 * the time and the score move down while the boss's bar is active. The score comes from flying
 * balls: ShowScoreBall launches one, and its hit stores the number it carries, which ShowScore
 * reads in a later step or the same one. Other parts of the HUD ask LowestFigure and RoomForWords
 * where they can draw without covering the counters.
 */
#include "battle/hud/level_panel.h"

#include "battle/actor/npc.h"
#include "battle/hud/battle_tips.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/screen.h"
#include "staticdata/static_data_center.h"

COMPONENT(UIStarProgress, Component);
COMPONENT(UIBattleLevelPanel, Component);

// `left` is the share of the time that remains, from 0 to 1. A star turns grey once `left` has
// fallen to its threshold. With eliteBattleTimeStar2 at 3000 the threshold is 0.3, so at 0.25 the
// second star is grey while the first stays lit until 0.
void UIStarProgress::SetProgress(float left) {
  auto& constants = StaticDataCenter::GetConstVO()->battle;
  auto share = [](int tenThousandths) { return static_cast<float>(tenThousandths) / 10000; };
  const float from[] = {0, share(constants.eliteBattleTimeStar2), share(constants.eliteBattleTimeStar3)};
  sprProgress->fillAmount = left;
  auto width = static_cast<float>(sprProgress->width);
  for (size_t i = 0; i < sprStar.size(); ++i) {
    // Places the star at its threshold on the bar, measured from the bar's middle: at a width of
    // 200, a threshold of 0.3 gives -40.
    sprStar[i]->Owner().position.x = width * (from[i] - 0.5f);
    sprStar[i]->grey = left <= from[i];
  }
}

void UIBattleLevelPanel::OnCreate() {
  instance = this;
  // The number replaces the score and isn't added to it, so a ball has to carry the new total.
  scoreFlyBallManager->onHit = [this](int score) { SetScore(score); };
}
void UIBattleLevelPanel::Step() {
  // ShowScore dereferences the level, so nothing may run before it exists.
  if (!LevelManagerBattle::instance) return;
  ShowBoss();
  ShowTime();
  ShowScore();
}
float UIBattleLevelPanel::LowestFigure(float left, float right) const {
  constexpr float counters = 116;
  // The top 116 units stay reserved even if no counter is active in the range. On a screen 720
  // high the result is therefore 244 or less.
  float lowest = Screen::Size().y / 2 - counters;
  auto& stars = starProgress->sprStar;
  for (const Widget* figure :
       std::initializer_list<Widget*>{labelTarget, daily_sliderScore, starProgress->sprProgress, stars[0], stars[1], stars[2]})
    if (auto at = figure->WorldRect(); figure->Owner().Active() && at.right > left && at.left < right)
      lowest = std::min(lowest, at.bottom);
  return lowest;
}
glm::vec3 UIBattleLevelPanel::RoomForWords(glm::vec3 over, glm::vec2 size) const {
  constexpr float aboveButton = 20, besideName = 84;  // a hero's button, and his face and name, stand below the text
  // `highest` is the highest lower edge the text may have. Take a text of 200 by 60 on a screen of
  // 1280 by 720 with the counters ending at 244: highest is 184 and side is 540. A point at (300,
  // 230) lies above 204, so x moves by 100 + 84 to 116, and y becomes 184.
  float half = size.x / 2, side = Screen::Size().x / 2 - half, highest = LowestFigure() - size.y;
  // Moves the text towards the middle of the screen.
  if (over.y > highest + aboveButton) over.x -= std::copysign(half + besideName, over.x);
  // The text must not be wider than the screen, as clamp needs a lower bound that doesn't exceed
  // the upper one.
  return {std::clamp(over.x, -side, side), std::min(over.y, highest), 0};
}
void UIBattleLevelPanel::ShowBoss() {
  auto* boss = battleRun.curBossAI.Get();
  // Outside a fight the bar vanishes at once; during a fight it leaves through HideBossInfo.
  // Forgetting the boss here makes the next one go through InitBossInfo again.
  if (!LevelManagerBattle::IsFighting()) {
    shownBoss_ = nullptr;
    return bossInfo->Owner().SetActive(false);
  }
  if (!boss || boss->hasLeft) return HideBossInfo();
  isBossShown_ = true;
  // The name, the full health and the effect are set up once per boss; only the present health is
  // refreshed in every step.
  if (shownBoss_ != Handle(boss)) InitBossInfo(*boss);
  shownBoss_ = boss;
  bossInfo->SetBossHp(boss->actorInfo.hpPer1());
}
void UIBattleLevelPanel::InitBossInfo(const MonsterAI& boss) {
  constexpr float seconds = 2;
  bossInfo->Owner().SetActive(true);
  bossInfo->InitBossHp(boss.enemyTemp->blood, boss.enemyTemp->nameID);
  // A boss who is already past his birth when the panel first sees him gets the bar without the
  // effect.
  if (boss.curState == ActorStatus::Born) effectBoss->Play(seconds, nullptr);
}
void UIBattleLevelPanel::HideBossInfo() {
  // Step comes here again and again while there is no boss, so the flag lets the bar's departure
  // start only once.
  if (isBossShown_) bossInfo->ReadyToHide();
  isBossShown_ = false;
}
void UIBattleLevelPanel::KeepClearOfBoss(SceneObject& figures, std::optional<float>& rest) const {
  constexpr float bossBar = 84;
  // The normal height is remembered on the first call, and later positions are computed from it.
  // Subtracting from the present height would lower the figures by another 84 in every step.
  if (!rest) rest = figures.position.y;
  figures.position.y = *rest - (bossInfo->Owner().ActiveSelf() ? bossBar : 0);
}
void UIBattleLevelPanel::ShowTime() {
  bool isLimited = battleRun.limitTime > 0 && LevelManagerBattle::IsFighting(), isElite = Main::isXtreme == Main::ELITE;
  goLimitTime->SetActive(isLimited);
  starProgress->Owner().SetActive(isLimited && isElite);
  KeepClearOfBoss(starProgress->Owner(), starsRest_);
  // The check also ensures that the limit by which ShowCountDownTime divides is above zero.
  if (isLimited) ShowCountDownTime(battleRun.battleTime, battleRun.limitTime);
}
void UIBattleLevelPanel::ShowCountDownTime(float time, float timeLimit) {
  float left = std::max(timeLimit - time, 0.f);
  starProgress->SetProgress(left / timeLimit);
  // The bar moves in every step, but the text only changes with the whole second. 125.9 seconds
  // are cut to 125 and shown as 2:05.
  if (int seconds = static_cast<int>(left); seconds_.Is(seconds))
    labelTime->SetText(MUtils::Format("{0}:{1:00}", seconds / 60, seconds % 60));
}
void UIBattleLevelPanel::ShowScoreBall(glm::vec3 from, int score) {
  if (instance && instance->Running()) instance->scoreFlyBallManager->ShowFlyBall(from, score);
}
void UIBattleLevelPanel::SetEnemykilled(glm::vec3 enemyPos, int enemyKilled) {
  // Without a daily goal there is no text over the enemy, but the ball flies all the same.
  if (auto goal = dailyGoal(enemyKilled)) BattleTipsMgr::ShowScore(enemyPos, goal->eachEarns);
  ShowScoreBall(enemyPos, enemyKilled);
}
void UIBattleLevelPanel::SetNpcHp(float hpPer1) {
  daily_labelScore->SetText(Str(std::lround(hpPer1 * 100), "%"));
  daily_sliderScore->fillAmount = hpPer1;
}
// Shows how much of the goal is left: monsters, treasure, or the health of the fighter whom the player protects or hunts.
void UIBattleLevelPanel::ShowScore() {
  auto& level = *LevelManagerBattle::instance;
  auto& wave = battleRun.waveData;
  // Balls still in flight are removed together with the score, or their hits would write the old
  // score into the new fight.
  if (LevelManagerBattle::IsFormation()) {
    SetScore(0);
    scoreFlyBallManager->Clear();
  }
  auto mode = wave.gameMode;
  bool isHunt = wave.isXtreme == BattleXtreme::BOX;
  // The fighter whose health is the goal. He is null in a hunt and in the other modes, and also
  // while the NPC or the boss isn't there; in the last case the counter is hidden.
  auto* watched = isHunt                                ? nullptr
                  : mode == EBattleGameMode::DAILY_NPC  ? static_cast<ActorAIBase*>(level.npcAI.Get())
                  : mode == EBattleGameMode::DAILY_BOSS ? battleRun.curBossAI.Get()
                                                        : nullptr;
  bool isCounted = isHunt || watched || mode == EBattleGameMode::DAILY_SILVER || mode == EBattleGameMode::DAILY_EXP;
  daily_Score->SetActive(isCounted && LevelManagerBattle::IsFighting());
  if (!isCounted) return;
  KeepClearOfBoss(*daily_Score, scoreRests_);
  constexpr int whole = 10000;
  // `all` is at least 1 because the share is divided by it.
  int all = std::max(isHunt ? wave.npcLv : watched ? whole : battleRun.waveSpawn.GetTotalScoreMonster(), 1);
  int left = watched ? watched->actorInfo.hpPer10000() : std::max(all - score_, 0);
  // What follows only runs when the number left has changed.
  if (!left_.Is(left)) return;
  float share = static_cast<float>(left) / static_cast<float>(all);
  if (watched) {
    SetNpcHp(share);
  } else {
    daily_labelScore->SetText(Str(left, " / ", all));
    daily_sliderScore->fillAmount = share;
  }
  // For a boss the goal is measured by the damage done: with 6500 of 10000 health left, the score
  // is 3500. For a protected NPC it is the health he has left.
  int score = !watched ? score_ : mode == EBattleGameMode::DAILY_BOSS ? whole - left : left;
  auto goal = isHunt ? std::nullopt : dailyGoal(score);
  labelTarget->Owner().SetActive(mode != EBattleGameMode::DAILY_BOSS);  // the boss's health bar already shows the goal
  labelTarget->SetText(isHunt ? NorvikLocalization::Get("box_level_target_des") : goal ? goal->target : "");
  daily_earned->Owner().SetActive(goal.has_value());
  daily_imageScore->Owner().SetActive(goal && goal->picture > 0);
  if (!goal) return;
  daily_earned->SetInfo(goal->id, goal->kind, goal->earned);
  if (goal->earnedPicture > 0) daily_earned->iconImg->SetImage(goal->earnedPicture);
  daily_imageScore->SetImage(goal->picture);
}
