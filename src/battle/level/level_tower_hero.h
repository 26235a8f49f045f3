#pragma once
#include "battle/level/battle_run.h"

class TowerCtrl;
enum class EmRecommendHeroType;

// The heroes of a fight, and who stands where. What the player chose for a level is there again the next time.
namespace LevelTowerHero {
inline auto& heroList = battleRun.heroList;
// A hero of another player for this fight. One of the player's own may have the same key, whose gear he would wear.
Ptr<HeroAttributeBean> OfAnother(const HeroAttributeBean& hero);
bool Init(bool force);  // false: it isn't known yet who stood where
bool HeroIn(TowerCtrl& tower, const TowerHeroData& hero);
void HeroOut(TowerCtrl& tower);
bool IsHeroOnTower(int64_t roleKey, int64_t heroKey);
TowerHeroData* FindHero(int64_t roleKey, int64_t heroKey);  // one who can fight here; null: there is none
void SendHeroXyToServer();  // tells the server which hero stands on which post, if that has changed
void SetRecommendHero(EmRecommendHeroType heroType);
void CheckCanSendInHero();
int HeroCountLimit();
int HeroCountOnTower();
}  // namespace LevelTowerHero
