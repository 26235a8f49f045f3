/*
 * Turns the bonus numbers of beast souls and palace guests into text: GetBonusText splits a type
 * into attribute and unit, and GetAttributeName supplies the localized name.
 */
#include "staticdata/shared/bonus_names.h"

#include "core/localization.h"
#include "core/text.h"
#include "engine/log.h"

std::string MUtils::GetAttributeName(int type) {
  // The position gives the type, counted from 1. From 11 on the numbers differ from
  // EmHeroAttributes: 11 is DamageAddition here but FinalAttack there.
  constexpr const char* names[] = {"Attack",
                                   "PhyDefense",
                                   "Hp",
                                   "Critical",
                                   "Tinacity",
                                   "Dodge",
                                   "HitRate",
                                   "Parry",
                                   "Norvik",
                                   "MagDefense",
                                   "DamageAddition",
                                   "DamageReduction",
                                   "LastDamageAddition",
                                   "LastDamageReduction"};
  return type >= 1 && type <= std::ssize(names) ? NorvikLocalization::Get(Str("Id_General_", names[type - 1], '2')) : "";
}
std::string MUtils::GetBonusText(int type, int value) {
  constexpr int inPercent = 100;
  if (type <= inPercent) return Str(GetAttributeName(type), " +", value);
  // Type 103 becomes 103 - 100 = 3, Hp, with the value as a percentage; type 3 shows the plain
  // number.
  return Str(GetAttributeName(type - inPercent), " +", GetPercentString(static_cast<float>(value)));
}
