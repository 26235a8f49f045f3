#pragma once
#include "staticdata/shared/reward.h"

enum class BattleXtreme { NORMAL = 0, NORMAL_BOSS = 1, CLUB = 2, ELITE = 3, NIGHTMARE = 4, BOX = 5 };
// How a battle ends and what it reports.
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

// A wave is one fight of the campaign or of another mode that the client plays. Its level is its id / 100, its chapter the id
// / 10000. Times are in milliseconds; the ratios are in hundredths and apply to every enemy.
struct BattleNormalSetVO {
  int waveID = 0;
  int chapter = 0;
  int levelID = 0;
  TextKey levelInfoName;
  int nextWaveID = 0;
  int lastWaveID = 0;  // must have been won before
  BattleXtreme isXtreme{};
  int xtremeWave = 0;  // of a normal wave the elite wave that it opens, and back
  int hardWaveID = 0;  // the same with nightmare waves
  std::string waveDesc;
  std::string mapID;    // the scene
  int activeLevel = 0;  // the player's level that it takes
  int heroCountLimit = 0;
  int manaCap = 0;
  int startMana = 0;
  int powerCast = 0;  // stamina
  int rePlayTimes = 0;
  EBattleGameMode gameMode{};
  int time = 0;
  int defenseModeNPC = 0;  // who stands on the mark of the defended; with BOSS_HP the share of hit points that wins
  int npcLv = 0;           // of BOX waves: the score that wins
  // The spawn script: waves between ~, pauses among them (a single number), parts of a wave between |, each with its start, a
  // BattleGroupVO and the paths: 0,3001,1,2~20000~0,3002,3|4000,3003,3
  std::string monster;
  std::vector<int> spoils;  // rows of BattleSpoilsTemplateVO; of nightmare waves a BattleHardTemplateVO
  int materialType = 0;
  int materialID = 0;
  int material = 0;  // hero experience for each level of the player
  int money = 0;
  int endHP = 0;  // of the end point
  int endMaxHP = 0;
  std::string speakIds;
  int atkRatio = 0;
  int hpRatio = 0;
  std::vector<int> newMonsterID;  // monsters that are introduced here
  int skyLevelType = 0;           // 1: reports kills in place of hit points and gold
  int bossID = 0;
  int norRestMpInterval = 0;  // mana comes back in these steps, of ten-thousandths of a point
  int norRestMpNum = 0;
  int startRes = 0;
  int dailyInstBossID = 0;
  int isBossToWin = 0;
  int giftID = 0;
  int minigame = 0;
  int activeSkillCD = 0;  // what it adds to the heroes' cooldowns, in parts of the constants' `chance`
  int waveCD = 0;
  int PlayerExp = 0;  // for the first win
  int IdleID = 0;     // IdleearnTemplateVO
  int powerLimit = 0;
  std::string IdleMonster;
  int isReBattle = 0;  // 1: three stars don't end it
  int cgTime = 0;
  int backgroundID = 0;
  int armorRatio = 0;
  int magicResRatio = 0;
  int waveShow = 0;
  int pvePlayer = 0;  // the line-ups of a player who has come this far
  int pvpPlayer = 0;
  int isSaveSquad = 0;  // the level under which the line-up is kept; 0: nowhere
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

// Monsters that come together. An entry is delay,monster or delay,monster,count,interval[,place on the path[,idle time]].
struct BattleGroupVO {
  int groupID = 0;
  int random = 0;                             // 1: each monster of the first list takes any of the paths
  Slots<std::string, 6, "monster#"> monster;  // else each path has its own list
};
using BattleGroupVODataCenter = StaticTable<BattleGroupVO>;

// What so many stars give.
struct StarBox {
  int stars = 0;  // 0: there is no such box
  std::vector<RewardSlot> gift;
};
// A level of the campaign: some waves on one map.
struct BattleLevelInfoVO {
  int levelID = 0;
  TextKey levelInfoName;
  std::string levelInfoDesc;
  int bgID = 0;
  int levelGiftBg = 0;
  Slots<StarBox, 3, "levelGiftSet#", "starGift#"> boxes;
  int nextLevel = 0;
  int soundID1 = 0;
  std::vector<int> soundID2;  // the music: any of them
  std::string battleNumber;
  std::string modelName;
  std::string chlevelInfoName;
};
using BattleLevelInfoVODataCenter = StaticTable<BattleLevelInfoVO>;

// How often treasure boxes come in a wave, and of which of the three kinds; the third takes what is left of 10000.
struct BattleBoxVO {
  struct Box {
    int boxID = 0;
    int weight = 0;
  };
  int waveID = 0;
  int interval1 = 0;
  int time2 = 0;  // from here on the second interval holds
  int interval2 = 0;
  Slots<Box, 3, "boxID#", "weight#"> boxes;
};
using BattleBoxVODataCenter = StaticTable<BattleBoxVO>;

// The player's level that opens a hero post of a level.
struct BattleTowerTemplateVO {
  int ID = 0;
  int levelID = 0;
  int towerID = 0;
  int openType = 0;
  int openArgument = 0;
};
using BattleTowerTemplateVODataCenter = StaticTable<BattleTowerTemplateVO>;

// The battle screen's tip about camps: row 1.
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
