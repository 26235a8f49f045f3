#pragma once
#include "hero/hero_growth.h"

// A hero that can rise at once, and whom its recipe uses up for that.
struct OneKeyCompoundData {
  Ptr<HeroData> mainMaterialData;
  Row<formulaTemplateVO> formulaTemp;
  std::array<std::vector<int64_t>, 4> keys;  // by material, the rising hero's first
};
namespace HeroDataCenter {
// All that is possible together, for heroes of the star at which that is offered. Recipes that take just any hero are left out.
std::vector<OneKeyCompoundData> FindOneKeyCompounds();
}  // namespace HeroDataCenter
