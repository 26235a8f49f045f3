#pragma once
#include "commerce/activity/operation_activity_data_center.h"
#include "ui/awards.h"

// Gifts that the server offers one after another, each for a while.
struct GiftChainBean {
  int32_t giftChainId = 0;  // of GiftChainGroupTemplateVO
  int32_t buyTimes = 0;
  int64_t interval = 0;  // when the offer ends
  Extension extension;
};
struct GC_Gift_Chain_Msg {
  int32_t feedback = 0;
  std::vector<GiftChainBean> giftChainBeanList;
  Extension extension;
};

struct GC_Update_Limit_Package_Msg {
  int32_t feedback = 0;
  int32_t isLimitActivity = 0;  // as in the role's record
  Extension extension;
};

// All that is sold for a limited time, from wherever it comes: the first purchase, limited activities, gift chains.
struct LimitActivityData {
  int activityId = 0;  // an ActivityType, for the analytics
  int product = 0;     // FirstChargeTempId, or its statusID
  std::string activityName;
  int activityImageId = 0;
  Rewards rewards;
  int64_t surplusTime = 0;           // when it ends
  int buyTimes = 0, limitTimes = 0;  // 0: no limit
  std::string tip;
  int worth = 0;  // times the price; 0: the product's

  bool IsSoldOut() const { return limitTimes > 0 && buyTimes >= limitTimes; }
  bool IsOpen() const;
};

namespace LimitOffers {
struct OfferState {
  GC_Gift_Chain_Msg activityGiftChain;
  std::optional<std::set<int>> seenProducts;  // at the last look at the list
  bool isPopDue = false;                      // the player's progress has opened one, and he hasn't rested since
  bool _limitActivityIsShowNew = false;
  int _limitActivityNewTarge = 0;  // the product that the panel shows first
};
inline PerPlayer<OfferState> offers;

std::vector<LimitActivityData> All();  // in their order, sold out or not
void RequestLimitActivityData();
void LookForNews();  // whenever a detail has come; publishes OperationNewActivity once all have
void OnReceiveGiftChainMsg(GC_Gift_Chain_Msg message);
void OnLimitPackage(const GC_Update_Limit_Package_Msg& message);
int64_t GetLimitActivityLessTime();  // when the first open offer ends; 0: none is open
}  // namespace LimitOffers
