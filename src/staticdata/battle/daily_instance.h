#pragma once
#include "staticdata/shared/reward.h"

// A step of a daily instance. The rows of one instance stand together, ordered by `openLv`. The first one holds the instance's
// name and pictures.
struct DailyInstanceTemplateVO {
  struct Preview {
    EItemType kind{};
    int id = 0;
    int least = 0;
    int most = 0;
  };
  int ID = 0;
  std::string instanceName1;
  TextKey instanceNameID1;  // name of the instance
  std::string instanceName2;
  TextKey instanceNameID2;  // name of the step
  int instanceType = 0;     // the instance that the step belongs to
  int icon = 0;
  int icon2 = 0;
  int backgroundpic = 0;
  int background = 0;  // a picture with the instance's name
  int level = 0;       // number of the step's badge: picture 9003150 + level
  int openLv = 0;
  int showLv = 0;
  int battleID = 0;            // the wave
  int rewardType = 0;          // a row of RewardTemplateVO, which says how the score is counted
  std::vector<int> bonusType;  // rows of BonusTemplateVO
  TextKey battleMode;          // text of the help
  std::string battleAwards;
  std::string targetDes;
  std::vector<int> openWeek;  // 1 (Monday) to 7; a day begins at 5 o'clock
  std::string openName;
  TextKey openNameID;
  int isVip = 0;
  int rewardIcon = 0;
  int monsterIcon = 0;
  std::string bounsShow;  // kind|id|least|most for each reward, separated by ;

  std::vector<Preview> Pays() const;

  int Step() const { return level % 9003150; }
  // The instance that is open on a day, 1 (Monday) to 7; 0: none.
  static int TypeOfDay(int day);
};
using DailyInstanceTemplateVODataCenter = StaticTable<DailyInstanceTemplateVO>;

// A bonus that the server adds to the score.
struct BonusTemplateVO {
  int ID = 0;
  int bonusType = 0;
  int bonusValues1 = 0;
  int bonusValues2 = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
};
using BonusTemplateVODataCenter = StaticTable<BonusTemplateVO>;
