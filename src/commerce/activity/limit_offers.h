#pragma once
#include "commerce/activity/operation_activity_data_center.h"
#include "ui/awards.h"

// Gifts that the server offers one after another, each for a while.
struct GiftChainBean {
  int32_t giftChainId = 0;  // a row of GiftChainGroupTemplateVO
  int32_t buyTimes = 0;
  int64_t interval = 0;  // when the offer ends
  Extension extension;
};
struct GC_Gift_Chain_Msg {
  static constexpr int16_t wireId = 10085, answers[] = {10086};
  int32_t feedback = 0;
  std::vector<GiftChainBean> giftChainBeanList;
  Extension extension;
};

struct GC_Update_Limit_Package_Msg {
  static constexpr int16_t wireId = 10625;
  int32_t feedback = 0;
  int32_t isLimitActivity = 0;  // the new value of the role's isLimitActivity
  Extension extension;
};

enum class EmLimitActivityType { None, FirstCharge, LimitActivity, SmallMonthCard, GiftChain };

// An offer for a limited time: the first purchase, an offer of an activity, or a gift of a chain.
struct LimitActivityData {
  EmLimitActivityType limitActivityType = EmLimitActivityType::None;
  int activityId = 0;  // an ActivityType, for the analytics
  int product = 0;     // the product's statusID, or FirstChargeTempId
  int openlevel = 0;   // the level, wave or floor that has opened it; gifts of several may have the same product
  std::string activityName;
  int activityImageId = 0;
  Rewards rewards;
  int64_t surplusTime = 0;  // when it ends
  int buyTimes = 0, limitTimes = 0;
  bool limitBuyTimes = true;
  std::string tip;
  std::optional<int> worth;  // how many times its price it is worth; empty: the product says it

  bool IsSoldOut() const { return limitBuyTimes && buyTimes >= limitTimes; }
  bool IsOver() const;
  bool IsOpen() const { return !IsSoldOut() && !IsOver(); }
  bool IsListed() const;  // whether the list contains the offer when it opens; later changes don't remove it
};

namespace LimitOffers {
struct OfferState {
  GC_Gift_Chain_Msg activityGiftChain;
  int looks = 0;                                                  // number of searches for new offers
  Routine looking;                                                // looks for new offers until all details have come
  std::optional<std::vector<int>> _limitActivityOldActivityList;  // the products that the last search found
  // Product that the player's progress has opened and that the panel still has to present; -1: none.
  int waitForOpenLimitPanelIndex = -1;
  bool _limitActivityIsShowNew = false;
  int _limitActivityNewTarge = 0;  // the product that the panel shows first
};
extern PerPlayer<OfferState> offers;
// The highest announced level for each role and product. It is kept across logins, so that no offer is announced twice.
inline std::map<std::pair<int64_t, int>, int> limitActivityPopedList;

std::vector<LimitActivityData> All();  // all offers in their order, even if they are sold out
void RequestLimitActivityData();
void ReceiveAndRefresh();  // called when details of an activity arrive; publishes OperationNewActivity once all have
void OnGiftOpened(int activityType, int product, int openCondition);
void OnReceiveGiftChainMsg(const Ptr<GC_Gift_Chain_Msg>& message);
void OnLimitPackage(const GC_Update_Limit_Package_Msg& message);
bool HasLimitActivity();             // whether anything is offered for a limited time
int64_t GetLimitActivityLessTime();  // when the first open offer of an activity ends; 0: none is open
}  // namespace LimitOffers
