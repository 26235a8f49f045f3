#include "staticdata/battle/growth.h"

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
  auto reached = std::find_if(darkNum.rbegin(), darkNum.rend(), [&](int heroes) { return heroes <= heroesOfCamp5; });
  return reached == darkNum.rend() ? 0 : *reached;
}

std::vector<Row<formulaTemplateVO>> HeroDataCenter::GetAllCompoundDataByCamp(int camp) {
  auto recipes = RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::indexType>::All(FormulaType::Compound, camp);
  std::stable_sort(recipes.begin(), recipes.end(), [](auto& a, auto& b) { return a->index > b->index; });
  return recipes;
}

Row<formulaTemplateVO> HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(int heroId, int camp) {
  Row<formulaTemplateVO> best;
  for (auto& recipe : RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::indexType>::All(FormulaType::Compound, camp))
    if (recipe->heroes[0].heroID == heroId && (!best || recipe->index > best->index)) best = recipe;
  return best;
}

Row<formulaTemplateVO> HeroDataCenter::GetUpstarFormulaTempData(int heroId) {
  return RowsBy<&formulaTemplateVO::formulaType, &formulaTemplateVO::heroID>::First(FormulaType::UpStar, heroId);
}
