#pragma once
#include "staticdata/shared/reward.h"

// Cards pay out daily: month cards for 30 days, week cards for 7. A player who never bought a card is offered the First kinds.
enum class EmMonthCardType : int {
  Null = 0,  // no card
  GeneralMonthCardType = 1,
  ForeverCardType = 2,
  GeneralWeekCardType = 3,
  FirstMonthCardType = 4,
  FirstWeekCardType = 5,
};

// A product that costs money, as one build of the game sells it. Activities, gifts and shops name products by their statusID.
struct ChargeTemplateVO {
  int ID = 0;
  EmMonthCardType isMonthCard{};
  int iconID = 0;
  TextKey nameLangId;
  std::string name;
  std::string appstoreType;  // what the store calls the product
  float chargeRmb = 0;       // price in the build's currency
  int awardNum = 0;          // diamonds at once
  TextKey rewardContent;
  int firstGive = 0;
  int notFirstGive = 0;  // diamonds on top
  int monthCardDailyGet = 0;
  bool isRecommoned = false;
  std::string firstGiveID, notFirstGiveID;
  std::string platform;  // app id of the build
  int vipLimit = 0;      // lowest VIP level that sees the product; above 99 no list shows it
  int statusID = 0;
  int zhifuType = 0;  // not 0: paid by scanning a code
  Columns<RewardSlot, "monthCardDailyGetRewardType1", "monthCardDailyGetRewardID1", "monthCardDailyGetRewardNum1">
      monthCardDailyGetReward;
  int chargeGiftID = 0;  // item that the product stands for in the gift shop
  int getVIPExp = 0;
  int chargeType = 0;                      // products of type 1 aren't in the recharge list
  int chargeRequst = 0, chargeScuess = 0;  // numbers of the analytics events
  int discount = 0;                        // how much more than its price an offer is worth, of the constants' chance
  std::string chfirstGiveID, chnotFirstGiveID;
  std::string helpLangId, helpLangValue;
};
using ChargeTemplateVODataCenter = StaticTable<ChargeTemplateVO>;

// A product (its statusID) that is on sale.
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
// When the server turns a purchase into red packets, and what lies in them.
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
// The same for the red packets of an event.
struct CashFeeTemplateVO {
  int ID = 0;
  int startLevel = 0;
  int durationTime = 0;
  int awardGrade = 0;
  Slots<CashFeeDraw, 4, "currencyType#", "currencyID#", "currencyNum#", "stochasticWeight#", "MaxNum#"> draws;
};
using CashFeeTemplateVODataCenter = StaticTable<CashFeeTemplateVO>;

// Pictures of the ranking by money spent.
struct GoldListRankingTemplateVO {
  int ID = 0;
  int textureID = 0;
};
using GoldListRankingTemplateVODataCenter = StaticTable<GoldListRankingTemplateVO>;
