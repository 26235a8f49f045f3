#include "social/ranking/gold_lists.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/player/vip.h"

// The gold lists: what players have bought and spent, today and in the season.

namespace {
struct GoldListMoney {
  int32_t boughtToday = 0, spentToday = 0, bought = 0, spent = 0;
  int32_t diamonds = 0, vipPoints = 0;  // when it was last reckoned
};
enum { BoughtToday = 1, SpentToday, FirstBought, FirstSpent = 6, Last = 8 };
constexpr int32_t tiers[] = {5000, 1000, 1};
int32_t AmountOf(const GoldListMoney& money, int32_t type) {
  if (type == BoughtToday) return money.boughtToday;
  if (type == SpentToday) return money.spentToday;
  return type < FirstSpent ? money.bought : money.spent;
}
bool BelongsTo(int32_t type, int32_t amount) {
  if (type <= SpentToday) return amount > 0;
  int32_t tier = (type - FirstBought) % 3;
  return amount >= tiers[tier] && (tier == 0 || amount < tiers[tier - 1]);
}
}  // namespace

EVERY_DAY(GoldListMoney& money) { money.boughtToday = money.spentToday = 0; }
AT_LOGIN(GoldListMoney& money, RoleResBean& purse, RoleInfoBean& role) {
  money.diamonds = purse.diamond;
  money.vipPoints = role.vipIntegral;
}
CHANGED(RoleResBean& purse, GoldListMoney& money) {
  int32_t spent = std::max(0, std::exchange(money.diamonds, purse.diamond) - purse.diamond);
  money.spentToday += spent;
  money.spent += spent;
}
// Whoever buys gets VIP points for it.
CHANGED(RoleInfoBean& role, GoldListMoney& money) {
  int32_t bought = std::max(0, role.vipIntegral - std::exchange(money.vipPoints, role.vipIntegral));
  money.boughtToday += bought;
  money.bought += bought;
}

ON(10623) { Reply(10624, GC_Show_Caton_Open_Data_Msg{.recharge = 1, .cost = 1}); }
ON(10619, Player& me, int32_t type) {
  if (type < BoughtToday || type > Last) throw BadData("there is no such list");
  constexpr int64_t day = 86'400'000, season = 7 * day;
  GC_Show_Caton_Data_Msg told{.type = type,
                              .value = AmountOf(me.Get<GoldListMoney>(), type),
                              .palace = tiers[0],
                              .metropolitan = tiers[1],
                              .provincial = tiers[2],
                              .lastTime = type <= SpentToday ? day - Now() % day : season - Now() % season};
  for (auto& [id, player] : Players()) {
    auto& role = player.Get<RoleInfoBean>();
    if (int32_t amount = AmountOf(player.Get<GoldListMoney>(), type); BelongsTo(type, amount))
      told.list.push_back(
          {.uid = id, .image = role.image, .level = role.lv, .vipLevel = SeenVip(role), .value = amount, .name = role.name});
  }
  std::stable_sort(told.list.begin(), told.list.end(), [](auto& a, auto& b) { return a.value > b.value; });
  for (size_t i = 0; i < told.list.size(); ++i)
    if (told.list[i].uid == me.id) told.myRank = static_cast<int32_t>(i) + 1;
  Reply(10620, told);
}
ON(10621, int32_t type) {
  GC_Show_Caton_Award_Msg told{.type = type};
  for (auto [rank, diamonds] : {std::pair(1, 1000), std::pair(2, 600), std::pair(4, 300), std::pair(11, 100)})
    told.list.push_back({rank, {{ItemKinds::Diamond, 0, diamonds}}});
  Reply(10622, told);
}
