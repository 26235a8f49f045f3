#pragma once
#include "battle/scene/marks.h"

class EffectData;
class HeroAI;
class Mesh;

enum class EmRecommendHeroType { None, DPS, Tank, SUP };

// A post on which a hero can be placed. It is marked in the level's scene; a negative number means that the post is hidden.
class TowerCtrl : public InstanceMark {
 public:
  static inline Handle<TowerCtrl> selectedTower;
  SETTING(std::vector<float>, point, {});                                      // x, z: the default place that a melee hero guards
  SETTING(EmRecommendHeroType, recommendHeroType, EmRecommendHeroType::None);  // the kind of hero that suits this post best

  int towerID = 0;
  Handle<HeroAI> myHero;
  bool isLockOrHide = false;
  bool isSettingGuardPos = false;  // the next touch on the ground sets the place that the hero guards

  int OpensAt() const;  // the player's level that unlocks the post; 0: it isn't locked
  void InitTower();
  void UpdateTowerShow();
  void ShowTowerMark();      // shows the post as open
  void ShowLockTowerMark();  // shows the post as locked, or hides it
  void SetHero(HeroAI* hero);
  void SelectTower(bool sel);
  static void ClearSelectTower();
  void OnMouseClickEvent() { SelectTower(true); }

  bool TrySetGuardPos();
  bool OnSetGuardPos(glm::vec3 position);
  glm::vec3 GuardPoint() const;  // the default place from the level's scene
  glm::vec3 LoadGuardPos();      // the player's last choice in this level
  void PlayHeroFlag();           // marks the place that the hero guards
  void HideHeroFlagDelay();
  void CloseHeroFlag();

 private:
  void ShowNoHeroSelect(bool shown);
  void SaveGuardPos(glm::vec3 position) const;
  std::string GuardKey(const char* axis) const;
  std::optional<glm::vec3> guardPos_;
  Handle<EffectData> heroFlagEffect_, noHeroSelectEffect_;
  Handle<Mesh> base_;
};
