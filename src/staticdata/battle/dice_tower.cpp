/*
 * Sets up the dice tower's tables and links each floor's modelShow to a picture.
 */
#include "staticdata/battle/dice_tower.h"

TABLE(EndlessTowerTemplateVO);
TABLE(EndlessTowerBuffTemplateVO);
TABLE(EndlessTowerBuffLevelTemplateVO);
TABLE(EndlessTowerRobotTemplateVO);
TABLE(ChallengeBattleRobotTemplateVO);
REFERENCE(EndlessTowerTemplateVO, modelShow, ImageResData);
