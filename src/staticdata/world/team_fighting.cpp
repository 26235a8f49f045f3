#include "staticdata/world/team_fighting.h"

TABLE(TeamFightingTemplateVO);
REFERENCE(TeamFightingTemplateVO, battleId, BattleNormalSetVO);
