#include "commerce/activity/games/money_tree.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "staticdata/static_data_center.h"

// Which level of the money tree is next, and what its gold is worth.

namespace {
struct MoneyTree {
  bool hasBowl = false;
  int32_t next = 1;  // level; each once a day
  bool isPlaying = false, isDouble = false;
};
}  // namespace

EVERY_DAY(MoneyTree& tree) { tree = {.hasBowl = tree.hasBowl}; }
ON(11905, const MoneyTree& tree) {
  bool isThere = MoneyTreeTemplateVODataCenter::CheckHasID(tree.next);
  Reply(11906, GC_Show_GoldTree_Msg{.isTreasureBowl = tree.hasBowl, .treeLv = isThere ? tree.next : 0});
}
ON(11907, MoneyTree& tree, int32_t level, uint8_t isDouble) {
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  bool canPlay = row && level == tree.next && tree.hasBowl && (!isDouble || row->payDiamond > 0);
  if (!canPlay || !Pay({ItemKinds::Diamond, 0, row->useDiamond + (isDouble ? row->payDiamond : 0)}))
    return Reply(11908, Done{-7});
  tree.isPlaying = true;
  tree.isDouble = isDouble;
  Reply(11908, Done{});
}
// The client has counted; more than the level can give is nobody's catch.
ON(11909, MoneyTree& tree, int32_t level, uint8_t, int32_t caught) {
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  if (!row || level != tree.next || !tree.isPlaying) return Reply(11910, GC_Award_GoldTree_Msg{.feedback = -7});
  tree.isPlaying = false;
  float most = MoneyTreeDataCenter::GetAward(row->dropmax, MoneyTreeDataCenter::Factor(*row, tree.isDouble));
  Give({ItemKinds::Diamond, 0, std::clamp(caught, 0, static_cast<int>(most) + 1)});
  ++tree.next;
  Reply(11910, GC_Award_GoldTree_Msg{.treeLv = level});
}
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& tree = Me().Get<MoneyTree>();
  if (product.statusID != StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId || tree.hasBowl) return;
  tree.hasBowl = true;
  Reply(11911, GC_Update_TreeTreasureBowl_Msg{.isTreasureBowl = 1});
}
