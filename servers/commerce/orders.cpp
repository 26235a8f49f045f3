/*
 * Answers two web pages on which a payment begins, each with its own signed fields and result
 * codes. Both look up the player and the product and then call Enter, which records an order and
 * returns its number. No goods are given here.
 */
#include "core/text.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"

// Searches by statusID, the number by which orders name a product, which needn't be the row's own
// id.
Row<ChargeTemplateVO> ProductOf(int status) {
  return ChargeTemplateVODataCenter::First([&](auto& row) { return row.statusID == status; });
}

static int32_t Enter(int32_t player, int32_t product) {
  Shared<Orders> orders;
  orders->all.push_back({.number = orders->next++, .player = player, .product = product});
  return orders->all.back().number;
}
PAGE(Login, "chargeOrderServlet.py", const WebRequest& request) {
  if (!IsSigned(request, {"passportId", "humanId", "sdkUin", "productId", "appId", "serverId", "gameCode"})) return {"6009"};
  auto player = MUtils::Parse<int32_t>(request["humanId"]), product = MUtils::Parse<int32_t>(request["productId"]);
  // A humanId that isn't a number gives the same answer as an unknown player; the test for a value
  // must come before it is read.
  if (!player || !Players().contains(*player)) return {"6003"};
  if (!product || !ProductOf(*product)) return {"6005"};
  return {Str("6000&", Enter(*player, *product))};
}

// Players of the game hall pay on one of its web pages.
PAGE(Login, "qqGameBuyGoods.py", const WebRequest& request) {
  constexpr const char *refused = "20212", *unknownPlayer = "20202", *unknownProduct = "20207";
  if (!IsSigned(request, {"passportId", "sdkToken", "sdkAppId", "serverId", "pf", "productId", "amount", "goodsurl", "gameCode"}))
    return {refused};
  auto player = std::ranges::find_if(Players(), [&](auto& entry) {
    auto& session = entry.second.template Get<Admission>();
    return std::to_string(session.account) == request["passportId"] && std::to_string(session.server) == request["serverId"];
  });
  if (player == Players().end()) return {unknownPlayer};
  auto product = ChargeTemplateVODataCenter::First([&](auto& row) {
    // The amount is compared as text in tenths of the price unit, so a price of 6 must come as 60.
    return row.appstoreType == request["productId"] && std::to_string(static_cast<int>(row.chargeRmb * 10)) == request["amount"];
  });
  if (!product) return {unknownProduct};
  auto number = Enter(player->first, product->statusID);
  return {Str("20200&", number, "&https://hall.example/pay?order=", number, "&zone=1")};
}
