#pragma once
#include "hero/hero_data_center.h"
#include "staticdata/battle/growth.h"
#include "ui/bars.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"
#include "ui/text_effects.h"

// Whether the hero may get another level. If not, the player is told what prevents it: the hero's star, or the levels of the
// other heroes.
bool MayGrow(const HeroData& hero);

// A sphere that is filled up to a level. A very low level is drawn higher, so that it can be seen.
class WaterSphere : public Component {
 public:
  CHILD(ProgressBar, water);
  void SetWaterLevel(float level);
};

// Raises a hero by levels for experience out of the player's pool.
class HeroInfoPanelStrengthenPage : public Component {
 public:
  CHILD(Label, labelLevel);
  CHILD(WaterSphere, expSphere);
  CHILD(Label, expValue);  // the experience that the level needs, and how much the pool holds
  CHILD(Label, labelAttackCur);
  CHILD(Label, labelHpCur);
  CHILD(Label, labelPhyDefCur);
  CHILD(Label, labelMagDefCur);
  CHILD(UIParticleEffect, expFullEffect);  // the level's experience is complete
  CHILD(UIParticleEffect, levelUpEffect);

  void SetData(const Ptr<HeroData>& hero);
  void OnLevelUpBtnClicked();
  void OnHeroLevelUp(const HeroAttributeBean& after);

 private:
  Ptr<HeroData> heroData;
  int64_t curExp = 0, upgradeTotalExp = 0;
  bool isMaxLevel = false, isStep = false;  // a step comes before the next level
};

// The page for a hero's next step: the level that it needs, and its price in material and silver.
class HeroInfoPanelAdvancePage : public Component {
 public:
  CHILD(NumberEffect, lableHp);
  CHILD(NumberEffect, labelAttack);
  CHILD(NumberEffect, labelPhyDef);
  CHILD(NumberEffect, labelMagDef);
  CHILD(UIIconCtrl, materialItem);
  CHILD(Label, materialLabel);
  CHILD(Label, goldCountLabel);
  CHILD(SceneObject, advanceBtn);
  CHILD(SceneObject, toppestLevelTip);
  CHILD(Label, advanceCondition);

  void SetData(const Ptr<HeroData>& hero);
  void OnAdvanceBtnClicked();
  void OnMaterialItemClicked();

 private:
  Ptr<HeroData> heroData;
  Row<GrowupAdvanceTemplateVO> advanceTmpl;  // none at the last step
};
