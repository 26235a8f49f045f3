#pragma once
#include "staticdata/shared/reward.h"

// The elite copy, a dungeon of face-down cards. Some of the cards start a fight.

enum class EnumEliteCopyCardType {
  Box = 1,
  SpecialEvent = 2,
  EliteMonster = 3,
  Boss = 4,
  JokerBox = 5,
  HappinessBox = 6,
  LoseBox = 7,
  NullBox = 8,
  Null = 9,
};
enum class EnumEliteCopySpecialEvent {
  Null = 0,
  EndPointHpMinus = 1,
  TowerReduce = 2,
  MonsterWeaken = 3,
  MoneyHalf = 4,
  MoneyDouble = 5,
  EndPointHpAdd = 6,
};

// A checkpoint of the dungeon. The next checkpoint has the next id. Ratios are in hundredths. The client uses the monsters and
// the ratios; the server uses the rest to deal the cards.
struct ChallengeBattleTemplateVO {
  int ID = 0;
  int NextID = 0;
  int MonsterNum = 0;
  std::string MonsterFlipChange;
  std::vector<int> MonsterWinChang;  // the first number is the change of the dungeon's stamina after a victory
  int BossNum = 0;
  std::string BossFlipChange;
  std::vector<int> BossWinChange;
  int NextEvent = 0;
  std::string NextFlipChange;
  int ItemNum = 0;
  std::string ItemFlipChange;
  int unhappyNum = 0;
  std::string unhappyFlipChange;
  int happyNum = 0;
  std::string happyFlipChange;
  int nullNum = 0;
  std::string nullFlipChange;
  int jokerNum = 0;
  std::string jokerFlipChange;
  std::string SpoilsID;
  int KeyShardDrop = 0;
  std::string MonsterID;
  int atkRatio = 0;
  int hpRatio = 0;
  std::string MonsDropShow;
  std::vector<int> MonsterDrop;  // rows of ChallengeSpoilsTemplateVO, one for each card of this kind
  std::string BOSSID;
  int atkRatioB = 0;  // names with B are for the boss
  int hpRatioB = 0;
  std::vector<int> BOSSDrop;
  int armorRatio = 0;
  int magicResRatio = 0;
  int armorRatioB = 0;
  int magicResRatioB = 0;
  int MonsterPower = 0;  // the recommended power of the player
  int BOSSPower = 0;
};
using ChallengeBattleTemplateVODataCenter = StaticTable<ChallengeBattleTemplateVO>;

struct ChallengeCarInfoTemplateVO {
  int CardID = 0;  // EnumEliteCopyCardType
  std::string Name;
  TextKey NameId;
  std::string Des;
  TextKey DescId;
};
using ChallengeCarInfoTemplateVODataCenter = StaticTable<ChallengeCarInfoTemplateVO>;

// A special event that changes the fights of a checkpoint.
struct ChallengeEventTemplateVO {
  int EventID = 0;
  int EventWeight = 0;
  EnumEliteCopySpecialEvent EventType{};
  // The end point's hit points, the number of closed posts, or ten-thousandths, depending on the type; 0: no change.
  int EventParameter = 0;
  std::string EventName;
  TextKey EventNameID;
  std::string EventDes;
  TextKey EventDesID;
  int PVPEventType = 0;
  int PVPEventParameter = 0;
  std::string PVPEventName, PVPEventNameID, PVPEventDes, PVPEventDesID;
};
using ChallengeEventTemplateVODataCenter = StaticTable<ChallengeEventTemplateVO>;

// The items that a fight may drop.
struct ChallengeSpoilsTemplateVO {
  struct Spoil {
    RewardSlot item;
    int weight = 0;
  };
  int ID = 0;
  std::string spoilsDesc;
  int randType = 0;
  Slots<Spoil, 10, "item#Type", "item#ID", "item#Count", "item#Weight"> spoils;
};
using ChallengeSpoilsTemplateVODataCenter = StaticTable<ChallengeSpoilsTemplateVO>;

// The star rewards of a checkpoint, three at most.
struct ChallengeTreasureTemplateVO {
  int ID = 0;
  int Opentime2 = 0;
  std::vector<RewardSlot> starGift1;
};
using ChallengeTreasureTemplateVODataCenter = StaticTable<ChallengeTreasureTemplateVO>;

// Not used by the client.
struct ChallengeRobotTemplateVO {
  int ID = 0;
  int RobotID = 0;
  int atkRatio = 0, armorRatio = 0, magicResRatio = 0, hpRatio = 0;
};
using ChallengeRobotTemplateVODataCenter = StaticTable<ChallengeRobotTemplateVO>;
