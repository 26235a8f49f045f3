#include "commerce/payment/recharge_manager.h"

#include "commerce/payment/ids.h"
#include "core/keys.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "host/secrets.h"
#include "net/service.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

namespace {
struct Pending {
  int64_t order = 0;
  bool isFromEarlier = false;  // it may never have been paid
  int checks = 0;
};
struct Orders {
  std::vector<int32_t> entered;  // the last one is what the player pays now
  std::vector<Pending> pending;
};
PerPlayer<Orders> orders;

// An open order lies in the protected store until it is delivered or refused: the game may be stopped while the player pays.
std::string StoreName() { return Str("orders", Session::roleKey); }
std::vector<int64_t> OpenOrders() {
  std::vector<int64_t> open;
  auto kept = Host::Secret(StoreName());
  for (auto number : MUtils::Split(kept, ","))
    if (auto order = MUtils::Parse<int64_t>(number)) open.push_back(*order);
  return open;
}
void Keep(std::vector<int64_t> open) {
  constexpr size_t most = 20;  // nobody answers for those that are older
  if (open.size() > most) open.erase(open.begin(), open.end() - most);
  std::string kept;
  for (auto order : open) kept += Str(kept.empty() ? "" : ",", order);
  Host::SetSecret(StoreName(), kept);
}
void Forget(int64_t order) {
  auto open = OpenOrders();
  if (std::erase(open, order) > 0) Keep(std::move(open));
}

constexpr const char* timer = "CheckChargesStatus";
constexpr int mostChecks = 50;
void CheckChargesStatus() {
  std::vector<ChargeNoInfo> asked;
  for (auto& one : orders->pending) {
    asked.push_back({.chargeNo = one.order});
    ++one.checks;
  }
  bool isAwaited = !std::ranges::all_of(orders->pending, &Pending::isFromEarlier);  // else the player goes on playing
  if (!asked.empty()) ChargeCGMessage::CG_Check_Charge_Status(asked, isAwaited);
  std::erase_if(orders->pending, [](auto& one) { return one.checks >= mostChecks; });
  if (orders->pending.empty()) TimerSchedule::RemoveSchedule(timer);
}
void AskFor(Pending order) {
  constexpr int64_t interval = 500;
  std::erase(orders->entered, order.order);
  std::erase_if(orders->pending, [&](auto& one) { return one.order == order.order; });
  orders->pending.push_back(order);
  TimerSchedule::AddSchedule(timer, CheckChargesStatus, interval, true);
  CheckChargesStatus();
}
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule(timer); });
}

std::string OrderAddress(const ChargeTemplateVO& product) {
  auto login = RechargeManager::login();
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

// The login centre's codes, with the texts that tell of them.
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
  if (size_t at = static_cast<size_t>(code - 6001); at < std::size(ofOrders)) return Str("CHARGEORDER_", ofOrders[at]);
  if (size_t at = static_cast<size_t>(code - 20201); at < std::size(ofHall)) return Str("QQGAMEBUYGOODS_", ofHall[at]);
  return std::to_string(code);
}
void OnReceiveOrdRespon(const std::string& reply, Row<ChargeTemplateVO> product) {
  constexpr int done = 6000, doneAtQQ = 20200;
  auto end = std::min(reply.find('&'), reply.size());
  int code = MUtils::Parse<int>(std::string_view(reply).substr(0, end)).value_or(0);
  bool isEntered = (code == done || code == doneAtQQ) && end < reply.size();
  if (auto order = isEntered ? RechargeManager::shop.readOrder(reply.substr(end + 1)) : std::nullopt) {
    // Before the shop hears of it, which may answer at once.
    orders->entered.push_back(order->orderId);
    auto open = OpenOrders();
    open.push_back(order->orderId);
    Keep(std::move(open));
    return RechargeManager::shop.pay(order->url, product);
  }
  ForceInputCtrl::ShowForceInputPanel(false);
  bool isUnreadable = code == done || code == doneAtQQ || code == 0;
  MUtils::ShowNoticeWithoutCancel(isUnreadable ? "CHARGEORDER_FAIL" : Fault(code));
}
}  // namespace

namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product) {
  if (login().paysDirectly) {
    Tip("Charge_Direct");
    return void(ChargeCGMessage::CG_Charge_Direct(product->ID, true));
  }
  if (shop.choosesPayWay()) return void(OpenPanel(UIPanelDefine::JieShenPayPanel, product));
  Recharge(product);
}
void Recharge(Row<ChargeTemplateVO> product) {
  shop.begin();
  auto address = shop.orderAddress(*product);
  if (address.empty()) address = OrderAddress(*product);
  NetService::StartNewCoroutine(address, [product, player = Session::roleKey](const std::string* reply) {
    if (reply && player == Session::roleKey) return OnReceiveOrdRespon(*reply, product);
    Log::Error("request pay order error,error is:" + std::string(reply ? "the player has left" : "no answer"));
    ForceInputCtrl::ShowForceInputPanel(false);
  });
}
void BlockScreen() { ForceInputCtrl::ShowForceInputPanel(true, Get("Call_Platform_Charge")); }
std::optional<Order> ReadOrder(const std::string& text) {
  auto number = MUtils::Parse<int32_t>(text);
  return number ? std::optional(Order{*number, text}) : std::nullopt;
}
void PayWithoutShop(const std::string&, Row<ChargeTemplateVO>) {
  ForceInputCtrl::Hide();
  OpenPanel(UIPanelDefine::RECHRGERESULTPANEL);
}

void OnBuySuccess(const std::string& result) {
  Log::Info("OnBuySuccess: " + result);
  ChargeCGMessage::CG_Charge_Info(true);
  int32_t order = 0;
  if (!orders->entered.empty()) {
    order = orders->entered.back();
    AddOrder(order);
  }
  shop.paid(order);
  if (login().isGuest) OpenPanel(UIPanelDefine::UIBindAccountPanel);
}
void OnBuyFailed() {
  if (orders->entered.empty()) return;
  Forget(orders->entered.back());
  orders->entered.pop_back();
}
void AddOrder(int64_t order) { AskFor({order}); }
void AskForOpenOrders() {
  for (auto order : OpenOrders()) {
    bool isKnown =
        std::ranges::count(orders->entered, order) > 0 || std::ranges::count(orders->pending, order, &Pending::order) > 0;
    if (!isKnown) AskFor({.order = order, .isFromEarlier = true});
  }
}
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& told) {
  for (auto& one : told)
    if (one.status == 1) {
      std::erase_if(orders->pending, [&](auto& pending) { return pending.order == one.chargeNo; });
      Forget(one.chargeNo);
    }
  if (orders->pending.empty()) TimerSchedule::RemoveSchedule(timer);
}
}  // namespace RechargeManager
