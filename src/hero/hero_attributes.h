#pragma once
#include "engine/routine.h"
#include "engine/ui/widgets.h"
#include "hero/hero_data_center.h"

namespace HeroDataCenter {
// A hero's attack in tower battles, by the tables and with what the hero wears. isModuleAddtion: with what the server adds to the
// player's own heroes.
int GetHeroTDAttack(const HeroAttributeBean& hero, bool isModuleAddtion);
// Called before a request that changes what the hero wears. The hero's next update then shows what that has changed.
void EquipmentWillChange(const HeroAttributeBean& hero);
inline void EquipmentStays() { heroes->equipmentChangedHeroKey = 0; }  // called when the server has refused a change of equipment
}  // namespace HeroDataCenter

// The attributes of a hero in words and numbers.
class HeroAttributeCtrl : public Component {
 public:
  CHILD(Label, labelHealthy);
  CHILD(Label, labelAttack);
  CHILD(Label, labelPhyDef);
  CHILD(Label, labelMagDef);
  CHILD(Label, labelTdattack);
  CHILD(Label, dodgeLab);
  CHILD(Label, hitLab);
  CHILD(Label, critLab);
  CHILD(Label, critDamageLab);
  CHILD(Label, tenacityLab);
  CHILD(Label, blockLab);
  CHILD(Label, norvikLab);
  CHILD(Label, shenShengAtkLab);
  CHILD(Label, shenShengDefLab);

  void SetData(const HeroAttributeBean& hero, bool isModuleAddtion = true);  // isModuleAddtion: see GetHeroTDAttack
  void SetData(const HeroAttrs& attributes);                                 // of a hero that isn't owned

 private:
  void SetData(const HeroAttrs& attributes, int holyAttack, int holyDefense);
};

// Shows by how much attributes have changed: lines that stay while the player goes on, then rise and fade.
class HeroAttributeChangingAnimation : public Component {
 public:
  CHILDREN(Label, lines, 4);
  // towerBefore: the old attack in tower battles, if the change came from equipment.
  void Play(const HeroAttributeBean& before, const HeroAttributeBean& after, bool leaves, std::optional<int> towerBefore = {});
  void Leave();  // lets the lines fade
  void Stop();   // hides them at once, for another hero
  void OnCreate() override;

 private:
  void Hide();
  Routine Rise();
  float start_ = 0;
  Routine leaving_;
};
