/*
 * Takes a purchase from the choice of a product until the game server confirms delivery.
 * SDKRecharge picks the way; Recharge asks for an order number, and OnReceiveOrdRespon stores the
 * order and hands it to the shop. A reported payment marks the order as paid and puts it into
 * questions, which CheckChargesStatus works off by timer until UpdateOrderStatus hears of the
 * delivery and removes the order. The stored orders outlast a run of the game, while purchase and
 * questions live only in memory.
 */
#include "commerce/payment/recharge_manager.h"

#include "commerce/payment/ids.h"
#include "core/keys.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "engine/hook.h"
#include "host/secrets.h"
#include "net/server_time.h"
#include "net/service.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
using RechargeManager::PayOrder;

namespace {
// The current purchase, until its order has a number.
struct Purchase {
  Row<ChargeTemplateVO> product;
  Held wait;
};
PerPlayer<std::shared_ptr<Purchase>> purchase;

// An order for which the game server is asked repeatedly until it has delivered.
struct Question {
  int64_t order = 0;
  int left = 0;  // how many more times the server is asked
  bool isAwaited = true;
};
PerPlayer<std::vector<Question>> questions;

constexpr const char* store = "orders";
// A record is number|role|enteredAt|isPaid|product|price, closed by ';', such as
// 812|55|1000|1|gold|6; so neither product nor price may contain '|' or ';'. Pieces with fewer
// than six parts are skipped, and numbers that can't be read become 0.
std::vector<PayOrder> OpenOrders() {
  std::vector<PayOrder> open;
  auto kept = Host::Secret(store);
  for (auto order : MUtils::Split(kept, ";")) {
    auto parts = MUtils::Split(order, "|");
    if (parts.size() < 6) continue;
    auto number = [&](size_t at) { return MUtils::Parse<int64_t>(parts[at]).value_or(0); };
    open.push_back({number(0), number(1), number(2), number(3) == 1, std::string(parts[4]), std::string(parts[5])});
  }
  return open;
}
void Keep(const std::vector<PayOrder>& open) {
  std::string kept;
  for (auto& order : open)
    kept += Str(order.number, '|', order.role, '|', order.enteredAt, '|', int{order.isPaid}, '|', order.product, '|', order.price,
                ';');
  Host::SetSecret(store, kept);
}
void Forget(int64_t number) {
  auto open = OpenOrders();
  if (std::erase_if(open, [&](auto& order) { return order.number == number; }) > 0) Keep(open);
}
// Server time, as the player may have changed the device's clock.
int64_t Seconds() { return SystemDataCenter::Now() / 1000; }
// Paid orders stay whatever their age. An unpaid one entered at second 1,000,000 is dropped once
// the time passes 1,604,800, as 7 * 86,400 is 604,800. Without a known server time nothing is
// dropped, since ages can't be told.
void ForgetOld() {
  if (!SystemDataCenter::timeKnown) return;
  constexpr int64_t days = 7, day = 86'400;  // unpaid orders are dropped after this time
  auto open = OpenOrders();
  auto isOld = [now = Seconds()](auto& order) { return !order.isPaid && order.enteredAt < now - days * day; };
  if (std::erase_if(open, isOld) > 0) Keep(open);
}

void SetPaid(int64_t number, bool isPaid) {
  auto open = OpenOrders();
  for (auto& order : open)
    if (order.number == number) order.isPaid = isPaid;
  Keep(open);
}

constexpr const char* timer = "CheckChargesStatus";
// One round for all questions in a single message. A question with one check left is still asked
// in this round and then removed.
void CheckChargesStatus() {
  std::vector<ChargeNoInfo> asked;
  for (auto& one : *questions) {
    asked.push_back({.chargeNo = one.order});
    if (--one.left == 0) SetPaid(one.order, false);  // given up until the next login or the shop's next report
  }
  bool isAwaited = std::ranges::any_of(*questions, &Question::isAwaited);  // false: the player can go on playing meanwhile
  if (!asked.empty()) ChargeCGMessage::CG_Check_Charge_Status(asked, isAwaited);
  std::erase_if(*questions, [](auto& one) { return one.left <= 0; });
  if (questions->empty()) TimerSchedule::RemoveSchedule(timer);
}
// An order that is already being asked for gets a fresh count and the new isAwaited. The immediate
// check at the end uses up one check of all questions, not just of the new ones.
void AskFor(const std::vector<Question>& asked) {
  constexpr int64_t interval = 500;
  for (auto& one : asked) {
    std::erase_if(*questions, [&](auto& known) { return known.order == one.order; });
    questions->push_back(one);
  }
  if (asked.empty()) return;
  TimerSchedule::AddSchedule(timer, CheckChargesStatus, interval, true);
  CheckChargesStatus();
}
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule(timer); });
}

