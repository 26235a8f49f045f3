#pragma once
#include <vector>

#include "commerce/payment/charge_messages.h"
#include "servers/promises.h"
#include "staticdata/commerce/products.h"

// Called when the present player has paid for a product, in addition to its diamonds and VIP points.
inline std::vector<void (*)(const ChargeTemplateVO& product)> whenPaid;
#define WHEN_PAID(...) WHEN_PAID_(UNIQUE_NAME(paid_), __VA_ARGS__)
#define WHEN_PAID_(name, ...)                                                                  \
  static void name(__VA_ARGS__);                                                               \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = (whenPaid.push_back(name), true); \
  static void name(__VA_ARGS__)

// Declares messages that a purchase sends. They come with the answer to the client's question about the payment.
#define COMES_WHEN_PAID(...)                                                             \
  PROMISE(GameServer::Promise<__VA_ARGS__>(ChargeCGMessage::CG_Check_Charge_Status.id)); \
  PROMISE(GameServer::Promise<__VA_ARGS__>(ChargeCGMessage::CG_Charge_Direct.id))

// Orders, as the login centre has registered them.
struct Orders {
  struct One {
    int32_t number = 0, player = 0;
    int32_t product = 0;  // statusID of the product
    bool isDelivered = false;
  };
  int32_t next = 1001;
  bool isPaid = true;  // false: the shops' payments haven't arrived yet
  std::vector<One> all;
};
Row<ChargeTemplateVO> ProductOf(int status);

// Only testers get products without an order. A tester has the record "Tester": {"isKnown": true} in his file.
struct Tester {
  bool isKnown = false;
};
