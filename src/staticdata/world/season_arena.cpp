/*
 * Registers the season arena's tables and finds the card rewards for a player's points.
 */
#include "staticdata/world/season_arena.h"

TABLE(ArenaSeasonTimeTemplateVO);
TABLE(ArenaSeasonRewardTemplateVO);
TABLE(ArenaDailyRewardTemplateVO);
TABLE(ArenaTaskTemplateVO);
TABLE(ArenaCardRewardTemplateVO);
TABLE(ArenaScoreTemplateVO);
TABLE(ArenaSpecialScoreTemplateVO);

Row<ArenaCardRewardTemplateVO> ArenaCardRewardTemplateVO::OfPoints(int points) {
  // With ranges 0 to 100 and 100 to 200, 100 points get the first.
  return ArenaCardRewardTemplateVODataCenter::First(
      [&](auto& row) { return row.scoreLevelMin < points && points <= row.scoreLevelMax; });
}