std::string OrderAddress(const ChargeTemplateVO& product) {
  auto login = RechargeManager::login();
  // The order of this table matters: the signature covers the values in this sequence, not
  // URL-encoded, followed by the game code. Values a and 1 give the proof a1 plus the code.
  std::pair<const char*, std::string> values[] = {{"passportId", login.userId},
                                                  {"humanId", std::to_string(Session::roleKey)},
                                                  {"sdkUin", RechargeManager::shop.player()},
                                                  {"productId", std::to_string(product.statusID)},
                                                  {"appId", login.appId},
                                                  {"serverId", std::to_string(Session::serverID)}};
  std::string address = login.server + "chargeOrderServlet.py?", proof;
  for (auto& [name, value] : values) {
    address += Str(name, '=', MUtils::UrlEncode(value), '&');
    proof += value;
  }
  return address + "gameCode=" + Keys::gameCode + "&safeMd5=" + Keys::Sign(proof + Keys::gameCode);
}

// The text for an error code of the login centre.
std::string Fault(int code) {
  static constexpr const char* ofOrders[] = {"FAIL",
                                             "PASSPORTID_CANNOT_NULL",
                                             "HUMANID_CANNOT_NULL",
                                             "SDKUIN_CANNOT_NULL",
                                             "PRODUCTID_CANNOT_NULL",
                                             "SERVERID_CANNOT_NULL",
                                             "GAMECODE_CANNOT_NULL",
                                             "SAFEMD5_CANNOT_NULL",
                                             "SAFEMD5_ERROE"};
  static constexpr const char* ofHall[] = {"FAIL",
                                           "SDKUIN_CANNOT_NULL",
                                           "SDKTOKEN_CANNOT_NULL",
                                           "SDKAPPID_CANNOT_NULL",
                                           "PF_CANNOT_NULL",
                                           "PFKEY_EXCEPTION",
                                           "PAYITEM_CANNOT_NULL",
                                           "GOODSMETA_CANNOT_NULL",
                                           "GOODSURL_CANNOT_NULL",
                                           "GAMECODE_CANNOT_NULL",
                                           "SAFEMD5_CANNOT_NULL",
                                           "SAFEMD5_ERROE"};
  // The cast turns a code below 6001 into a huge number, so one comparison checks both ends. 6003
  // gives place 2 and CHARGEORDER_HUMANID_CANNOT_NULL; 20201 misses here and gives
  // QQGAMEBUYGOODS_FAIL below; a code in neither range returns as digits.
  if (size_t at = static_cast<size_t>(code - 6001); at < std::size(ofOrders)) return Str("CHARGEORDER_", ofOrders[at]);
  if (size_t at = static_cast<size_t>(code - 20201); at < std::size(ofHall)) return Str("QQGAMEBUYGOODS_", ofHall[at]);
  return std::to_string(code);
}
// A reply is a code, '&' and the order, so 6000&812 gives code 6000 and the text 812. Without '&'
// the whole reply is taken as the code and no order is read. A code that can't be parsed counts as
// 0.
void OnReceiveOrdRespon(const std::string& reply, Row<ChargeTemplateVO> product) {
  constexpr int done = 6000, doneAtQQ = 20200;
  auto end = std::min(reply.find('&'), reply.size());
  int code = MUtils::Parse<int>(std::string_view(reply).substr(0, end)).value_or(0);
  bool isEntered = (code == done || code == doneAtQQ) && end < reply.size();
  if (auto order = isEntered ? RechargeManager::shop.readOrder(reply.substr(end + 1)) : std::nullopt) {
    // Stored before the shop gets the order, as the shop may answer at once.
    auto open = OpenOrders();
    open.push_back({.number = order->orderId,
                    .role = Session::roleKey,
                    .enteredAt = Seconds(),
                    .product = product->appstoreType,
                    .price = MUtils::Format("{0}", product->chargeRmb)});
    Keep(open);
    return RechargeManager::shop.pay(order->url, product);
  }
  // A success code gets here if its order couldn't be read; Fault has no text for it, so it shares
  // the general notice with unreadable codes.
  bool isUnreadable = code == done || code == doneAtQQ || code == 0;
  MUtils::ShowNoticeWithoutCancel(isUnreadable ? "CHARGEORDER_FAIL" : Fault(code));
}
}  // namespace

namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product) {
  // Here the game server handles the charge: no order is stored, and its reply
  // GC_Charge_Direct_Msg leads to OnBuySuccess.
  if (login().paysDirectly) {
    Tip("Charge_Direct");
    ChargeCGMessage::CG_Charge_Direct(product->ID, true);
    return;
  }
  if (shop.choosesPayWay())
    OpenPanel(UIPanelDefine::JieShenPayPanel, product);
  else
    Recharge(product);
}
void Recharge(Row<ChargeTemplateVO> product) {
  *purchase = std::make_shared<Purchase>(Purchase{product, shop.begin()});
  auto address = shop.orderAddress(*product);
  if (address.empty()) address = OrderAddress(*product);
  // Only *purchase owns the Purchase, so the weak pointer expires as soon as another purchase
  // starts, and the late answer to the old one is dropped.
  NetService::StartNewCoroutine(address, [own = std::weak_ptr(*purchase)](const std::string* reply) {
    if (own.expired()) return Log::Info("an order is entered for what nobody buys any more");
    // Emptying the purchase also destroys its wait before the answer is handled, and does so on a
    // missing answer too.
    auto product = std::exchange(*purchase, nullptr)->product;
    reply ? OnReceiveOrdRespon(*reply, product) : Log::Error("request pay order error,error is:no answer");
  });
}
Held BlockScreen() { return ForceInputCtrl::ShowForceInputPanel(Get("Call_Platform_Charge")); }
std::optional<Order> ReadOrder(const std::string& text) {
  auto number = MUtils::Parse<int32_t>(text);
  return number ? std::optional(Order{*number, text}) : std::nullopt;
}
void PayWithoutShop(const std::string&, Row<ChargeTemplateVO>) { OpenPanel(UIPanelDefine::RECHRGERESULTPANEL); }

void OnBuySuccess(const std::string& result) {
  Log::Info("OnBuySuccess: " + result);
  ChargeCGMessage::CG_Charge_Info(true);
  // The shop doesn't say which order was paid. It is most likely the newest unpaid one, but it can be an older one.
  auto open = OpenOrders();
  // Searched from the end, where new orders are added. If all are paid, the number is 0: nothing
  // is marked, but the open orders are still asked for and the shop is told.
  auto last = std::ranges::find(open.rbegin(), open.rend(), false, &PayOrder::isPaid);
  int64_t order = last == open.rend() ? 0 : last->number;
  if (order != 0) AddOrder(order);
  AskForOpenOrders();
  shop.paid(order);
  if (login().isGuest && Session::roleKey != 0) OpenPanel(UIPanelDefine::UIBindAccountPanel);
}
void AddOrder(int64_t number) {
  constexpr int mostChecks = 50;
  auto order = FindOrder(number);
  if (order) SetPaid(number, true);
  // A number that isn't in the store is asked for as well.
  if (!order || order->role == Session::roleKey) AskFor({{number, mostChecks}});  // otherwise once that role plays again
}
// Also asks for orders without a reported payment, as they may have been paid while the game was stopped.
void AskForOpenOrders() {
  constexpr int mostChecks = 50, fewChecks = 3;
  ForgetOld();
  std::vector<Question> asked;
  // Orders already in questions are left out, so their remaining checks aren't reset. With a check
  // each half second, 50 last about 25 seconds and 3 about one.
  for (auto& order : OpenOrders())
    if (order.role == Session::roleKey && std::ranges::count(*questions, order.number, &Question::order) == 0)
      asked.push_back({order.number, order.isPaid ? mostChecks : fewChecks, false});
  AskFor(asked);
}
// Forgets a delivered order even if its question was given up before the answer came. Any other
// status changes nothing, and the order is asked for again while it has checks left.
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& told) {
  for (auto& one : told)
    if (one.status == 1) {
      std::erase_if(*questions, [&](auto& asked) { return asked.order == one.chargeNo; });
      Forget(one.chargeNo);
    }
  if (questions->empty()) TimerSchedule::RemoveSchedule(timer);
}
std::optional<PayOrder> FindOrder(int64_t number) {
  for (auto& order : OpenOrders())
    if (order.number == number) return order;
  return std::nullopt;
}
// Takes the newest unpaid order of the product and marks it, so a second call gets the next older
// one: with 5 and 9 open, first 9, then 5. The returned copy was read before the marking and still
// says unpaid.
std::optional<PayOrder> TakeOrderByProductId(const std::string& productId) {
  auto open = OpenOrders();
  auto last = std::find_if(open.rbegin(), open.rend(), [&](auto& order) { return order.product == productId && !order.isPaid; });
  if (last == open.rend()) return std::nullopt;
  SetPaid(last->number, true);
  return *last;
}
}  // namespace RechargeManager
