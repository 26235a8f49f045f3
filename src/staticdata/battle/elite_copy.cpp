/*
 * Sets up the elite copy's tables and links a checkpoint's two drop lists, monsters' and boss's,
 * to the spoils rows.
 */
#include "staticdata/battle/elite_copy.h"

TABLE(ChallengeBattleTemplateVO);
TABLE(ChallengeCarInfoTemplateVO);
TABLE(ChallengeEventTemplateVO);
TABLE(ChallengeSpoilsTemplateVO);
TABLE(ChallengeTreasureTemplateVO);
TABLE(ChallengeRobotTemplateVO);

REFERENCE(ChallengeBattleTemplateVO, MonsterDrop, ChallengeSpoilsTemplateVO);
REFERENCE(ChallengeBattleTemplateVO, BOSSDrop, ChallengeSpoilsTemplateVO);
