/*
 * Sets up the ladder's tables and finds a player's dan by points, or the dan above a given one.
 */
#include "staticdata/world/ladder.h"

TABLE(LadderDanTemplateVO);
TABLE(LadderDanChangeTemplateVO);
TABLE(RankRewardTemplateVO);
TABLE(RankPictureTemplateVO);
TABLE(RankIntervalTemplateVO);
TABLE(RankNmuTemplateVO);
REFERENCE(RankPictureTemplateVO, rankPictureID, ImageResData);
REFERENCE(LadderDanTemplateVO, ladderPicture, TextureData);

Row<LadderDanTemplateVO> LadderDanTemplateVO::OfPoints(int points) {
  auto rows = LadderDanTemplateVODataCenter::Rows();
  // The order from the highest dan down makes the first match the best one reached: with dans at
  // 300, 200 and 100, 250 points give 200.
  if (auto dan = LadderDanTemplateVODataCenter::First([&](auto& row) { return row.ladderIntegral <= points; })) return dan;
  // Too few points for any dan still give the lowest one.
  return rows.empty() ? nullptr : rows.back();
}

Row<LadderDanTemplateVO> LadderDanTemplateVO::Next() const {
  Row<LadderDanTemplateVO> next = LadderDanTemplateVODataCenter::Rows().front();
  for (auto* row : LadderDanTemplateVODataCenter::Rows())
    if (row->ladderIntegral > ladderIntegral) next = row;
  return next;
}
