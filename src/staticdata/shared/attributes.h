#pragma once
#include "staticdata/table.h"

// The attributes of a hero. Tables and messages use plain numbers, so the enumeration converts to int. The name of attribute n is
// the text "propertyName" + n.
namespace HeroAttributes {
enum EmHeroAttributes : int {
  None = 0,
  Attack = 1,
  PhyDefense = 2,
  HP = 3,
  Critical = 4,
  Tenacity = 5,
  Dodge = 6,
  HitRate = 7,
  Parry = 8,
  Norvik = 9,  // lowers the enemy's Parry
  MagDefense = 10,
  FinalAttack = 11,
  FinalDefense = 12,
  HOLYDAMAGE = 22,
  HOLYDEFENSE = 23,
  SPEED = 24,
  VAMPIRE = 25,
  REBOUNDDAMAGE = 26,
  ANGERRECOVER = 27,
  DOUBLEHIT = 28,
  TDAttack = 101,  // the attack in battles that the client plays
};
}
using HeroAttributes::EmHeroAttributes;

// A bonus for an attribute.
struct AttributeBonus {
  EmHeroAttributes attribute = EmHeroAttributes::None;
  int type = 0;  // 1: the value is a share, in parts of the constants' `chance`
  int value = 0;
};

namespace MUtils {
// The name in lists of attributes, with a colon if a value follows. "Error" for attributes that the lists don't show.
std::string GetHeroAttibuteName(EmHeroAttributes attr, bool colon);
int GetAttributeIcon(EmHeroAttributes attr);  // id of a picture; 0: there is none
}  // namespace MUtils
