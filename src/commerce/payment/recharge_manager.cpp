#include "commerce/payment/recharge_manager.h"

#include <ranges>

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
  int checks = 0;
};
// They outlast the player's leave: what was paid is asked for until it has come.
std::vector<int32_t> entered;  // the last one is what the player pays now
std::vector<Pending> pending;

// Each role's open orders lie in the protected store too: a game that is killed behind a payment page has to ask for them when it
// comes back.
std::string PlaceOfOrders() { return Str("orders.", Session::serverID, '.', Session::roleKey); }
std::vector<int64_t> KeptOrders() {
  std::vector<int64_t> orders;
  auto kept = Host::Secret(PlaceOfOrders());
  for (auto one : MUtils::Split(kept, ","))
    if (auto order = MUtils::Parse<int64_t>(one)) orders.push_back(*order);
  return orders;
}
void Keep(int64_t order, bool isOpen) {
  constexpr size_t most = 20;
  auto orders = KeptOrders();
  std::erase(orders, order);
  if (isOpen) orders.push_back(order);
  std::string kept;
  for (auto one : orders | std::views::drop(orders.size() - std::min(orders.size(), most))) kept += Str(one, ',');
  Host::SetSecret(PlaceOfOrders(), kept);
}

constexpr const char* timer = "CheckChargesStatus";
constexpr int mostChecks = 50;
void CheckChargesStatus() {
  std::vector<ChargeNoInfo> orders;
  for (auto& one : pending) orders.push_back({.chargeNo = one.order}), ++one.checks;
  if (!orders.empty()) ChargeCGMessage::CG_Check_Charge_Status(orders, true);
  std::erase_if(pending, [](auto& one) { return one.checks >= mostChecks; });
  if (pending.empty()) TimerSchedule::RemoveSchedule(timer);
}

std::string OrderAddress(const ChargeTemplateVO& product) {
  auto login = RechargeManager::login();
  std::pair<const char*, std::string> values[] = {{"passportId", login.userId},
                                                  {"humanId", std::to_string(Session::roleKey)},
                                                  {"sdkUin", RechargeManager::shop.player()},
                                                  {"productId", std::to_string(product.statusID)},
                                                  {"appId", login.appId},
                                                  {"serverId", std::to_string(Session::serverID)}};
  std::string address = login.server + "/chargeOrderServlet.py?", proof;
  for (auto& [name, value] : values) address += Str(name, '=', MUtils::UrlEncode(value), '&'), proof += value;
  return address + "gameCode=" + Keys::gameCode + "&safeMd5=" + Keys::Sign(proof);
}

// The login centre's codes, with the texts that tell of them.
std::string Fault(int code) {
  static constexpr const char* order[] = {"FAIL",
                                          "PASSPORTID_CANNOT_NULL",
                                          "HUMANID_CANNOT_NULL",
                                          "SDKUIN_CANNOT_NULL",
                                          "PRODUCTID_CANNOT_NULL",
                                          "SERVERID_CANNOT_NULL",
                                          "GAMECODE_CANNOT_NULL",
                                          "SAFEMD5_CANNOT_NULL",
                                          "SAFEMD5_ERROE"};
  int at = code - 6001;
  auto key = at >= 0 && at < static_cast<int>(std::size(order)) ? Str("CHARGEORDER_", order[at]) : std::string();
  auto text = Get(key);
  return text == key ? Str(Get("CHARGEORDER_FAIL"), " (", code, ')') : text;
}
void OnReceiveOrdRespon(const std::string& reply, Row<ChargeTemplateVO> product) {
  constexpr int done = 6000, doneAtQQ = 20200;
  auto end = std::min(reply.find('&'), reply.size());
  int code = MUtils::Parse<int>(std::string_view(reply).substr(0, end)).value_or(0);
  bool isEntered = code == done || code == doneAtQQ;
  auto number = isEntered && end < reply.size() ? RechargeManager::shop.pay(reply.substr(end + 1), product) : std::nullopt;
  if (number) {
    entered.push_back(*number);
    return Keep(*number, true);
  }
  ForceInputCtrl::ShowForceInputPanel(false);
  MUtils::ShowNoticeWithoutCancel(isEntered || code == 0 ? "CHARGEORDER_FAIL" : Fault(code));
}
}  // namespace

namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product) {
  if (login().paysDirectly) {
    UIPopTipsManager::PopText(Get("Charge_Direct"));
    return ChargeCGMessage::CG_Charge_Direct(product->ID, true);
  }
  if (shop.choosesPayWay())
    return static_cast<void>(UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::JieShenPayPanel, Args::Of(product)));
  Recharge(product);
}
void Recharge(Row<ChargeTemplateVO> product) {
  shop.begin();
  NetService::StartNewCoroutine(OrderAddress(*product), [product](const std::string* reply) {
    if (reply) return OnReceiveOrdRespon(*reply, product);
    Log::Error("the order couldn't be entered");
    ForceInputCtrl::ShowForceInputPanel(false);
  });
}
void BlockScreen() { ForceInputCtrl::ShowForceInputPanel(true, Get("Call_Platform_Charge")); }
std::optional<int32_t> PayWithoutShop(const std::string& order, Row<ChargeTemplateVO>) {
  ForceInputCtrl::Hide();
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::RECHRGERESULTPANEL);
  return MUtils::Parse<int32_t>(order);
}

void OnBuySuccess(const std::string& result) {
  Log::Info("OnBuySuccess: " + result);
  ChargeCGMessage::CG_Charge_Info(true);
  int32_t order = 0;
  if (!entered.empty()) {
    order = entered.back();
    entered.pop_back();
    AddOrder(order);
  }
  shop.paid(order);
  if (login().isGuest && UIPanelManagerGlobal::instance)
    UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UIBindAccountPanel);
}
void AddOrder(int64_t order) {
  constexpr int64_t interval = 500;
  std::erase_if(pending, [&](auto& one) { return one.order == order; });
  pending.push_back({order});
  Keep(order, true);
  TimerSchedule::AddSchedule(timer, CheckChargesStatus, interval, true);
  CheckChargesStatus();
}
void AskForKeptOrders() {
  for (int64_t order : KeptOrders()) AddOrder(order);
}
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& orders) {
  for (auto& told : orders) {
    if (told.status != 1) continue;
    std::erase_if(pending, [&](auto& one) { return one.order == told.chargeNo; });
    Keep(told.chargeNo, false);
  }
  if (pending.empty()) TimerSchedule::RemoveSchedule(timer);
}
}  // namespace RechargeManager
