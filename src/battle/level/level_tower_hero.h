#pragma once
#include "hero/hero_data_center.h"
#include "scene/game_state.h"

class TowerCtrl;

// A hero that can be placed on a post in this fight.
struct TowerHeroData {
  int64_t roleKey = 0;  // whose it is
  Row<HeroTemplateVO> heroTemp;
  std::string heroName;  // what stands over it, when it isn't its own name
  Ptr<HeroAttributeBean> heroBean;
  int64_t xyKey = 0;   // under which its post is kept; 0: it isn't
  int64_t hpLeft = 0;  // of one that was taken off its post alive: another post doesn't heal it
  bool isFree = true;
  bool isTuiJian = false;  // recommended for the selected post
  bool IsLent() const;     // for this fight alone
};

// The heroes of a fight, and who stands where. What the player chose for a level is there again the next time.
namespace LevelTowerHero {
inline std::vector<TowerHeroData> heroList;
inline bool canSendInHero = false;  // one that is free can be paid
bool Init(bool force);              // false: it isn't known yet who stood where
void Release();
bool HeroIn(TowerCtrl& tower, const TowerHeroData& hero);
void HeroOut(TowerCtrl& tower);
TowerHeroData* FindHero(int64_t roleKey, int64_t heroKey);  // among those of this fight; null when it isn't
void SendHeroXyToServer();                                  // who stands where, if that has changed
void SetRecommendHero(int heroType);
void CheckCanSendInHero();
int HeroCountLimit();
int HeroCountOnTower();

// What a kind of battle does in its own way; its feature enters it. Without an entry the campaign's serves, and without that
// nothing is kept.
struct Source {
  std::optional<std::vector<HeroXYInfo>> (*saved)() = nullptr;  // none: the server hasn't told yet
  void (*save)(const std::vector<HeroXYInfo>& posts) = nullptr;
  std::vector<TowerHeroData> (*heroes)() = nullptr;  // null: those of the line-up, and who is lent
};
inline std::map<Main::BattleType, Source> sources;
}  // namespace LevelTowerHero
