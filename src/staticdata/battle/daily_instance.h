#pragma once
#include "staticdata/shared/reward.h"

// A step of a daily instance. The steps of one kind stand together, in the order of `openLv`; the first gives the kind its name
// and pictures.
struct DailyInstanceTemplateVO {
  struct Preview {
    EItemType kind{};
    int id = 0;
    int least = 0;
    int most = 0;
  };
  int ID = 0;
  std::string instanceName1;
  TextKey instanceNameID1;  // of the kind
  std::string instanceName2;
  TextKey instanceNameID2;  // of the step
  int instanceType = 0;     // the kind
  int icon = 0;
  int icon2 = 0;
  int backgroundpic = 0;
  int background = 0;  // the picture with the kind's name
  int level = 0;       // the step's badge: 9003150 and its number
  int openLv = 0;
  int showLv = 0;
  int battleID = 0;            // the wave
  int rewardType = 0;          // RewardTemplateVO: how the score counts
  std::vector<int> bonusType;  // rows of BonusTemplateVO
  TextKey battleMode;          // the help
  std::string battleAwards;
  std::string targetDes;
  std::vector<int> openWeek;  // 1 (Monday) to 7; a day begins at five
  std::string openName;
  TextKey openNameID;
  int isVip = 0;
  int rewardIcon = 0;
  int monsterIcon = 0;
  std::string bounsShow;  // kind|id|least|most for each reward, with ; between them

  std::vector<Preview> Pays() const;

  int Step() const { return level % 9003150; }
  // The kind that is open on a day, 1 (Monday) to 7; 0 when none is.
  static int TypeOfDay(int day);
};
using DailyInstanceTemplateVODataCenter = StaticTable<DailyInstanceTemplateVO>;

// What the server adds to a score.
struct BonusTemplateVO {
  int ID = 0;
  int bonusType = 0;
  int bonusValues1 = 0;
  int bonusValues2 = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
};
using BonusTemplateVODataCenter = StaticTable<BonusTemplateVO>;
