/*
 * Registers the world boss's tables and links a boss to its picture.
 */
#include "staticdata/world/world_boss.h"

TABLE(WorldBossTemplateVO);
TABLE(WorldBossRewardTemplateVO);
TABLE(WorldBossBuy);
REFERENCE(WorldBossTemplateVO, bosstype, ImageResData);
