#pragma once
#include "staticdata/shared/reward.h"

// The infinite tower: three levels a floor, each at three difficulties that give one to three stars.

// A level at a difficulty.
struct EndlessDekaronTemplateVO {
  int ID = 0;  // see IDOf
  int layer = 0;
  int wave = 0;
  int heroLv = 0;
  int grade = 0;
  int heroNum = 0;
  int fightingForce = 0;
  int star = 0;
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  // What a floor's star box holds: that for 3 stars stands in the first level's hardest row, those for 6 and 9 in the next ones.
  Slots<RewardSlot, 3, "rewardLayerType#", "rewardLayerID#", "rewardLayerNum#"> box;
  int condition = 0;      // how to pass: the text "Id_InfiniteTower_PassConditon" + 1 to 4,
  int conditionType = 0;  // filled with this number
  int heroStar = 0;

  static int IDOf(int floor, int level, int difficulty) { return floor * 100 + level * 10 + difficulty; }
};
using EndlessDekaronTemplateVODataCenter = StaticTable<EndlessDekaronTemplateVO>;

// What is given once for reaching a floor.
struct LayerRewardTemplateVO {
  int ID = 0;
  int reachLayer = 0;
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;
};
using LayerRewardTemplateVODataCenter = StaticTable<LayerRewardTemplateVO>;

// What the n-th new start of a day costs, in diamonds.
struct RestartCostTemplateVO {
  int ID = 0;
  int cost = 0;
};
using RestartCostTemplateVODataCenter = StaticTable<RestartCostTemplateVO>;

// What a band of the ranking is given.
struct ChallengeRankingTemplateVO {
  int ID = 0;
  int rankedCap = 0;
  int rankedBottom = 0;
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;
  TextKey depictID;
  std::string depict;
};
using ChallengeRankingTemplateVODataCenter = StaticTable<ChallengeRankingTemplateVO>;

// Nothing reads it.
struct EndlessHero {
  int heroID = 0;
  std::string name, nameType, type, typeID;
  int piture = 0, original = 0, littleOriginal = 0, model = 0, high = 0, colliderRadius = 0, grade = 0, heroType = 0;
  int moveSpeed = 0, taunt = 0, tauntPriority = 0;
  Slots<int, 3, "keyFrame#"> keyFrame;
  Slots<int, 3, "keyFramepvp#"> keyFramepvp;
  int resurrection = 0;
  Slots<int, 4, "skill#"> skill;
  int attack = 0, attackSpeed = 0, range = 0, mobile = 0, warning = 0, armor = 0, magicResistance = 0, hp = 0, hit = 0;
  int dodge = 0, crit = 0, critDamage = 0, tenacity = 0, block = 0, blockValue = 0, norvik = 0;
  int deathSound = 0, restoreMana = 0, kill = 0;
  Slots<int, 3, "attackEffects#"> attackEffects;
  int gongji = 0, chusheng = 0, siwang = 0, reincarnation = 0;
  Slots<int, 3, "skillPVP#"> skillPVP;
  Slots<int, 3, "pvpEffects#"> pvpEffects;
  int pvpAnger = 0, pvpTrigger1 = 0, pvpTrigger2 = 0;
  std::string storyID;
};
using EndlessHeroDataCenter = StaticTable<EndlessHero>;
