#pragma once
#include "staticdata/battle/heroes.h"

// A fighter that the client controls: an enemy, an ally to defend, or a summoned one. Times are in milliseconds, chances in
// ten-thousandths.
struct MonsterTemplateVO {
  int monsterID = 0;
  std::string desc;
  std::string desc2;
  TextKey nameID;
  TextKey special;  // text for the card that introduces the monster; the two grades are shown there too
  int model = 0;
  int high = 0;
  int colliderRadius = 0;
  int scale = 0;  // in ten-thousandths; 0 means 10000
  int pictureID = 0;
  ActorType monsterType{};
  int boss = 0;    // above 0: a boss
  int target = 0;  // which fighters it attacks: 0 none, 1 melee, 2 ranged, 3 both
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
  int damage = 0;  // hit points that the end point loses when the monster reaches it
  int hit = 0;
  int dodge = 0;
  int crit = 0;
  int critDamage = 0;
  int tenacity = 0;
  int block = 0;
  int blockValue = 0;
  int norvik = 0;
  int blood = 0;                        // number of layers of a boss's health bar
  Slots<int, 3, "keyFrame#"> keyFrame;  // frames at which the three attacks hit
  Slots<int, 3, "attackEffects#"> attackEffects;
  Slots<int, 4, "skill#"> skill;  // the active skill, then the passive ones
  int gongji = 0;                 // sounds of attack, death and entrance
  int siwang = 0;
  int chusheng = 0;
  int dieEffect = 0;
  int killMana = 0;  // mana for killing it, in ten-thousandths of a point
  int score = 0;
  int killRes = 0;
  int showDirection = 0;  // direction in which its card shows the model
  int showScale = 0;
  int showY = 0;
  int bubbleGroupID = 0;
  int frequencyTem = 0;
  int cycleTem = 0;
};
using MonsterTemplateVODataCenter = StaticTable<MonsterTemplateVO>;
