#pragma once
#include "staticdata/shared/reward.h"

// A boss that all players fight; the server says which.
struct WorldBossTemplateVO {
  int ID = 0;
  int openId = 0;
  int bossLv = 0;
  int heroId = 0;
  TextKey bossNameId;
  int model = 0;
  int headPortrait = 0;
  int attack = 0;
  int64_t hp = 0;
  int skill1 = 0;
  int hit = 0, dodge = 0, crit = 0, critDamage = 0, tenacity = 0, block = 0, blockValue = 0, norvik = 0;
  int bosstype = 0;  // picture
  int dropId = 0;
  int scale = 0;  // of the model, in ten-thousandths; 0 is its own size
};
using WorldBossTemplateVODataCenter = StaticTable<WorldBossTemplateVO>;

// What the ranks from topLimit to lowerLimit win by their damage; also to the year boss.
struct BossRankReward {
  int ID = 0;
  int topLimit = 0, lowerLimit = 0;
  Slots<RewardSlot, 3, "itemType#", "itemID#", "itemNum#"> items;
  std::string depictID, depict;
};
struct WorldBossRewardTemplateVO {
  BossRankReward ranks;
};
using WorldBossRewardTemplateVODataCenter = StaticTable<WorldBossRewardTemplateVO>;

// What one more fight costs in diamonds, by how many were bought. There are no more than these.
struct WorldBossBuy {
  int ID = 0;
  int buyNum = 0;
  int price = 0;
};
using WorldBossBuyDataCenter = StaticTable<WorldBossBuy>;
