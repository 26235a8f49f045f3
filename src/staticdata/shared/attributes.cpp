/*
 * Looks up the label and picture of a hero attribute in one table, which both public functions
 * reach through Find, so each adds only its own fallback.
 */
#include "staticdata/shared/attributes.h"

#include "core/localization.h"

namespace {
struct Shown {
  const char* name;
  int icon;
};
// Entry n - 1 belongs to attribute n, so the rows must keep the enumeration's order: Dodge = 6
// reads shown[5], icon 9090003.
constexpr Shown shown[] = {
    {"Id_General_Attack2", 9090006},     {"Id_General_PhyDefense2", 9090012},     {"Id_General_Hp3", 9090011},
    {"Id_General_Critical2", 9090001},   {"Id_General_Tinacity2", 9090007},       {"Id_General_Dodge2", 9090003},
    {"Id_General_HitRate2", 9090008},    {"Id_General_Parry2", 9090005},          {"Id_General_Norvik2", 9090002},
    {"Id_General_MagDefense2", 9090004}, {"Id_HeroSystem_FinalAttack2", 9090009}, {"Id_HeroSystem_FinalDefense2", 9090010},
};
const Shown* Find(EmHeroAttributes attr) {
  return attr >= EmHeroAttributes::Attack && attr <= EmHeroAttributes::FinalDefense ? &shown[attr - 1] : nullptr;
}
}  // namespace

std::string MUtils::GetHeroAttibuteName(EmHeroAttributes attr, bool colon) {
  auto* one = Find(attr);
  if (!one) return "Error";
  return NorvikLocalization::Get(one->name) + (colon ? NorvikLocalization::Get("Id_General_Colon") : "");
}
int MUtils::GetAttributeIcon(EmHeroAttributes attr) {
  constexpr int towerAttack = 9090013;
  auto* one = Find(attr);
  // TDAttack (101) lies outside the table, so its icon is chosen here, while its name stays
  // "Error".
  return one ? one->icon : attr == EmHeroAttributes::TDAttack ? towerAttack : 0;
}
