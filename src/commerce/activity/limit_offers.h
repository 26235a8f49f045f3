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
  static constexpr int16_t wireId = 10085, answers[] = {10086};
  int32_t feedback = 0;
  std::vector<GiftChainBean> giftChainBeanList;
  Extension extension;
};

struct GC_Update_Limit_Package_Msg {
  static constexpr int16_t wireId = 10625;
  int32_t feedback = 0;
  int32_t isLimitActivity = 0;  // as in the role's record
  Extension extension;
};

enum class EmLimitActivityType { None, FirstCharge, LimitActivity, SmallMonthCard, GiftChain };

// All that is sold for a limited time, from wherever it comes: the first purchase, limited activities, gift chains.
struct LimitActivityData {
  EmLimitActivityType limitActivityType = EmLimitActivityType::None;
  int activityId = 0;  // an ActivityType, for the analytics
  int product = 0;     // FirstChargeTempId, or its statusID
  int openlevel = 0;   // the level, wave or floor that has opened it; gifts of several may have the same product
  std::string activityName;
  int activityImageId = 0;
  Rewards rewards;
  int64_t surplusTime = 0;  // when it ends
  int buyTimes = 0, limitTimes = 0;
  bool limitBuyTimes = true;
  std::string tip;
  std::optional<int> worth;  // times the price; else the product's

  bool IsSoldOut() const { return limitBuyTimes && buyTimes >= limitTimes; }
  bool IsOver() const;
  bool IsOpen() const { return !IsSoldOut() && !IsOver(); }
  bool IsListed() const;  // when the player opens the list; what changes while he looks stays
};

namespace LimitOffers {
struct OfferState {
  GC_Gift_Chain_Msg activityGiftChain;
  int looks = 0;                                                  // that were begun
  Routine looking;                                                // looks for new offers until all details have come
  std::optional<std::vector<int>> _limitActivityOldActivityList;  // the products at the last look
  int waitForOpenLimitPanelIndex = -1;  // the product that the player's progress has opened; he hasn't rested since
  bool _limitActivityIsShowNew = false;
  int _limitActivityNewTarge = 0;  // the product that the panel shows first
};
extern PerPlayer<OfferState> offers;
// Of each role and product the highest step that was announced. The player is told of none twice, also when he comes back.
inline std::map<std::pair<int64_t, int>, int> limitActivityPopedList;

std::vector<LimitActivityData> All();  // in their order, sold out or not
void RequestLimitActivityData();
void ReceiveAndRefresh();  // a detail has come; publishes OperationNewActivity once all have
void OnGiftOpened(int activityType, int product, int openCondition);
void OnReceiveGiftChainMsg(const Ptr<GC_Gift_Chain_Msg>& message);
void OnLimitPackage(const GC_Update_Limit_Package_Msg& message);
bool HasLimitActivity();             // something is still offered for a while
int64_t GetLimitActivityLessTime();  // when the first open offer of an activity ends; 0: none is open
}  // namespace LimitOffers
