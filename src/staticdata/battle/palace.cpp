/*
 * Adds up a guest's unlocked skills of one type, then scales the sum by her favour.
 */
#include "staticdata/battle/palace.h"

TABLE(HaremTemplateVO);
TABLE(HaremConstantTemplateVO);

REFERENCE(HaremTemplateVO, heroID, HeroTemplateVO);

// Favour counts in whole tenths: full 250 at favour 57 of 100 gives 250 * 5 / 10 = 125.
int HaremTemplateVO::AtFavour(int full, int favour) const { return upperLimit > 0 ? full * (favour * 10 / upperLimit) / 10 : 0; }

int HaremTemplateVO::Bonus(int type, int favour, int playerLevel) const {
  if (favour < skillLiking) return 0;
  int full = 0;
  for (auto& skill : skills)
    if (skill.type == type && skill.unlockLevel <= playerLevel) full += skill.parameter;
  return AtFavour(full, favour);
}
