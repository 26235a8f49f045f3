/*
 * Keeps what the server tells about a player's purchases, cards and timed offer, and answers
 * questions about it. Each receiving function stores its message first and then announces the data
 * type, because followers read the state as soon as they are told. The getters join this state
 * with the product tables, limited to the products of this build. The rules at the top connect the
 * same answers to red points, the main city and other panels. Pointers to stored records lead
 * straight into the state, so they shouldn't be kept across a later message.
 */
#include "commerce/payment/charge_data_center.h"

#include "city/function_button.h"
#include "city/function_countdown.h"
#include "city/main_city_panel.h"
#include "commerce/ids.h"
#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/function_switches.h"
#include "pve/campaign/wave_detail_panel.h"
#include "staticdata/commerce/shops.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;

OFFERED(Functions::BestSell, ChargeDataCenter::IsFitToShowBestSellOpen());
// The countdown wants a moment in server time, so the milliseconds left are added to the present
// time.
COUNTS_DOWN(Functions::BestSell, BESTSELLINFO, SystemDataCenter::Now() + ChargeDataCenter::GetBestSellRemainTime());

// Lit if a card has run out, until the player opens the screen.
static const RedPointRule cardDot("MonthCardCanAward", {EmDataType::MONTH_CARD_DATA},
                                  [] {
                                    return std::ranges::any_of(ChargeDataCenter::charge->monthCardList,
                                                               [](auto& card) { return card.status == 0; });
                                  },
                                  {.seenIn = UIPanelDefine::UIMonthCardPanel, .shownAt = "privilegeRedPointShowTime"});

// The status is 0 before a purchase, 1 while the gift can be taken and 2 when it is done.
static const RedPointRule firstGift("FirstRechargeCanGet", {EmDataType::FIRST_RECHARGE_DATA},
                                    [] { return ChargeDataCenter::GetFirstChargeStatus() == 1; });
// Lit while the player can take the reward of the best offer. When the offer ends, the dot goes out.
static const RedPointRule bestSellDot("BestSellCanGet", {EmDataType::BESTSELLINFO}, [] {
  constexpr int completed = 2;
  RedPointAnswer answer(ChargeDataCenter::IsFitToShowBestSellOpen() &&
                        ChargeDataCenter::charge->bestSellData.status == completed);
  // No message comes when an offer simply runs out, so the rule has itself evaluated again after
  // the time that is left.
  answer.askAgain = ChargeDataCenter::GetBestSellRemainTime();
  return answer;
});
ANSWERS(MainCityUIPanel::looksForRecharge, [] { ChargeCGMessage::CG_Open_Charge(true); });
ANSWERS(MainCityUIPanel::looksForFirstRecharge, [] { ChargeCGMessage::CG_Open_First_Charge(true); });
ANSWERS(FunctionBtnCtrl::isFirstChargeDone, [] { return ChargeDataCenter::GetFirstChargeStatus() == 2; });

