/*
 * Sets up the robot tables and ties the heroes of robots to the hero table.
 */
#include "staticdata/battle/robots.h"

TABLE(RobotHeroTemplateVO);
TABLE(RobotEquipTemplateVO);
TABLE(RobotConfigTemplateVO);
TABLE(RobotDesignatedNameTemplateVO);
TABLE(RobotNameTemplateVO);
TABLE(RobotPVPTemplateVO);
TABLE(RobotTemplateVO);

REFERENCE(RobotHeroTemplateVO, heroID, HeroTemplateVO);
