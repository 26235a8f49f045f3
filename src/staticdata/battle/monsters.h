#pragma once
#include "staticdata/battle/heroes.h"

// A unit that the client moves itself: an enemy, someone to defend, or what a skill summons. Times are in milliseconds, chances
// in ten-thousandths.
struct MonsterTemplateVO {
  int monsterID = 0;
  std::string desc;
  std::string desc2;
  TextKey nameID;
  TextKey special;  // what the card of a new monster tells; so with the two grades
  int model = 0;
  int high = 0;
  int colliderRadius = 0;
  int scale = 0;  // in ten-thousandths; 0 means 10000
  int pictureID = 0;
  ActorType monsterType{};
  int boss = 0;    // above 0: a boss
  int target = 0;  // whom it attacks: 0 nobody, 1 melee units, 2 ranged ones, 3 both
  int moveSpeed = 0;
  TextKey speedGrade;
  int attack = 0;
  int hp = 0;
  TextKey hpGrade;
  int attackSpeed = 0;  // time between two attacks
  int range = 0;
  int warning = 0;
  int taunt = 0;
  int tauntPriority = 0;
  int armor = 0;
  int magicResistance = 0;
  int damage = 0;  // what it takes from the end point that it reaches
  int hit = 0;
  int dodge = 0;
  int crit = 0;
  int critDamage = 0;
  int tenacity = 0;
  int block = 0;
  int blockValue = 0;
  int norvik = 0;
  int blood = 0;                        // how many layers the bar of a boss has
  Slots<int, 3, "keyFrame#"> keyFrame;  // the frames at which its three attacks hit
  Slots<int, 3, "attackEffects#"> attackEffects;
  Slots<int, 4, "skill#"> skill;  // the active one, then the passive ones
  int gongji = 0;                 // the sounds of its attack, death and entrance
  int siwang = 0;
  int chusheng = 0;
  int dieEffect = 0;
  int killMana = 0;  // in ten-thousandths of a point
  int score = 0;
  int killRes = 0;
  int showDirection = 0;  // how its card shows the model
  int showScale = 0;
  int showY = 0;
  int bubbleGroupID = 0;
  int frequencyTem = 0;
  int cycleTem = 0;
};
using MonsterTemplateVODataCenter = StaticTable<MonsterTemplateVO>;