namespace ChargeDataCenter {
PerPlayer<ChargeState> charge;

void ReceiveFirstRechargeInfo(const GC_Charge_First_Msg& info) {
  // Has to come before the new message is stored, since it checks whether an earlier one exists.
  // The first message only tells the known state: a 1 in it doesn't set the flag, while a 0
  // followed by a 1 does. Once set, the flag isn't cleared by later messages.
  charge->canPlayFirstRechargeReward |= charge->firstRechargeInfo && info.chargeFirst == 1;
  charge->firstRechargeInfo = info;
  DynamicDataCenter::ReceiveData(EmDataType::FIRST_RECHARGE_DATA);
  MainCityUIPanel::RefreshOffers();
}
void ReceiveFirstRechargeDoubleInfo(const GC_Charge_First_Double_Msg& message) {
  charge->chargeFirstDouble = message.chargeFirstDoubleList;
  DynamicDataCenter::ReceiveData(EmDataType::FIRST_RECHARGE_DOUBLE_DATA);
}
void UpdateFirstRechargeDoubleInfo(const GC_Update_Charge_First_Double_Msg& message) {
  auto& told = message.chargeFirstDouble;
  // The old entry goes first, so each chargeId stays in the list once. The new one is added at the
  // end, even if the id was unknown before.
  std::erase_if(charge->chargeFirstDouble, [&](auto& known) { return known.chargeId == told.chargeId; });
  charge->chargeFirstDouble.push_back(told);
  DynamicDataCenter::ReceiveData(EmDataType::FIRST_RECHARGE_DOUBLE_DATA);
}
static void Keep(const MonthCardInfo& card) {
  // Replaces the card with the same id. If the id isn't in the status table, the old entry is
  // still removed and nothing takes its place.
  std::erase_if(charge->monthCardList, [&](auto& known) { return known.rechargeId == card.rechargeId; });
  if (ChargeStatusTemplateVODataCenter::CheckHasID(card.rechargeId)) charge->monthCardList.push_back(card);
}
void ReceiveMonthCardInfo(const GC_Show_MonthCard_Info_Msg& message) {
  // The message holds the complete list, so cards that it doesn't name must disappear. An update
  // goes through Keep alone and leaves the others in place.
  charge->monthCardList.clear();
  for (auto& card : message.monthCardList) Keep(card);
  DynamicDataCenter::ReceiveData(EmDataType::MONTH_CARD_DATA);
}
void UpdateMonthCardInfo(const GC_Update_MonthCard_Info_Msg& message) {
  // Despite its plural name, this field holds a single card here.
  Keep(message.monthCardList);
  DynamicDataCenter::ReceiveData(EmDataType::MONTH_CARD_DATA);
}
void ReceiveBestSellInfo(const GC_Get_SeckillCharge_Msg& message) {
  charge->bestSellData = message;
  DynamicDataCenter::ReceiveData(EmDataType::BESTSELLINFO);
  MainCityUIPanel::RefreshOffers();
}

void ReceiveBestSellRewardResult() {
  constexpr int taken = 3;
  auto& offer = charge->bestSellData;
  // Ends the offer locally without waiting for fresh data: IsFitToShowBestSellOpen is false from
  // here on.
  offer.status = taken;
  if (auto row = SaleListDataCenter::GetTemplateVO(offer.seckillid, true)) ShowRewards(row->items);
  DynamicDataCenter::ReceiveData(EmDataType::BESTSELLREWARD);
  // The dot listens to BESTSELLINFO, but this function announces BESTSELLREWARD, so the dot has to
  // be put out by hand.
  RedPointManager::Publish(bestSellDot.key, 0);
  MainCityUIPanel::RefreshOffers();
}

std::vector<Row<ChargeTemplateVO>> GetChargeStatusTempData(const std::string& build) {
  std::vector<Row<ChargeTemplateVO>> products;
  // A product counts only if it belongs to the given build and its statusID is in the status
  // table. The lookups below search this list, so they don't find products of other builds.
  for (auto* row : ChargeTemplateVODataCenter::Rows())
    if (row->platform == build && ChargeStatusTemplateVODataCenter::CheckHasID(row->statusID)) products.push_back(row);
  return products;
}
static Row<ChargeTemplateVO> First(auto&& test) {
  for (auto& product : GetChargeStatusTempData())
    if (test(*product)) return product;
  return {};
}
Row<ChargeTemplateVO> GetChargeTemplateVOByStatus(int status) {
  return First([&](auto& product) { return product.statusID == status; });
}
Row<ChargeTemplateVO> GetChargeTemplateVOByMonthCardType(EmMonthCardType first, EmMonthCardType second) {
  for (auto type : {first, second}) {
    // The first type wins and the second is a fallback.
    auto card = First([&](auto& product) { return product.isMonthCard == type; });
    // Without the check for Null, the default second type could match a product that is no card at
    // all.
    if (card && type != EmMonthCardType::Null) return card;
  }
  return {};
}
std::string PriceOf(const ChargeTemplateVO& product) { return Get("moneyKey", product.chargeRmb); }

void ChooseWayToCharge(Row<ChargeTemplateVO> product) {
  if (!product) return;
  constexpr int payWays[] = {10001, 10002};
  // The player gets a choice only if the shop has pay ways and neither of the two functions is
  // switched off. One that is off is enough to go straight to SDKRecharge.
  bool hasChoice = RechargeManager::shop.hasPayWays() && std::ranges::none_of(payWays, FunctionOpenMgr::CheckFunctionOffByGM);
  if (hasChoice)
    OpenPanel(UIPanelDefine::JuheChoosePanel, product);
  else
    RechargeManager::SDKRecharge(product);
}

ANSWERS(FbWaveDetailPanel::firstChargeStatus, GetFirstChargeStatus);
const GC_Charge_First_Msg* GetFirstRechargeInfo() { return charge->firstRechargeInfo ? &*charge->firstRechargeInfo : nullptr; }
// Also 0 while the server hasn't sent anything, so callers can't tell that from a missing
// purchase.
int GetFirstChargeStatus() { return GetFirstRechargeInfo() ? GetFirstRechargeInfo()->chargeFirst : 0; }
// Missing news counts as over, and so does an end that is exactly now.
bool IsFirstRechargeOver() { return !GetFirstRechargeInfo() || GetFirstRechargeInfo()->surplusTime <= SystemDataCenter::Now(); }

const MonthCardInfo* GetMonthCardInfo(int chargeId) {
  auto card = std::ranges::find(charge->monthCardList, chargeId, &MonthCardInfo::rechargeId);
  return card == charge->monthCardList.end() ? nullptr : &*card;
}
const MonthCardInfo* GetMonthCardInfoByMonthType(EmMonthCardType type) {
  for (auto& own : charge->monthCardList) {
    // An owned card is skipped if its product isn't on sale in this build, because its type can't
    // be found then.
    auto product = GetChargeTemplateVOByStatus(own.rechargeId);
    if (product && product->isMonthCard == type) return &own;
  }
  return nullptr;
}
static bool IsFirstOffered(EmMonthCardType first, EmMonthCardType general) {
  auto wasBought = [](EmMonthCardType type) {
    auto* own = GetMonthCardInfoByMonthType(type);
    // Counts purchases and not running cards: a card that has expired but was bought once still
    // rules out the first offer. A purchase of the general card rules it out too.
    return own && own->historyBuyTimes > 0;
  };
  return GetChargeTemplateVOByMonthCardType(first) && !wasBought(first) && !wasBought(general);
}
bool GetIsFirstMonthCard() { return IsFirstOffered(EmMonthCardType::FirstMonthCardType, EmMonthCardType::GeneralMonthCardType); }
bool GetIsFirstWeekCard() { return IsFirstOffered(EmMonthCardType::FirstWeekCardType, EmMonthCardType::GeneralWeekCardType); }
EmMonthCardType KindOf(const ChargeTemplateVO& card) {
  using enum EmMonthCardType;
  auto type = card.isMonthCard;
  return type == FirstMonthCardType ? GeneralMonthCardType : type == FirstWeekCardType ? GeneralWeekCardType : type;
}
int64_t CardEndOf(const ChargeTemplateVO& card) {
  int64_t end = 0;
  for (auto& own : charge->monthCardList) {
    // Both are checked, because the end can pass before a message changes the status.
    bool isRunning = own.status == 1 && own.endTime > SystemDataCenter::Now();
    auto product = isRunning ? GetChargeTemplateVOByStatus(own.rechargeId) : nullptr;
    // First and general cards count together through KindOf. If one ends at 500 and another at
    // 900, the answer is 900.
    if (product && KindOf(*product) == KindOf(card)) end = std::max(end, own.endTime);
  }
  return end;
}
Row<ChargeTemplateVO> GetOfferedCard(Card card) {
  using enum EmMonthCardType;
  bool isMonth = card == Card::Month, isFirst = isMonth ? GetIsFirstMonthCard() : GetIsFirstWeekCard();
  auto first = isMonth ? FirstMonthCardType : FirstWeekCardType, general = isMonth ? GeneralMonthCardType : GeneralWeekCardType;
  // When the first card is no longer offered, the general one is sought. If that isn't on sale,
  // the first serves as a fallback, and the result is null if neither is.
  return isFirst ? GetChargeTemplateVOByMonthCardType(first) : GetChargeTemplateVOByMonthCardType(general, first);
}
std::string CardTimeText(int64_t millisecondsLeft) {
  constexpr int64_t hour = 3'600'000, day = 24 * hour;
  if (millisecondsLeft < day) return Get("Charge_LeftTicks", MUtils::GetHourMinuteSecondString(millisecondsLeft));
  // A remainder of an hour or more counts as another day: 49 hours give 3 days, while 48 hours and
  // 59 minutes give 2. Exactly 24 hours give 1.
  return Get("Charge_LeftDays", millisecondsLeft / day + (millisecondsLeft % day >= hour));
}

int64_t GetBestSellRemainTime() { return charge->bestSellData.surplustime.Left(); }
bool IsFitToShowBestSellOpen() {
  constexpr int over = 3;
  auto& offer = charge->bestSellData;
  // A completed offer with status 2 still passes, so its reward can be taken until the time runs
  // out.
  return offer.seckillid != -1 && offer.status != over && GetBestSellRemainTime() > 0;
}
}  // namespace ChargeDataCenter
