#include "battle/hud/battle_operation.h"

#include "battle/actor/hero.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "core/notices.h"
#include "player/role_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/list_items.h"

COMPONENT(BattleOperation, Component, OnHeroSell, OnHeroLevelUp, OnLevelUpTip);

void BattleOperation::Step() {
  auto* selected = TowerCtrl::selectedTower.Get();
  auto* hero = selected ? selected->myHero.Get() : nullptr;
  bool isShown = hero && hero->heroKey > 0 && LevelManagerBattle::IsFormationOrFighting();
  if (std::exchange(shown_, isShown ? hero : nullptr) != Handle(hero) && isShown) {
    constexpr glm::vec3 chest{0, 90, 0};
    followCam->SetFollow(&hero->Owner(), chest);
    selected->TrySetGuardPos();
  }
  followCam->Owner().SetActive(isShown);
  if (isShown) {
    heroSell->SetState(!RoleDataCenter::isGuided());
    labelSellGold->SetText(Str("+", hero->GetHeroSellGold()));
    heroLevelUp->Owner().SetActive(hero->CanLevelUp());
    heroLevelUp->SetState(hero->HasResToLevelUp());
    labelLevelUp->SetText(Str(hero->GetLevelUpRes(0)));
    guardTip->SetActive(hero->isMelee);
  }
  auto& towers = LevelManagerBattle::towerCtrlList;
  ProvideItems(tips_, *LvBtnsParent, levelUpTip, static_cast<int>(towers.size()));
  for (size_t i = 0; i < tips_.size(); ++i) {
    auto* other = i < towers.size() && towers[i] && towers[i] != TowerCtrl::selectedTower ? towers[i]->myHero.Get() : nullptr;
    bool isTold = other && LevelManagerBattle::IsFighting() && other->CanLevelUp() && other->HasResToLevelUp();
    if (isTold && !tips_[i]->Owner().ActiveSelf()) tips_[i]->SetFollow(&other->Owner(), {0, other->actorHeight + 60, 0});
    tips_[i]->Owner().SetActive(isTold);
  }
}

void BattleOperation::LevelUp(TowerCtrl& tower) {
  if (!tower.myHero || !tower.myHero->CanLevelUp())
    return UIPopTipsManager::PopText(NorvikLocalization::Get("battle_cannot_levelup_tip"));
  TowerCtrl::ClearSelectTower();
  tower.SelectTower(true);
  bool isRaised = LevelManagerBattle::instance->HeroLevelUp();
  TowerCtrl::ClearSelectTower();
  if (!isRaised) return UIPopTipsManager::PopText(NorvikLocalization::Get("hero_no_enough_resource"));
  AudioMgr::PlaySound(AudioMgr::LEVELUP_INBATTLE);
}
void BattleOperation::OnHeroLevelUp() {
  if (TowerCtrl::selectedTower) LevelUp(*TowerCtrl::selectedTower);
}
void BattleOperation::OnLevelUpTip(SceneObject* button) {
  for (size_t i = 0; i < tips_.size(); ++i)
    if (&tips_[i]->Owner() == button) return LevelUp(*LevelManagerBattle::towerCtrlList[i]);
}
void BattleOperation::OnHeroSell() {
  if (!TowerCtrl::selectedTower) return;
  LevelTowerHero::HeroOut(*TowerCtrl::selectedTower);
  ++battleRun.report.sellHeroNum;
}
