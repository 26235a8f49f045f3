/*
 * Decides which heroes are available in a fight and which posts they hold. Init fills heroList
 * from the kind of fight or from lent and own heroes, then puts heroes back on their saved posts.
 * HeroIn and HeroOut change the field through LevelManagerBattle, and Keep notes the change in
 * battleRun.posts until SendHeroXyToServer passes it on. RefreshFreeHeros derives isFree from the
 * towers, so it has to run after such a change, before the recommendation, the payment check or
 * the count is used.
 */
#include "battle/level/level_tower_hero.h"

#include "battle/actor/hero.h"
#include "battle/hud/hero_list.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/per_player.h"
#include "hero/hero_queries.h"
#include "hero/lent_heroes.h"
#include "hero/lineup/my_formation.h"
#include "hero/lineup/pvp_lineup.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"

namespace {
bool IsNightmareBattle() { return EnumCollection::IsNightmare(battleRun.waveData); }

// Lent heroes come first, at most four, then the chosen own heroes in the order of
// StortHeroByHeroList. Lent ones get no xyKey, so Keep stores no post for them.
std::vector<TowerHeroData> LineupAndLent() {
  if (Main::waveID == LevelManagerBattle::newbieWave) return {};  // this wave provides its own heroes
  constexpr size_t mostLent = 4;
  std::vector<TowerHeroData> heroes;
  for (auto& lent : HeroDataCenter::GetHeroHelpList())
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(lent.heroDetailed->heroId, true); row && heroes.size() < mostLent)
      heroes.push_back({.roleKey = lent.rolekey, .heroTemp = row, .heroBean = LevelTowerHero::OfAnother(*lent.heroDetailed)});
  auto owned = HeroDataCenter::GetAllHero();
  std::ranges::sort(owned, {},
                    [](auto& hero) { return HeroDataCenter::StortHeroByHeroList(*hero->heroTmpl, *hero->heroServerData); });
  // The campaign's line-up may have more places than the arena's.
  auto isChosen = [](const HeroData& hero) {
    return ArenaDataCenter::IsHeroInFormation(hero.heroServerData->key) ||
           (!Main::fight.kind.hasOwnLineup && ArenaDataCenter::IsOnPveFormation(hero));
  };
  for (auto& hero : owned) {
    int64_t key = hero->heroServerData->key;
    if (isChosen(*hero))
      heroes.push_back({.roleKey = Session::roleKey, .heroTemp = hero->heroTmpl, .heroBean = hero->heroServerData, .xyKey = key});
  }
  return heroes;
}
bool IsOnTower(const TowerHeroData& hero) { return LevelTowerHero::IsHeroOnTower(hero.roleKey, hero.heroBean->key); }
void RefreshFreeHeros() {
  for (auto& hero : LevelTowerHero::heroList) hero.isFree = !IsOnTower(hero);
  LevelManagerBattle::instance->RefreshTowerShow();
  UIBattleHeroList::RefreshHeroGrid();
}

// Makes xyKey the owner of the post, or frees the post if xyKey is 0. The old entry goes first, so
// that the post has one owner: with hero 7 on post 2, Keep for hero 9 leaves only 9 there.
void Keep(const TowerCtrl& tower, int64_t xyKey) {
  if (IsNightmareBattle()) return;
  std::erase_if(battleRun.posts, [&](auto& post) { return post.coordId == tower.towerID; });
  if (xyKey != 0) battleRun.posts.push_back({.key = xyKey, .coordId = tower.towerID});
  battleRun.arePostsChanged = true;
}
// Puts the heroes on their posts of the last time. A hero who isn't available loses his post.
void SendHeroToTower() {
  // Counted here because isFree, which HeroCountOnTower relies on, is refreshed only after this
  // function.
  int placed = 0;
  for (auto& tower : LevelManagerBattle::towerCtrlList) {
    if (tower->myHero || tower->isLockOrHide) continue;
    auto post = std::ranges::find(battleRun.posts, tower->towerID, &HeroXYInfo::coordId);
    if (post == battleRun.posts.end()) continue;
    auto hero = std::ranges::find(LevelTowerHero::heroList, post->key, &TowerHeroData::xyKey);
    bool isOfCampaign = Main::battleType == Main::NORMAL_BATTLE;  // in other fights the post stays reserved for the hero
    if (hero == LevelTowerHero::heroList.end() && Main::battleType == Main::CLUB_BATTLE)
      Log::Warning(Str("Cannot find ClubHeroHelpInfo, roleKey=", post->key, ", towerID=", post->coordId));
    if (hero == LevelTowerHero::heroList.end() || placed >= LevelTowerHero::HeroCountLimit()) {
      // Keep erases from battleRun.posts, which invalidates the iterator post, so nothing may use
      // it after this.
      if (isOfCampaign) Keep(*tower, 0);
      continue;
    }
    ++placed;
    // A hero may be noted for two posts; he is created only on the first. CreateHero is used
    // because this isn't the player's own action.
    if (!IsOnTower(*hero))
      LevelManagerBattle::instance->CreateHero(*tower, hero->roleKey, hero->heroBean->heroId, hero->heroBean->key);
  }
}
}  // namespace

