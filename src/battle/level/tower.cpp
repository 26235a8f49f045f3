/*
 * Runs a post of the level: whether it is open, which hero stands on it, whether it is selected,
 * how it looks and which place its hero guards. InitTower has to come first, since the lock and
 * the saved guard place depend on the towerID it sets. SetHero and SelectTower change the state
 * and then call UpdateTowerShow, which works out the whole look anew. A new guard place goes from
 * OnSetGuardPos to the hero and is saved only if he accepts it.
 */
#include "battle/level/tower.h"

#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/path/ground.h"
#include "core/common_define.h"
#include "engine/preferences.h"
#include "engine/world/shapes.h"
#include "hero/lineup/my_formation.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

COMPONENT(TowerCtrl, InstanceMark, OnMouseClickEvent);

int TowerCtrl::OpensAt() const { return StaticDataCenter::IsTowerLocked(towerID, Main::levelID, RoleDataCenter::Info().lv); }
void TowerCtrl::InitTower() {
  towerID = id;
  CloseHeroFlag();  // the flag may be left from before a restart
  ShowNoHeroSelect(false);
  bool isClosed = towerID < 0 || OpensAt() > 0;
  // Hidden and locked posts share isLockOrHide; the sign of towerID tells them apart when the post
  // is drawn.
  isClosed ? ShowLockTowerMark() : ShowTowerMark();
}
void TowerCtrl::ShowTowerMark() {
  isLockOrHide = false;
  UpdateTowerShow();
}
void TowerCtrl::ShowLockTowerMark() {
  isLockOrHide = true;
  UpdateTowerShow();
}
// Draws the post's stone: in the colour of the hero's job, or lit if a hero can be placed here.
void TowerCtrl::UpdateTowerShow() {
  // The parts are made at the first call; later calls only switch and recolour them.
  if (!base_) {
    base_ = SceneObject::Create("Base", &Owner())->Add<Mesh>();
    base_->order = -2;
    auto* slab = SceneObject::Create("Slab", &base_->Owner())->Add<Billboard>();
    slab->order = -3;
    slab->flat = true;
    slab->picture = "town_post";
    slab->width = slab->height = 200;
    auto* plus = SceneObject::Create("Waits", &base_->Owner())->Add<Billboard>();
    plus->picture = "plus";
    plus->width = plus->height = 70;
    plus->Owner().position.y = 10;
    auto* lock = SceneObject::Create("Locked", &base_->Owner())->Add<Billboard>();
    lock->picture = "lock";
    lock->width = lock->height = 90;
  }
  base_->Owner().SetActive(towerID >= 0);
  // canSendInHero is only as fresh as the last call of CheckCanSendInHero, so that has to run
  // before the posts are redrawn.
  bool waits = !isLockOrHide && !myHero && battleRun.canSendInHero && !UIBattleHeroList::IsReachMaxPveCount();
  bool isSelected = selectedTower == Handle(this);
  constexpr Color bare{0.75f, 0.72f, 0.65f, 0.7f};
  constexpr Color striker{0.8f, 0.55f, 0.95f, 0.75f};  // there are two kinds of strikers, which share the colour
  // Indexed by Job() % 5: entries 0 and 4 are the strikers, and a job of 5 would take entry 0.
  constexpr Color jobs[] = {
      striker, {0.95f, 0.5f, 0.4f, 0.75f}, {0.45f, 0.6f, 0.95f, 0.75f}, {0.5f, 0.85f, 0.55f, 0.75f}, striker};
  auto* hero = myHero && myHero->heroTemp ? &*myHero->heroTemp : nullptr;
  // The first match wins: a selected post with a hero of job 2 is yellow instead of blue.
  Color look = isLockOrHide ? Color{0.3f, 0.3f, 0.35f, 0.7f}
               : isSelected ? Color{1, 0.85f, 0.4f, 0.9f}
               : waits      ? Color{0.5f, 0.8f, 1, 0.8f}
               : hero       ? jobs[hero->Job() % 5]
                            : bare;
  base_->Owner().Child("Waits")->SetActive(waits);
  base_->Owner().Child("Locked")->SetActive(isLockOrHide && towerID >= 0);
  constexpr float size = 75;
  base_->MakeSector(size, 360, look);
  ShowNoHeroSelect(waits && isSelected);
}
void TowerCtrl::ShowNoHeroSelect(bool shown) {
  // UpdateTowerShow calls this each time it draws; without this test a running effect would start
  // again.
  if (shown == bool(noHeroSelectEffect_)) return;
  if (noHeroSelectEffect_) noHeroSelectEffect_->Stop();
  noHeroSelectEffect_ =
      shown ? EffectController::PlayUntilStopped(CommonDefine::EFFECT_TOWER_NO_HERO_SELECT, Owner().WorldPosition()) : nullptr;
}
void TowerCtrl::SetHero(HeroAI* hero) {
  // Done before myHero changes, so that SelectTower can still hide the leaving hero's selection.
  if (!hero && selectedTower == Handle(this)) SelectTower(false);
  myHero = hero;
  UpdateTowerShow();
}

