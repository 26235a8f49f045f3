#pragma once
#include "staticdata/shared/reward.h"

// Golden egg: how many hammers the n-th egg of a board needs. ID is n.
struct GoldenEggCostTemplateVO {
  int ID = 0;
  int cost = 0;
};
using GoldenEggCostTemplateVODataCenter = StaticTable<GoldenEggCostTemplateVO>;

// Golden egg: a prize that the server hides in an egg.
struct GoldenEggTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int isImportant = 0;
};
using GoldenEggTemplateVODataCenter = StaticTable<GoldenEggTemplateVO>;

// The kinds of cells on the happy-go board.
enum class EmHappyGoGameRoadCellType { StarPos = 1, PlayAgain = 2, Fight = 3, DoubleAward = 4, Item = 5 };

// Happy-go: a cell of the board. The board is a ring of 16 cells, and the player goes round three times.
struct HappyGoTemplateVO {
  int ID = 0;
  int level = 0;   // the round; after the third one the board is finished
  int number = 0;  // the cell's place on the ring, from 1
  EmHappyGoGameRoadCellType roadType{};
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
};
using HappyGoTemplateVODataCenter = StaticTable<HappyGoTemplateVO>;

// Happy-go: the favour gained by winning a round of rock, paper, scissors. Only row 1 is used.
struct HappyGoScoreTemplateVO {
  int ID = 0;
  int odds = 0;
  int score = 0;
};
using HappyGoScoreTemplateVODataCenter = StaticTable<HappyGoScoreTemplateVO>;

// Money tree: the gold that rains down at a level of the tree. Factors are in parts of the constants' `chance`.
struct GoldPiece {
  int value = 0;  // 0: unused
  int number = 0;
};
struct MoneyTreeTemplateVO {
  int ID = 0;
  int openValue = 0;
  int useDiamond = 0;
  int freeTimes = 0;   // factor for the gold that the player has caught
  int paytimes = 0;    // factor if he pays payDiamond diamonds
  int payDiamond = 0;  // 0: can't be bought
  int dropmax = 0;     // the most gold that one game can bring
  Slots<GoldPiece, 5, "dropDiamond#", "dropNum#"> pieces;
};
using MoneyTreeTemplateVODataCenter = StaticTable<MoneyTreeTemplateVO>;

// Money tree: the pictures of a factor, selected and not selected.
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
// Diamond bet: the price and the possible prizes of the n-th bet.
struct mammonTemplateVO {
  int ID = 0;
  int useUp = 0;
  Slots<BetReturn, 5, "lowerLimit#", "upperLimit#", "weight#"> returns;
};
using mammonTemplateVODataCenter = StaticTable<mammonTemplateVO>;

// A prize of the draw for players who have worshipped others. Grade 1 is the highest.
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
