/*
 * Sets up the campaign's tables and offers two lookups by columns other than the row's ID.
 */
#include "staticdata/battle/campaign.h"

TABLE(BattleChapterTemplateVO);
TABLE(BattleHardTemplateVO);
TABLE(BattleHardAddTemplateVO);
TABLE(BattleHardBuffTemplateVO);
TABLE(BattleSpoilsTemplateVO);
TABLE(BattleStarRewardTemplateVO);
TABLE(BattleResetTemplateVO);
TABLE(BattlefailureTemplateVO);
TABLE(BattlefailurePvpTemplateVO);
TABLE(BattlePvPCheckTemplateVO);
TABLE(waveShowTemplateVO);
TABLE(waveShowDesTemplateVO);
TABLE(RestoreMpVO);
TABLE(SettlementRewardTemplateVO);
TABLE(KillRewardTemplateVO);

REFERENCE(BattleStarRewardTemplateVO, levelID, BattleLevelInfoVO);

Row<BattleChapterTemplateVO> BattleFieldDataCenter::GetBattleChapterTemplateVO(int chapterID, ChapterType type) {
  // Number 2 with Elite finds the row whose levelType is 1 and levelID is 2, whatever its ID. The
  // values must follow the order of the columns.
  return RowsBy<&BattleChapterTemplateVO::levelType, &BattleChapterTemplateVO::levelID>::First(type, chapterID);
}
Row<BattleStarRewardTemplateVO> MUtils::GetLastestFBStarIcon(int levelId) {
  // Takes the first row of the level, not the last.
  return RowsBy<&BattleStarRewardTemplateVO::levelID>::First(levelId);
}
