#pragma once
#include "battle/level/wave_record.h"
#include "battle/level/wave_spawn.h"
#include "hero/hero_data_center.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/dialogues.h"

class MonsterAI;

// Factors for the attributes of a level's monsters, in hundredths.
struct EnemyRatio {
  int hp = 100, attack = 100, armor = 100, magicResistance = 100;
  int left = 10000;  // the share of all these attributes that remains because of a card, in ten-thousandths
  void ScaleBy(const EnemyRatio& by, int whole = 100) {
    hp = hp * by.hp / whole;
    attack = attack * by.attack / whole;
    armor = armor * by.armor / whole;
    magicResistance = magicResistance * by.magicResistance / whole;
  }
  void ScaleBy(int part, int whole) { ScaleBy({part, part, part, part}, whole); }
};

// A hero who can be placed on a post in this fight.
struct TowerHeroData {
  int64_t roleKey = 0;  // the player to whom the hero belongs
  Row<HeroTemplateVO> heroTemp;
  std::string heroName;  // the name shown over the hero; empty: the hero's own name
  Ptr<HeroAttributeBean> heroBean;
  int64_t xyKey = 0;   // the key under which the hero's post is saved; 0: it isn't saved
  int64_t hpLeft = 0;  // the remaining health of a hero who was taken off a post, so that placing him again doesn't heal him
  bool isFree = true;
  bool isDead = false;     // died in this fight and can't return
  bool isTuiJian = false;  // recommended for the selected post
  bool IsLent() const;     // whether another player lends the hero for this fight
};

// The data of one fight. Each fight begins with new data, also when the player restarts it.
struct BattleRun {
  BattleNormalSetVO waveData;  // this fight's own copy of the wave's row, since the fight may change it
  EnemyRatio enemyRatio;
  std::optional<EnemyRatio> cardRatio;  // set by a card of the elite copy: replaces `enemyRatio`, but not for allies
  WaveSpawn waveSpawn;
  int enemySpawnedNum = 0, enemyKilledNum = 0, enemyDiedNum = 0;
  int lastWaveTold = 0;
  std::vector<Row<GMTemplateVO>> broughtHeroes;  // heroes provided by the wave who haven't come yet

  std::vector<TowerHeroData> heroList;
  std::vector<HeroXYInfo> posts;  // the heroes' posts, which are used again when the wave is repeated
  bool arePostsChanged = false;
  bool canSendInHero = false;  // whether the player can pay for a hero who is still free

  // The resource for posting heroes, and the mana for their skills. Mana is in ten-thousandths.
  int heroRes = 0, curMana = 0, maxMana = 0;
  int heart = 10, maxHeart = 10;  // shared by all end points
  int boxScore = 0;
  bool isFirstPlay = false;  // the player is new to this wave

  float battleTime = 0, limitTime = 0;  // seconds; limitTime 0: no limit
  double lastSeen = 0;                  // a checksum of all actors' health and positions
  float changedAt = 0;  // battle time at which it last changed; a fight without a time limit ends when nothing changes any more
  float autoAddResTime = 0, manaRecverTimer = 0, speedUpManaRecverTimer = 0;
  Row<RestoreMpVO> speedUpManaRecover;
  double began = 0;  // real time in seconds

  Handle<MonsterAI> curBossAI;  // the boss whose health bar is shown
  int bossesDying = 0;
  bool inCastSkillScreenEffect = false;  // a great skill is being shown, and all other actors stand still

  bool isBattleWin = false;
  std::map<int64_t, float> totalDamageDic;  // by the hero's key
  CG_War_Report_Msg report;
  bool isReported = false;
};
inline BattleRun battleRun;
