#pragma once
#include "hero/hero_attributes.h"
#include "hero/hero_portrait.h"
#include "hero/hero_skill_views.h"
#include "ui/text_effects.h"

// Everything about a hero: its card, power, attributes and skills.
class HeroSheetCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, bigPortraitCtrl);
  CHILD(NumberEffect, powerValue);  // counts up or down if the same hero's power has changed
  CHILD(Label, occuptionLabel);
  OPTIONAL_CHILD(Sprite, spriteAttackType);  // whether it attacks by force or by magic
  CHILD(HeroAttributeCtrl, heroAttributes);
  CHILDREN(UIHeroSkillShowItem, skills, 6);  // three for each kind of battle
  static void ShowAttackType(const HeroTemplateVO& row, Sprite* sprite);

  Row<HeroTemplateVO> row;  // of the hero that is shown

  void Show(const HeroAttributeBean& hero, bool isModuleAddtion = true);  // a hero of any player; see HeroAttributeCtrl
  void Show(int heroId, int level, int stepLv = 0);                       // a hero of the tables

  void WillOpenSkillClicked();  // called by a slot without a skill
  // Explain the kinds of attributes and skills.
  void OnClickTDAttackTips(Button* button);
  void OnClickVSAttactTips(Button* button);
  void OnClickTDSkillAttackTips(Button* button);
  void OnClickVSSkillAttactTips(Button* button);

 private:
  void ShowRest(int level, int64_t power, int64_t key);
  std::optional<int64_t> shownKey_;
};
