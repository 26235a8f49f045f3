#pragma once
#include "staticdata/shared/reward.h"

// A boss that all players fight together. The server says which one is there.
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
  int scale = 0;  // size of the model, in ten-thousandths; 0: original size
};
using WorldBossTemplateVODataCenter = StaticTable<WorldBossTemplateVO>;

// The reward for the ranks from topLimit to lowerLimit by damage. The year boss uses it too.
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

// The price in diamonds of another fight, by how many were bought today. After the last row no more can be bought.
struct WorldBossBuy {
  int ID = 0;
  int buyNum = 0;
  int price = 0;
};
using WorldBossBuyDataCenter = StaticTable<WorldBossBuy>;