bool TowerHeroData::IsLent() const { return roleKey != Session::roleKey && xyKey == 0; }

// Sets bit 62 on a copy, so the given hero keeps his key: 5 becomes 4611686018427387909.
Ptr<HeroAttributeBean> LevelTowerHero::OfAnother(const HeroAttributeBean& hero) {
  constexpr int64_t ofOthers = int64_t{1} << 62;
  auto copy = Make<HeroAttributeBean>(hero);
  copy->key |= ofOthers;
  return copy;
}
// Returns false before anything is changed, so it can be called again later. With force, missing
// posts count as an empty list.
bool LevelTowerHero::Init(bool force) {
  auto& kind = Main::fight.kind;
  auto saved = std::optional(battleRun.posts);  // for a restarted fight: the posts of the last attempt
  if (kind.savedPosts && !IsNightmareBattle()) saved = kind.savedPosts();
  // The server hasn't sent them yet.
  if (!force && (!saved || !(kind.heroes || ArenaDataCenter::IsMyFormationTold()))) return false;
  battleRun.posts = saved.value_or(std::vector<HeroXYInfo>());
  // Reset before the heroes are placed, because SendHeroToTower may drop a post and set it again.
  battleRun.arePostsChanged = false;
  heroList = kind.heroes ? kind.heroes() : LineupAndLent();
  SendHeroToTower();
  RefreshFreeHeros();
  return true;
}

bool LevelTowerHero::IsHeroOnTower(int64_t roleKey, int64_t heroKey) {
  return std::ranges::any_of(LevelManagerBattle::towerCtrlList, [&](auto& tower) {
    return tower->myHero && tower->myHero->heroKey == heroKey && tower->myHero->playerKey == roleKey;
  });
}
// The pointer leads into heroList and is invalid once Init fills the list anew.
TowerHeroData* LevelTowerHero::FindHero(int64_t roleKey, int64_t heroKey) {
  auto hero = std::ranges::find_if(heroList, [&](auto& one) { return one.roleKey == roleKey && one.heroBean->key == heroKey; });
  return hero == heroList.end() ? nullptr : &*hero;
}
// Refuses a dead hero, and a post whose present hero isn't initialized yet. The new owner is noted
// only if SendHero succeeds, but the free heroes are refreshed in either case, as the former hero
// was cleared.
bool LevelTowerHero::HeroIn(TowerCtrl& tower, const TowerHeroData& hero) {
  auto* known = FindHero(hero.roleKey, hero.heroBean->key);
  if ((known && known->isDead) || (tower.myHero && !tower.myHero->isInited)) return false;
  auto& level = *LevelManagerBattle::instance;
  level.ClearHero(tower);
  bool isIn = level.SendHero(tower, hero.roleKey, hero.heroBean->heroId, hero.heroBean->key);
  if (isIn) Keep(tower, hero.xyKey);
  RefreshFreeHeros();
  return isIn;
}
void LevelTowerHero::HeroOut(TowerCtrl& tower) {
  LevelManagerBattle::instance->ClearHero(tower);
  TowerCtrl::ClearSelectTower();
  bool isKept = std::ranges::count(battleRun.posts, tower.towerID, &HeroXYInfo::coordId) > 0;
  if (!isKept && !IsNightmareBattle()) Log::Warning(Str("HeroOut 塔位上没有英雄。TowerID=", tower.towerID));
  if (LevelManagerBattle::IsFormation()) Keep(tower, 0);  // a hero who dies in the fight keeps his post for the next time
  RefreshFreeHeros();
}
void LevelTowerHero::SendHeroXyToServer() {
  if (!battleRun.arePostsChanged) return;
  battleRun.arePostsChanged = false;
  if (auto* save = Main::fight.kind.savePosts) save(battleRun.posts);
}

// Marks at most one hero, the first free one with the wanted job. Setting wanted to 0 after the
// hit lets the loop go on and clear older marks: for jobs 2, 1, 1 and DPS (1), only the second
// hero is marked.
void LevelTowerHero::SetRecommendHero(EmRecommendHeroType heroType) {
  auto wanted = static_cast<int>(heroType);
  for (auto& hero : heroList) {
    hero.isTuiJian = hero.isFree && wanted != 0 && hero.heroTemp->Job() == wanted;
    if (hero.isTuiJian) wanted = 0;
  }
}
// Needs isFree to be up to date. A cost equal to heroRes can still be paid.
void LevelTowerHero::CheckCanSendInHero() {
  battleRun.canSendInHero = std::any_of(heroList.begin(), heroList.end(), [](auto& hero) {
    return hero.isFree && !hero.isDead && hero.heroTemp->buildRes <= battleRun.heroRes;
  });
}
int LevelTowerHero::HeroCountLimit() { return battleRun.waveData.heroCountLimit; }
int LevelTowerHero::HeroCountOnTower() {
  return static_cast<int>(std::count_if(heroList.begin(), heroList.end(), [](auto& hero) { return !hero.isFree; }));
}
