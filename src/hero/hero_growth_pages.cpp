/*
 * Shows and runs the two ways to raise a hero: plain levels for pooled experience, and steps for
 * material and silver. SetData copies the hero's state into labels and private fields, and the
 * buttons decide by those fields, so SetData must run again whenever the hero or the player's
 * goods change. Both buttons go through MayGrow before they send a request. The pages don't change
 * the hero's level or step themselves.
 */
#include "hero/hero_growth_pages.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "player/role_data_center.h"
#include "show/display_model_manager.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"
#include "ui/progress.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(WaterSphere, Component);
COMPONENT(HeroInfoPanelStrengthenPage, Component, OnLevelUpBtnClicked);
COMPONENT(HeroInfoPanelAdvancePage, Component, OnAdvanceBtnClicked, OnMaterialItemClicked);

bool MayGrow(const HeroData& hero) {
  // The limit of the star is checked first, because a hero that has reached it wouldn't be helped
  // by levelling others.
  if (auto why = HeroDataCenter::GetWhyHighest(hero); !why.empty()) {
    Tip(why);
    return false;
  }
  if (HeroDataCenter::HeroIsUpgrade(hero.heroServerData->lv)) return true;
  // The result is false whichever button the player presses; the notice only offers the way to
  // AverageLevelPanel.
  MUtils::ShowNotice(
      Get("averageLevel_CheckTips"), [] { OpenPanel(UIPanelDefine::AverageLevelPanel); }, [] {}, Get("averageLevel_Check"),
      Get("FB_SD_Cancel"));
  return false;
}

void WaterSphere::SetWaterLevel(float level) {
  constexpr float leastSeen = 0.08f;
  // Levels above 0 and below 0.1 are all drawn at 0.08, so 0.02 shows as 0.08. An exact 0 stays
  // empty, and 1.3 is cut to 1.
  water->value = level > 0 && level < 0.1f ? leastSeen : std::clamp(level, 0.f, 1.f);
}

void HeroInfoPanelStrengthenPage::SetData(const Ptr<HeroData>& hero) {
  heroData = hero;
  auto& told = *hero->heroServerData;
  labelLevel->SetText(Str("Lv.", told.lv));
  auto row = heroExpTemplateVODataCenter::GetTemplateVO(told.lv);
  curExp = told.exp;
  // Without a row the total is 0, which also keeps the full effect below from playing.
  upgradeTotalExp = row ? row->material.count : 0;
  // This compares with the player's level. The limit set by the hero's own star is left to
  // MayGrow.
  isMaxLevel = told.lv >= RoleDataCenter::Info().lv;
  isStep = row && HeroDataCenter::IsStep(*row);
  labelAttackCur->SetText(told.attack);
  labelHpCur->SetText(told.hp);
  labelPhyDefCur->SetText(told.armor);
  labelMagDefCur->SetText(told.magicResistance);
  expSphere->SetWaterLevel(ShareOf(curExp, upgradeTotalExp));
  if (upgradeTotalExp > 0 && curExp >= upgradeTotalExp) expFullEffect->Play();
  expValue->SetText(Str(upgradeTotalExp, "/", RoleDataCenter::Resources().expPool));
}
void HeroInfoPanelStrengthenPage::OnLevelUpBtnClicked() {
  if (!heroData) return;
  // A hero at the player's level may still take a step, so only plain levels stop here.
  if (isMaxLevel && !isStep) return Tip("HeroSystem_MaxHeroLv");
  if (!MayGrow(*heroData)) return;
  if (isStep) {
    // UIHeroInfoPanel::OnStepsClick then swaps this page for the one with the steps.
    CallAbove(*this, "OnStepsClick", {});
    return;
  }
  // Only the missing part is taken into account: with 500 needed and 200 gained, a pool of 300
  // passes.
  if (RoleDataCenter::Resources().expPool < upgradeTotalExp - curExp) return Tip("HeroSystem_InsufficientExp");
  HeronewCGMessage::CG_LevelUp_HeroInfo(heroData->heroServerData->key, 0);
}
void HeroInfoPanelStrengthenPage::OnHeroLevelUp(const HeroAttributeBean& after) {
  // Skips the effects when the page is hidden or shows another hero than the one that rose.
  if (!Owner().Active() || !heroData || heroData->heroServerData->key != after.key) return;
  levelUpEffect->Play();
  if (DisplayModelManager::instance) DisplayModelManager::instance->heroLevelUpEffect->Play();
  AudioMgr::PlaySound(AudioMgr::AUDIOID_HERO_LEVELUP);
}

