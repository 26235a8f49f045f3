/*
 * Sets up the tables for both club bosses, ties kill gifts to items, and looks up buyable fights
 * and rank rewards.
 */
#include "staticdata/world/club_boss.h"

TABLE(ArmyBossTemplateVO);
TABLE(ArmyBossBuyTemplateVO);
TABLE(ArmyBossRankingTemplateVO);
TABLE(ArmyBossResetTemplateVO);
TABLE(ArmyBossRewardTemplateVO);
TABLE(clubBossTemplateVO);
REFERENCE(ArmyBossRewardTemplateVO, firstKill, ItemTemplateVO);
REFERENCE(ArmyBossRewardTemplateVO, repeatKill, ItemTemplateVO);
REFERENCE(clubBossTemplateVO, icon, ImageResData);

int ArmyBossBuyTemplateVO::CanBuyCountByVipLv(int vipLevel) {
  auto rows = ArmyBossBuyTemplateVODataCenter::Rows();
  // Relies on the last row having the highest VIP level: if that is 12, level 15 gets its buyNum.
  if (!rows.empty() && rows.back()->vip < vipLevel) return rows.back()->buyNum;
  int most = 0;
  // Rows may share a VIP level, so the largest buyNum counts; a level without a row gives 0.
  for (auto* row : rows)
    if (row->vip == vipLevel) most = std::max(most, row->buyNum);
  return most;
}

Row<ArmyBossRankingTemplateVO> ArmyBossRankingTemplateVO::GetArmyBossRankingDataByLv(int rank) {
  return ArmyBossRankingTemplateVODataCenter::First([&](auto& row) { return row.lowerLimit <= rank && rank <= row.topLimit; });
}
