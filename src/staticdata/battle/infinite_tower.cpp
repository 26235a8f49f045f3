/*
 * Sets up the tables of tower levels, rewards, restart prices and ranks.
 */
#include "staticdata/battle/infinite_tower.h"

TABLE(EndlessDekaronTemplateVO);
TABLE(LayerRewardTemplateVO);
TABLE(RestartCostTemplateVO);
TABLE(ChallengeRankingTemplateVO);
TABLE(EndlessHero);