void HeroInfoPanelAdvancePage::SetData(const Ptr<HeroData>& hero) {
  heroData = hero;
  auto& told = *hero->heroServerData;
  bool isToppestLevel = told.stepLv >= StaticDataCenter::GetConstVO()->hero.growupAdvanceLimit;
  auto isNext = [&](const GrowupAdvanceTemplateVO& row) {
    // At stepLv 2 this looks for rank 3. A row with star 0 fits heroes of every star.
    return row.step.rank == told.stepLv + 1 && (row.step.star == 0 || row.step.star == hero->heroTmpl->star);
  };
  // Stays null at the limit or when no row fits, so each use below has to test it.
  advanceTmpl = isToppestLevel ? nullptr : GrowupAdvanceTemplateVODataCenter::First(isNext);
  lableHp->SetNum(told.hp);
  labelAttack->SetNum(told.attack);
  labelPhyDef->SetNum(told.armor);
  labelMagDef->SetNum(told.magicResistance);
  toppestLevelTip->SetActive(isToppestLevel);
  advanceBtn->SetActive(static_cast<bool>(advanceTmpl));
  bool isTooLow = advanceTmpl && told.lv < advanceTmpl->step.level;
  advanceCondition->SetText(isToppestLevel ? Get("Id_HeroSystem_UpgradeHightestRank")
                            : isTooLow     ? Get("Id_HeroSystem_Addvance_Insufficient", told.lv, advanceTmpl->step.level)
                                           : "");
  // The price stays blank while the level is too low, when advanceCondition tells what is missing.
  goldCountLabel->SetText(advanceTmpl && !isTooLow ? MUtils::FormatNumber(advanceTmpl->step.spendMoney) : "");
  RewardSlot material = advanceTmpl ? RewardSlot(advanceTmpl->step.material) : RewardSlot();
  materialItem->Owner().SetActive(material.count > 0);
  materialLabel->Owner().SetActive(material.count > 0);
  // Icon and label are hidden by now, so their old contents can stay.
  if (material.count <= 0) return;
  auto held = RoleDataCenter::GetMoneyNum(material.kind, material.id);
  materialItem->SetInfo(material.id, material.kind);
  // The text is red while the player holds less than needed and green from the exact amount on.
  materialLabel->SetText(Str(held < material.count ? "[ff1800]" : "[5eff19]", MUtils::FormatNumber(held), "/",
                             MUtils::FormatNumber(material.count), "[-]"));
}
void HeroInfoPanelAdvancePage::OnAdvanceBtnClicked() {
  if (!advanceTmpl) return;
  auto& told = *heroData->heroServerData;
  // The checks run from the hero to the price: level, star and other heroes, material, and silver
  // last. The first that fails ends the attempt before anything is sent.
  if (told.lv < advanceTmpl->step.level) return Tip("HeroSystem_InsufficientAdvanceLv");
  if (!MayGrow(*heroData)) return;
  if (!RoleDataCenter::Has(advanceTmpl->step.material)) return Tip("HeroSystem_InsufficientAdvanceMaterial");
  if (!CanPay({ItemKinds::Silver, 0, advanceTmpl->step.spendMoney})) return;
  // Set before the request, since a refusal has to clear it again.
  HeroDataCenter::heroes->advancedHeroHeorKey = told.key;
  HeronewCGMessage::CG_UpStep_HeroInfo(told.key).IfRefused([] { HeroDataCenter::heroes->advancedHeroHeorKey = 0; });
}
void HeroInfoPanelAdvancePage::OnMaterialItemClicked() {
  if (advanceTmpl) ShowWhereToGet(advanceTmpl->step.material.kind, advanceTmpl->step.material.id);
}
