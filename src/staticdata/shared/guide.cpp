/*
 * Registers the tables of the beginner's guide and ties each prepared hero to its row in
 * HeroTemplateVO.
 */
#include "staticdata/shared/guide.h"

TABLE(BeginnersGuideTemplateVO);
TABLE(GuideHeroTemplateVO);
TABLE(GuideSpecialListTemplateVO);
REFERENCE(GuideHeroTemplateVO, heroID, HeroTemplateVO);
