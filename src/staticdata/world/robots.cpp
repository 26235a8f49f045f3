/*
 * Registers the robot tables and declares no references from them to others.
 */
#include "staticdata/world/robots.h"

TABLE(ArenaRobotTemplateHVO);
TABLE(ArenaRobotTemplateMVO);
TABLE(ArenaRobotTemplateLVO);
TABLE(ArenanewRobotTemplateVO);
TABLE(ClubRobotTemplateVO);
TABLE(MineralRobotTemplateVO);
TABLE(ClubRobotNameTemplateVO);
