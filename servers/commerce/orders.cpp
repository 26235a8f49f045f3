#include "core/text.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"

Row<ChargeTemplateVO> ProductOf(int status) {
  return ChargeTemplateVODataCenter::First([&](auto& row) { return row.statusID == status; });
}

PAGE(Login, "chargeOrderServlet.py", const WebRequest& request) {
  if (!IsSigned(request, {"passportId", "humanId", "sdkUin", "productId", "appId", "serverId"})) return {"6009"};
  auto player = MUtils::Parse<int32_t>(request["humanId"]), product = MUtils::Parse<int32_t>(request["productId"]);
  if (!player || !Players().contains(*player)) return {"6003"};
  if (!product || !ProductOf(*product)) return {"6005"};
  Shared<Orders> orders;
  orders->all.push_back({.number = orders->next++, .player = *player, .product = *product});
  return {Str("6000&", orders->all.back().number)};
}
