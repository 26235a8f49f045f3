#pragma once
#include "staticdata/table.h"

// The privileges for which a tip offers a higher VIP level.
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

// A VIP level and the points that it requires.
struct VipTemplateVO {
  int vipLv = 0;
  int vipIntegral = 0;
  int iconId = 0;  // picture of the VIP button while this is the player's next level; 0: the next level with a picture is used
  TextKey languageId;  // text of the VIP button
  std::string chlanguageId;
};
using VipTemplateVODataCenter = StaticTable<VipTemplateVO>;

// The privileges of a VIP level: how often a day, or 1 for a feature that the level unlocks. Ratios are in ten-thousandths. The
// rows are sorted by level, from 0 up.
struct VipPrivilegeTemplateVO {
  int ID = 0;  // the level + 1
  int vipLv = 0;
  int buyPhysical = 0;  // purchases of stamina and of energy
  int replicaReset = 0;
  int replicaReset2 = 0;  // purchases of fights in an elite wave
  int replicaReset3 = 0;  // resets of an elite wave
  int strengthen = 0;
  int strengthenCrit = 0;
  int repeatedlyCrit = 0;
  int loots5 = 0;  // 1: five attempts at once to snatch ornament chips
  int dailyInstance = 0;
  int buyDailyInstance = 0;
  int mysticalShop = 0;  // refreshes of its offers
  int mysticalShopFree = 0;
  int blackMarketOpen = 0;
  int blackMarket = 0;  // refreshes of its offers
  int blackMarketFree = 0;
  int times5 = 0, times10 = 0;  // 1: five or ten tries of refining at once
  int impress = 0;
  int vipGift = 0;             // an item, given once for reaching the level
  int vipDailyGift = 0;        // an item, given every day
  TextKey vipPrivilegeTypeID;  // a text with one privilege a line
  int vip5Sao = 0;             // 1: a wave can be swept five times at once
  int bossBuyCount = 0;        // purchases of fights with the world boss
  int clubInspire = 0;
  int mammon = 0;  // diamond bets
  int vipIcon = 0;
  int pvpSkip = 0;
  int endlessCount = 0;  // resets of the infinite tower
  int hardReset1 = 0;    // purchases of fights in a nightmare wave
  int hardReset2 = 0;    // resets of a nightmare wave
  int synthesisAllOpen = 0;
  int automaticSnatch = 0;
  int pubRecruitItem = 0, pubRecruitDiamond = 0;  // top recruits paid with the item and with diamonds
  int goldBetting = 0;
  int previewLimit = 0;  // the highest VIP level that the VIP pages show
  int treasureTimes = 0;
  int talkBuyNum = 0;
  std::string dailyInstanceVip;  // the daily instances that the level unlocks; each digit is a type
  int artifactEnhance1 = 0, artifactEnhance2 = 0, artifactEnhance3 = 0;
  int ladderResetNub = 0;
  int gold1RewardRatio = 0, gold2RewardRatio = 0, gold3RewardRatio = 0;  // bonus for each option of the gold purchase
  int hangupRewardRatio = 0;
  int heroBagNum = 0;
  int highVipDailyGift = 0;
  int tavernQuestNum = 0;
  int bossFightTimes = 0;  // fights with the club's boss
  int arenaFreeCount = 0;
  int secStoneBagNum = 0;

  int Allowed(EmVipPriVilege what) const;
  // The next level that raises this privilege.
  Row<VipPrivilegeTemplateVO> Raised(EmVipPriVilege what) const;
  // The lowest level that has a privilege: FirstWith(&VipPrivilegeTemplateVO::loots5).
  static Row<VipPrivilegeTemplateVO> FirstWith(int VipPrivilegeTemplateVO::*privilege);
};
using VipPrivilegeTemplateVODataCenter = StaticTable<VipPrivilegeTemplateVO>;
