#pragma once
#include "staticdata/table.h"

// The attributes of a hero. Tables and messages hold them as plain numbers, so they convert to one; the name of number n is the
// text "propertyName" + n.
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
  Norvik = 9,  // against Parry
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
  TDAttack = 101,  // in battles that the client plays
};
}
using HeroAttributes::EmHeroAttributes;

// What something adds to an attribute.
struct AttributeBonus {
  EmHeroAttributes attribute = EmHeroAttributes::None;
  int type = 0;  // 1: the value is a share, in parts of the constants' `chance`
  int value = 0;
};

namespace MUtils {
// As lists of attributes call it, with a colon behind it when a value follows. "Error" for one that they don't show.
std::string GetHeroAttibuteName(EmHeroAttributes attr, bool colon);
int GetAttributeIcon(EmHeroAttributes attr);  // its picture; 0: it has none
}  // namespace MUtils
