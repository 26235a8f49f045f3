/*
 * Names the recruiting row types in TABLE and ties a previewed heroId to HeroTemplateVO.
 */
#include "staticdata/commerce/recruit.h"

TABLE(PubFreeTemplateVO);
TABLE(RecruityPreviewTemplateVO);
TABLE(PubBoxTemplateVO);
TABLE(RecruitycleTemplateVO);
TABLE(RecruitycleItemTemplateVO);
TABLE(RecruitycleSpecialTemplateVO);
REFERENCE(RecruityPreviewTemplateVO, heroId, HeroTemplateVO);
