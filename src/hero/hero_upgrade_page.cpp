/*
 * Shows what a hero's next star costs and brings, and asks the server for it. SetData finds the
 * recipe and fills the page, the material items collect the heroes to use up, and
 * OnUpgradeBtnClicked checks both heroes and prices before it sends them. The reply is held in
 * composeRebackMsg until the new star has been presented. The cells of starGrid describe the
 * single stars and set their own height to fit their text.
 */
#include "hero/hero_upgrade_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_messages.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(HeroUpgradeInstructionCtrl, UISuperGridItemCtrl);
COMPONENT(HeroInfoPanelUpgradePage, Component, OnClickMateraialItem, OnUpgradeBtnClicked, OnComposeRebackMsg);

int HeroUpgradeInstructionCtrl::GetSkillId(const HeroTemplateVO& hero, int skillOpenSign) {
  auto skills = HeroSkillTemplateVODataCenter::GetTemplateVO(hero.heroID, true);
  if (!skills) return 0;
  constexpr int ofDuels = 10;
  // The last digit is the slot counted from 1: 2 picks skill[1], 12 picks skillPVP[1]. A last
  // digit of 0 gives -1, which as a size_t is beyond any list, so pick returns 0.
  auto at = static_cast<size_t>(skillOpenSign % ofDuels - 1);
  auto pick = [at](auto& list) { return at < list.size() ? list[at] : 0; };
  return skillOpenSign > ofDuels ? pick(skills->skillPVP) : pick(skills->skill);
}
void HeroUpgradeInstructionCtrl::Show() {
  using enum HeroDataCenter::HeroUpgradeInstruction::Status;
  auto& star = *data.growupTmpl;
  // Indexed by the status itself, so the order must follow the enum's values.
  constexpr const char* colors[] = {"[969696]", "[5eff19]", "[8ebeff]"};  // by status
  bool isNext = data.status == Next;
  std::string title, text;
  // Below 1 the star brings attributes and no skill.
  if (star.unlockSkill < 1) {
    title = Get(isNext ? "Id_HeroSystem_SelectUpgradeAttrGrow" : "Id_HeroSystem_UpgradeAttrGrow");
    text = Get(star.prompt);
  } else {
    auto skill = SkillTemplateVODataCenter::GetTemplateVO(GetSkillId(*data.heroTmpl, star.unlockSkill));
    auto name = skill ? Get(skill->nameId) : "";
    title = isNext ? Get("Id_HeroSystem_UnlockingSkill", name) : "[" + name + "]";
    text = skill ? Get(skill->descId) : "";
  }
  title2->SetText(star.unlockSkill < 1 ? "" : Get(star.unlockSkill < 10 ? "HeroSkillPve" : "HeroSkillPvp"));
  title1->SetText(colors[data.status] + title + "[-]");
  // A star that is still to come is headed by the line that says what it takes. The text must be
  // set before its size is measured below.
  desc->SetText(data.status == Reached ? text : Get(star.risingStar) + "\n" + text);
  constexpr int head = 40, margin = 10;
  auto height = static_cast<int>(desc->PrintedSize().y) + 2 * margin;
  descBg->height = height;
  // The background is placed by its middle. A text 60 high gives a height of 80, a middle 80 below
  // the cell's top and a cell of 130.
  descBg->Owner().position.y = Owner().Get<Widget>()->LocalRect().top - static_cast<float>(head + height / 2);
  cellHeight = static_cast<float>(head + height + margin);
}

