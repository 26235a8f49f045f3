#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// An artifact belongs to one hero. It rises by grades; within a grade its six elements rise by levels, and refining rolls more
// attributes for it.
struct ArtifactTemplateVO {
  int artifactID = 0;
  TextKey artifactName;
  int ownHero = 0;  // the base hero
  TextKey artifactDes;
  int basicgrade = 0;                             // the grade of a new one
  Slots<int, 5, "artifactModel#"> artifactModel;  // from the basic grade on, as the two below
  Slots<int, 5, "artifactModelOnHero#"> artifactModelOnHero;
  int replaceSkillID = 0;
  // What it adds to a skill at grades 2 to 6; see ParseSkill.
  std::string artifactSkillId2, artifactSkillId3, artifactSkillId4, artifactSkillId5, artifactSkillId6;
  Slots<int, 5, "succinctId#"> succinctId;  // the pools of its refining
  int isModel = 0;
  int itemObtainID = 0;  // the item whose sources tell where to get it; 0: it has its own
  Slots<int, 5, "Icon#"> Icon;
};
using ArtifactTemplateVODataCenter = StaticTable<ArtifactTemplateVO>;

// What it takes to leave a grade, and to split an artifact of it.
struct ArtifactGradeTemplateVO {
  int ID = 0;  // the grade
  int grade = 0;
  Columns<RewardSlot, "advanceItmeType", "advanceItmeID", "advanceItmeNum"> advanceItem;
  int advanceNeedArtifactGrade = 0;  // of the copies that are used up,
  int advanceArtifactNum = 0;        // so many
  int advanceNeedFiveLv = 0;         // the highest level of each element
  int needHeroAdvance = 0;           // the star that one of the hero's forms must have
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

// What an element adds at a level.
struct ArtifactFiveLevelTemplateVO {
  int id = 0;
  int fiveLevel = 0;
  int system = 0;
  int pro1 = 0;
  int type1 = 0;
  int value1 = 0;
  int onceRatio = 0;
  int needExp = 0;
  int inheritcost = 0;  // diamonds for handing the level on
};
using ArtifactFiveLevelTemplateVODataCenter = StaticTable<ArtifactFiveLevelTemplateVO>;

// What the next step of strengthening costs, by the sum of the element levels.
struct ArtifactEnhConsumeTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itmeType#", "itmeID#", "number#"> items;  // the first two
};
using ArtifactEnhConsumeTemplateVODataCenter = StaticTable<ArtifactEnhConsumeTemplateVO>;

// An attribute that refining can roll.
struct ArtifactRefineTemplateVO {
  int ID = 0;
  int succinctId = 0;  // the pool
  int system = 0;
  int pro1 = 0;  // an attribute; 301 stands for the artifact's own, see ExclusiveTemplateVO
  int type1 = 0;
  int value1 = 0;  // hundredths of a percent
  int typeValue = 0;
  int attributeGrade = 0;
  int displaylist = 0;  // the order in the preview
  TextKey attributeDes;
};
using ArtifactRefineTemplateVODataCenter = StaticTable<ArtifactRefineTemplateVO>;

// The attribute that only one artifact can roll, at a grade of the attribute.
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

// What refining costs while some attributes are locked.
struct ArtifactRefineCostTemplateVO {
  int ID = 0;
  int lockNum = 0;
  int costItem = 0;  // refining stones
  int costDiamond = 0;
  Columns<RewardSlot, "lockCostItemType", "lockCostItemId", "lockCostItemNum"> lockCost;
};
using ArtifactRefineCostTemplateVODataCenter = StaticTable<ArtifactRefineCostTemplateVO>;

// Nothing reads these two.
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

// The lookups of the artifacts that need nothing but tables.
namespace ArtifactDataCenter {
// The first artifact of a base hero.
Row<ArtifactTemplateVO> GetArtifactVO(int baseHeroID);
Row<ArtifactGradeTemplateVO> GetArtifactGradeTemplateVO(int grade);
Row<ArtifactRefineCostTemplateVO> GetArtifactRefineCostTemplateVO(int lockNum);
Row<ArtifactFiveLevelTemplateVO> GetFiveLevelVO(int lv, int type);
Row<ExclusiveTemplateVO> GetExclusiveVOByArtifactIdAndGrade(int artifactId, bool isFindGrade, int attGrade);
// The highest sum of element levels at a grade.
int GetArtifactMaxLvByGrade(int grade);
// What an artifact of that grade gives of the attribute `prop`, with the element at `level`.
int GetAttrValue(int artifactId, int level, int grade, int prop);
// The grade counted from the artifact's basic one, which is 1.
int GetArtifactGradeInMode(int grade, int artifactId);
int GetModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetNextModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetShowOnHeroModelID(int artifactGrade, const ArtifactTemplateVO& artifact);
int GetShowIconByGrade(int artifactGrade, const ArtifactTemplateVO& artifact);
int ParseSkill(std::string_view skill);  // the SkillAddEffectTemplateVO that stands first among the parts; 0: none does
// What an artifact adds to a skill, in words.
std::string GetArtifactSkillDes(const ArtifactTemplateVO& artifact, int grade);
}  // namespace ArtifactDataCenter
