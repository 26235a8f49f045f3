#pragma once
#include "commerce/payment/charge_messages.h"
#include "engine/hook.h"
#include "staticdata/commerce/products.h"

// The road from a buy button to the goods: the login centre enters an order, the build's shop takes the money, and the game
// server is asked until it has delivered.
namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product);  // where there are several ways to pay, the player is asked first
void Recharge(Row<ChargeTemplateVO> product);
void OnBuySuccess(const std::string& result);  // the shop, or the player where there is none, says that it is paid
void OnBuyFailed();                            // or that it isn't
void AddOrder(int64_t order);                  // is asked for from now on
void AskForOpenOrders();                       // that the player left behind when the game was stopped
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& orders);

// Who pays, for which build, and where orders are entered. The login installs it.
struct Login {
  std::string server, userId, appId = "0";
  bool isGuest = false;
  bool paysDirectly = false;  // a tester: the game server delivers without a shop, if it lets him
};
inline Hook<Login()> login;

// An order of the login centre: its number, and what the shop is told of it.
struct Order {
  int32_t orderId = 0;
  std::string url;
};
std::optional<Order> ReadOrder(const std::string& text);

// The shop that this build came from. The platform installs it; a build without one asks the player how the payment went.
void PayWithoutShop(const std::string& order, Row<ChargeTemplateVO> product);
void BlockScreen();
enum class Membership { Month, Year, Renewal };  // of the game hall
struct Shop {
  std::optional<Order> (*readOrder)(const std::string& text) = ReadOrder;  // none: it can't be read
  void (*pay)(const std::string& order, Row<ChargeTemplateVO> product) = PayWithoutShop;
  std::string (*orderAddress)(const ChargeTemplateVO&) = [](auto&) { return std::string(); };  // empty: the usual one
  std::string (*player)() = [] { return std::string(); };                                      // as the shop knows him
  bool (*choosesPayWay)() = [] { return false; };                                              // on a panel of its own
  void (*begin)() = BlockScreen;                                                               // until the payment begins
  void (*paid)(int64_t order) = [](int64_t) {};                                                // 0: nobody knows its number
  bool (*hasPayWays)() = [] { return false; };                                                 // its store, or a code to scan
  bool (*canRenewMembership)() = [] { return false; };
  void (*buyMembership)(Membership kind) = [](Membership) {};
};
inline Shop shop;
}  // namespace RechargeManager
