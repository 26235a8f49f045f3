#include "staticdata/world/season_arena.h"

TABLE(ArenaSeasonTimeTemplateVO);
TABLE(ArenaSeasonRewardTemplateVO);
TABLE(ArenaDailyRewardTemplateVO);
TABLE(ArenaTaskTemplateVO);
TABLE(ArenaCardRewardTemplateVO);
TABLE(ArenaScoreTemplateVO);
TABLE(ArenaSpecialScoreTemplateVO);

Row<ArenaDailyRewardTemplateVO> ArenaDailyRewardTemplateVO::OfRank(int rank) {
  auto rows = ArenaDailyRewardTemplateVODataCenter::Rows();
  if (rank < 1) return rows.empty() ? nullptr : rows.back();
  return ArenaDailyRewardTemplateVODataCenter::First(
      [&](auto& row) { return row.ranks.seasonRankMinLevel <= rank && rank <= row.ranks.seasonRankMaxLevel; });
}

Row<ArenaCardRewardTemplateVO> ArenaCardRewardTemplateVO::OfPoints(int points) {
  return ArenaCardRewardTemplateVODataCenter::First(
      [&](auto& row) { return row.scoreLevelMin < points && points <= row.scoreLevelMax; });
}
