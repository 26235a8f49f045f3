/*
 * Sets up the monster table and ties its model, effect, skill and picture ids to their tables.
 */
#include "staticdata/battle/monsters.h"

TABLE(MonsterTemplateVO);

REFERENCE(MonsterTemplateVO, model, InstanceMarkTemplateVO);
REFERENCE(MonsterTemplateVO, attackEffects, EffectTemplateVO);
REFERENCE(MonsterTemplateVO, skill, SkillTemplateVO);
REFERENCE(MonsterTemplateVO, pictureID, ImageResData);
