/*
 * Checks the calculations on heroes, skills and the palace with tiny tables written into the
 * tests, so that each expected number can be worked out from the rows beside it. Lookups that are
 * meant to fail are announced with ExpectError before they happen, and the result they fall back
 * to is checked as well.
 */
#include <gtest/gtest.h>

#include "staticdata/battle/growth.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/palace.h"
#include "staticdata/battle/skills.h"
#include "tests/errors.h"

namespace {
TEST(HeroTables, SkillsRiseWithTheHero) {
  ExpectError("Id=5004 isn't found in SkillUpTemplateVO");
  Table::LoadCsv("SkillTemplateVO", "skillId,nextLevelSkillId\n5001,5002\n5002,5003\n5003,0\n");
  Table::LoadCsv("SkillUpTemplateVO", "SkillId1,SkillUpLevel\n5001,\"10,30,50\"\n5002,10|0|30\n5003,1|2|3\n");
  // A level has to be passed and not just reached: with 10, 30 and 50, skill 5001 is still itself
  // at 30, becomes 5002 at 31 and 5003 at 51. What it becomes is read from nextLevelSkillId, so
  // 5003, with 0 there, stays as it is. Ids without a row come back unchanged.
  struct {
    int skill, level, becomes;
  } cases[] = {
      {5001, 10, 5001},                                                                          // still closed
      {5001, 30, 5001}, {5001, 31, 5002}, {5001, 50, 5002}, {5001, 51, 5003}, {5002, 31, 5003},  // the list starts anew at the 0
      {5003, 99, 5003},                                                                          // more levels than the skill has
      {5004, 99, 5004}, {0, 99, 0},
  };
  for (auto& c : cases)
    EXPECT_EQ(HeroDataCenter::GetSkillIDByHeroLv(c.skill, c.level), c.becomes) << c.skill << " at " << c.level;
}

TEST(HeroTables, FollowAHeroThroughItsForms) {
  ExpectError("Id=50000 isn't found in heroLimitTemplateVO");
  ExpectError("Id=6 isn't found in HeroTemplateVO");
  ExpectError("Id=9 isn't found in HeroTemplateVO");
  Table::LoadCsv("HeroTemplateVO",
                 "heroID,baseheroID,reincarnationhero,star\n"
                 "1,1,2,30000\n2,1,3,40000\n3,1,1,50000\n"  // goes round
                 "4,0,0,30000\n5,6,0,30000\n");
  using List = std::vector<int>;
  // The list begins with the base hero, so asking for 2 starts at 1, and it ends when the circle
  // comes back to a hero it already has.
  EXPECT_EQ(HeroDataCenter::GetReincarnationList(2), (List{1, 2, 3}));
  EXPECT_EQ(HeroDataCenter::GetReincarnationList(4), List{4});
  // Hero 5 names 6 as its base, which has no row. The list keeps the 6 and ends there, while an
  // unknown hero such as 9 gives an empty list.
  EXPECT_EQ(HeroDataCenter::GetReincarnationList(5), List{6});
  EXPECT_EQ(HeroDataCenter::GetReincarnationList(9), List{});

  Table::LoadCsv("heroLimitTemplateVO",
                 "id,grades,levelLimit\n30000,0,60\n30000000,0,60\n30000100,1,65\n30000200,2,70\n30000400,4,80\n40000,0,90\n");
  EXPECT_EQ(HeroDataCenter::GetHeroMaxLevel(1), 60);
  // The rows of the steps have the star times 1000 plus the step times 100 as their id: 30000 at
  // step 2 is 30000200. As 30000300 is missing, the row for step 4 doesn't count.
  EXPECT_EQ(HeroDataCenter::GetHeroMaxStep(1), 2);  // up to the first gap
  EXPECT_EQ(HeroDataCenter::GetHeroMaxStep(2), 0);
  EXPECT_EQ(HeroDataCenter::GetHeroMaxLevel(3), 0);
}

TEST(HeroTables, AttributesGrowByLevelAndStar) {
  ExpectError("there is no 7 in HeroSkillTemplateVO");
  ExpectError("Id=8 isn't found in HeroTemplateVO");
  Table::Load({{"HeroTemplateVO", "heroID,hp,attack,TDattack,critDamage\n7,1000,10,40,500\n"},
               {"GrowupLvTemplateVO", "LvID,hpUp,attackUp\n5,500,400\n"},
               {"GrowupNewStarTemplateVO", "ID,hpUp,attackUp\n30000,250,100\n"}});
  // Growth is in ten-thousandths, and level and star are added before they multiply: 1000 * (1 +
  // (500 + 250) / 10000) = 1075. One after the other they would give 1076.25.
  auto grown = HeroDataCenter::GetHeroAttrs(7, 30000, 5);
  EXPECT_EQ(grown.hp, 1075);
  EXPECT_EQ(grown.attack, 11);  // 10.5
  EXPECT_EQ(grown.tdAttack, 40);
  // The value in the table is added to a base of 10000, and growth doesn't touch it.
  EXPECT_EQ(grown.critDamage, 10500);
  // There is no row for star 40000, so only the level counts: 1000 * 1.05 = 1050.
  EXPECT_EQ(HeroDataCenter::GetHeroAttrs(7, 40000, 5).hp, 1050);
  EXPECT_EQ(HeroDataCenter::GetHeroAttrs(8, 30000, 5).hp, 0);
}

TEST(HeroTables, OrderRecipesAndTheHandbook) {
  Table::LoadCsv("formulaTemplateVO",
                 "ID,heroID,formulaType,indexType,index,heroID1\n"
                 "1,12,1,3,5,11\n2,13,1,3,9,11\n3,14,1,4,99,11\n4,11,2,0,0,0\n5,11,2,0,0,0\n");
  // Recipes are ordered by falling index, so of the two in camp 3 the one with 9 comes before the
  // one with 5. Hero 12 is made by a recipe but is the main material of none, hence the null.
  EXPECT_EQ(HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(11, 3)->ID, 2);
  EXPECT_FALSE(HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(12, 3));
  EXPECT_EQ(HeroDataCenter::GetAllCompoundDataByCamp(3)[1]->ID, 1);
  EXPECT_EQ(HeroDataCenter::GetUpstarFormulaTempData(11)->ID, 4);

  Table::LoadCsv("heroCollectTemplateVO", "ID,campType,heroID,order\n1,2,0,1\n2,1,0,1\n3,2,0,7\n4,1,0,1\n");
  std::vector<int> ids;
  // Camp 0 stands for all camps. The highest order comes first, and entries with equal order keep
  // the order of the table, as 1, 2 and 4 do.
  for (auto& entry : HeroDataCenter::GetAllHandBookHeroTempListByCamp(0)) ids.push_back(entry->ID);
  EXPECT_EQ(ids, (std::vector{3, 1, 2, 4}));
  EXPECT_EQ(HeroDataCenter::GetAllHandBookHeroTempListByCamp(1).size(), 2u);
}

TEST(HeroTables, TheNextExtensionForHeroesFollowsFromThePlacesBought) {
  Table::LoadCsv("HeroBagNumTemplateVO", "ID,addBagNum\n1,0\n2,5\n3,5\n");
  // The places add up to 0, 5 and 10 over the rows. The first row whose sum covers what was bought
  // is taken, so 5 gives row 2 and 6 gives row 3; beyond the sum the last row stays.
  for (auto [bought, reached] : {std::pair(0, 1), {5, 2}, {6, 3}, {10, 3}, {99, 3}})
    EXPECT_EQ(HeroBagNumTemplateVO::Reached(bought), reached) << bought;
}

TEST(Palace, SkillsGrowWithFavourInTenths) {
  HaremTemplateVO hero;
  hero.upperLimit = 1000;
  hero.skillLiking = 50;
  hero.skills[0] = {.type = 1, .parameter = 150, .unlockLevel = 10};
  hero.skills[1] = {.type = 1, .parameter = 50, .unlockLevel = 20};
  hero.skills[2] = {.type = 2, .parameter = 900, .unlockLevel = 1};
  // Favour counts in full tenths of upperLimit, so 750 of 1000 makes 7: 150 * 7 / 10 + 50 * 7 / 10
  // = 105 + 35 = 140. At level 19 the second skill is still locked, and 99 isn't yet one tenth.
  EXPECT_EQ(hero.Bonus(1, 750, 20), 140);
  EXPECT_EQ(hero.Bonus(1, 1000, 19), 150);
  EXPECT_EQ(hero.Bonus(1, 99, 20), 0);
  EXPECT_EQ(hero.Bonus(2, 49, 20), 0);  // doesn't count yet
}
}  // namespace
