#include "servers/commerce/payments.h"

#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/charge_messages.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/commerce/shops.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Get_SeckillCharge_Msg);
COMES_AT_LOGIN(GC_Charge_First_Msg, GC_Charge_First_Double_Msg, GC_Show_MonthCard_Info_Msg);
COMES_WHEN_PAID(GC_Charge_First_Msg, GC_Update_Charge_First_Double_Msg, GC_Update_MonthCard_Info_Msg);

// Orders and purchases for real money. On this server no money is paid: an order counts as paid when the client asks for it.

namespace {
void Deliver(const ChargeTemplateVO& product) {
  if (int diamonds = product.awardNum + product.notFirstGive; diamonds > 0) GiveAndShow({{ItemKinds::Diamond, 0, diamonds}});
  if (product.getVIPExp > 0) Give({ItemKinds::vipnumber, 0, product.getVIPExp});
  for (auto* also : whenPaid) also(product);
}
}  // namespace

ON(ChargeCGMessage::CG_Charge_Info) { Reply(GC_Charge_Info_Msg{}); }
ON(ChargeCGMessage::CG_Check_Charge_Status, const Player& player, Shared<Orders> orders, std::vector<ChargeNoInfo> asked) {
  GC_Check_Charge_Status_Msg told;
  for (auto& one : asked) {
    auto order = std::ranges::find(orders->all, one.chargeNo, &Orders::One::number);
    bool isOwn = orders->isPaid && order != orders->all.end() && order->player == player.id;
    if (isOwn && !order->isDelivered) {
      order->isDelivered = true;
      if (auto product = ProductOf(order->product)) Deliver(*product);
    }
    told.chargeNoStateInfoList.push_back({.chargeNo = one.chargeNo, .status = isOwn});
  }
  Reply(told);
}
ON(ChargeCGMessage::CG_Charge_Direct, const Tester& tester, int32_t id) {
  auto product = ChargeTemplateVODataCenter::GetTemplateVO(id);
  if (!tester.isKnown || !product) return Reply(GC_Charge_Direct_Msg{Refused::NotNow});
  Deliver(*product);
  Reply(GC_Charge_Direct_Msg{});
}
ON(ChargeCGMessage::CG_Charge_First_Draw) {
  Reply(GC_Charge_First_Msg{.feedback = Refused::AlreadyTaken});
}  // the gift is given without this request
ON(ChargeCGMessage::CG_Open_First_Charge) {}  // statistics, which this server doesn't keep
ON(ChargeCGMessage::CG_Open_Charge) {}

// Products that give more at their first purchase.
namespace {
struct FirstPurchases {
  std::set<int32_t> bought;  // statusID of products
};
}  // namespace
AT_LOGIN(const FirstPurchases& first) {
  GC_Charge_First_Double_Msg told;
  for (auto* row : ChargeTemplateVODataCenter::Rows())
    if (row->firstGive > 0) told.chargeFirstDoubleList.push_back({row->statusID, first.bought.contains(row->statusID)});
  Reply(told);
}
WHEN_PAID(const ChargeTemplateVO& product) {
  if (product.firstGive > 0 && Me().Get<FirstPurchases>().bought.insert(product.statusID).second)
    Reply(GC_Update_Charge_First_Double_Msg{.chargeFirstDouble = {product.statusID, 1}});
}

// The gift for the player's first purchase.
namespace {
struct FirstPurchase {
  int32_t state = 0;  // the state sent to the client
};
void Tell(const FirstPurchase& first) {
  constexpr int64_t month = 30 * 86'400'000LL;
  Reply(GC_Charge_First_Msg{.chargeFirst = first.state, .surplusTime = Now() + month});
}
}  // namespace
AT_LOGIN(const FirstPurchase& first) { Tell(first); }
WHEN_PAID(const ChargeTemplateVO&) {
  auto& first = Me().Get<FirstPurchase>();
  constexpr int32_t made = 1, over = 2;
  if (first.state >= made) return;
  first.state = made;
  Tell(first);
  GiveAndShow({{ItemKinds::GoodieBag, StaticDataCenter::GetConstVO()->commerce.firstRecharge, 1}});
  first.state = over;  // the gift has been given, so there is nothing to take
  Tell(first);
}

