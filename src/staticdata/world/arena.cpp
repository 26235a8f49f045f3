/*
 * Sets up the old arena's tables and finds their rows by arena level or by rank.
 */
#include "staticdata/world/arena.h"

TABLE(ArenaLvTemplateVO);
TABLE(ArenaRewardTemplateVO);
TABLE(ArenaTemplateVO);
TABLE(ArenaHistoryTemplateVO);

Row<ArenaLvTemplateVO> ArenaLvTemplateVO::OfLevel(int arenaLv) {
  // Arena level 12 reads row 1, level 13 row 2.
  return ArenaLvTemplateVODataCenter::GetTemplateVO(arenaLv - 11, true);
}

Row<ArenaRewardTemplateVO> ArenaRewardTemplateVO::OfRank(int rank, int arenaLv) {
  return ArenaRewardTemplateVODataCenter::First(
      [&](auto& row) { return row.arenaLv == arenaLv && row.rankedCap <= rank && rank <= row.rankedBottom; });
}
