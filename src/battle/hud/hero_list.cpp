#include "battle/hud/hero_list.h"

#include "battle/actor/hero.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/input.h"
#include "resources/asset_bundle_loader.h"
#include "scene/level_info.h"
#include "staticdata/battle/models.h"
#include "ui/anim_center.h"
#include "ui/list_items.h"

COMPONENT(UIHeroTowerOnItem, Component, OnClick, OnDragStart, OnDrag, OnDragEnd);
COMPONENT(UIBattleHeroList, Component);
COMPONENT(UIHeroTitle, UIFollowMainCam);

static void Tell(const char* key) { UIPopTipsManager::PopText(NorvikLocalization::Get(key)); }

void UIHeroTowerOnItem::SetData(const TowerHeroData& data) {
  data_ = data;
  heroPortrait->SetPortrait(data.heroTemp, data.heroBean.get());
  heroPortrait->SetGrey(IsDead());
  buildRes->SetText(Str(data.heroTemp->buildRes));
  if (recommended) recommended->SetActive(data.isTuiJian);
}
bool UIHeroTowerOnItem::IsDead() const {
  auto* actor = dynamic_cast<HeroAI*>(LevelManagerBattle::instance->GetHeroActorInPreloadListByHeroKey(data_.heroBean->key));
  return actor && actor->isInited && actor->actorInfo.curHp <= 0;
}
void UIHeroTowerOnItem::Step() {
  buildRes->color = battleRun.heroRes < data_.heroTemp->buildRes ? Color{1, 0.4f, 0.35f} : Color{};
}
void UIHeroTowerOnItem::OnClick() {
  if (IsDead()) return Tell("ManAlreadyDead");
  Owner().GetInParents<UIBattleHeroList>()->SendHero(data_);
}

void UIHeroTowerOnItem::OnDragStart() {
  if (IsDead()) return Tell("ManAlreadyDead");
  dragModel_ = SceneObject::Create("Dragged", LevelInfo::instance ? &LevelInfo::instance->Owner() : nullptr);
  int model = data_.heroBean ? HeroDataCenter::GetHeroModel(HeroData{data_.heroTemp, data_.heroBean}) : data_.heroTemp->model;
  AssetBundleLoader::LoadAsset(InstanceMarkManager::GetAssetBundleNameByResourseId(model, false),
                               [to = dragModel_](Ptr<const Asset> asset) {
                                 if (asset && to) asset->Instantiate(to.Get());
                               });
  OnDrag({});
}
void UIHeroTowerOnItem::OnDrag(glm::vec2) {
  if (!dragModel_) return;
  auto* under = Input::Touched(Input::Pointer());
  bool isOverField =
      InputManager::RaycastGround(Screen::ToUi(Input::Pointer())) && (!under || !under->GetInParents<UIBattleHeroList>());
  dragModel_->SetActive(isOverField);
  dragModel_->SetWorldPosition(InputManager::clickedGroundPos);
}
void UIHeroTowerOnItem::OnDragEnd() {
  if (!dragModel_) return;
  bool isOverField = dragModel_->ActiveSelf();
  Destroy(dragModel_.Get());
  dragModel_ = nullptr;
  auto* tower = isOverField ? InputManager::RaycastTower(Screen::ToUi(Input::Pointer())) : nullptr;
  if (!tower) return;
  TowerCtrl::ClearSelectTower();
  tower->SelectTower(true);
  OnClick();
}

void UIBattleHeroList::OnEnabled() {
  RefreshHeroGrid();
  constexpr float seconds = 0.4f, below = 140;
  auto rest = heroListTable->position;
  UIAnimCenter::StartAnim(this, heroListTable, rest - glm::vec3(0, below, 0), rest, CurveMethod::Pos_EaseOut, seconds);
}
void UIBattleHeroList::RefreshHeroGrid() {
  auto* tower = TowerCtrl::selectedTower.Get();
  LevelTowerHero::SetRecommendHero(tower && !tower->myHero ? tower->recommendHeroType : 0);
  std::vector<TowerHeroData> free;
  for (auto& hero : LevelTowerHero::heroList)
    if (hero.isFree) free.push_back(hero);
  ProvideItems(heroItemList_, *heroListTable, heroTowerOnItem, static_cast<int>(free.size()));
  for (size_t i = 0; i < heroItemList_.size(); ++i) {
    heroItemList_[i]->Owner().SetActive(i < free.size());
    if (i < free.size()) heroItemList_[i]->SetData(free[i]);
  }
  if (auto* grid = heroListTable->Get<Grid>()) grid->dirty = true;
  SendHeroConstTipObj->Owner().SetActive(!free.empty());
}
void UIBattleHeroList::SendHero(const TowerHeroData& hero) {
  constexpr int mostLent = 4;
  auto& onPosts = LevelTowerHero::heroList;
  auto lent = std::ranges::count_if(onPosts, [](auto& each) { return !each.isFree && each.IsLent(); });
  auto* tower = TowerCtrl::selectedTower.Get();
  if (!tower) {  // the first that waits for somebody
    for (auto& each : LevelManagerBattle::towerCtrlList)
      if (!tower && !each->isLockOrHide && !each->myHero) tower = each;
  }
  if (LevelTowerHero::HeroCountOnTower() >= LevelTowerHero::HeroCountLimit()) return Tell("hero_battle_limit");
  if (hero.IsLent() && lent >= mostLent) return Tell("hero_shousha_limit");
  if (battleRun.heroRes < hero.heroTemp->buildRes) return Tell("hero_no_enough_resource");
  if (!tower || tower->myHero) return Tell("hero_already_in");
  if (!LevelTowerHero::HeroIn(*tower, hero)) return;
  TowerCtrl::ClearSelectTower();
  RefreshHeroGrid();
}

void UIHeroTitle::SetActor(HeroAI* hero) {
  Owner().SetActive(hero != nullptr);
  SetFollow(hero ? &hero->Owner() : nullptr, {0, hero ? hero->actorHeight + 30 : 0, 0});
  if (hero) labelName->SetText(hero->actorInfo.name);
}
HeroAI* UIHeroTitle::Hero() const { return transFollow ? transFollow->Get<HeroAI>() : nullptr; }