// Cards pay out each day. For days on which the player was offline he gets the amount when he returns.
namespace {
struct Cards {
  std::vector<MonthCardInfo> all;
  int64_t paidDay = 0;  // the last day that was paid
};
int64_t DaysOf(const ChargeTemplateVO& product) {
  using enum EmMonthCardType;
  switch (product.isMonthCard) {
    case Null:
      return 0;
    case GeneralWeekCardType:
    case FirstWeekCardType:
      return 7;
    default:
      return 30;
  }
}
}  // namespace
AT_LOGIN(Cards& cards) {
  for (auto* row : ChargeTemplateVODataCenter::Rows())
    if (DaysOf(*row) > 0 && std::ranges::count(cards.all, row->statusID, &MonthCardInfo::rechargeId) == 0)
      cards.all.push_back({.rechargeId = row->statusID});
  for (auto& card : cards.all) card.status = card.endTime > Now();
  Reply(GC_Show_MonthCard_Info_Msg{.monthCardList = cards.all});
}
EVERY_DAY(Cards& cards) {
  auto& realm = Realm::Running();
  int64_t today = realm.Day(), before = std::exchange(cards.paidDay, today);
  for (int64_t day = before > 0 ? before + 1 : today; day <= today; ++day)
    for (auto& card : cards.all)
      if (auto product = ProductOf(card.rechargeId); product && card.endTime > realm.BeginOf(day))
        Give({ItemKinds::Diamond, 0, product->monthCardDailyGet});
}
ON(MonthCardCGMessage::CG_Get_MonthCard, const Cards& cards, int32_t id) {  // cards pay out by themselves
  auto row = ChargeTemplateVODataCenter::GetTemplateVO(id);
  auto card = std::ranges::find(cards.all, row ? row->statusID : 0, &MonthCardInfo::rechargeId);
  if (card != cards.all.end()) Reply(GC_Update_MonthCard_Info_Msg{.monthCardList = *card});
}
// The new card begins when the present one ends. The first card and the normal one count as the same, so the remaining days are
// added.
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& cards = Me().Get<Cards>().all;
  int64_t days = DaysOf(product), begins = Now();
  if (days == 0) return;
  for (auto& other : cards) {
    auto row = ProductOf(other.rechargeId);
    if (!row || other.endTime <= Now() || ChargeDataCenter::KindOf(*row) != ChargeDataCenter::KindOf(product)) continue;
    begins = std::max(begins, std::exchange(other.endTime, Now()));
    other.status = 0;
    if (other.rechargeId != product.statusID) Reply(GC_Update_MonthCard_Info_Msg{.monthCardList = other});
  }
  auto card = std::ranges::find(cards, product.statusID, &MonthCardInfo::rechargeId);
  if (card == cards.end()) card = cards.insert(card, {.rechargeId = product.statusID});
  card->status = 1;
  ++card->historyBuyTimes;
  card->endTime = begins + days * 86'400'000;
  Reply(GC_Update_MonthCard_Info_Msg{.monthCardList = *card});
}

// An offer that lasts some hours. There is a new one each day.
namespace {
struct BestSell {
  int32_t id = -1, status = 3;  // as sent to the client
  int64_t ends = 0;
};
constexpr int32_t waitsForPurchase = 1, waitsToBeTaken = 2, isOver = 3;
void Tell(const BestSell& offer) {
  bool runs = offer.ends > Now();
  Reply(GC_Get_SeckillCharge_Msg{
      .seckillid = runs ? offer.id : -1, .surplustime = runs ? offer.ends - Now() : 0, .status = offer.status});
}
}  // namespace
EVERY_DAY(BestSell& offer) {
  constexpr int64_t length = 3 * 3'600'000;
  auto before = std::exchange(offer, {});
  auto left = before.status == waitsToBeTaken ? SaleListDataCenter::GetTemplateVO(before.id, true) : nullptr;
  if (left) SendMail(Me(), {.title = "Mail_BestSell_Title", .content = "Mail_BestSell", .rewardDataList = Rewards(left->items)});
  std::vector<int> fitting;
  for (auto* row : SaleListDataCenter::Rows())
    if (Me().Get<RoleInfoBean>().lv >= row->lvID) fitting.push_back(row->saleID);
  if (!fitting.empty()) offer = {Draw(fitting), waitsForPurchase, Now() + length};
  Tell(offer);  // the player may be online
}
AT_LOGIN(const BestSell& offer) { Tell(offer); }
WHEN_PAID(const ChargeTemplateVO&) {
  auto& offer = Me().Get<BestSell>();
  if (offer.status == waitsForPurchase && offer.ends > Now()) {
    offer.status = waitsToBeTaken;
    Tell(offer);
  }
}
ON(ChargeCGMessage::CG_Get_SeckillReward, BestSell& offer) {
  auto row = SaleListDataCenter::GetTemplateVO(offer.id);
  if (!row || offer.status != waitsToBeTaken || offer.ends < Now()) return Reply(GC_Get_SeckillReward_Msg{Refused::AlreadyTaken});
  offer.status = isOver;
  for (auto& item : row->items)
    if (item) Give(item);
  Reply(GC_Get_SeckillReward_Msg{});
}
