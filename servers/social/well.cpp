/*
 * Pays silver for each coin of the day: the row numbered one above the count sets the amount,
 * until no row is left.
 */
#include "social/well/well.h"

#include "servers/game.h"

struct Well {
  int32_t coins = 0;
};
EVERY_DAY(Well& well) { well.coins = 0; }
ON(24500, const Well& well) { Reply(24501, GC_Well_Msg{.coins = well.coins}); }
ON(24502, Well& well) {
  auto coin = WellTemplateVODataCenter::GetTemplateVO(well.coins + 1);
  if (!coin) throw std::invalid_argument("the well is dry");
  Give({ItemKinds::Silver, 0, coin->silver});
  Reply(24501, GC_Well_Msg{.coins = ++well.coins});
}
