/*
 * Answers how much of a privilege a VIP level grants and which level to offer for more. Allowed
 * turns an enum value into a number, and Raised compares that number between levels. FirstWith
 * skips the enum and reads a column directly. Both searches take the first match, so they need the
 * rows sorted by rising level.
 */
#include "staticdata/commerce/vip.h"

#include "staticdata/world/club_boss.h"

TABLE(VipTemplateVO);
TABLE(VipPrivilegeTemplateVO);
REFERENCE(VipPrivilegeTemplateVO, vipGift, ItemTemplateVO);
REFERENCE(VipPrivilegeTemplateVO, vipDailyGift, ItemTemplateVO);
REFERENCE(VipTemplateVO, iconId, ImageResData);
REFERENCE(VipPrivilegeTemplateVO, vipIcon, ImageResData);

int VipPrivilegeTemplateVO::Allowed(EmVipPriVilege what) const {
  switch (what) {
    case EmVipPriVilege::None:
      return 0;
    case EmVipPriVilege::StrengthEnergyBuyTimes:
      return buyPhysical;
    case EmVipPriVilege::DailyInstanceChallengeTimes:
      return dailyInstance;
    case EmVipPriVilege::DailyInstanceChallengeBuyTimes:
      return buyDailyInstance;
    case EmVipPriVilege::MesteryShopRefreshTimes:
      return mysticalShop;
    case EmVipPriVilege::NormalInsanceResetTimes:
      return replicaReset;
    // The column numbers don't follow the enum's order: for elite and nightmare waves, check
    // resets against purchases before changing a case.
    case EmVipPriVilege::EliteInstanceResetTimes:
      return replicaReset3;
    case EmVipPriVilege::EliteInstanceBuyTimes:
      return replicaReset2;
    case EmVipPriVilege::ImpressPlayTimes:
      return impress;
    case EmVipPriVilege::NightmareInstanceResetTimes:
      return hardReset2;
    case EmVipPriVilege::NightmareInstanceBuyTimes:
      return hardReset1;
    case EmVipPriVilege::ArmyBossRestTimes:
      // This count comes from the club boss table, not from a column of this row.
      return ArmyBossBuyTemplateVO::CanBuyCountByVipLv(vipLv);
    case EmVipPriVilege::HornBuyTimes:
      return talkBuyNum;
    case EmVipPriVilege::BLackMarketRefreshTimes:
      return blackMarket;
  }
  return 0;
}

Row<VipPrivilegeTemplateVO> VipPrivilegeTemplateVO::Raised(EmVipPriVilege what) const {
  // If level 3 allows 5, level 4 allows 5 and level 5 allows 6, level 3 gets level 5. None counts
  // as 0 at each level, so it finds no row, just as the highest level does.
  return VipPrivilegeTemplateVODataCenter::First(
      [&, allowed = Allowed(what)](auto& row) { return row.vipLv > vipLv && row.Allowed(what) > allowed; });
}

Row<VipPrivilegeTemplateVO> VipPrivilegeTemplateVO::FirstWith(int VipPrivilegeTemplateVO::*privilege) {
  return VipPrivilegeTemplateVODataCenter::First([&](auto& row) { return row.*privilege > 0; });
}
