#pragma once
#include "staticdata/shared/reward.h"

enum class BattleXtreme { NORMAL = 0, NORMAL_BOSS = 1, CLUB = 2, ELITE = 3, NIGHTMARE = 4, BOX = 5 };
// When a battle is won, and what is reported to the server.
enum class EBattleGameMode {
  None = -1,
  NORMAL = 0,
  DAILY_SILVER = 1,
  DAILY_EXP = 2,
  DAILY_NPC = 3,
  DAILY_BOSS = 4,
  PVP = 4,
  NPC = 5,
  BOSS_HP = 6,
  MASS_PVP = 7,
};

// A wave is one fight, in the campaign or in another mode that the client plays. Level = id / 100, chapter = id / 10000. Times
// are in milliseconds. Ratios are in hundredths and apply to every enemy.
struct BattleNormalSetVO {
  int waveID = 0;
  int chapter = 0;
  int levelID = 0;
  TextKey levelInfoName;
  int nextWaveID = 0;
  int lastWaveID = 0;  // the wave that must have been won before
  BattleXtreme isXtreme{};
  int xtremeWave = 0;  // for a normal wave: the elite wave that it opens; for an elite wave: the normal one
  int hardWaveID = 0;  // the same for nightmare waves
  std::string waveDesc;
  std::string mapID;    // the scene
  int activeLevel = 0;  // the level that the player must have
  int heroCountLimit = 0;
  int manaCap = 0;
  int startMana = 0;
  int powerCast = 0;  // price in stamina
  int rePlayTimes = 0;
  EBattleGameMode gameMode{};
  int time = 0;
  // The ally who must be defended; in BOSS_HP waves the share of the boss's hit points that must be taken.
  int defenseModeNPC = 0;
  int npcLv = 0;  // for BOX waves: the score that wins
  // The monsters of the wave. Groups are separated by ~, with pauses (a single number) between them. Parts of a group are
  // separated by |. Each part has its start time, a BattleGroupVO and the paths: 0,3001,1,2~20000~0,3002,3|4000,3003,3
  std::string monster;
  std::vector<int> spoils;  // rows of BattleSpoilsTemplateVO; for nightmare waves a row of BattleHardTemplateVO
  int materialType = 0;
  int materialID = 0;
  int material = 0;  // hero experience, multiplied by the player's level
  int money = 0;
  int endHP = 0;  // hit points of the end point
  int endMaxHP = 0;
  std::string speakIds;
  int atkRatio = 0;
  int hpRatio = 0;
  std::vector<int> newMonsterID;  // monsters that are introduced with a card in this wave
  int skyLevelType = 0;           // 1: the battle screen shows kills instead of hit points and gold
  int bossID = 0;
  int norRestMpInterval = 0;  // time between two steps of regained mana; norRestMpNum is a step, in ten-thousandths of a point
  int norRestMpNum = 0;
  int startRes = 0;
  int dailyInstBossID = 0;
  int isBossToWin = 0;
  int giftID = 0;
  int minigame = 0;
  int activeSkillCD = 0;  // added to the heroes' cooldowns, in parts of the constants' `chance`
  int waveCD = 0;
  int PlayerExp = 0;  // experience for the first victory
  int IdleID = 0;     // a row of IdleearnTemplateVO
  int powerLimit = 0;
  std::string IdleMonster;
  int isReBattle = 0;  // 1: the wave can be fought again after three stars
  int cgTime = 0;
  int backgroundID = 0;
  int armorRatio = 0;
  int magicResRatio = 0;
  int waveShow = 0;
  int pvePlayer = 0;  // size of the line-up for players who have reached this wave
  int pvpPlayer = 0;
  int isSaveSquad = 0;  // the level under which the line-up is saved; 0: it isn't saved
  std::string chlevelInfoName;
};
using BattleNormalSetVODataCenter = StaticTable<BattleNormalSetVO>;

namespace EnumCollection {
inline bool IsElite(const BattleNormalSetVO& wave) { return wave.isXtreme == BattleXtreme::ELITE; }
inline bool IsNightmare(const BattleNormalSetVO& wave) { return wave.isXtreme == BattleXtreme::NIGHTMARE; }
inline bool IsNormalBoss(const BattleNormalSetVO& wave) { return wave.isXtreme == BattleXtreme::NORMAL_BOSS; }
inline bool IsBox(const BattleNormalSetVO& wave) { return wave.isXtreme == BattleXtreme::BOX; }
inline bool IsNormal(const BattleNormalSetVO& wave) { return !IsElite(wave) && !IsNightmare(wave); }
inline bool IsNormalWithout(const BattleNormalSetVO& wave) { return IsNormal(wave) && !IsBox(wave); }
}  // namespace EnumCollection

// A group of monsters. An entry is delay,monster or delay,monster,count,interval[,place on the path[,idle time]].
struct BattleGroupVO {
  int groupID = 0;
  int random = 0;                             // 1: all monsters stand in the first list, and each takes a random path
  Slots<std::string, 6, "monster#"> monster;  // otherwise one list for each path
};
using BattleGroupVODataCenter = StaticTable<BattleGroupVO>;

// The gift for a certain number of stars.
struct StarBox {
  int stars = 0;  // 0: there is no box
  std::vector<RewardSlot> gift;
};
// A level of the campaign: several waves on one map.
struct BattleLevelInfoVO {
  int levelID = 0;
  TextKey levelInfoName;
  std::string levelInfoDesc;
  int bgID = 0;
  int levelGiftBg = 0;
  Slots<StarBox, 3, "levelGiftSet#", "starGift#"> boxes;
  int nextLevel = 0;
  int soundID1 = 0;
  std::vector<int> soundID2;  // pieces of music, one of which is played
  std::string battleNumber;
  std::string modelName;
  std::string chlevelInfoName;
};
using BattleLevelInfoVODataCenter = StaticTable<BattleLevelInfoVO>;

// How often treasure boxes appear in a wave, and the chances of the three kinds in ten-thousandths. The third kind gets the rest.
struct BattleBoxVO {
  struct Box {
    int boxID = 0;
    int weight = 0;
  };
  int waveID = 0;
  int interval1 = 0;
  int time2 = 0;  // from this time on the second interval applies
  int interval2 = 0;
  Slots<Box, 3, "boxID#", "weight#"> boxes;
};
using BattleBoxVODataCenter = StaticTable<BattleBoxVO>;

// The player's level that unlocks a hero post in a level.
struct BattleTowerTemplateVO {
  int ID = 0;
  int levelID = 0;
  int towerID = 0;
  int openType = 0;
  int openArgument = 0;
};
using BattleTowerTemplateVODataCenter = StaticTable<BattleTowerTemplateVO>;

// The texts of the battle screen's tip about camps. Only row 1 is used.
struct BattleProfessionTemplateVO {
  struct Entry {
    TextKey professionName;
    std::string chName;
    TextKey professionDescribe;
    std::string chtitleDes;
    int pictureID = 0;
  };
  int ID = 0;
  TextKey titleDesKey;
  std::string titleDesValue;
  Slots<Entry, 3, "professionName#", "chName#", "professionDescribe#", "chtitleDes#", "pictureID#"> entries;
};
using BattleProfessionTemplateVODataCenter = StaticTable<BattleProfessionTemplateVO>;
