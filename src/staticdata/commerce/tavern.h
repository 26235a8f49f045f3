#pragma once
#include "staticdata/shared/reward.h"

// The heroes that a tavern quest needs. The server combines this row with one for the stars and one for the rewards.
struct TavernQuestTemplateVO {
  int ID = 0;
  int starId = 0;
  int needHeroCount = 0;
  int rewardIdType = 0;
  // The requirements for the heroes, separated by "=". Each number requires a hero of that camp, with at least that star, or of
  // that type. A number that occurs twice requires two heroes.
  std::string heroCamp, heroStar, heroType;
  int questStar = 0;
};
using TavernQuestTemplateVODataCenter = StaticTable<TavernQuestTemplateVO>;

// How long a quest takes, and the price of finishing it at once.
struct TavernStarTemplateVO {
  int ID = 0;
  int finishTime = 0;  // milliseconds
  int costDiamond = 0;
  int refreshProb = 0;
};
using TavernStarTemplateVODataCenter = StaticTable<TavernStarTemplateVO>;

// The reward of a quest.
struct TavernRewardsTemplateVO {
  int ID = 0;
  int rewardIdType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemCount"> item;
  int rewardProb = 0;
};
using TavernRewardsTemplateVODataCenter = StaticTable<TavernRewardsTemplateVO>;

// Words from which the server forms the name of a quest.
struct TavernNameTemplateVO {
  int ID = 0;
  TextKey adjectiveNameID, nounNameID;
  std::string chadjectiveNameID, chnounNameID;
};
using TavernNameTemplateVODataCenter = StaticTable<TavernNameTemplateVO>;

// The chance that refreshing the quests with this item brings one with this star.
struct TavernItemreFreshProbTemplateVO {
  int ID = 0;
  int itemID = 0;
  int questStar = 0;
  int refreshProb = 0;
};
using TavernItemreFreshProbTemplateVODataCenter = StaticTable<TavernItemreFreshProbTemplateVO>;
