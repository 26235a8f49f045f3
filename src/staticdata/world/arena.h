#pragma once
#include "staticdata/shared/reward.h"

// The old arena. Players hold ranks in it, and the best can move up to a higher arena. Arena levels count from 12.

struct ArenaPreview {
  EItemType kind{};
  int id = 0;
  Table::Target Target() const { return RewardSlot{kind, id}.Target(); }
};
// An arena.
struct ArenaLvTemplateVO {
  int ID = 0;  // arena level - 11; see OfLevel
  int arenaLv = 0;
  int waveID = 0;
  std::string arenaName;
  TextKey arenaNameId;
  Slots<ArenaPreview, 3, "showItemType#", "showItemId#"> showItems;  // examples of its rewards

  static Row<ArenaLvTemplateVO> OfLevel(int arenaLv);
};
using ArenaLvTemplateVODataCenter = StaticTable<ArenaLvTemplateVO>;

// The reward for the ranks from rankedCap to rankedBottom of an arena: honour, gold and a third item, which isn't shown.
struct ArenaRewardTemplateVO {
  int ID = 0;
  int rankedCap = 0, rankedBottom = 0;
  std::string rewardExplainID;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
  int arenaLv = 0;

  static Row<ArenaRewardTemplateVO> OfRank(int rank, int arenaLv);
};
using ArenaRewardTemplateVODataCenter = StaticTable<ArenaRewardTemplateVO>;

// Not used by the client, like the next one: what a fight changes.
struct ArenaTemplateVO {
  int ID = 0;
  int win = 0, lose = 0;
  int arenaLv = 0;
};
using ArenaTemplateVODataCenter = StaticTable<ArenaTemplateVO>;

// The reward for reaching a best rank.
struct ArenaHistoryTemplateVO {
  int ID = 0;
  int rankedCap = 0, rankedBottom = 0;
  int rmb = 0;
  int arenaLv = 0;
};
using ArenaHistoryTemplateVODataCenter = StaticTable<ArenaHistoryTemplateVO>;
