#pragma once
#include "staticdata/shared/reward.h"

// The player's pet (also called god beast) and its beast souls, which are called flags in tables and messages.

enum class PetUpgrade { None = 0, Star = 1, Wish = 2 };
// A star in a stage of the pet, or a coat, which only changes how the pet looks.
struct PetTemplateVO {
  int ID = 0;
  std::string sacredName;
  TextKey sacredNameID;
  int model = 0;
  int headIcon = 0;
  int sacredLv = 0;  // the stage
  std::string sacredLvID;
  PetUpgrade upgradeType{};  // how it rises to the next star or stage
  int sacredStar = 0;
  int sacredType = 0;  // 1: a stage of the pet, else a coat
  int unlock = 0;      // for a coat. 1: it costs `parameter2` of the item `parameter1`; else it comes with the stage of this pet
  int parameter1 = 0;
  int parameter2 = 0;
  int effectId = 0;
  int buffTime = 0;
  int grade = 0;
  int hp = 0, attack = 0, armor = 0, magicResistance = 0, dodge = 0, hit = 0, crit = 0, critDamage = 0, tenacity = 0, block = 0;
  int blockValue = 0, norvik = 0;
  TextKey propertyTypeDescribeID;
  Columns<RewardSlot, "starUpType", "starUpID", "starUpNum"> starUp;      // price of a star
  Columns<RewardSlot, "advancedType", "advancedId", "advancedNum"> wish;  // price of a wish
  int critChance1 = 0;
  int rate1 = 0;
  int critChance2 = 0;
  int rate2 = 0;
  int blessingValue = 0;
  int thresholdValueOfBlessing = 0;  // number of points that fills the bar of wishes
  int group = 0;
  int upperLimit = 0;
  int lowerLimit = 0;
  int technicalSkill = 0;
  int ImpactNumber = 0;
  int cleaningTime = 0;  // milliseconds after the last wish until the bar is emptied
};
using PetTemplateVODataCenter = StaticTable<PetTemplateVO>;

// The text about the bar of wishes for a range of its filling, in ten-thousandths.
struct PetLuckyValueTemplateVO {
  int ID = 0;
  int petValuelow = 0;
  int petValueup = 0;
  TextKey describe;
};
using PetLuckyValueTemplateVODataCenter = StaticTable<PetLuckyValueTemplateVO>;

// Not used by the client.
struct PetBlessingTemplateVO {
  int ID = 0;
  int group = 0, lowerLimit = 0, upperLimit = 0, fullValueProbability = 0;
};
using PetBlessingTemplateVODataCenter = StaticTable<PetBlessingTemplateVO>;

// A level of a beast soul, from 1 to 10. The next level has the next id.
struct FlagTemplateVO {
  int ID = 0;
  std::string flagName;
  TextKey flagNameID;
  std::string flagType;
  TextKey flagInfoID;  // the description
  int picture = 0;
  int flagMold = 0;  // the kind
  int flagLv = 0;
  int effectType = 0;
  int addType = 0;
  int effectValue = 0;  // hundredths of a percent
  int isCompose = 0;
  int composeFlagID = 0;
  int flagNum = 0;
  int grade = 0;
  int buyItemType = 0;
  int buyItemCount = 0;  // the price of a missing copy when souls are compounded
  int priority = 0;      // sorting number among souls of the same level; lower ones come first
};
using FlagTemplateVODataCenter = StaticTable<FlagTemplateVO>;

// The beast that stands beside a player in a duel.
struct SacredTemplateVO {
  int ID = 0;
  std::string sacredName;
  TextKey sacredNameID;
  int picture = 0;
  int model = 0;  // picture of the beast; that of row 1, in grey, is shown for players without one
  int headIcon = 0;
  int unlock = 0;
  int grade = 0;
  int addProperty1 = 0;
  int propertyType1 = 0;
  int propertyValue1 = 0;  // hundredths of a percent, like the value below
  int addProperty2 = 0;
  int propertyType2 = 0;
  int propertyValue2 = 0;
  std::string propertyTypeDescribe;
  std::string propertyTypeDescribeID;
  int sacredLevel = 0;
};
using SacredTemplateVODataCenter = StaticTable<SacredTemplateVO>;

namespace PetDataCenter {
// The text about the bar of wishes, with its filling from 0 to 1.
std::string GetCurrentPetTips(float luckyValue);
Row<PetTemplateVO> GetPetTempVO(int petId, int dressId);  // the pet's row, or that of the coat it wears
}  // namespace PetDataCenter
