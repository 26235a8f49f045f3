#pragma once
#include "staticdata/table.h"

// A hero who lives in the palace as a guest. Her skills raise attributes of all heroes. The higher her favour, the more they add.
struct HaremTemplateVO {
  struct Skill {
    int type = 0;         // 0 or less: none. 1 to 14: an attribute; from 101 on: the same attributes, in percent
    int parameter = 0;    // the value at the highest favour
    int unlockLevel = 0;  // the player's level that unlocks the skill
    int picture = 0;
    TextKey name;
  };
  int heroID = 0;
  int treasure = 0;  // picture of her card
  std::string palace;
  TextKey palaceName;
  Slots<Skill, 5, "skillType#", "skillParameter#", "unlockLevel#", "skillPicture#", "skillName#"> skills;
  int upperLimit = 0;  // the highest favour
  int initialLiking = 0;
  int attenuation = 0;
  int minimumValue = 0;
  int skillLiking = 0;  // the skills work from this favour on
  int picture = 0;

  // The part of the full value that applies at this favour.
  int AtFavour(int full, int favour) const;
  // How much she adds to the attribute `type`, at this favour and this level of the player.
  int Bonus(int type, int favour, int playerLevel) const;
};
using HaremTemplateVODataCenter = StaticTable<HaremTemplateVO>;

// The palace's constants. Only the first row counts.
struct HaremConstantTemplateVO {
  int ID = 0;
  int interactionTimes = 0;
  int likingDegree = 0;  // favour gained by one interaction
  int giftId = 0;
  int giftLiking = 0;
};
using HaremConstantTemplateVODataCenter = StaticTable<HaremConstantTemplateVO>;
