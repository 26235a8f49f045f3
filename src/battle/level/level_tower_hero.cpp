#include "battle/level/level_tower_hero.h"

#include "battle/actor/hero.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/per_player.h"
#include "staticdata/static_data_center.h"

namespace {
void RefreshFreeHeros() {
  for (auto& hero : LevelTowerHero::heroList)
    hero.isFree = std::none_of(LevelManagerBattle::towerCtrlList.begin(), LevelManagerBattle::towerCtrlList.end(), [&](auto& tower) {
      return tower->myHero && tower->myHero->heroKey == hero.heroBean->key;
    });
  LevelManagerBattle::instance->RefreshTowerShow();
}
}  // namespace

bool LevelTowerHero::Init(bool) {
  heroList.clear();
  for (auto& hero : HeroDataCenter::GetAllHero()) {
    if (heroList.size() >= static_cast<size_t>(StaticDataCenter::GetConstVO()->battle.maxFormationSize)) break;
    heroList.push_back({.roleKey = Session::roleKey, .heroTemp = hero->heroTmpl, .heroBean = hero->heroServerData});
  }
  RefreshFreeHeros();
  return true;
}
void LevelTowerHero::Release() { heroList.clear(); }

bool LevelTowerHero::HeroIn(TowerCtrl& tower, const TowerHeroData& hero) {
  auto& level = *LevelManagerBattle::instance;
  level.ClearHero(tower);
  bool isIn = level.SendHero(tower, hero.roleKey, hero.heroBean->heroId, hero.heroBean->key);
  RefreshFreeHeros();
  return isIn;
}
void LevelTowerHero::HeroOut(TowerCtrl& tower) {
  LevelManagerBattle::instance->ClearHero(tower);
  TowerCtrl::ClearSelectTower();
  RefreshFreeHeros();
}

void LevelTowerHero::SetRecommendHero(int heroType) {
  for (auto& hero : heroList) {
    hero.isTuiJian = hero.isFree && heroType != 0 && hero.heroTemp->Job() == heroType;
    if (hero.isTuiJian) heroType = 0;
  }
}
void LevelTowerHero::CheckCanSendInHero() {
  canSendInHero = std::any_of(heroList.begin(), heroList.end(),
                              [](auto& hero) { return hero.isFree && hero.heroTemp->buildRes <= LevelManagerBattle::heroRes; });
}
int LevelTowerHero::HeroCountLimit() { return LevelManagerBattle::waveData->heroCountLimit; }
int LevelTowerHero::HeroCountOnTower() {
  return static_cast<int>(std::count_if(heroList.begin(), heroList.end(), [](auto& hero) { return !hero.isFree; }));
}
