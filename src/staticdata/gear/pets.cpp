#include "staticdata/gear/pets.h"

#include "core/localization.h"

TABLE(PetTemplateVO);
TABLE(PetLuckyValueTemplateVO);
TABLE(PetBlessingTemplateVO);
TABLE(FlagTemplateVO);
TABLE(SacredTemplateVO);

// Scales the filling to the table's ten-thousandths, so 0.25 looks for 2500. Both bounds are
// inclusive; where ranges share a bound, the first row found wins.
std::string PetDataCenter::GetCurrentPetTips(float luckyValue) {
  float filled = luckyValue * 10000;
  auto row = PetLuckyValueTemplateVODataCenter::First(
      [&](auto& row) { return static_cast<float>(row.petValuelow) <= filled && filled <= static_cast<float>(row.petValueup); });
  return row ? NorvikLocalization::Get(row->describe) : "";
}
// A dressId of 0 means no coat; otherwise the coat's row replaces the pet's.
Row<PetTemplateVO> PetDataCenter::GetPetTempVO(int petId, int dressId) {
  return PetTemplateVODataCenter::GetTemplateVO(dressId != 0 ? dressId : petId, true);
}
