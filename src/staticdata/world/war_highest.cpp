/*
 * Registers the summit war's tables and links the lent heroes to the hero table.
 */
#include "staticdata/world/war_highest.h"

TABLE(WarhighestTemplateVO);
TABLE(WarhighestHeroIDTemplateVO);
TABLE(WarhighestFightRatioTemplateVO);
TABLE(WarhighestRewardTemplateVO);
TABLE(WarhighestHeroPoolTemplateVO);
TABLE(WarhighestMapPoolTemplateVO);
REFERENCE(WarhighestHeroIDTemplateVO, heroes, HeroTemplateVO);
