#pragma once
#include "staticdata/shared/reward.h"

// The all-star tournament between the players of all servers. It has four stages: the top ten of each server, 32 players in
// groups, the last 16, and the fight for the championship.

// The tournament's settings, in row 1. Most of them are used by the server only.
struct AllStarConstantTemplateVO {
  int id = 0;
  int stageFirstStart = 0, stageFirstEnd = 0;
  int stageSecondStart = 0, stageSecondEnd = 0;
  int stageThirdStart = 0, stageThirdEnd = 0;
  int stageFourthStart = 0, stageFourthEnd = 0;
  int arenaFightingTimes = 0;
  int arenaRatioA = 0, arenaRatioB = 0;
  int arenaRequestTime = 0;
  int arenaBuyTimes = 0;
  int arenaFightingCD = 0;  // seconds between two fights of the first stage
  int inspireTimes = 0;     // number of worships in the second stage
  int selectFirstTime = 0, selectSecondTime = 0, selectThirdTime = 0, selectFourthTime = 0;
  int selectRatioA = 0, selectRatioK = 0;
  int selectFightingTimes = 0, selectRelevancyTime = 0, selectWaitFightingTime = 0, selectFightingTime = 0;
  int selectInitialScore = 0;
  int selectPromotion = 0;
  int groMatchFirstTime = 0, groMatchSecondTime = 0, groMatchThirdTime = 0;
  int groMatchFightingTime = 0;
  int knockoutDrawStart = 0, knockoutDrawEnd = 0;
  int knockoutFirstTime = 0, knockoutSecondTime = 0, knockoutThirdTime = 0, knockoutFourthTime = 0, knockoutFifthTime = 0;
  int knockoutFightingTimeA = 0, knockoutFightingTimeB = 0;
  int encourageReward = 0;
  int oddsRatioC = 0, oddsRatioD = 0, oddsRatioE = 0, oddsRatioF = 0, oddsRatioG = 0;
  int oddsSuperiorLimit = 0;
  int chance = 0;
  int voucherID = 0;  // the item for betting
  int stageFirstReward = 0, stageSecondReward = 0, stageThirdReward = 0, stageFourthReward = 0;
  int knockoutFirstReward = 0, knockoutSecondReward = 0, knockoutThirdReward = 0, knockoutFourthReward = 0;
  int knockoutFifthReward = 0;
  int maxNote = 0;  // the most notes in a bet; see maxNoteOnce
  int ghostAdd = 0;
  int inspireRatio = 0;
  int wagerMax = 0;
  int exchangeGoods = 0, exchangeScore = 0;
  int maxNoteOnce = 0;  // the most notes on one result of a match
  int winGetScore = 0, failGetScore = 0;
  int arenaPromotionNum = 0;
  int allstarDelayCloseShop = 0;
  int stopAdjustmentTime = 0;
  Slots<int64_t, 26, "stage#"> stages;
  int guessItemId = 0;  // the second item for betting
  int openingDay = 0, cyclePeriod = 0;
  int64_t entryDisplay = 0;  // the city shows the tournament when this time is left until its start
  int rankingListNum = 0;
  std::vector<int> locationSwitching;  // groups of the knockout stage whose two players swap their positions on the screen
};
using AllStarConstantTemplateVODataCenter = StaticTable<AllStarConstantTemplateVO>;

// The price in diamonds of another fight in the first stage, by the number of the purchase.
struct AllStarBuyTemplateVO {
  int ID = 0;
  int buyNum = 0;
  int price = 0;
  static Row<AllStarBuyTemplateVO> OfPurchase(int number);
};
using AllStarBuyTemplateVODataCenter = StaticTable<AllStarBuyTemplateVO>;

// The 32 places for which the players draw: 8 in each of 4 groups.
struct AllStarKnockoutGroupTemplateVO {
  int ID = 0;
  int allStarGroup = 0;
  int groupPlace = 0, groupID = 0;
};
using AllStarKnockoutGroupTemplateVODataCenter = StaticTable<AllStarKnockoutGroupTemplateVO>;

// The reward for the ranks from topLimit to lowerLimit of a stage.
struct AllStarRewardTemplateVO {
  int ID = 0;
  int activeStage = 0;
  int topLimit = 0, lowerLimit = 0;
  int juxtaposition = 0;
  Slots<RewardSlot, 6, "itemType#", "itemID#", "itemNum#"> items;
  TextKey depictID;
  std::string depict;
};
using AllStarRewardTemplateVODataCenter = StaticTable<AllStarRewardTemplateVO>;

// The results on which players can bet, in the order of the server's odds.
struct AllStarScoreTemplateVO {
  int ID = 0;
  int scoreLeft = 0, scoreRight = 0;
};
using AllStarScoreTemplateVODataCenter = StaticTable<AllStarScoreTemplateVO>;

// The price and the prize of a note in a round of the knockout stage.
struct AllstarBettingTemplateVO {
  int ID = 0;
  int BettingRotation = 0;
  int bettingType = 0;  // 0: paid in gold, 1: paid with the item guessItemId
  int bettingNum = 0;
  Slots<RewardSlot, 2, "itemType#", "itemID#", "itemNum#"> items;  // the screen shows the first one's count
};
using AllstarBettingTemplateVODataCenter = StaticTable<AllstarBettingTemplateVO>;

struct AllstarTSTemplateVO {
  int ID = 0;
  std::string key;
  int step = 0, round = 0;
};
using AllstarTSTemplateVODataCenter = StaticTable<AllstarTSTemplateVO>;
