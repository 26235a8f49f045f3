#pragma once
#include "staticdata/table.h"

// A hero that lives in the palace. Its skills raise attributes of all heroes, the more the higher its favour.
struct HaremTemplateVO {
  struct Skill {
    int type = 0;         // 0 or less: none. 1 to 14 are attributes; from 101 on the same in percent
    int parameter = 0;    // at the highest favour
    int unlockLevel = 0;  // of the player
    int picture = 0;
    TextKey name;
  };
  int heroID = 0;
  int treasure = 0;  // its card
  std::string palace;
  TextKey palaceName;
  Slots<Skill, 5, "skillType#", "skillParameter#", "unlockLevel#", "skillPicture#", "skillName#"> skills;
  int upperLimit = 0;  // the highest favour
  int initialLiking = 0;
  int attenuation = 0;
  int minimumValue = 0;
  int skillLiking = 0;  // the favour from which the skills count
  int picture = 0;

  // What `full` is at a favour.
  int AtFavour(int full, int favour) const;
  // What the hero adds to the attribute `type` at a favour and the player's level.
  int Bonus(int type, int favour, int playerLevel) const;
};
using HaremTemplateVODataCenter = StaticTable<HaremTemplateVO>;

// The constants of the palace: the first row, whatever its id.
struct HaremConstantTemplateVO {
  int ID = 0;
  int interactionTimes = 0;
  int likingDegree = 0;  // the favour that one brings
  int giftId = 0;
  int giftLiking = 0;
};
using HaremConstantTemplateVODataCenter = StaticTable<HaremConstantTemplateVO>;
