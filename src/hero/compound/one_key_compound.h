#pragma once
#include "hero/hero_growth.h"

// A hero that can get a star now, and the heroes that its recipe uses up.
struct OneKeyCompoundData {
  Ptr<HeroData> mainMaterialData;
  Row<formulaTemplateVO> formulaTemp;
  std::array<std::vector<int64_t>, 4> keys;  // by material; the first is the hero that gets the star
};
namespace HeroDataCenter {
// All stars that are possible together. Only heroes of a certain star are considered (oneKeyCompoundHeroStar), and no recipes
// that accept any hero.
std::vector<OneKeyCompoundData> FindOneKeyCompounds();
}  // namespace HeroDataCenter
