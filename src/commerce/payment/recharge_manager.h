#pragma once
#include "commerce/payment/charge_messages.h"
#include "core/held.h"
#include "engine/hook.h"
#include "staticdata/commerce/products.h"

// The road from a buy button to the goods: the login centre enters an order, the build's shop takes the money, and the game
// server is asked until it has delivered.
namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product);  // where there are several ways to pay, the player is asked first
void Recharge(Row<ChargeTemplateVO> product);
void OnBuySuccess(const std::string& result);  // the shop, or the player where there is none, says that it is paid
void AddOrder(int64_t order);                  // is paid, and asked for from now on
void AskForOpenOrders();                       // asks for purchases that were paid but not delivered before the game was left
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& orders);

// An order, from its number on until the game server has delivered it. It is its role's, whoever plays when the shop speaks. It
// lies in the protected store: the game may be stopped while the player pays. When a payment fails the order waits on, for the
// shop may think better of it.
struct PayOrder {
  int64_t number = 0, role = 0;
  int64_t enteredAt = 0;       // seconds since 1970
  bool isPaid = false;         // as the shop says
  std::string product, price;  // as its store knows them
};
std::optional<PayOrder> FindOrder(int64_t number);
std::optional<PayOrder> TakeOrderByProductId(
    const std::string& productId);  // the last one that waits for its payment; it is paid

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
Held BlockScreen();
enum class Membership { Month, Year, Renewal };  // of the game hall
struct Shop {
  std::optional<Order> (*readOrder)(const std::string& text) = ReadOrder;  // none: it can't be read
  void (*pay)(const std::string& order, Row<ChargeTemplateVO> product) = PayWithoutShop;
  std::string (*orderAddress)(const ChargeTemplateVO&) = [](auto&) { return std::string(); };  // empty: the usual one
  std::string (*player)() = [] { return std::string(); };                                      // as the shop knows him
  bool (*choosesPayWay)() = [] { return false; };                                              // on a panel of its own
  Held (*begin)() = BlockScreen;                                                               // kept until the payment begins
  void (*paid)(int64_t order) = [](int64_t) {};                                                // 0: nobody knows its number
  bool (*hasPayWays)() = [] { return false; };  // whether the channel can take money: it has a store, or a code to scan
  bool (*canRenewMembership)() = [] { return false; };
  void (*buyMembership)(Membership kind) = [](Membership) {};
};
inline Shop shop;
}  // namespace RechargeManager
