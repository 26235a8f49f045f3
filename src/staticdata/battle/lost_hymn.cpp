/*
 * Sets up the tables of the outposts and ties an outpost to its chapter, robot, chest and dispatch
 * room, and a robot to its heroes.
 */
#include "staticdata/battle/lost_hymn.h"

TABLE(elegyPassagesTemplateVO);
TABLE(elegyOutpostTemplateVO);
TABLE(elegyRewardTemplateVO);
TABLE(elegyConstantTemplateVO);
TABLE(ElegyRobotTemplateVO);
TABLE(elegyRobotChangeProTemplateVO);

REFERENCE(elegyOutpostTemplateVO, passagesID, elegyPassagesTemplateVO);
REFERENCE(elegyOutpostTemplateVO, robotID, ElegyRobotTemplateVO);
REFERENCE(elegyOutpostTemplateVO, rewardID, elegyRewardTemplateVO);
REFERENCE(elegyOutpostTemplateVO, unlockNewRoom, elegyAutoHouseTemplateVO);
REFERENCE(ElegyRobotTemplateVO, hero, RobotHeroTemplateVO);
