/*
 * Sets up the skill tables, ties skills to their parts, buffs and next levels, and finds a hero's
 * current skill by following nextLevelSkillId.
 */
#include "staticdata/battle/skills.h"

TABLE(SkillTemplateVO);
TABLE(SkillTriggerTemplateVO);
TABLE(SkillEffectTemplateVO);
TABLE(SkillTargetTemplateVO);
TABLE(SkillControlTemplateVO);
TABLE(SkillUpTemplateVO);
TABLE(SkillAddEffectTemplateVO);
TABLE(SkillShowTemplateVO);

REFERENCE(SkillTemplateVO, effectId, EffectTemplateVO);
REFERENCE(SkillTemplateVO, nextLevelSkillId, SkillTemplateVO);
REFERENCE(SkillTemplateVO, pveUpgradeSkillId, SkillTemplateVO);
// The four references must be repeated for each of the three slots in `parts`.
#define PART(i)                                                           \
  REFERENCE(SkillTemplateVO, parts[i].triggerId, SkillTriggerTemplateVO); \
  REFERENCE(SkillTemplateVO, parts[i].targetId, SkillTargetTemplateVO);   \
  REFERENCE(SkillTemplateVO, parts[i].effectId, SkillEffectTemplateVO);   \
  REFERENCE(SkillTemplateVO, parts[i].buffId, SkillBuffTemplateVO)
PART(0);
PART(1);
PART(2);
#undef PART
REFERENCE(SkillEffectTemplateVO, extraBuffId, SkillBuffTemplateVO);
REFERENCE(SkillUpTemplateVO, SkillId1, SkillTemplateVO);
REFERENCE(SkillTemplateVO, iconId, ImageResData);

// A threshold must be exceeded: with levels 1, 10, 20 a hero of level 15 gets the second skill,
// but at level 10 still the first.
int HeroDataCenter::GetSkillIDByHeroLv(int skillId, int heroLv) {
  auto levels = skillId ? SkillUpTemplateVODataCenter::GetTemplateVO(skillId, true) : nullptr;
  if (!levels) return skillId;
  int reached = skillId;
  for (size_t i = 0; i < levels->SkillUpLevel.size(); ++i) {
    // The first entry only unlocks the skill, so it moves no step along the chain.
    int level = levels->SkillUpLevel[i];
    if (level == 0)
      reached = skillId;  // the list starts anew
    else if (level >= heroLv)
      break;
    else if (i > 0) {
      auto skill = SkillTemplateVODataCenter::GetTemplateVO(reached, true);
      // If the chain is shorter than the list of levels, the last id reached stands.
      if (!skill || skill->nextLevelSkillId <= 0) break;
      reached = skill->nextLevelSkillId;
    }
  }
  return reached;
}
