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
  CurHPPrecent = 37,  // like CurHP, but a share of the holder's own hit points

  // The types below occur only in replays of duels.
  PvpRevive = 50,
  PvpStacks = 161,
  PvpStacks2 = 166,
  PvpInvincible = 183,
  PvpCrackHp = 187,  // lowers the holder's maximum hit points
};

// A buff: a lasting effect that a skill puts on a fighter. Shares are in parts of the constants' `chance`, times in milliseconds.
struct SkillBuffTemplateVO {
  int buffId = 0;
  int showId = 0;     // the effect shown while the buff lasts
  int showEndId = 0;  // the effect shown when the buff ends
  int iconId = 0;
  TextKey nameId;
  std::string desc;
  TextKey descId;
  BuffType type{};
  int percentValue = 0;  // a share of the value that `type` changes
  int numberValue = 0;   // a fixed amount for each stack, added to that share
  int startTime = 0;     // time until the first tick; in duels the number of rounds that the buff lasts
  // Time between ticks; 0: there is only one tick. Also the duration of a stun, silence, temptation or banishment.
  int interval = 0;
  int amount = 0;     // number of ticks or charges until the buff ends; 0: it has no end
  int attribute = 0;  // 0: physical, else magical; for buffs that change the attack or strike back
  int stack = 0;      // the highest number of stacks
  int isBuff = 0;
  int bossImmune = 0;
  int stackNum = 0;
  std::vector<int> offsetGain;  // ids of the buffs that a BuffReduce changes
  int moreLvBuffEffect = 0;     // the share added by each stack after the first
  int auraTarget = 0;           // 1: heroes, else monsters
  int auraRadius = 0;
  int auraTrigger = 0;        // above 0: a halo acts only when this event happens
  std::vector<int> auraBuff;  // buffs that a halo gives to the fighters within its radius
  int isDodge = 0;
  std::string chnameId;
};
using SkillBuffTemplateVODataCenter = StaticTable<SkillBuffTemplateVO>;
