/*
 * Names the row types for tavern quests, their stars, rewards, names and refresh chances in TABLE.
 */
#include "staticdata/commerce/tavern.h"

TABLE(TavernQuestTemplateVO);
TABLE(TavernStarTemplateVO);
TABLE(TavernRewardsTemplateVO);
TABLE(TavernNameTemplateVO);
TABLE(TavernItemreFreshProbTemplateVO);
