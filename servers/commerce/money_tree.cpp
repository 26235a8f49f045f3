#include "commerce/activity/games/money_tree.h"
#include "player/role_records.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

COMES_WHEN_PAID(GC_Update_TreeTreasureBowl_Msg);

// The money tree: its level, and the value of the gold that the player has caught.

namespace {
struct MoneyTree {
  bool hasBowl = false;
  int32_t next = 1;    // the next level; each can be played once a day
  int32_t played = 0;  // the level being played, until its result has come
  bool isDouble = false;
  int32_t paid = 0;            // diamonds paid for that game
  int32_t returned = 0;        // diamonds that were returned; when the player pays them again they don't count as spent twice
  bool isOfYesterday = false;  // the present game began yesterday
};
int32_t PriceOf(const MoneyTreeTemplateVO& level, bool isDouble) { return level.useDiamond + (isDouble ? level.payDiamond : 0); }
// A player who has left the game early gets his diamonds back.
void Return(MoneyTree& tree) {
  Give({ItemKinds::Diamond, 0, tree.paid});
  tree.returned += std::exchange(tree.paid, 0);
  tree.played = 0;
}
void Tell(const MoneyTree& tree) {
  bool isThere = MoneyTreeTemplateVODataCenter::CheckHasID(tree.next);
  Reply(GC_Show_GoldTree_Msg{.isTreasureBowl = tree.hasBowl, .treeLv = isThere ? tree.next : 0});
}
}  // namespace

EVERY_DAY(MoneyTree& tree) {  // the player may be in the middle of a game
  tree.next = 1;
  tree.isOfYesterday = true;
}
AT_LOGIN(MoneyTree& tree) { Return(tree); }  // the program was closed during a game
ON(GoldtreeCGMessage::CG_Show_GoldTree, MoneyTree& tree) {
  Return(tree);
  Tell(tree);
}
ON(GoldtreeCGMessage::CG_Challenge_GoldTree, MoneyTree& tree, RoleResBean& purse, int32_t level, uint8_t isDouble) {
  Return(tree);
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  bool canPlay = row && level == tree.next && tree.hasBowl && (!isDouble || row->payDiamond > 0);
  int32_t price = canPlay ? PriceOf(*row, isDouble) : 0;
  if (!canPlay || purse.diamond < price)  // a new day may have begun
    return Reply(GC_Challenge_GoldTree_Msg{canPlay ? Refused::TooFewDiamonds : Refused::NotNow});
  int32_t again = std::min(price, tree.returned);
  tree.returned -= again;
  purse.diamond -= again;
  Pay({ItemKinds::Diamond, 0, price - again});
  tree.played = level;
  tree.isOfYesterday = false;
  tree.isDouble = isDouble;
  tree.paid = price;
  Reply(GC_Challenge_GoldTree_Msg{});
}
// The client counts the caught gold. The server accepts at most what the level can give.
ON(GoldtreeCGMessage::CG_Award_GoldTree, MoneyTree& tree, int32_t level, uint8_t, int32_t caught) {
  auto row = MoneyTreeTemplateVODataCenter::GetTemplateVO(level);
  if (!row || level != tree.played) return Reply(GC_Award_GoldTree_Msg{.feedback = Refused::NotNow});
  tree.played = tree.paid = 0;
  float most = MoneyTreeDataCenter::GetAward(row->dropmax, MoneyTreeDataCenter::Factor(*row, tree.isDouble));
  Give({ItemKinds::Diamond, 0, std::clamp(caught, 0, static_cast<int>(most) + 1)});
  if (level == tree.next && !tree.isOfYesterday) ++tree.next;
  Reply(GC_Award_GoldTree_Msg{.treeLv = level});
}
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& tree = Me().Get<MoneyTree>();
  if (product.statusID != StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId || tree.hasBowl) return;
  tree.hasBowl = true;
  Reply(GC_Update_TreeTreasureBowl_Msg{.isTreasureBowl = 1});
}
