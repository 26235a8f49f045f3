/*
 * Fills the sheet of one hero. One Show takes a hero's record, the other has the values worked out
 * from the tables for a level; both set `row`, stop if it is empty, and otherwise fill card and
 * attributes and end in ShowRest. Panels may read `row` afterwards to learn whether a hero was
 * found.
 */
#include "hero/hero_sheet.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "ui/anim_center.h"
#include "ui/item_tips.h"

COMPONENT(HeroSheetCtrl, Component, WillOpenSkillClicked, OnClickTDAttackTips, OnClickVSAttactTips, OnClickTDSkillAttackTips,
          OnClickVSSkillAttactTips);

void HeroSheetCtrl::WillOpenSkillClicked() {
  MUtils::OpenOver(&Owner(), UIPanelDefine::HeroSkillBook, Args::Of(UIHeroSkillBookPanel::ToCome));
}
static void Explain(const std::string& key, Button* button) {
  UIItemDetailTipsPanel::Show(NorvikLocalization::Get(key + "_title"), NorvikLocalization::Get(key + "_des"), &button->Owner());
}
void HeroSheetCtrl::OnClickTDAttackTips(Button* button) { Explain("HeroInfoPanel_TDInfo", button); }
void HeroSheetCtrl::OnClickVSAttactTips(Button* button) { Explain("HeroInfoPanel_VSInfo", button); }
void HeroSheetCtrl::OnClickTDSkillAttackTips(Button* button) { Explain("HeroInfoPanel_TDSkillInfo", button); }
void HeroSheetCtrl::OnClickVSSkillAttactTips(Button* button) { Explain("HeroInfoPanel_VSSkillInfo", button); }

void HeroSheetCtrl::Show(const HeroAttributeBean& hero, bool isModuleAddtion) {
  row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  if (!row) return;
  bigPortraitCtrl->SetPortrait(row, &hero);
  heroAttributes->SetData(hero, isModuleAddtion);
  ShowRest(hero.lv, hero.fightPower, hero.key);
}
void HeroSheetCtrl::Show(int heroId, int level, int stepLv) {
  auto shown = HeroDataCenter::MakeHeroStaticShowData(heroId, level);
  row = shown ? shown->HeroTempl : nullptr;
  if (!row) return;
  // The card gets power 0, because the power worked out here goes to powerValue in ShowRest.
  bigPortraitCtrl->SetPortrait(row, {}, 0, stepLv, level);
  heroAttributes->SetData(shown->attributes);
  ShowRest(level, shown->FightPower, 0);
}
void HeroSheetCtrl::ShowAttackType(const HeroTemplateVO& row, Sprite* sprite) {
  // The tens digit decides by being odd or even: type 12 gives 1 and "icon_hero_wuli", type 23
  // gives 2 and the other icon.
  if (sprite) sprite->spriteName = row.heroType / 10 % 2 == 1 ? "icon_hero_wuli" : "icon_heri_mofa";
}
void HeroSheetCtrl::ShowRest(int level, int64_t power, int64_t key) {
  // Key 0 stands for a hero without an identity, such as one of the tables, and so never counts as
  // the same hero.
  bool isSame = key != 0 && shownKey_ == key;
  // Must run before SetNum, as it compares the new power with the number still held.
  if (isSame && power > powerValue->numValue())
    UIAnimCenter::StartAnim(this, &powerValue->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Jump, 0.4f);
  powerValue->SetNum(power);
  if (!isSame) powerValue->SetNumEnd();
  shownKey_ = key;
  occuptionLabel->SetText(MUtils::GetHeroTypeName(row->Job()));
  ShowAttackType(*row, spriteAttackType);
  // Slots count from 1, the array from 0.
  for (int slot = 1; slot <= 6; ++slot) skills[slot - 1]->SetData(HeroSkillInfo::Of(row->heroID, level, slot));
}
