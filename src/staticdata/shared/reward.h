#pragma once
#include "staticdata/table.h"

// What a player can own, spend or be given is named by a kind and an id; the kind says what the id means. Kinds travel and are
// passed on as plain numbers, so they convert to one.
namespace ItemKinds {
enum EItemType : int {
  None = 0,

  // Amounts that the role, its club or its tasks hold. Their id is the kind itself: coinTemplateVO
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
  GoodieBag = 12,  // holds a gift
  ExpItem = 13,
  HeroGiftBag = 28,
  InstanceMaterial = 30,
  TimeItem = 45,
  LimitHeadFrame = 46,
  LimitHeadIcon = 49,
  YuhunGift = 50,

  // Things with a table of their own
  EquipmentAndDebris = 9,    // EquipTemplateVO; ids above 999999 are fragments, as with ornaments
  HeroDebris = 10,           // HeroFragmentTemplateVO
  HeroDebrisNotSingle = 40,  // the same, for any hero of a camp
  Hero = 11,                 // HeroTemplateVO
  ornaments = 14,            // OrnamentsTemplateVO
  flag = 17,                 // FlagTemplateVO, a beast soul
  Artifact = 35,             // ArtifactTemplateVO
  Yuhun = 51,                // SecStoneConfigureTemplateVO, a soul gem

  // Seen in data and messages, but without a description of their own
  WarHighestJiFen = 24,
  SyntheseItem = 32,
  Skin = 39,
  HeroAdvanceItem = 41,
  Dice = 48,
  ActivityCondition = 18,  // a condition shown like a reward; its id is a picture
};
}
using ItemKinds::EItemType;

// So many of a thing, as rows give, ask for or show it:
//   Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
struct RewardSlot {
  EItemType kind = EItemType::None;
  int id = 0;
  int count = 0;
  explicit operator bool() const { return kind > 0; }
  Table::Target Target() const;
};
