#pragma once
#include "hero/hero_data_center.h"

class TowerCtrl;

// A hero that can be placed on a post in this fight.
struct TowerHeroData {
  int64_t roleKey = 0;
  Row<HeroTemplateVO> heroTemp;
  Ptr<HeroAttributeBean> heroBean;
  bool isFree = true;
  bool isTuiJian = false;  // recommended for the selected post
};

// The heroes of a fight, and who stands where. What the player chose for a level is there again the next time.
namespace LevelTowerHero {
inline std::vector<TowerHeroData> heroList;
inline bool canSendInHero = false;  // one that is free can be paid
bool Init(bool force);
void Release();
bool HeroIn(TowerCtrl& tower, const TowerHeroData& hero);
void HeroOut(TowerCtrl& tower);
void SetRecommendHero(int heroType);
void CheckCanSendInHero();
int HeroCountLimit();
int HeroCountOnTower();
}  // namespace LevelTowerHero