void HeroInfoPanelUpgradePage::SetData(const Ptr<HeroData>& hero) {
  auto& row = *hero->heroTmpl;
  auto recipe = HeroDataCenter::GetUpStarRecipe(row);
  // Has to be compared before both fields are overwritten. A hero who has just risen has another
  // recipe, so his old choices go.
  bool isSame = heroData == hero && recipe == heroUpStarSpendTemp;
  heroData = hero;
  heroUpStarSpendTemp = recipe;
  // No recipe means no further star. CouldRise and the button test for the same null.
  if (!recipe) return;
  auto next = HeroTemplateVODataCenter::GetTemplateVO(recipe->heroID, true);
  if (!next) return;
  oldStar->SetStar(row.star);
  newStar->SetStar(next->star);
  attributeChange1->SetText(Get("HeroUpStar_attributeChange1"));
  attributeChange2->SetText(Str(Get("HeroUpStar_attributeChange2"), " ", HeroDataCenter::GetHeroMaxLevel(next->heroID)));
  starGrid->SetInfoList(HeroDataCenter::GetAllSkillText(row.heroID, row.star / 10000), starRow, true, true);
  auto skill = HeroDataCenter::GetChangedSkill(row.heroID, next->heroID);
  skillsParent->SetActive(skill > 0);
  int level = hero->heroServerData->lv;
  if (skill > 0) {
    // Both are taken at the hero's present level, so that only the change of form makes a
    // difference.
    oldSkill->SetData(HeroSkillInfo::Of(row.heroID, level, skill));
    newSkill->SetData(HeroSkillInfo::Of(next->heroID, level, skill));
  }
  // The chosen heroes stay as long as the same hero is shown and all of them still fit.
  for (size_t i = 0; i < materialItemArray.size(); ++i) {
    auto& item = *materialItemArray[i];
    // The recipe's entry 0 has no item here; the three items take entries 1 to 3. The hero himself
    // is sent as the first material.
    if (!isSame || item.MissesOne()) item.SetInfo(recipe->heroes[i + 1]);
  }
  ShowCosts();
}
// The first one is always an item, whatever kind the table says.
static std::array<RewardSlot, 2> PricesOf(const formulaTemplateVO& recipe) {
  // Copies, so that the change of kind below doesn't reach the table's row.
  std::array<RewardSlot, 2> prices{recipe.materials[0], recipe.materials[1]};
  if (prices[0].id > 0) prices[0].kind = ItemKinds::NormalItem;
  return prices;
}
void HeroInfoPanelUpgradePage::ShowCosts() {
  for (size_t i = 0; i < spendItemImg.size(); ++i) {
    // Needs a recipe; SetData calls this only after its test for null.
    auto price = PricesOf(*heroUpStarSpendTemp)[i];
    spendItemImg[i]->Owner().SetActive(price.count > 0);
    spendText[i]->Owner().SetActive(price.count > 0);
    if (price.count <= 0) continue;
    spendItemImg[i]->SetInfo(price.id, price.kind);
    spendText[i]->SetText(MUtils::ItemEnoughtLabColor(RoleDataCenter::Has(price)) + MUtils::FormatNumber(price.count));
  }
}

bool HeroInfoPanelUpgradePage::CouldRise() const {
  // Asks whether suitable heroes exist at all, not whether they have been chosen, so it can be
  // true while the button still refuses.
  if (!heroUpStarSpendTemp || !HeroDataCenter::HasHelpers(*heroData, *heroUpStarSpendTemp)) return false;
  return std::ranges::all_of(PricesOf(*heroUpStarSpendTemp),
                             [](auto& price) { return price.count <= 0 || RoleDataCenter::Has(price); });
}
void HeroInfoPanelUpgradePage::OnUpgradeBtnClicked() {
  if (!heroUpStarSpendTemp) return;
  // Every item must be full, because the lists are sent as they stand.
  if (std::any_of(materialItemArray.begin(), materialItemArray.end(), [](auto& item) { return !item->IsFull(); }))
    return Tip("HeroSystem_Material_not_enought");
  // Stops at the first price that can't be paid.
  for (auto& price : PricesOf(*heroUpStarSpendTemp))
    if (price.count > 0 && !CanPay(price)) return;
  HeroUpStarBean rise{.id = heroUpStarSpendTemp->ID,
                      .material1Keys = {heroData->heroServerData->key},
                      .material2Keys = materialItemArray[0]->selectedList,
                      .material3Keys = materialItemArray[1]->selectedList,
                      .material4Keys = materialItemArray[2]->selectedList};
  composeRebackMsg.Begin(HeronewCGMessage::CG_Hero_Up_Star(1, {rise}, true));
}
