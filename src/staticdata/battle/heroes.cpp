/*
 * Sets up the hero tables with their links, and answers questions that need more than one row.
 * Some functions go from a hero to the limits of its star, one follows the links between a hero's
 * forms, and others walk a whole table for the bag size or the handbook. Hero ids without a row
 * yield 0 or an empty list.
 */
#include "staticdata/battle/heroes.h"

TABLE(HeroTemplateVO);
TABLE(HeroSkillTemplateVO);
TABLE(HeroFragmentTemplateVO);
TABLE(heroLimitTemplateVO);
TABLE(heroExpTemplateVO);
TABLE(HeroBagNumTemplateVO);
TABLE(heroCollectTemplateVO);
TABLE(skinTemplateVO);
TABLE(HeroQualityTemplateVO);
TABLE(HeroCardTemplateVO);
TABLE(HeroLocationTemplateVO);
TABLE(HeroSyntheticTemplateVO);

REFERENCE(HeroTemplateVO, model, InstanceMarkTemplateVO);
REFERENCE(HeroTemplateVO, star, heroLimitTemplateVO);
REFERENCE(HeroTemplateVO, storyID, StoryTemplateVO);
REFERENCE(HeroTemplateVO, baseheroID, HeroTemplateVO);
REFERENCE(HeroTemplateVO, reincarnationhero, HeroTemplateVO);
REFERENCE(HeroTemplateVO, fragmentID, HeroFragmentTemplateVO);
REFERENCE(HeroTemplateVO, heroID, HeroSkillTemplateVO);
REFERENCE(HeroSkillTemplateVO, attackEffects, EffectTemplateVO);
REFERENCE(HeroSkillTemplateVO, skill, SkillTemplateVO);
REFERENCE(HeroSkillTemplateVO, skillPVP, SkillTemplateVO);
REFERENCE(heroCollectTemplateVO, heroID, HeroTemplateVO);
REFERENCE(skinTemplateVO, heroID, HeroTemplateVO);
REFERENCE(skinTemplateVO, valueID, valueTemplateVO);
REFERENCE(HeroTemplateVO, piture, ImageResData);
REFERENCE(HeroFragmentTemplateVO, piture, ImageResData);
REFERENCE(skinTemplateVO, piture, ImageResData);

int64_t HeroTemplateVO::TemplatePower() const {
  // Attack 100, armor 10, magic resistance 10 and 300 hp give the root of 100 * (20 * 5 + 300) =
  // 40000, so 200; a fraction is cut off. Calculating in double keeps the large product from
  // overflowing an int.
  return static_cast<int64_t>(std::sqrt(static_cast<double>(attack) * ((static_cast<double>(armor) + magicResistance) * 5 + hp)));
}

int HeroBagNumTemplateVO::Reached(int boughtRoom) {
  int reached = 1;
  for (auto* row : HeroBagNumTemplateVODataCenter::Rows()) {
    // Each row uses up its addBagNum until nothing is left. With rows 1 and 2 adding 5 each, 5
    // bought places give row 1 and 6 give row 2. More room than all rows hold gives the last row,
    // and an empty table gives 1.
    reached = row->ID;
    boughtRoom -= row->addBagNum;
    if (boughtRoom < 1) break;
  }
  return reached;
}

std::vector<int> HeroDataCenter::GetReincarnationList(int heroID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID, true);
  if (!hero) return {};
  if (hero->baseheroID < 1) return {heroID};
  std::vector<int> forms;
  // The chain starts at the base form, whichever form was asked for: with 101 leading to 102 and
  // 103, asking for 102 lists all three. Searching forms for the id ends the loop if the links run
  // in a circle.
  for (int id = hero->baseheroID; id > 0 && std::find(forms.begin(), forms.end(), id) == forms.end();) {
    forms.push_back(id);
    auto form = HeroTemplateVODataCenter::GetTemplateVO(id, true);
    id = form ? form->reincarnationhero : 0;
  }
  return forms;
}

int HeroDataCenter::GetHeroMaxLevel(int heroID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID, true);
  auto limit = hero ? heroLimitTemplateVODataCenter::GetTemplateVO(hero->star, true) : nullptr;
  return limit ? limit->levelLimit : 0;
}

int HeroDataCenter::GetHeroMaxStep(int heroID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID, true);
  if (!hero || !heroLimitTemplateVODataCenter::CheckHasID(hero->star * 1000)) return 0;
  int steps = 0;
  // For star 5 the row 5000 must exist, then 5100, 5200 and so on are read up to the first gap.
  // The last row found gives the result, so a gap in the ids hides the steps behind it.
  for (int id = hero->star * 1000 + 100; auto limit = heroLimitTemplateVODataCenter::GetTemplateVO(id); id += 100)
    steps = limit->grades;
  return steps;
}

Row<heroLimitTemplateVO> HeroDataCenter::GetHeroLvUpLimitTemp(int level, int star) {
  // Finds a limit row that allows the level without going beyond the star. If rows 1, 2, 3 allow
  // levels 30, 40, 50, level 35 with star 3 gives row 2, and with star 1 an empty row.
  return heroLimitTemplateVODataCenter::First([&](auto& row) { return row.levelLimit >= level && row.id <= star; });
}

std::vector<Row<heroCollectTemplateVO>> HeroDataCenter::GetAllHandBookHeroTempListByCamp(int camp) {
  std::vector<Row<heroCollectTemplateVO>> all;
  std::set<int> seen;
  for (auto* row : heroCollectTemplateVODataCenter::Rows()) {
    // Camp 0 takes in all camps. The first row of a camp brings in all its entries at once, so its
    // later rows are skipped and the camps follow each other in the order of their first rows.
    if ((camp != 0 && row->campType != camp) || !seen.insert(row->campType).second) continue;
    auto& entries = RowsBy<&heroCollectTemplateVO::campType>::All(row->campType);
    // The iterator returned by insert marks where this camp's block begins, even if the vector had
    // to move its storage. Sorting from there leaves the earlier camps alone.
    auto from = all.insert(all.end(), entries.begin(), entries.end());
    std::stable_sort(from, all.end(), [](auto& a, auto& b) { return a->order > b->order; });
  }
  return all;
}
