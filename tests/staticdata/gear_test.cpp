/*
 * Looks up grades, skills, artifact values and daily scores in small tables and compares them with
 * numbers worked out by hand. Most tests first load CSV text into the global tables, then call the
 * static lookups that read them. The artifact models need no table, as the test fills the row
 * itself.
 */
#include <gtest/gtest.h>

#include "staticdata/gear/artifacts.h"
#include "staticdata/gear/drops.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/refining.h"
#include "tests/errors.h"

namespace {
// A row holds a grade, level and cost for four positions side by side, so the weapon of grade 2 at
// level 1 costs 11, from the second row. A pair that its own position lacks costs 0, even if other
// positions have it.
TEST(Equipment, LevelsCostByPositionAndGrade) {
  Table::LoadCsv(
      "EquipMoneyTemplateVO",
      "ID,weaponsGrade,theLevel1,money1,hatGrade,theLevel2,money2,armorGrade,theLevel3,money3,shoesGrade,theLevel4,money4\n"
      "1,1,1,10,1,1,20,1,1,30,1,1,40\n"
      "2,2,1,11,1,2,21,1,2,31,1,2,41\n");
  EXPECT_EQ(EquipMoneyTemplateVO::Of(EmEquipPosition::WUQI, 2, 1), 11);
  EXPECT_EQ(EquipMoneyTemplateVO::Of(EmEquipPosition::XIEZI, 1, 2), 41);
  EXPECT_EQ(EquipMoneyTemplateVO::Of(EmEquipPosition::WUQI, 1, 2), 0);
  EXPECT_EQ(EquipMoneyTemplateVO::Of(EmEquipPosition::SHENQI, 1, 1), 0);
}

// A row counts from the stage after its ID: the 5000 of row 1 gives 2.5 at stage 2, the absent row
// 2 adds nothing at stage 3, and the 2500 of row 3 adds 1.25 at stage 4.
TEST(Equipment, CapsOfRefiningAddUpOverTheStages) {
  ExpectError("Id=2 isn't found in SuccinctslimitTemplateVO");
  Table::Load({{"SuccinctslimitTemplateVO", "ID,succinctStagelimit\n1,5000\n3,2500\n"}});
  for (auto [stage, factor] : {std::pair(0, 0.f), {1, 1.f}, {2, 2.5f}, {3, 2.5f}, {4, 3.75f}})
    EXPECT_FLOAT_EQ(SuccinctslimitTemplateVO::Factor(stage), factor) << stage;
}

// The grade less the basic grade is the index: 5 - 3 = 2 picks the third model. Grades past the
// last model, and those below the basic one, get the last model.
TEST(Artifact, ItsModelDependsOnTheGradesAboveItsBasicGrade) {
  ArtifactTemplateVO artifact;
  artifact.basicgrade = 3;
  for (int i = 0; i < 5; ++i) artifact.artifactModel[i] = i + 1;
  struct {
    int grade, model, next;
  } cases[] = {{3, 1, 2}, {5, 3, 4}, {6, 4, 5}, {7, 5, 5}, {9, 5, 5}, {2, 5, 5}};
  for (auto& c : cases) {
    EXPECT_EQ(ArtifactDataCenter::GetModelID(c.grade, artifact), c.model) << c.grade;
    EXPECT_EQ(ArtifactDataCenter::GetNextModelID(c.grade, artifact), c.next) << c.grade;
  }
}

// The quotes keep ",1200,stun" in one cell. Its first part is empty and its last is no number, yet
// skill 1200 must still be found.
TEST(Artifact, TheTextOfASkillIsFoundBehindEmptyParts) {
  ExpectError("Id=0 isn't found in SkillAddEffectTemplateVO");
  Table::LoadCsv("SkillAddEffectTemplateVO", "ID,nameId,descId\n1200,Roar,It is loud\n");
  Table::LoadCsv("ArtifactTemplateVO", "artifactID,artifactSkillId3,artifactSkillId4\n7,\",1200,stun\",\n");
  auto artifact = ArtifactTemplateVODataCenter::GetTemplateVO(7);
  EXPECT_NE(ArtifactDataCenter::GetArtifactSkillDes(*artifact, 3), "");
  EXPECT_EQ(ArtifactDataCenter::GetArtifactSkillDes(*artifact, 4), "");
}

// Two rows fit grade 2, and the later one counts: 200 + 7 = 207. Level 5 has no health bonus, so
// 900 stays as it is.
TEST(Artifact, AddsTheElementToTheLastBaseValue) {
  Table::LoadCsv("ArtifactFiveLevelTemplateVO", "id,fiveLevel,pro1,value1\n1,4,1,7\n2,4,3,70\n3,5,1,8\n");
  Table::LoadCsv(
      "ArtifactBasicAttribuTemplateVO",
      "ID,artifactID,grade1,pro1,value1,pro2,value2\n1,70001,2,1,100,3,900\n2,70001,2,1,200,0,0\n3,70001,3,1,999,0,0\n");
  EXPECT_EQ(ArtifactDataCenter::GetAttrValue(70001, 4, 2, EmHeroAttributes::Attack), 207);
  EXPECT_EQ(ArtifactDataCenter::GetAttrValue(70001, 5, 2, EmHeroAttributes::HP), 900);
}

// With units of 5, a value of 14 has two whole ones: 2 * 30 = 60. With units of 1250, 8751 has
// begun an eighth and scores 8, while 8750 scores 7. A unit of 0 scores 0 instead of dividing.
TEST(DailyFight, TheScoreCountsWholeUnitsButForHealthAlsoStartedOnes) {
  Table::LoadCsv("RewardTemplateVO", "ID,rewardType,rewardValues,itemNum\n1,1,5,30\n2,3,1250,1\n3,1,0,30\n");
  struct {
    int rule, value, score;
  } cases[] = {{1, 4, 0}, {1, 5, 30}, {1, 14, 60}, {2, 10000, 8}, {2, 8751, 8}, {2, 8750, 7}, {2, 0, 0}, {3, 9, 0}};
  for (auto& c : cases)
    EXPECT_EQ(RewardTemplateVODataCenter::GetTemplateVO(c.rule)->CalculateScore(c.value), c.score) << c.rule << " " << c.value;
}
}  // namespace
