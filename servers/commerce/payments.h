#pragma once
#include <vector>

#include "commerce/payment/charge_messages.h"
#include "servers/promises.h"
#include "staticdata/commerce/products.h"

// What happens when the player who asks has paid for a product, beside the diamonds and VIP points that it brings.
inline std::vector<void (*)(const ChargeTemplateVO& product)> whenPaid;
#define WHEN_PAID(...) WHEN_PAID_(UNIQUE_NAME(paid_), __VA_ARGS__)
#define WHEN_PAID_(name, ...)                                                                  \
  static void name(__VA_ARGS__);                                                               \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = (whenPaid.push_back(name), true); \
  static void name(__VA_ARGS__)

// What tells of a purchase, whose money the client has asked about.
#define COMES_WHEN_PAID(...)                                                             \
  PROMISE(GameServer::Promise<__VA_ARGS__>(ChargeCGMessage::CG_Check_Charge_Status.id)); \
  PROMISE(GameServer::Promise<__VA_ARGS__>(ChargeCGMessage::CG_Charge_Direct.id))

// What players want to buy, as the login centre has entered it.
struct Orders {
  struct One {
    int32_t number = 0, player = 0;
    int32_t product = 0;  // its statusID
    bool isDelivered = false;
  };
  int32_t next = 1001;
  bool isPaid = true;  // false: the shops' money is still on its way
  std::vector<One> all;
};
Row<ChargeTemplateVO> ProductOf(int status);

// Only those who are known as testers get what they want without an order: "Tester": {"isKnown": true} among a player's records.
struct Tester {
  bool isKnown = false;
};
