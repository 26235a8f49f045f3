#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

enum class CampType { None, Hero, Enemy, SceneInteractive };

// The attributes of an actor in a battle. Shares are in parts of the constants' `chance`, distances in scene units.
struct ActorInfo {
  std::string name;
  int myId = 0;  // the id of its row in the tables
  int64_t myKey = 0;
  int colliderRadius = 0;
  float moveSpeed = 0;  // units a second
  CampType camp = CampType::None;
  int taunt = 0;          // the highest number of melee attackers at a time
  int tauntPriority = 0;  // attackers prefer the target with the highest number
  int range = 0;          // range of the attack
  int mobile = 0;         // how far from its post it attacks enemies
  int warning = 0;        // distance at which it notices enemies
  int attack = 0;
  float attackCd = 1;  // seconds between two attacks
  int armor = 0, magicResistance = 0;
  int hit = 0, dodge = 0;
  int crit = 0, critDamage = 0, tenacity = 0;
  int block = 0, blockValue = 0, norvik = 0;  // blockValue: the share of the damage that remains after a parry
  int realDamage = 0, realAvoid = 0;
  int64_t curHp = 0, maxHp = 0;
  int killMana = 0;
  int rebornTime = 0;

  void ModifyHp(int64_t value) { curHp = std::min(std::max<int64_t>(curHp + value, 0), maxHp); }
  float hpPer1() const { return maxHp > 0 ? static_cast<float>(curHp) / static_cast<float>(maxHp) : 0; }
  float hpPer100() const { return 100 * hpPer1(); }
  int hpPer10000() const { return maxHp > 0 ? static_cast<int>(10000 * curHp / maxHp) : 0; }
};
