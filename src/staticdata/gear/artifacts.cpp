/*
 * Looks up artifact rows and derives level caps, attribute values, pictures and skill texts from
 * them. Pictures and models depend on the distance between a grade and the artifact's basic grade,
 * which AtGrade turns into a column. Skill texts go by the grade itself: GetArtifactSkillDes picks
 * a text by grade, ParseSkill takes an id from it, and that id leads to the effect's name and
 * description.
 */
#include "staticdata/gear/artifacts.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/battle/skills.h"

TABLE(ArtifactTemplateVO);
TABLE(ArtifactGradeTemplateVO);
TABLE(ArtifactBasicAttribuTemplateVO);
TABLE(ArtifactFiveLevelTemplateVO);
TABLE(ArtifactEnhConsumeTemplateVO);
TABLE(ArtifactRefineTemplateVO);
TABLE(ExclusiveTemplateVO);
TABLE(ArtifactRefineCostTemplateVO);
TABLE(ArtifactEnhanceTemplateVO);
TABLE(ArtifactRefineAddTemplateVO);

REFERENCE(ArtifactTemplateVO, ownHero, HeroTemplateVO);
REFERENCE(ArtifactTemplateVO, itemObtainID, ItemTemplateVO);
REFERENCE(ArtifactBasicAttribuTemplateVO, artifactID, ArtifactTemplateVO);
REFERENCE(ExclusiveTemplateVO, artifactID, ArtifactTemplateVO);

namespace ArtifactDataCenter {
namespace {
// The value for a grade. Grades below the basic one, and those without a column, use the last column.
int AtGrade(const auto& columns, int grade) { return columns[grade >= 0 && grade < 4 ? grade : 4]; }
}  // namespace

Row<ArtifactTemplateVO> GetArtifactVO(int baseHeroID) { return RowsBy<&ArtifactTemplateVO::ownHero>::First(baseHeroID); }
Row<ArtifactGradeTemplateVO> GetArtifactGradeTemplateVO(int grade) {
  return RowsBy<&ArtifactGradeTemplateVO::grade>::First(grade);
}
Row<ArtifactRefineCostTemplateVO> GetArtifactRefineCostTemplateVO(int lockNum) {
  return RowsBy<&ArtifactRefineCostTemplateVO::lockNum>::First(lockNum);
}

// `type` is compared with pro1, the attribute, and not with type1. A missing pair is logged and
// gives an empty row, so callers must test the result.
Row<ArtifactFiveLevelTemplateVO> GetFiveLevelVO(int lv, int type) {
  auto row = RowsBy<&ArtifactFiveLevelTemplateVO::fiveLevel, &ArtifactFiveLevelTemplateVO::pro1>::First(lv, type);
  if (!row) Log::Error(Str("Level: ", lv, " Type: ", type, " is Not in ArtifactFiveLevelTemplateVO"));
  return row;
}

// Without isFindGrade, attGrade is ignored and the artifact's first row comes back, whatever its
// attribute grade.
Row<ExclusiveTemplateVO> GetExclusiveVOByArtifactIdAndGrade(int artifactId, bool isFindGrade, int attGrade) {
  return isFindGrade ? RowsBy<&ExclusiveTemplateVO::artifactID, &ExclusiveTemplateVO::attributeGrade>::First(artifactId, attGrade)
                     : RowsBy<&ExclusiveTemplateVO::artifactID>::First(artifactId);
}

int GetArtifactMaxLvByGrade(int grade) {
  auto row = GetArtifactGradeTemplateVO(grade);
  // advanceNeedFiveLv caps one element and there are six: a cap of 20 gives 120. An unknown grade
  // gives 0.
  return row ? row->advanceNeedFiveLv * 6 : 0;
}

// Adds two independent parts: 120 from the element's level and 300 from the grade give 420. A part
// without a matching row stays 0 and, unlike in GetFiveLevelVO, nothing is logged.
int GetAttrValue(int artifactId, int level, int grade, int prop) {
  int element = 0, basic = 0;  // if several rows have the attribute, the last one counts
  for (auto& row : RowsBy<&ArtifactFiveLevelTemplateVO::fiveLevel, &ArtifactFiveLevelTemplateVO::pro1>::All(level, prop))
    element = row->value1;
  for (auto& row :
       RowsBy<&ArtifactBasicAttribuTemplateVO::artifactID, &ArtifactBasicAttribuTemplateVO::grade1>::All(artifactId, grade))
    for (auto& bonus : row->attributes)
      if (bonus.attribute == prop) basic = bonus.value;
  return element + basic;
}

int GetArtifactGradeInMode(int grade, int artifactId) {
  auto artifact = ArtifactTemplateVODataCenter::GetTemplateVO(artifactId);
  // With basic grade 2, grade 2 gives 1 and grade 4 gives 3. Lower grades are held at 0, which an
  // unknown artifact gives too.
  return artifact ? std::max(0, grade + 1 - artifact->basicgrade) : 0;
}

int GetModelID(int artifactGrade, const ArtifactTemplateVO& artifact) {
  // With basic grade 2, grade 4 reads index 2 of the models.
  return AtGrade(artifact.artifactModel, artifactGrade - artifact.basicgrade);
}
int GetNextModelID(int artifactGrade, const ArtifactTemplateVO& artifact) {
  int grade = artifactGrade - artifact.basicgrade;
  // A negative distance is passed on unchanged, because adding 1 to -1 would select the first
  // model instead of the last. From distance 3 up, the result is the last model.
  return AtGrade(artifact.artifactModel, grade < 0 ? grade : grade + 1);
}
int GetShowOnHeroModelID(int artifactGrade, const ArtifactTemplateVO& artifact) {
  return AtGrade(artifact.artifactModelOnHero, artifactGrade - artifact.basicgrade);
}
int GetShowIconByGrade(int artifactGrade, const ArtifactTemplateVO& artifact) {
  return AtGrade(artifact.Icon, artifactGrade - artifact.basicgrade);
}

int ParseSkill(std::string_view skill) {
  // Empty parts are skipped, so ",12,7" gives 12.
  for (auto part : MUtils::Split(skill, ","))
    if (!part.empty()) return MUtils::PraseInt(part, 0);
  return 0;
}
// Grades outside 2 to 5 read artifactSkillId6, including those below 2.
std::string GetArtifactSkillDes(const ArtifactTemplateVO& artifact, int grade) {
  auto& skill = grade == 2   ? artifact.artifactSkillId2
                : grade == 3 ? artifact.artifactSkillId3
                : grade == 4 ? artifact.artifactSkillId4
                : grade == 5 ? artifact.artifactSkillId5
                             : artifact.artifactSkillId6;
  auto effect = SkillAddEffectTemplateVODataCenter::GetTemplateVO(ParseSkill(skill), true);
  // A skill text without a matching effect gives an empty string.
  if (!effect) return {};
  // Name and description are translated first, then inserted into the translated link text.
  return NorvikLocalization::Get("skillAddEffectLink", NorvikLocalization::Get(effect->nameId),
                                 NorvikLocalization::Get(effect->descId));
}
}  // namespace ArtifactDataCenter