void TowerCtrl::SelectTower(bool sel) {
  // While the beginners' guide leads the player, a post doesn't open if no hero can be paid for yet.
  if (sel && !myHero && RoleDataCenter::isGuided() && ArenaDataCenter::GetMinSendHeroRes() > battleRun.heroRes) return;
  isSettingGuardPos = false;
  if (sel) {
    selectedTower = this;
    if (UIBattlePanel::instance) UIBattlePanel::instance->battleOperation->Show();
  } else if (selectedTower == Handle(this))
    selectedTower = nullptr;
  if (myHero) sel ? myHero->ShowSelect() : myHero->HideSelect();
  if (!sel) CloseHeroFlag();
  UpdateTowerShow();
}
void TowerCtrl::ClearSelectTower() {
  // Goes through SelectTower so that the hero's selection, the flag and the stone are reset too.
  if (selectedTower) selectedTower->SelectTower(false);
}

// The place that the hero guards. The player's choice is saved for each level.
bool TowerCtrl::TrySetGuardPos() { return isSettingGuardPos = myHero && myHero->isMelee; }
bool TowerCtrl::OnSetGuardPos(glm::vec3 position) {
  // Ends the wait for a touch even if the place is then refused. It also closes the flag, so
  // PlayHeroFlag has to come later.
  SelectTower(false);
  position.y = 0;
  if (!myHero || !myHero->SetAssemblePos(position, false)) return false;
  SaveGuardPos(position);
  PlayHeroFlag();
  return true;
}
void TowerCtrl::SaveGuardPos(glm::vec3 position) const {
  Preferences::SetFloat(GuardKey("GuardX-"), position.x);
  Preferences::SetFloat(GuardKey("GuardZ-"), position.z);
}
glm::vec3 TowerCtrl::GuardPoint() const {
  auto at = point.size() == 2 ? Ground::Points(*this, point)[0] : Owner().WorldPosition();
  return {at.x, 0, at.z};
}
glm::vec3 TowerCtrl::LoadGuardPos() {
  if (guardPos_) return *guardPos_;
  auto at = GuardPoint();
  // These waves ignore the saved choice and use the place from the scene.
  bool isLesson = Main::waveID >= 10101 && Main::waveID <= 10103;
  if (!isLesson) at = {Preferences::GetFloat(GuardKey("GuardX-"), at.x), 0, Preferences::GetFloat(GuardKey("GuardZ-"), at.z)};
  return *(guardPos_ = at);
}
// The dash between the numbers keeps level 1, post 23 (GuardX-1-23) apart from level 12, post 3
// (GuardX-12-3).
std::string TowerCtrl::GuardKey(const char* axis) const { return Str(axis, Main::levelID, "-", towerID); }
void TowerCtrl::PlayHeroFlag() {
  CloseHeroFlag();
  if (myHero && myHero->isMelee)
    heroFlagEffect_ = EffectController::PlayUntilStopped(CommonDefine::EFFECT_TOWER_FLAG, myHero->guardPosition);
}
void TowerCtrl::HideHeroFlagDelay() {
  if (heroFlagEffect_) CallLater(&TowerCtrl::CloseHeroFlag, 1);
}
void TowerCtrl::CloseHeroFlag() {
  // Cancels a close that HideHeroFlagDelay has planned; otherwise it would remove the flag that
  // PlayHeroFlag sets up next.
  CancelCalls(&TowerCtrl::CloseHeroFlag);
  if (heroFlagEffect_) heroFlagEffect_->Stop();
  heroFlagEffect_ = nullptr;
}
