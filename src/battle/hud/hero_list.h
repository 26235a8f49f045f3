#pragma once
#include "battle/hud/followers.h"
#include "battle/level/level_tower_hero.h"
#include "hero/hero_portrait.h"

class HeroAI;
class UIBattleHeroList;

// A hero who can be placed. A tap sends it to the selected post; it can also be dragged onto one, and its figure goes with the
// finger.
class UIHeroTowerOnItem : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(Label, buildRes);
  OPTIONAL_CHILD(SceneObject, recommended);
  void SetData(const TowerHeroData& data);
  const TowerHeroData& Data() const { return data_; }
  void OnClick();
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnDisabled() override { OnDragEnd(); }
  void Step() override;

 private:
  bool IsDead() const;
  TowerHeroData data_;
  Handle<SceneObject> dragModel_;
};

// The heroes of a fight along the lower edge.
class UIBattleHeroList : public Component {
 public:
  TEMPLATE(UIHeroTowerOnItem, heroTowerOnItem);
  CHILD(SceneObject, heroListTable);
  CHILD(Label, SendHeroConstTipObj);  // what to do next
  void RefreshHeroGrid();
  void SendHero(const TowerHeroData& hero);  // to the selected post
  void OnEnabled() override;

 private:
  std::vector<Handle<UIHeroTowerOnItem>> heroItemList_;
};

// The name over a hero on a post.
class UIHeroTitle : public UIFollowMainCam {
 public:
  CHILD(Label, labelName);
  void SetActor(HeroAI* hero);
  HeroAI* Hero() const;
};
