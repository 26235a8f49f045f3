/*
 * Answers which skill a hero has in a slot, whether it is open and what it becomes as the hero's
 * level rises. Three tables work together: one gives the first level of the skill in each slot,
 * one the hero levels at which that skill opens and improves, and one links a skill to its next
 * level. Since the hero levels are looked up by the first level's id, callers with an improved
 * skill go through GetSkillIDBeforLvUp.
 */
#include "hero/hero_skills.h"

#include <set>

#include "core/notices.h"
#include "core/text.h"

namespace HeroDataCenter {
namespace {
// A skill opens above the first of these levels and improves above each further one.
const std::vector<int>& LevelsOf(int skillId) {
  // Static, because the function returns a reference also when there is no row.
  static const std::vector<int> none;
  auto row = skillId > 0 ? SkillUpTemplateVODataCenter::GetTemplateVO(skillId, true) : nullptr;
  return row ? row->SkillUpLevel : none;
}
// Follows the links for the given number of steps and stays at the last skill if they end earlier.
int After(int skillId, int steps) {
  for (; steps > 0; --steps) {
    auto row = SkillTemplateVODataCenter::GetTemplateVO(skillId, true);
    if (!row || row->nextLevelSkillId <= 0) break;
    skillId = row->nextLevelSkillId;
  }
  return skillId;
}
}  // namespace

int GetHeroSkillBase(int heroId, int slot) {
  auto row = slot >= 1 && slot <= 6 ? HeroSkillTemplateVODataCenter::GetTemplateVO(heroId, true) : nullptr;
  // Slot 2 is skill[1], slot 5 is skillPVP[1].
  return !row ? 0 : slot <= 3 ? row->skill[slot - 1] : row->skillPVP[slot - 4];
}
bool GetHeroSkillIsOpen(int heroId, int heroLv, int slot) {
  int skillId = GetHeroSkillBase(heroId, slot);
  if (skillId <= 0) return false;
  if (!SkillUpTemplateVODataCenter::GetTemplateVO(skillId)) {
    UIPopTipsManager::PopText(Str("Can't find SkillUpTemplateVO where skillId = ", skillId));
    return false;
  }
  auto& levels = LevelsOf(skillId);
  // With a first entry of 10 the skill is closed at level 10 and open at 11, the level that
  // GetSkillOpenLv returns.
  return !levels.empty() && levels[0] < heroLv;
}
int GetSkillOpenLv(int heroId, int slot) {
  auto& levels = LevelsOf(GetHeroSkillBase(heroId, slot));
  return levels.empty() ? 0 : levels[0] + 1;
}
int GetSkillIDBeforLvUp(int heroId, int skillId) {
  for (int slot = 1; slot <= 6; ++slot) {
    int base = GetHeroSkillBase(heroId, slot);
    if (base <= 0) continue;
    std::set<int> seen;  // a table may lead back to an earlier level
    for (int id = base; seen.insert(id).second; id = After(id, 1))
      if (id == skillId) return base;
  }
  return 0;
}
bool GetNextLvCanOpenSkill(int heroLv, int skillId, int& reached) {
  auto& levels = LevelsOf(skillId);
  auto at = std::ranges::find(levels, heroLv);
  // The position of the hero's present level is also the number of improvements. With {0, 20, 40}
  // a hero at 20 matches entry 1, so level 21 brings the skill one step after skillId, which must
  // therefore be the first level. Entry 0 gives skillId itself, newly opened.
  reached = at == levels.end() ? 0 : After(skillId, static_cast<int>(at - levels.begin()));
  return at != levels.end();
}
int GetLvUpSkillID(int heroLv, int skillId) {
  int reached = 0;
  return GetNextLvCanOpenSkill(heroLv, skillId, reached) ? reached : skillId;
}
SkillChange GetHeroDifOpenSkill(int heroId, int heroLv) {
  SkillChange change;
  for (int slot = 1; slot <= 6; ++slot)
    if (GetNextLvCanOpenSkill(heroLv, GetHeroSkillBase(heroId, slot), change.skillId)) {
      change.slot = slot;
      return change;
    }
  return {};
}
int GetChangedSkill(int heroId, int nextHeroId) {
  for (int slot = 1; slot <= 6; ++slot)
    if (int now = GetHeroSkillBase(heroId, slot), next = GetHeroSkillBase(nextHeroId, slot); now != next)
      return now && next ? slot : 0;
  return 0;
}
}  // namespace HeroDataCenter
