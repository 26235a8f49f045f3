#pragma once
#include "battle/level/wave_record.h"
#include "battle/level/wave_spawn.h"
#include "hero/hero_data_center.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/dialogues.h"

class MonsterAI;

// What a level makes of its monsters' attributes, in hundredths.
struct EnemyRatio {
  int hp = 100, attack = 100, armor = 100, magicResistance = 100;
  int left = 10000;  // the part of all these attributes that a card leaves the monsters, in ten-thousandths
  void ScaleBy(const EnemyRatio& by, int whole = 100) {
    hp = hp * by.hp / whole;
    attack = attack * by.attack / whole;
    armor = armor * by.armor / whole;
    magicResistance = magicResistance * by.magicResistance / whole;
  }
  void ScaleBy(int part, int whole) { ScaleBy({part, part, part, part}, whole); }
};

// A hero that can be placed on a post in this fight.
struct TowerHeroData {
  int64_t roleKey = 0;  // the player to whom the hero belongs
  Row<HeroTemplateVO> heroTemp;
  std::string heroName;  // the name that stands over the hero, when it isn't its own one
  Ptr<HeroAttributeBean> heroBean;
  int64_t xyKey = 0;   // under which its post is kept; 0: it isn't
  int64_t hpLeft = 0;  // health of a hero that was taken off its post alive: another post doesn't heal it
  bool isFree = true;
  bool isDead = false;     // fell in this fight, and stays away
  bool isTuiJian = false;  // recommended for the selected post
  bool IsLent() const;     // whether another player lends the hero for this fight
};

// All that changes while one fight is fought. Each begins with a new one, also the same one begun again.
struct BattleRun {
  BattleNormalSetVO waveData;  // this fight's own copy of the wave's row, since the fight may change it
  EnemyRatio enemyRatio;
  std::optional<EnemyRatio> cardRatio;  // of a card on the board: takes its place, but not for a friend
  WaveSpawn waveSpawn;
  int enemySpawnedNum = 0, enemyKilledNum = 0, enemyDiedNum = 0;
  int lastWaveTold = 0;
  std::vector<Row<GMTemplateVO>> broughtHeroes;  // the heroes that the wave itself will still send

  std::vector<TowerHeroData> heroList;
  std::vector<HeroXYInfo> posts;  // which hero stands on which post when the wave is played again
  bool arePostsChanged = false;
  bool canSendInHero = false;  // whether the player can pay for a hero who is still free

  // What pays for heroes on posts, and what pays for their skills; mana in ten-thousandths.
  int heroRes = 0, curMana = 0, maxMana = 0;
  int heart = 10, maxHeart = 10;  // of all end points together
  int boxScore = 0;
  bool isFirstPlay = false;  // the player is new to this wave

  float battleTime = 0, limitTime = 0;  // seconds; no limit: 0
  double lastSeen = 0;                  // everybody's health and places, and
  float changedAt = 0;                  // when these last changed: a fight without a limit ends when nothing does any more
  float autoAddResTime = 0, manaRecverTimer = 0, speedUpManaRecverTimer = 0;
  Row<RestoreMpVO> speedUpManaRecover;
  double began = 0;  // in real seconds

  Handle<MonsterAI> curBossAI;  // the boss whose health the bar shows
  int bossesDying = 0;
  bool inCastSkillScreenEffect = false;  // a great skill is shown, and everybody else holds still

  bool isBattleWin = false;
  std::map<int64_t, float> totalDamageDic;  // by hero
  CG_War_Report_Msg report;
  bool isReported = false;
};
inline BattleRun battleRun;
