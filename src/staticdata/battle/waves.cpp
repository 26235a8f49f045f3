/*
 * Registers the battle tables and names the wave and level columns whose ids loading looks up in
 * other tables.
 */
#include "staticdata/battle/waves.h"

TABLE(BattleNormalSetVO);
TABLE(BattleGroupVO);
TABLE(BattleLevelInfoVO);
TABLE(BattleBoxVO);
TABLE(BattleTowerTemplateVO);
TABLE(BattleProfessionTemplateVO);

REFERENCE(BattleNormalSetVO, levelID, BattleLevelInfoVO);
// An id of 0 or less means no reference, so a wave without a successor can keep 0 here.
REFERENCE(BattleNormalSetVO, nextWaveID, BattleNormalSetVO);
REFERENCE(BattleNormalSetVO, lastWaveID, BattleNormalSetVO);
REFERENCE(BattleNormalSetVO, newMonsterID, MonsterTemplateVO);
REFERENCE(BattleNormalSetVO, IdleID, IdleearnTemplateVO);
REFERENCE(BattleNormalSetVO, waveShow, waveShowTemplateVO);
REFERENCE(BattleLevelInfoVO, nextLevel, BattleLevelInfoVO);
