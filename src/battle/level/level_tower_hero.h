#pragma once
#include "battle/level/battle_run.h"

class TowerCtrl;
enum class EmRecommendHeroType;

// The heroes available in a fight, and their posts. The posts are saved for each level.
namespace LevelTowerHero {
inline auto& heroList = battleRun.heroList;
// A copy of another player's hero, with a key that differs from those of the player's own heroes. Otherwise he could wear the
// equipment of an own hero with the same key.
Ptr<HeroAttributeBean> OfAnother(const HeroAttributeBean& hero);
bool Init(bool force);  // false: the server hasn't sent the saved posts yet
bool HeroIn(TowerCtrl& tower, const TowerHeroData& hero);
void HeroOut(TowerCtrl& tower);
bool IsHeroOnTower(int64_t roleKey, int64_t heroKey);
TowerHeroData* FindHero(int64_t roleKey, int64_t heroKey);  // a hero who is available in this fight; null: there is none
void SendHeroXyToServer();                                  // sends the heroes' posts to the server if they have changed
void SetRecommendHero(EmRecommendHeroType heroType);
void CheckCanSendInHero();
int HeroCountLimit();
int HeroCountOnTower();
}  // namespace LevelTowerHero
