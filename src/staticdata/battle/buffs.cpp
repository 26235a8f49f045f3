/*
 * Sets up the buff table and declares which columns refer to effects, images or other buffs.
 */
#include "staticdata/battle/buffs.h"

TABLE(SkillBuffTemplateVO);

REFERENCE(SkillBuffTemplateVO, showId, EffectTemplateVO);
REFERENCE(SkillBuffTemplateVO, offsetGain, SkillBuffTemplateVO);
REFERENCE(SkillBuffTemplateVO, auraBuff, SkillBuffTemplateVO);
REFERENCE(SkillBuffTemplateVO, iconId, ImageResData);
