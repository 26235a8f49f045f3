/*
 * Checks the skill lookups for hero 7 against three small tables, at levels on both sides of each
 * threshold.
 */
#include <gtest/gtest.h>

#include "hero/hero_skills.h"

using namespace HeroDataCenter;

TEST(HeroSkills, OpenAndGrowWithTheHero) {
  Table::LoadCsv("HeroSkillTemplateVO", "heroID,skill1,skillPVP2\n7,5001,6001\n");
  Table::LoadCsv("SkillUpTemplateVO", "SkillId1,SkillUpLevel\n5001,10|30|60\n6001,15\n");
  Table::LoadCsv("SkillTemplateVO", "skillId,nextLevelSkillId\n5001,5002\n5002,5003\n5003,0\n6001,0\n");
  // A threshold is the last level before the change: with 10|30|60, level 10 is still closed and
  // 11 open, 5002 comes at 31 and 5003 at 61. By the same rule 6001 starts at 16, so level 15
  // announces it.
  struct {
    int level;
    bool open;
    int skill, next;  // what the level after this one brings
  } cases[] = {{1, false, 5001, 0},    {10, false, 5001, 5001}, {11, true, 5001, 0},    {15, true, 5001, 6001},
               {30, true, 5001, 5002}, {31, true, 5002, 0},     {60, true, 5002, 5003}, {61, true, 5003, 0}};
  for (auto& [level, open, skill, next] : cases) {
    EXPECT_EQ(GetHeroSkillIsOpen(7, level, 1), open) << level;
    EXPECT_EQ(GetSkillIDByHeroLv(5001, level), skill) << level;
    EXPECT_EQ(GetHeroDifOpenSkill(7, level).skillId, next) << level;
  }
  EXPECT_EQ(GetSkillOpenLv(7, 1), 11);
  EXPECT_EQ(GetHeroDifOpenSkill(7, 15).slot, 5);
  EXPECT_EQ(GetSkillIDBeforLvUp(7, 5003), 5001);
  EXPECT_EQ(GetSkillIDBeforLvUp(7, 9999), 0);
  EXPECT_FALSE(GetHeroSkillIsOpen(7, 99, 2)) << "an empty slot";
}
