/*
 * Sets up the contest's tables and ties each buff to its image.
 */
#include "staticdata/world/contest.h"

TABLE(CompetitionConstantsTemplateVO);
TABLE(CompetitionBuffTemplateVO);
TABLE(CompetitionRankRewardTemplateVO);
TABLE(CompetitionRewardTemplateVO);
TABLE(CompetitionbettingTemplateVO);
REFERENCE(CompetitionBuffTemplateVO, buffImageID, ImageResData);
