#pragma once
#include "staticdata/shared/reward.h"

// The club's two bosses: the army boss, whose level rises, and the club boss, who has floors.

// A level of the army boss.
struct ArmyBossTemplateVO {
  int ID = 0;  // the level
  int bossLv = 0;
  int heroId = 0;
  TextKey bossNameId;
  int model = 0;
  int headPortrait = 0;
  int attack = 0, hp = 0, skill1 = 0, hit = 0, dodge = 0, crit = 0, critDamage = 0, tenacity = 0, block = 0, blockValue = 0;
  int norvik = 0;
  int dialogueId = 0;
};
using ArmyBossTemplateVODataCenter = StaticTable<ArmyBossTemplateVO>;

// How many additional fights with the army boss a VIP level can buy.
struct ArmyBossBuyTemplateVO {
  int ID = 0;
  int buyNum = 0;
  int price = 0;
  int vip = 0;

  // VIP levels above the last row have the same number as the last row.
  static int CanBuyCountByVipLv(int vipLevel);
};
using ArmyBossBuyTemplateVODataCenter = StaticTable<ArmyBossBuyTemplateVO>;

// The reward for a range of ranks in the army boss's damage list.
struct ArmyBossRankingTemplateVO {
  int ID = 0;
  int topLimit = 0;    // the larger number
  int lowerLimit = 0;  // the smaller number
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;

  static Row<ArmyBossRankingTemplateVO> GetArmyBossRankingDataByLv(int rank);
};
using ArmyBossRankingTemplateVODataCenter = StaticTable<ArmyBossRankingTemplateVO>;

// The price and the effect of resetting the army boss.
struct ArmyBossResetTemplateVO {
  int ID = 0;
  int resetNum = 0;
  int price = 0;
  Columns<RewardSlot, "awardType", "awardID", "awardNum"> award;
};
using ArmyBossResetTemplateVODataCenter = StaticTable<ArmyBossResetTemplateVO>;

// The gifts for killing the army boss at a level. They are items.
struct ArmyBossRewardTemplateVO {
  int ID = 0;
  int bossLv = 0;
  int firstKill = 0;
  int dropId = 0, dropNum = 0;
  int repeatKill = 0;
  int challengeAward = 0;
  int fnalBlow = 0;
};
using ArmyBossRewardTemplateVODataCenter = StaticTable<ArmyBossRewardTemplateVO>;

struct BossProperty {
  int property = 0, type = 0, value = 0;
};
// A floor of the club boss.
struct clubBossTemplateVO {
  int ID = 0;
  TextKey name;
  int openLv = 0;
  int icon = 0;
  int reward1 = 0, reward2 = 0, reward3 = 0;
  int robotID = 0;
  Slots<BossProperty, 3, "pro#", "type#", "value#"> properties;
  std::string bossName;
  std::vector<RewardSlot> reward2_show;  // shown for killing the boss
  std::vector<RewardSlot> reward3_show;  // shown as the week's reward
  int model = 0;
  int modelSize = 0;
  int clubLevelLimit = 0;
};
using clubBossTemplateVODataCenter = StaticTable<clubBossTemplateVO>;
