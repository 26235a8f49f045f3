#pragma once
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/skills.h"

// A hero's six skills open and improve with its level. Slots 1 to 3 are for tower battles, 4 to 6 for duels.
namespace HeroDataCenter {
int GetHeroSkillBase(int heroId, int slot);  // 0: the slot has none
bool GetHeroSkillIsOpen(int heroId, int heroLv, int slot);
int GetSkillOpenLv(int heroId, int slot);          // the level that opens it, 0 when the tables don't say
int GetSkillIDBeforLvUp(int heroId, int skillId);  // the skill's first level; 0: the hero doesn't have it

// The first skill that the next level opens or improves.
struct SkillChange {
  int skillId = 0;
  int slot = 0;  // 0: none
};
SkillChange GetHeroDifOpenSkill(int heroId, int heroLv);
int GetLvUpSkillID(int heroLv,
                   int skillId);  // the skill that this one becomes at the next level; the same if nothing changes
// Whether the next level opens or improves a skill, and which one it is then.
bool GetNextLvCanOpenSkill(int heroLv, int skillId, int& reached);
int GetChangedSkill(int heroId, int nextHeroId);  // the first slot in which two forms differ, 0 for none
}  // namespace HeroDataCenter
