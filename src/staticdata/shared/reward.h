#pragma once
#include "staticdata/table.h"

// Everything that a player can own, spend or receive is described by a kind and an id. The kind says which table the id belongs
// to. Messages and code use plain numbers for kinds, so the enumeration converts to int.
namespace ItemKinds {
enum EItemType : int {
  None = 0,

  // Amounts that belong to the role, its club or its tasks. Their id is the kind itself, a row of coinTemplateVO.
  Silver = 1,  // shown as gold
  Diamond = 2,
  HeroExp = 3,
  PlayerExp = 4,
  Strength = 5,  // stamina
  Energy = 6,
  Honor = 7,
  herosoul = 15,
  vipnumber = 16,
  Essence = 19,
  ClubContribute = 20,
  OwnFeats = 21,
  ClubExp = 22,
  ShakeDice = 23,
  CompetitionJiFen = 25,
  MiddleHonor = 26,
  AdvanceHonor = 27,
  RouletteScore = 29,
  Mineral = 31,
  WuExploit = 33,
  LadderMatchMedal = 36,
  LadderMatchScore = 37,
  MysteryLandStrength = 38,
  EliteStrength = 42,
  FriendShip = 43,
  AllStarIntegral = 47,
  Integral = 52,
  ActivityDiamond = 998,
  ActivityVipnumber = 999,

  // Items: ItemTemplateVO
  NormalItem = 8,
  GoodieBag = 12,  // contains a gift
  ExpItem = 13,
  HeroGiftBag = 28,
  InstanceMaterial = 30,
  TimeItem = 45,
  LimitHeadFrame = 46,
  LimitHeadIcon = 49,
  YuhunGift = 50,

  // Things with tables of their own.
  EquipmentAndDebris = 9,    // EquipTemplateVO; ids above 999999 are fragments, as for ornaments
  HeroDebris = 10,           // HeroFragmentTemplateVO
  HeroDebrisNotSingle = 40,  // HeroFragmentTemplateVO; fragments for any hero of a camp
  Hero = 11,                 // HeroTemplateVO
  ornaments = 14,            // OrnamentsTemplateVO
  flag = 17,                 // FlagTemplateVO, a beast soul
  Artifact = 35,             // ArtifactTemplateVO
  Yuhun = 51,                // SecStoneConfigureTemplateVO, a soul gem

  // Kinds that occur in tables and messages, but have no description.
  WarHighestJiFen = 24,
  SyntheseItem = 32,
  Skin = 39,
  HeroAdvanceItem = 41,
  Dice = 48,
  ActivityCondition = 18,  // a condition that is shown like a reward; the id is a picture
};
}
using ItemKinds::EItemType;

// An item and its amount, as a reward, a price or a requirement:
//   Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
struct RewardSlot {
  EItemType kind = EItemType::None;
  int id = 0;
  int count = 0;
  explicit operator bool() const { return kind > 0; }
  Table::Target Target() const;
};
