#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// An artifact belongs to one hero. It has grades. Within a grade its six elements rise by levels. Refining gives it additional
// random attributes.
struct ArtifactTemplateVO {
  int artifactID = 0;
  TextKey artifactName;
  int ownHero = 0;  // base form of the hero
  TextKey artifactDes;
  int basicgrade = 0;  // the grade of a new artifact
  // Models from the basic grade on; the two members below are read in the same way.
  Slots<int, 5, "artifactModel#"> artifactModel;
  Slots<int, 5, "artifactModelOnHero#"> artifactModelOnHero;
  int replaceSkillID = 0;
  // What the artifact adds to a skill at grades 2 to 6. ParseSkill reads it.
  std::string artifactSkillId2, artifactSkillId3, artifactSkillId4, artifactSkillId5, artifactSkillId6;
  Slots<int, 5, "succinctId#"> succinctId;  // groups of attributes that refining can give; see ArtifactRefineTemplateVO
  int isModel = 0;
  int itemObtainID = 0;  // the item whose sources are shown for this artifact; 0: the artifact has sources of its own
  Slots<int, 5, "Icon#"> Icon;
};
using ArtifactTemplateVODataCenter = StaticTable<ArtifactTemplateVO>;

// What is needed to raise an artifact from this grade to the next, and what splitting it gives.
struct ArtifactGradeTemplateVO {
  int ID = 0;  // the grade
  int grade = 0;
  Columns<RewardSlot, "advanceItmeType", "advanceItmeID", "advanceItmeNum"> advanceItem;
  int advanceNeedArtifactGrade = 0;  // the grade of the copies that are used up
  int advanceArtifactNum = 0;        // the number of copies that are used up
  int advanceNeedFiveLv = 0;         // the highest level of each element
  int needHeroAdvance = 0;           // the star that a form of its hero must have
  Columns<RewardSlot, "artifactResetItmeType", "artifactResetItmeID", "artifactResetItmeNum"> resetItem;
  Columns<RewardSlot, "intensiveItmeType", "intensiveItmeID", "intensiveItmeNum"> intensiveItem;
  TextKey advanceDes;
};
using ArtifactGradeTemplateVODataCenter = StaticTable<ArtifactGradeTemplateVO>;

// The attributes of an artifact at a grade.
struct ArtifactBasicAttribuTemplateVO {
  int ID = 0;
  int artifactID = 0;
  int system = 0;
  int grade1 = 0;  // the grade
  Slots<AttributeBonus, 6, "pro#", "type#", "value#"> attributes;
};
using ArtifactBasicAttribuTemplateVODataCenter = StaticTable<ArtifactBasicAttribuTemplateVO>;

// What an element adds at a certain level.
struct ArtifactFiveLevelTemplateVO {
  int id = 0;
  int fiveLevel = 0;
  int system = 0;
  int pro1 = 0;
  int type1 = 0;
  int value1 = 0;
  int onceRatio = 0;
  int needExp = 0;
  int inheritcost = 0;  // price in diamonds of passing this level on to another artifact
};
using ArtifactFiveLevelTemplateVODataCenter = StaticTable<ArtifactFiveLevelTemplateVO>;

// The price of the next step of strengthening. It depends on the sum of the element levels.
struct ArtifactEnhConsumeTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itmeType#", "itmeID#", "number#"> items;  // only the first two are used
};
using ArtifactEnhConsumeTemplateVODataCenter = StaticTable<ArtifactEnhConsumeTemplateVO>;

// An attribute that refining can give.
struct ArtifactRefineTemplateVO {
  int ID = 0;
  int succinctId = 0;  // the group that it belongs to
  int system = 0;
  int pro1 = 0;  // an attribute; 301 stands for the artifact's exclusive one in ExclusiveTemplateVO
  int type1 = 0;
  int value1 = 0;  // hundredths of a percent
  int typeValue = 0;
  int attributeGrade = 0;
  int displaylist = 0;  // sorting number for the preview
  TextKey attributeDes;
};
using ArtifactRefineTemplateVODataCenter = StaticTable<ArtifactRefineTemplateVO>;

// An attribute that only one artifact can get, with its value for each grade of the attribute.
struct ExclusiveTemplateVO {
  int ID = 0;
  int artifactID = 0;
  int ownHero = 0;
  int system = 0;
  int pro1 = 0;
  int type1 = 0;
  int value1 = 0;  // hundredths of a percent
  int attributeGrade = 0;
  TextKey attributeDes;
};
using ExclusiveTemplateVODataCenter = StaticTable<ExclusiveTemplateVO>;

// The price of refining while this number of attributes is locked.
struct ArtifactRefineCostTemplateVO {
  int ID = 0;
  int lockNum = 0;
  int costItem = 0;  // number of refining stones
  int costDiamond = 0;
  Columns<RewardSlot, "lockCostItemType", "lockCostItemId", "lockCostItemNum"> lockCost;
};
using ArtifactRefineCostTemplateVODataCenter = StaticTable<ArtifactRefineCostTemplateVO>;

// The two tables below are not used by the client.
struct ArtifactEnhanceTemplateVO {
  int ID = 0;
  int num = 0, onceRatio = 0;
};
using ArtifactEnhanceTemplateVODataCenter = StaticTable<ArtifactEnhanceTemplateVO>;
struct ArtifactRefineAddTemplateVO {
  int ID = 0;
  int num = 0, addValue = 0;
};
using ArtifactRefineAddTemplateVODataCenter = StaticTable<ArtifactRefineAddTemplateVO>;

// Questions about artifacts that the tables alone can answer.
namespace ArtifactDataCenter {
// The first artifact of this hero.
Row<ArtifactTemplateVO> GetArtifactVO(int baseHeroID);
Row<ArtifactGradeTemplateVO> GetArtifactGradeTemplateVO(int grade);
Row<ArtifactRefineCostTemplateVO> GetArtifactRefineCostTemplateVO(int lockNum);
Row<ArtifactFiveLevelTemplateVO> GetFiveLevelVO(int lv, int type);
Row<ExclusiveTemplateVO> GetExclusiveVOByArtifactIdAndGrade(int artifactId, bool isFindGrade, int attGrade);
// The highest possible sum of the element levels at this grade.
int GetArtifactMaxLvByGrade(int grade);
// How much of the attribute `prop` an artifact of this grade gives, with its element at `level`.
int GetAttrValue(int artifactId, int level, int grade, int prop);
// The grade counted from the artifact's basic grade, which counts as 1.
int GetArtifactGradeInMode(int grade, int artifactId);
int GetModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetNextModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetShowOnHeroModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetShowIconByGrade(int artifactGrade, const ArtifactTemplateVO& artifact);
int ParseSkill(std::string_view skill);  // the first SkillAddEffectTemplateVO that the text names; 0: none
// A text about what the artifact adds to a skill.
std::string GetArtifactSkillDes(const ArtifactTemplateVO& artifact, int grade);
}  // namespace ArtifactDataCenter
