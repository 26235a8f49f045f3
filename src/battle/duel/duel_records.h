#pragma once
#include "hero/hero_records.h"
#include "player/role_records.h"

// The record of a duel that the game server has calculated: the heroes of both sides, and the events of each round. Places in a
// line-up count from 1.

struct HeroBean {
  int64_t heroKey = 0;
  int64_t fightCap = 0;  // power; -1: the hero is a boss
  int32_t heroId = 0;
  int64_t baseHp = 0;  // highest hit points
  int64_t hp = 0;      // hit points at the start
  int32_t skillId = 0;
  int32_t traitLv = 0;  // star
  int32_t stepLv = 0;
  int32_t skillNum = 0;
  int32_t artifactId = 0, artifactGrade = 0;
  std::vector<HeroSkin> skinList;
  Extension extension;
};

// A buff of a hero that a round adds, changes or removes.
struct PVPBuffInfo {
  enum Type : uint8_t { Remove = 0, Add = 1, Activate = 4, Update = 5 };
  uint8_t type = 0;
  uint8_t isMe = 0;  // 0: a hero of the acting side
  uint8_t heroIndex = 0;
  int32_t buffId = 0;
  int32_t stackCount = 0;  // the new number of stacks
  Extension extension;
  bool IsLeft() const { return isMe == 0; }
};

// The action of one hero. "my" stands for the hero who acts, "enemy" for his opponent. Damage is negative.
struct PVPRoundInfo {
  enum Flag : int32_t {
    IS_SKILL = 1,
    IS_CRIT = 2,
    IS_DODGE = 4,
    IS_BLOCK = 8,
    IS_BUFF = 16,  // no attack: only buffs take effect
    IS_BUFF_DAMAGE = 32,
    IS_DEFEND_ROUND = 64,  // the acting hero stands on the right
    IS_INIT_ROUND = 128,   // no action: only the state at the beginning
    IS_RESERHP = 256,
    IS_REFECTDAMAGE = 512,
    IS_RESEANGERY = 1024,
    IS_DOUBLEHIT = 2048,
    IS_MITAMABUFF = 4096,
    IS_SKILL_FAIL = 65536
  };
  int32_t attackType = 0;       // flags
  int16_t round = 0;            // 0: an effect before the first round
  uint8_t attackHeroIndex = 0;  // place of a helper who acts instead of the fighting hero
  uint8_t attackCount = 0;      // number of hits among which the damage is divided
  uint8_t mymp = 0;
  int64_t myDamagehp = 0, myCurehp = 0, mymaxhp = 0;
  uint8_t enemymp = 0;
  int64_t enemyDamagehp = 0, enemyCurehp = 0, enemymaxhp = 0;
  int32_t skillId = 0;  // id of the skill, or of the buff that ends in a round of buffs
  std::vector<PVPBuffInfo> buffList;
  Extension extension;
  bool Is(Flag flag) const { return attackType & flag; }
};

// A fight between two heroes.
struct PVPBattleInfo {
  enum Win : uint8_t { BATTLE_WIN, BATTLE_LOSE, BATTLE_DRAW };
  uint8_t win = 0;
  uint8_t heroIndex = 0, enemyHeroIndex = 0;
  std::vector<PVPRoundInfo> roundInfoList;
  Extension extension;
};

struct GC_PVP_Battle_Msg {
  static constexpr int16_t wireId = 12601,
                           answers[] = {10011, 10109, 10163, 10304, 10313, 10714, 10716, 12418, 12600, 12602, 12603, 13600,
                                        13625, 13912, 14416, 14425, 14614, 14616, 14704, 16100, 17000, 20212, 21027, 22006};
  int32_t feedback = 0;
  int32_t iswin = 0;
  int32_t exp = 0;
  std::string myName;  // a text beginning with $ is the key of a text
  int32_t myLv = 0, myImage = 0, myHeadFrameId = 0;
  std::string enemyName;
  int32_t enemyLv = 0, enemyImage = 0, otherHeadFrameId = 0;
  // Memberships of the opponent.
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  RolePet myGodBeast, enemyGodBeast;
  std::vector<HeroBean> myHeroList, enemyHeroList;
  std::vector<PVPBattleInfo> battleInfoList;
  Extension extension;
};

// The rewards of a duel. `status` tells the kind of duel and whether it was won; see PvpDataCenter::IsWon.
struct RewardsList {
  int32_t cardId = 0;  // a row of CardTemplateVO; 0: none
  std::vector<RewardData> rewardDataList;
  Extension extension;
};
struct GC_Grab_Result_Msg {
  static constexpr int16_t wireId = 12419;
  int32_t feedback = 0;
  int32_t status = 0;
  std::vector<int32_t> chipList;
  int32_t result = 0;
  std::vector<RewardsList> rewardsList;
  Extension extension;
};
