#pragma once
#include "staticdata/table.h"

// The privileges whose number a tip offers to raise.
enum class EmVipPriVilege {
  None = -1,
  StrengthEnergyBuyTimes = 0,
  DailyInstanceChallengeTimes = 1,
  DailyInstanceChallengeBuyTimes = 2,
  MesteryShopRefreshTimes = 3,
  NormalInsanceResetTimes = 4,
  EliteInstanceResetTimes = 5,
  EliteInstanceBuyTimes = 6,
  ImpressPlayTimes = 7,
  NightmareInstanceResetTimes = 8,
  NightmareInstanceBuyTimes = 9,
  ArmyBossRestTimes = 10,
  HornBuyTimes = 11,
  BLackMarketRefreshTimes = 12,
};

// A VIP level and the VIP points that reach it.
struct VipTemplateVO {
  int vipLv = 0;
  int vipIntegral = 0;
  int iconId = 0;      // picture of the VIP button while this is the next level to reach; 0 leaves it to a later level,
  TextKey languageId;  // and so its label
  std::string chlanguageId;
};
using VipTemplateVODataCenter = StaticTable<VipTemplateVO>;

// What a VIP level allows: how often a day, or 1 for a feature that it opens. Ratios are in ten-thousandths. The rows lie in
// ascending level, from 0.
struct VipPrivilegeTemplateVO {
  int ID = 0;  // the level + 1
  int vipLv = 0;
  int buyPhysical = 0;  // stamina and energy
  int replicaReset = 0;
  int replicaReset2 = 0;  // more fights of an elite wave to buy,
  int replicaReset3 = 0;  // and its resets
  int strengthen = 0;
  int strengthenCrit = 0;
  int repeatedlyCrit = 0;
  int loots5 = 0;  // five grabs of ornament chips at once
  int dailyInstance = 0;
  int buyDailyInstance = 0;
  int mysticalShop = 0;  // refreshes
  int mysticalShopFree = 0;
  int blackMarketOpen = 0;
  int blackMarket = 0;  // refreshes
  int blackMarketFree = 0;
  int times5 = 0, times10 = 0;  // refining as often at once
  int impress = 0;
  int vipGift = 0;             // item of the gift that the level brings once,
  int vipDailyGift = 0;        // and of the daily one
  TextKey vipPrivilegeTypeID;  // a privilege a line
  int vip5Sao = 0;             // sweeping a wave five times at once
  int bossBuyCount = 0;        // fights with the world boss
  int clubInspire = 0;
  int mammon = 0;  // plays of the diamond bet
  int vipIcon = 0;
  int pvpSkip = 0;
  int endlessCount = 0;  // resets of the infinite tower
  int hardReset1 = 0;    // more fights of a nightmare wave to buy,
  int hardReset2 = 0;    // and its resets
  int synthesisAllOpen = 0;
  int automaticSnatch = 0;
  int pubRecruitItem = 0, pubRecruitDiamond = 0;  // the top recruit, for its item and for diamonds
  int goldBetting = 0;
  int previewLimit = 0;  // highest level that the VIP pages show
  int treasureTimes = 0;
  int talkBuyNum = 0;
  std::string dailyInstanceVip;  // the daily instances that it opens, by the digits of their type
  int artifactEnhance1 = 0, artifactEnhance2 = 0, artifactEnhance3 = 0;
  int ladderResetNub = 0;
  int gold1RewardRatio = 0, gold2RewardRatio = 0, gold3RewardRatio = 0;  // bonus on the options of the gold purchase
  int hangupRewardRatio = 0;
  int heroBagNum = 0;
  int highVipDailyGift = 0;
  int tavernQuestNum = 0;
  int bossFightTimes = 0;  // with the club's boss
  int arenaFreeCount = 0;
  int secStoneBagNum = 0;

  int Allowed(EmVipPriVilege what) const;
  // The next level that allows more of it than this one does.
  Row<VipPrivilegeTemplateVO> Raised(EmVipPriVilege what) const;
  // The first level with a privilege: FirstWith(&VipPrivilegeTemplateVO::loots5).
  static Row<VipPrivilegeTemplateVO> FirstWith(int VipPrivilegeTemplateVO::*privilege);
};
using VipPrivilegeTemplateVODataCenter = StaticTable<VipPrivilegeTemplateVO>;
