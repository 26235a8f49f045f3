#pragma once
#include "battle/scene/marks.h"

class EffectData;
class HeroAI;
class Mesh;

enum class EmRecommendHeroType { None, DPS, Tank, SUP };

// A post on which a hero can be placed. The makers of the level mark it; its number is negative when it is hidden.
class TowerCtrl : public InstanceMark {
 public:
  static inline Handle<TowerCtrl> selectedTower;
  SETTING(std::vector<float>, point, {});  // x, z: where a hero who fights hand to hand stands guard
  SETTING(EmRecommendHeroType, recommendHeroType, EmRecommendHeroType::None);  // the kind of hero that does best on this post

  int towerID = 0;
  Handle<HeroAI> myHero;
  bool isLockOrHide = false;
  bool isSettingGuardPos = false;  // the next place that is touched becomes its hero's guard

  int OpensAt() const;  // the player's level that it waits for; 0: none
  void InitTower();
  void UpdateTowerShow();
  void ShowTowerMark();      // open
  void ShowLockTowerMark();  // closed, or not even seen
  void SetHero(HeroAI* hero);
  void SelectTower(bool sel);
  static void ClearSelectTower();
  void OnMouseClickEvent() { SelectTower(true); }

  bool TrySetGuardPos();
  bool OnSetGuardPos(glm::vec3 position);
  glm::vec3 GuardPoint() const;  // as the makers of the level have it
  glm::vec3 LoadGuardPos();      // as the player had it the last time
  void PlayHeroFlag();           // where its hero stands guard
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
