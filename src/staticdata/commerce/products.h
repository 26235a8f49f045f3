#pragma once
#include "staticdata/shared/reward.h"

// Cards pay out every day: month cards for 30 days, week cards for 7. The First kinds are for players who have never bought a
// card.
enum class EmMonthCardType : int {
  Null = 0,  // no card
  GeneralMonthCardType = 1,
  ForeverCardType = 2,
  GeneralWeekCardType = 3,
  FirstMonthCardType = 4,
  FirstWeekCardType = 5,
};

// A product that costs money, in one build of the game. Activities, gifts and shops refer to products by statusID.
struct ChargeTemplateVO {
  int ID = 0;
  EmMonthCardType isMonthCard{};
  int iconID = 0;
  TextKey nameLangId;
  std::string name;
  std::string appstoreType;  // the product's name in the store
  float chargeRmb = 0;       // price in the build's currency
  int awardNum = 0;          // diamonds given at once
  TextKey rewardContent;
  int firstGive = 0;
  int notFirstGive = 0;  // additional diamonds
  int monthCardDailyGet = 0;
  bool isRecommoned = false;
  std::string firstGiveID, notFirstGiveID;
  std::string platform;  // app id of the build that sells the product
  int vipLimit = 0;      // the lowest VIP level that sees the product; above 99: not listed
  int statusID = 0;
  int zhifuType = 0;  // not 0: the player pays by scanning a code
  Columns<RewardSlot, "monthCardDailyGetRewardType1", "monthCardDailyGetRewardID1", "monthCardDailyGetRewardNum1">
      monthCardDailyGetReward;
  int chargeGiftID = 0;  // the item that represents the product in the gift shop
  int getVIPExp = 0;
  int chargeType = 0;                      // 1: not in the recharge list
  int chargeRequst = 0, chargeScuess = 0;  // event numbers for the analytics
  int discount = 0;                        // the offer's value compared with its price, in parts of the constants' `chance`
  std::string chfirstGiveID, chnotFirstGiveID;
  std::string helpLangId, helpLangValue;
};
using ChargeTemplateVODataCenter = StaticTable<ChargeTemplateVO>;

// A product that is on sale now. ID is its statusID.
struct ChargeStatusTemplateVO {
  int ID = 0;
  std::string desc;
};
using ChargeStatusTemplateVODataCenter = StaticTable<ChargeStatusTemplateVO>;

struct FeeShare {
  RewardSlot currency;
  int number = 0;
  int maxRatio = 0, minRatio = 0;
};
// Which purchases make the server hand out red packets, and their contents.
struct ChargeFeeTemplateVO {
  int feeID = 0;
  std::string feeName;
  int triggerCondition = 0, triggerParameter = 0;
  int redBagsType = 0;
  int grantType = 0, grantTime = 0;
  Slots<FeeShare, 3, "currencyType#", "currencyID#", "currencyNum#", "feeNum#", "maxRatio#", "minRatio#"> shares;
  int triggerLimitType = 0, triggerLimit = 0;
};
using ChargeFeeTemplateVODataCenter = StaticTable<ChargeFeeTemplateVO>;

struct CashFeeDraw {
  RewardSlot currency;
  int weight = 0;
  int most = 0;
};
// Red packets that an event hands out, as in ChargeFeeTemplateVO.
struct CashFeeTemplateVO {
  int ID = 0;
  int startLevel = 0;
  int durationTime = 0;
  int awardGrade = 0;
  Slots<CashFeeDraw, 4, "currencyType#", "currencyID#", "currencyNum#", "stochasticWeight#", "MaxNum#"> draws;
};
using CashFeeTemplateVODataCenter = StaticTable<CashFeeTemplateVO>;

// Pictures for the ranking by money spent.
struct GoldListRankingTemplateVO {
  int ID = 0;
  int textureID = 0;
};
using GoldListRankingTemplateVODataCenter = StaticTable<GoldListRankingTemplateVO>;
