#pragma once
#include "commerce/payment/charge_messages.h"
#include "core/held.h"
#include "engine/hook.h"
#include "staticdata/commerce/products.h"

// Purchases for money: the login centre creates an order, the build's shop takes the money, and the client asks the game server
// until it has delivered the goods.
namespace RechargeManager {
void SDKRecharge(Row<ChargeTemplateVO> product);  // where there are several ways to pay, the player is asked first
void Recharge(Row<ChargeTemplateVO> product);
void OnBuySuccess(const std::string& result);  // called when the shop reports a payment; without a shop the player reports it
void AddOrder(int64_t order);                  // marks the order as paid and asks the game server for it from now on
void AskForOpenOrders();                       // asks for purchases that were paid but not delivered before the game was left
void UpdateOrderStatus(const std::vector<ChargeStateInfo>& orders);

// An order that has a number and isn't delivered yet. It belongs to the role that made it, even if another one plays when the
// shop reports the payment. It is kept in the device's protected store, as the game may be stopped while the player pays. After a
// failed payment it stays there, as the shop may still report a success.
struct PayOrder {
  int64_t number = 0, role = 0;
  int64_t enteredAt = 0;       // seconds since 1970
  bool isPaid = false;         // the shop has reported the payment
  std::string product, price;  // as the shop names them
};
std::optional<PayOrder> FindOrder(int64_t number);
std::optional<PayOrder> TakeOrderByProductId(
    const std::string& productId);  // marks the last unpaid order for this product as paid and returns it

// The account that pays, the build, and the server that creates orders. The login sets this function.
struct Login {
  std::string server, userId, appId = "0";
  bool isGuest = false;
  bool paysDirectly = false;  // for testers: the game server delivers without a payment, if it allows that
};
inline Hook<Login()> login;

// An order of the login centre: its number, and the text that the shop gets.
struct Order {
  int32_t orderId = 0;
  std::string url;
};
std::optional<Order> ReadOrder(const std::string& text);

// The shop that this build came from. The platform sets it. A build without a shop asks the player whether the payment succeeded.
void PayWithoutShop(const std::string& order, Row<ChargeTemplateVO> product);
Held BlockScreen();
enum class Membership { Month, Year, Renewal };  // memberships of the game hall
struct Shop {
  std::optional<Order> (*readOrder)(const std::string& text) = ReadOrder;  // none: it can't be read
  void (*pay)(const std::string& order, Row<ChargeTemplateVO> product) = PayWithoutShop;
  std::string (*orderAddress)(const ChargeTemplateVO&) = [](auto&) { return std::string(); };  // empty: the usual one
  std::string (*player)() = [] { return std::string(); };                                      // the player's id in the shop
  bool (*choosesPayWay)() = [] { return false; };  // whether the player chooses the way to pay on a separate panel
  Held (*begin)() = BlockScreen;                   // kept until the payment begins
  void (*paid)(int64_t order) = [](int64_t) {};    // `order` is 0 if its number isn't known
  bool (*hasPayWays)() = [] { return false; };     // whether the channel can take money: it has a store, or a code to scan
  bool (*canRenewMembership)() = [] { return false; };
  void (*buyMembership)(Membership kind) = [](Membership) {};
};
inline Shop shop;
}  // namespace RechargeManager
