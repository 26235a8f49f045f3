/*
 * Registers the team levels and links each to its battle and two pictures.
 */
#include "staticdata/world/team_fighting.h"

TABLE(TeamFightingTemplateVO);
REFERENCE(TeamFightingTemplateVO, battleId, BattleNormalSetVO);
REFERENCE(TeamFightingTemplateVO, teamTypePic, TextureData);
REFERENCE(TeamFightingTemplateVO, battlePic, TextureData);
