#include "hero/hero_upgrade_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_messages.h"
#include "ui/purse.h"

COMPONENT(HeroInfoPanelUpgradePage, Component, OnClickMateraialItem, OnUpgradeBtnClicked);

void HeroInfoPanelUpgradePage::SetData(const Ptr<HeroData>& hero) {
  auto& row = *hero->heroTmpl;
  auto recipe = HeroDataCenter::GetUpStarRecipe(row);
  bool isSame = heroData == hero && recipe == heroUpStarSpendTemp;
  heroData = hero, heroUpStarSpendTemp = recipe;
  if (!recipe) return;
  auto next = HeroTemplateVODataCenter::GetTemplateVO(recipe->heroID, true);
  if (!next) return;
  oldStar->SetStar(row.star), newStar->SetStar(next->star);
  attributeChange1->SetText(std::to_string(HeroDataCenter::GetHeroMaxLevel(row.heroID)));
  attributeChange2->SetText(std::to_string(HeroDataCenter::GetHeroMaxLevel(next->heroID)));
  constexpr const char* colors[] = {"[969696]", "[5eff19]", "[8ebeff]"};  // by status
  std::string texts;
  for (auto& star : HeroDataCenter::GetAllSkillText(row.heroID, row.star / 10000))
    texts += colors[star.status] + star.text + "[-]\n";
  starTexts->SetText(texts);
  auto skill = HeroDataCenter::GetChangedSkill(row.heroID, next->heroID);
  skillsParent->SetActive(skill > 0), starTexts->Owner().SetActive(skill == 0);
  int level = hero->heroServerData->lv;
  if (skill > 0)
    oldSkill->SetData(HeroSkillInfo::Of(row.heroID, level, skill)),
        newSkill->SetData(HeroSkillInfo::Of(next->heroID, level, skill));
  // What was chosen stays while the hero is the same and all of them are still there.
  for (size_t i = 0; i < materialItemArray.size(); ++i) {
    auto& item = *materialItemArray[i];
    if (!isSame || item.MissesOne()) item.SetInfo(recipe->heroes[i + 1]);
  }
  ShowCosts();
}
void HeroInfoPanelUpgradePage::ShowCosts() {
  for (size_t i = 0; i < spendItemImg.size(); ++i) {
    auto& price = heroUpStarSpendTemp->materials[i];
    spendItemImg[i]->Owner().SetActive(price.count > 0), spendText[i]->Owner().SetActive(price.count > 0);
    if (price.count <= 0) continue;
    spendItemImg[i]->SetInfo(price.id, price.kind);
    spendText[i]->SetText(MUtils::ItemEnoughtLabColor(RoleDataCenter::Has(price)) + MUtils::FormatNumber(price.count));
  }
}

void HeroInfoPanelUpgradePage::OnUpgradeBtnClicked() {
  if (!heroUpStarSpendTemp) return;
  if (std::any_of(materialItemArray.begin(), materialItemArray.end(), [](auto& item) { return !item->IsFull(); }))
    return UIPopTipsManager::PopText(NorvikLocalization::Get("HeroSystem_Material_not_enought"));
  for (auto& price : heroUpStarSpendTemp->materials)
    if (price.count > 0 && !CanPay(price)) return;
  HeroUpStarBean rise{.id = heroUpStarSpendTemp->ID,
                      .material1Keys = {heroData->heroServerData->key},
                      .material2Keys = materialItemArray[0]->selectedList,
                      .material3Keys = materialItemArray[1]->selectedList,
                      .material4Keys = materialItemArray[2]->selectedList};
  HeronewCGMessage::CG_Hero_Up_Star(1, {rise}, true);
}
