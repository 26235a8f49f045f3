/*
 * Sets up the tables for hero growth, recipes and line-up bonuses, and computes from them. The
 * recipe functions look rows up by formula type plus camp or hero. For attributes, GetHeroAttrs
 * fetches the hero, level and star rows once, sends the base values through Grown and rounds the
 * results.
 */
#include "staticdata/battle/growth.h"

#include "core/text.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"

TABLE(GrowupLvTemplateVO);
TABLE(GrowupNewStarTemplateVO);
TABLE(GrowupAdvanceTemplateVO);
TABLE(GrowupStarTemplateVO);
TABLE(GrowupAwakenVO);
TABLE(formulaTemplateVO);
TABLE(LevelConfineTemplateVO);
TABLE(LevelPropertyTemplateVO);
TABLE(AuroraTemplateVO);
TABLE(AuroraFixedCampTemplateVO);
TABLE(AttributeBonusTemplateVO);
TABLE(strengthResumeTemplateVO);

REFERENCE(formulaTemplateVO, heroID, HeroTemplateVO);
REFERENCE(GrowupAwakenVO, heroID, HeroTemplateVO);

int AuroraTemplateVO::DarkLevel(int heroesOfCamp5) const {
  // The search runs from the back, so darkNum must ascend for the highest number reached to be
  // found. With 1, 3, 5 and four heroes the result is 3, the number itself and not its position.
  auto reached = std::find_if(darkNum.rbegin(), darkNum.rend(), [&](int heroes) { return heroes <= heroesOfCamp5; });
  return reached == darkNum.rend() ? 0 : *reached;
}

std::vector<Row<formulaTemplateVO>> HeroDataCenter::GetAllCompoundDataByCamp(int camp) {
  auto recipes = RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::indexType>::All(FormulaType::Compound, camp);
  // Only this copy of the looked-up rows is sorted. The stable sort keeps recipes with equal index
  // in their looked-up order.
  std::stable_sort(recipes.begin(), recipes.end(), [](auto& a, auto& b) { return a->index > b->index; });
  return recipes;
}

Row<formulaTemplateVO> HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(int heroId, int camp) {
  Row<formulaTemplateVO> best;
  // The strict comparison keeps the earlier of two recipes with equal index, so the result is the
  // hero's first recipe in the list from GetAllCompoundDataByCamp. Without a match the row stays
  // empty.
  for (auto& recipe : RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::indexType>::All(FormulaType::Compound, camp))
    if (recipe->heroes[0].heroID == heroId && (!best || recipe->index > best->index)) best = recipe;
  return best;
}

Row<formulaTemplateVO> HeroDataCenter::GetUpstarFormulaTempData(int heroId) {
  // This goes by the recipe's own heroID, whereas the compound lookup above compares the first
  // material.
  return RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::heroID>::First(FormulaType::UpStar, heroId);
}

double HeroDataCenter::Grown(int base, int HeroGrowth::*up, Row<GrowupLvTemplateVO> level, Row<GrowupNewStarTemplateVO> star) {
  double whole = StaticDataCenter::GetConstVO()->chance;
  // The level and star shares are added together, not multiplied. With chance at 10000, a base of
  // 200 and shares of 5000 and 2000 give 17000 * 200 / 10000 = 340. Since whole is a double, the
  // division keeps its fraction.
  return (whole + (level ? level->growth.*up : 0) + (star ? star->step.growth.*up : 0)) * base / whole;
}

HeroAttrs HeroDataCenter::GetHeroAttrs(int heroId, int heroStar, int heroLv) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  if (!hero) return {};
  auto level = GrowupLvTemplateVODataCenter::GetTemplateVO(heroLv, true);
  // heroStar has to be the star value that keys this table, such as 50000 for five stars, not the
  // count of stars.
  auto star = GrowupNewStarTemplateVODataCenter::GetTemplateVO(heroStar);
  auto grown = [&](int base, int HeroGrowth::*up) { return MUtils::MathRound(Grown(base, up, level, star)); };
  // critDamage doesn't grow with level or star; it is the hero's own value on top of chance.
  // realDamage and realAvoid aren't set and keep their 0.
  return {.hp = grown(hero->hp, &HeroGrowth::hpUp),
          .tdAttack = grown(hero->TDattack, &HeroGrowth::TDattackUp),
          .attack = grown(hero->attack, &HeroGrowth::attackUp),
          .armor = grown(hero->armor, &HeroGrowth::armorUp),
          .magicResistance = grown(hero->magicResistance, &HeroGrowth::magicResistanceUp),
          .hit = grown(hero->hit, &HeroGrowth::hitUp),
          .dodge = grown(hero->dodge, &HeroGrowth::dodgeUp),
          .crit = grown(hero->crit, &HeroGrowth::critUp),
          .critDamage = StaticDataCenter::GetConstVO()->chance + hero->critDamage,
          .tenacity = grown(hero->tenacity, &HeroGrowth::tenacityUp),
          .block = grown(hero->block, &HeroGrowth::blockUp),
          .norvik = grown(hero->norvik, &HeroGrowth::norvikUp)};
}
