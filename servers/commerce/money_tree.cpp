#include "commerce/activity/games/money_tree.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

// Which level of the money tree is next, and what its gold is worth.

namespace {
struct MoneyTree {
  bool hasBowl = false;
  int32_t next = 1;    // level; each once a day
  int32_t played = 0;  // the level that was paid for, until its catch is counted
  bool isDouble = false;
};
void Tell(const MoneyTree& tree) {
  bool isThere = MoneyTreeTemplateVODataCenter::CheckHasID(tree.next);
  Reply(11906, GC_Show_GoldTree_Msg{.isTreasureBowl = tree.hasBowl, .treeLv = isThere ? tree.next : 0});
}
}  // namespace

EVERY_DAY(MoneyTree& tree) { tree.next = 1; }  // somebody may be playing
ON(11905, const MoneyTree& tree) { Tell(tree); }
ON(11907, MoneyTree& tree, int32_t level, uint8_t isDouble) {
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  bool canPlay = row && level == tree.next && tree.hasBowl && (!isDouble || row->payDiamond > 0);
  bool isPaid = level == tree.played && isDouble <= tree.isDouble;  // he has left in the middle, and comes back
  if (!canPlay || !(isPaid || Pay({ItemKinds::Diamond, 0, row->useDiamond + (isDouble ? row->payDiamond : 0)}))) {
    Reply(11908, Done{Refused::NotNow});
    return Tell(tree);  // another day may have begun
  }
  tree.played = level;
  tree.isDouble = isDouble;
  Reply(11908, Done{});
}
// The client has counted; more than the level can give is nobody's catch.
ON(11909, MoneyTree& tree, int32_t level, uint8_t, int32_t caught) {
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  if (!row || level != tree.played) return Reply(11910, GC_Award_GoldTree_Msg{.feedback = Refused::NotNow});
  tree.played = 0;
  float most = MoneyTreeDataCenter::GetAward(row->dropmax, MoneyTreeDataCenter::Factor(*row, tree.isDouble));
  Give({ItemKinds::Diamond, 0, std::clamp(caught, 0, static_cast<int>(most) + 1)});
  if (level == tree.next) ++tree.next;
  Reply(11910, GC_Award_GoldTree_Msg{.treeLv = level});
}
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& tree = Me().Get<MoneyTree>();
  if (product.statusID != StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId || tree.hasBowl) return;
  tree.hasBowl = true;
  Reply(11911, GC_Update_TreeTreasureBowl_Msg{.isTreasureBowl = 1});
}
