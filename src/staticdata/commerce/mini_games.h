#pragma once
#include "staticdata/shared/reward.h"

// Golden egg: the hammers that the next egg of a board takes, by how many it is.
struct GoldenEggCostTemplateVO {
  int ID = 0;
  int cost = 0;
};
using GoldenEggCostTemplateVODataCenter = StaticTable<GoldenEggCostTemplateVO>;

// Golden egg: what the server hides in the eggs.
struct GoldenEggTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int isImportant = 0;
};
using GoldenEggTemplateVODataCenter = StaticTable<GoldenEggTemplateVO>;

// What a cell of the happy-go board does.
enum class EmHappyGoGameRoadCellType { StarPos = 1, PlayAgain = 2, Fight = 3, DoubleAward = 4, Item = 5 };

// Happy-go: a cell of the board. Its road is a ring of 16 cells, for three rounds.
struct HappyGoTemplateVO {
  int ID = 0;
  int level = 0;   // the round; above 3 the board is cleared
  int number = 0;  // the place on the road, from 1
  EmHappyGoGameRoadCellType roadType{};
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
};
using HappyGoTemplateVODataCenter = StaticTable<HappyGoTemplateVO>;

// Happy-go: the favour for a won round of rock, paper, scissors. Row 1 counts.
struct HappyGoScoreTemplateVO {
  int ID = 0;
  int odds = 0;
  int score = 0;
};
using HappyGoScoreTemplateVODataCenter = StaticTable<HappyGoScoreTemplateVO>;

// Money tree: the gold that rains at a tree level. Factors are of the constants' chance.
struct GoldPiece {
  int value = 0;  // 0: no such piece
  int number = 0;
};
struct MoneyTreeTemplateVO {
  int ID = 0;
  int openValue = 0;
  int useDiamond = 0;
  int freeTimes = 0;   // factor of the gold caught,
  int paytimes = 0;    // and the one that payDiamond more diamonds bring
  int payDiamond = 0;  // 0: not offered
  int dropmax = 0;     // most gold that counts
  Slots<GoldPiece, 5, "dropDiamond#", "dropNum#"> pieces;
};
using MoneyTreeTemplateVODataCenter = StaticTable<MoneyTreeTemplateVO>;

// Money tree: the pictures of a factor while it is chosen and while it isn't.
struct MoneyTreeIconTemplateVO {
  int ID = 0;
  int times = 0;
  int choose = 0, unchoose = 0;
};
using MoneyTreeIconTemplateVODataCenter = StaticTable<MoneyTreeIconTemplateVO>;

struct BetReturn {
  int least = 0, most = 0;
  int weight = 0;
};
// Diamond bet: what a play costs and may return, by how many it is.
struct mammonTemplateVO {
  int ID = 0;
  int useUp = 0;
  Slots<BetReturn, 5, "lowerLimit#", "upperLimit#", "weight#"> returns;
};
using mammonTemplateVODataCenter = StaticTable<mammonTemplateVO>;

// A grade of the ballots that players draw after worshipping each other; 1 is the top prize.
struct LuckDrawTemplateVO {
  int awardGrade = 0;
  std::string awardGradeType;
  TextKey awardGradeTypeID;
  Columns<RewardSlot, "awardType", "awardID", "awardNum"> award;
  std::string rewardContent, rewardContentID;
  int drawNum = 0;
  int weight = 0;
};
using LuckDrawTemplateVODataCenter = StaticTable<LuckDrawTemplateVO>;
