#pragma once
#include "staticdata/shared/reward.h"

// The all-star tournament of all servers, in four stages: each server's top ten, the top 32 in groups, the top 16, the champion.

// Row 1 holds the settings. Most of them are the server's.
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
  int inspireTimes = 0;     // worships in the second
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
  int voucherID = 0;  // item to bet with
  int stageFirstReward = 0, stageSecondReward = 0, stageThirdReward = 0, stageFourthReward = 0;
  int knockoutFirstReward = 0, knockoutSecondReward = 0, knockoutThirdReward = 0, knockoutFourthReward = 0;
  int knockoutFifthReward = 0;
  int maxNote = 0;  // most notes in one bet; see maxNoteOnce
  int ghostAdd = 0;
  int inspireRatio = 0;
  int wagerMax = 0;
  int exchangeGoods = 0, exchangeScore = 0;
  int maxNoteOnce = 0;  // most notes on one outcome of a match
  int winGetScore = 0, failGetScore = 0;
  int arenaPromotionNum = 0;
  int allstarDelayCloseShop = 0;
  int stopAdjustmentTime = 0;
  Slots<int64_t, 26, "stage#"> stages;
  int guessItemId = 0;  // the other item to bet with
  int openingDay = 0, cyclePeriod = 0;
  int64_t entryDisplay = 0;  // the city shows the tournament when the countdown to its start comes down to this
  int rankingListNum = 0;
  std::vector<int> locationSwitching;  // knockout groups whose two players change places on the screen
};
using AllStarConstantTemplateVODataCenter = StaticTable<AllStarConstantTemplateVO>;

// What one more fight of the first stage costs in diamonds, by how many were bought.
struct AllStarBuyTemplateVO {
  int ID = 0;
  int buyNum = 0;
  int price = 0;
  static Row<AllStarBuyTemplateVO> OfPurchase(int number);
};
using AllStarBuyTemplateVODataCenter = StaticTable<AllStarBuyTemplateVO>;

// The places that the draw gives out: 8 in each of 4 groups.
struct AllStarKnockoutGroupTemplateVO {
  int ID = 0;
  int allStarGroup = 0;
  int groupPlace = 0, groupID = 0;
};
using AllStarKnockoutGroupTemplateVODataCenter = StaticTable<AllStarKnockoutGroupTemplateVO>;

// What the ranks from topLimit to lowerLimit of a stage win.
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

// The scores to bet on, in the order of the server's odds.
struct AllStarScoreTemplateVO {
  int ID = 0;
  int scoreLeft = 0, scoreRight = 0;
};
using AllStarScoreTemplateVODataCenter = StaticTable<AllStarScoreTemplateVO>;

// What a note costs and wins in a knockout round.
struct AllstarBettingTemplateVO {
  int ID = 0;
  int BettingRotation = 0;
  int bettingType = 0;  // paid 0 in gold, 1 with the item guessItemId
  int bettingNum = 0;
  Slots<RewardSlot, 2, "itemType#", "itemID#", "itemNum#"> items;  // the first one's count is shown
};
using AllstarBettingTemplateVODataCenter = StaticTable<AllstarBettingTemplateVO>;

struct AllstarTSTemplateVO {
  int ID = 0;
  std::string key;
  int step = 0, round = 0;
};
using AllstarTSTemplateVODataCenter = StaticTable<AllstarTSTemplateVO>;
