#pragma once
#include "staticdata/shared/reward.h"

// A tavern quest: the heroes that it sends away. The server joins it with a row of stars and one of rewards.
struct TavernQuestTemplateVO {
  int ID = 0;
  int starId = 0;
  int needHeroCount = 0;
  int rewardIdType = 0;
  // Each number asks for a hero of that camp, of at least that star and of that type; one that stands twice asks for two heroes.
  // They have a "=" between them.
  std::string heroCamp, heroStar, heroType;
  int questStar = 0;
};
using TavernQuestTemplateVODataCenter = StaticTable<TavernQuestTemplateVO>;

// How long a quest takes, and what ends it at once.
struct TavernStarTemplateVO {
  int ID = 0;
  int finishTime = 0;  // ms
  int costDiamond = 0;
  int refreshProb = 0;
};
using TavernStarTemplateVODataCenter = StaticTable<TavernStarTemplateVO>;

// What a quest gives.
struct TavernRewardsTemplateVO {
  int ID = 0;
  int rewardIdType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemCount"> item;
  int rewardProb = 0;
};
using TavernRewardsTemplateVODataCenter = StaticTable<TavernRewardsTemplateVO>;

// The words from which the server makes a quest's name.
struct TavernNameTemplateVO {
  int ID = 0;
  TextKey adjectiveNameID, nounNameID;
  std::string chadjectiveNameID, chnounNameID;
};
using TavernNameTemplateVODataCenter = StaticTable<TavernNameTemplateVO>;

// How likely an item that refreshes the quests brings one of that star.
struct TavernItemreFreshProbTemplateVO {
  int ID = 0;
  int itemID = 0;
  int questStar = 0;
  int refreshProb = 0;
};
using TavernItemreFreshProbTemplateVODataCenter = StaticTable<TavernItemreFreshProbTemplateVO>;
