#pragma once
#include "staticdata/shared/reward.h"

// The infinite tower. A floor has three levels, each with three difficulties, which give one to three stars.

// A level at one difficulty.
struct EndlessDekaronTemplateVO {
  int ID = 0;  // level and difficulty in one number; see IDOf
  int layer = 0;
  int wave = 0;
  int heroLv = 0;
  int grade = 0;
  int heroNum = 0;
  int fightingForce = 0;
  int star = 0;
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  // The contents of a floor's star boxes. The hardest row of the first level holds the box for 3 stars; those of the second and
  // third level hold the boxes for 6 and 9 stars.
  Slots<RewardSlot, 3, "rewardLayerType#", "rewardLayerID#", "rewardLayerNum#"> box;
  int condition = 0;      // the rule for passing: number of the text "Id_InfiniteTower_PassConditon", 1 to 4
  int conditionType = 0;  // the number that fills the text's place
  int heroStar = 0;

  static int IDOf(int floor, int level, int difficulty) { return floor * 100 + level * 10 + difficulty; }
};
using EndlessDekaronTemplateVODataCenter = StaticTable<EndlessDekaronTemplateVO>;

// A reward for reaching a floor for the first time.
struct LayerRewardTemplateVO {
  int ID = 0;
  int reachLayer = 0;
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;
};
using LayerRewardTemplateVODataCenter = StaticTable<LayerRewardTemplateVO>;

// The price in diamonds of the n-th restart on a day.
struct RestartCostTemplateVO {
  int ID = 0;
  int cost = 0;
};
using RestartCostTemplateVODataCenter = StaticTable<RestartCostTemplateVO>;

// The reward for a range of ranks.
struct ChallengeRankingTemplateVO {
  int ID = 0;
  int rankedCap = 0;
  int rankedBottom = 0;
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;
  TextKey depictID;
  std::string depict;
};
using ChallengeRankingTemplateVODataCenter = StaticTable<ChallengeRankingTemplateVO>;

// Not used by the client.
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
