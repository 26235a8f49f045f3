#pragma once
#include "staticdata/table.h"

enum class BuffType {
  CurHP = 1,  // heals or hurts at each tick
  MaxHP = 2,
  Attack = 3,
  MoveSpeed = 4,
  AttackSpeed = 5,
  AttackRange = 6,
  Armor = 7,
  MagicDef = 8,
  Hit = 9,
  Dodge = 10,
  Crit = 11,
  CritDamage = 12,
  Toughness = 13,
  Parry = 14,
  Norvik = 15,
  PhyAddition = 16,  // more damage by physical attackers
  MagAddition = 17,
  ChangeModel = 18,
  ChangeMonsterType = 19,
  Dizziness = 20,
  Silence = 21,
  ChangeSkillCd = 22,
  Invincible = 23,
  SkillEffect = 24,  // the holder plays its own passive skill `percentValue`
  CounterAttack = 25,
  Confusion = 26,
  Temptation = 27,
  DamAddition = 28,
  Banish = 29,
  Attack_WarningRage = 30,
  BuffReduce = 31,  // changes how often other buffs still act
  BeDamageTransform = 32,
  DamageTransform = 33,
  Halo = 34,
  Connection = 35,  // those linked share damage
  AttackRangeChangeDamage = 36,
  CurHPPrecent = 37,  // as CurHP, by the holder's own hit points

  // Those below are met only in replays of duels.
  PvpRevive = 50,
  PvpStacks = 161,
  PvpStacks2 = 166,
  PvpInvincible = 183,
  PvpCrackHp = 187,  // takes from the holder's largest hit points
};

// What a skill leaves on a unit. Shares are in parts of the constants' `chance`, times in milliseconds.
struct SkillBuffTemplateVO {
  int buffId = 0;
  int showId = 0;     // seen while it lasts
  int showEndId = 0;  // seen when it goes
  int iconId = 0;
  TextKey nameId;
  std::string desc;
  TextKey descId;
  BuffType type{};
  int percentValue = 0;  // a share of what `type` names
  int numberValue = 0;   // on top of that, for each stack
  int startTime = 0;     // until the first tick; in duels the rounds that it lasts
  int interval = 0;      // between ticks; 0: one tick. Also how long a stun, silence, temptation or banishment lasts
  int amount = 0;        // ticks, or charges, until it ends; 0: no end
  int attribute = 0;     // 0 physical, else magical: what a changed attack or a counter-attack applies to
  int stack = 0;         // the most stacks
  int isBuff = 0;
  int bossImmune = 0;
  int stackNum = 0;
  std::vector<int> offsetGain;  // the buffs that BuffReduce changes
  int moreLvBuffEffect = 0;     // the share that each stack beyond the first adds
  int auraTarget = 0;           // 1: heroes, else monsters
  int auraRadius = 0;
  int auraTrigger = 0;        // above 0: a halo acts only after this event
  std::vector<int> auraBuff;  // what a halo gives to those in it
  int isDodge = 0;
  std::string chnameId;
};
using SkillBuffTemplateVODataCenter = StaticTable<SkillBuffTemplateVO>;
