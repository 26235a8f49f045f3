#include "commerce/activity/games/money_tree.h"

#include <cmath>

#include "commerce/activity/games/ids.h"
#include "engine/random.h"
#include "net/bare_reply.h"
#include "net/data_bus.h"
#include "staticdata/static_data_center.h"

using MoneyTreeDataCenter::tree;

namespace {
void GetShowMoneyInfo(const GC_Show_GoldTree_Msg& message) {
  tree->treeLv = message.treeLv;
  tree->isBuyPot = message.isTreasureBowl == 1;
  DynamicDataCenter::ReceiveData(EmDataType::MoneyTreeInfo, 0);
}
void UpdateBuyPotStatus(const GC_Update_TreeTreasureBowl_Msg& message) {
  tree->isBuyPot = message.isTreasureBowl == 1;
  DynamicDataCenter::ReceiveData(EmDataType::MoneyTreeInfo, 0);
}
void GetChallengeMoneyTreeStatus() { DynamicDataCenter::ReceiveData(EmDataType::MoneyTreeChallenge, 0); }
void UpdateAwardInfo(const GC_Award_GoldTree_Msg&) { DynamicDataCenter::ReceiveData(EmDataType::MoneyTreeShowAward, 0); }
}  // namespace
MESSAGES(GoldtreeGCMessage);
void GoldtreeGCMessage::CollectObservers() {
  On(11906, GetShowMoneyInfo);
  On(11908, Bare<GetChallengeMoneyTreeStatus>);
  On(11910, UpdateAwardInfo);
  On(11911, UpdateBuyPotStatus);
}

namespace MoneyTreeDataCenter {
PerPlayer<TreeState> tree;

Row<MoneyTreeTemplateVO> GetMoneyTreeVO() {
  return tree->treeLv > 0 ? MoneyTreeTemplateVODataCenter::GetTemplateVO(tree->treeLv, true) : nullptr;
}
std::vector<int> Pieces(const MoneyTreeTemplateVO& level) {
  std::vector<GoldPiece> kinds(level.pieces.begin(), level.pieces.end());
  std::erase_if(kinds, [](auto& kind) { return kind.value == 0 || kind.number < 1; });
  std::vector<int> pieces;
  while (!kinds.empty()) {  // each kind is as likely, however many of it are left
    auto kind = kinds.begin() + Random::Seen().Whole(0, static_cast<int>(kinds.size()));
    pieces.push_back(kind->value);
    --kind->number;
    if (kind->number < 1) kinds.erase(kind);
  }
  return pieces;
}
void Catch(int value) {
  auto level = GetMoneyTreeVO();
  tree->curReceiveGold = std::min(tree->curReceiveGold + value, level ? level->dropmax : std::numeric_limits<int>::max());
}
float Factor(const MoneyTreeTemplateVO& level, bool isDouble) {
  return StaticDataCenter::GetPercent(isDouble ? level.paytimes : level.freeTimes);
}
int GetImageidByTimes(int times, bool isChoose) {
  int image = 0;
  for (auto* row : MoneyTreeIconTemplateVODataCenter::Rows())
    if (row->times == times) image = isChoose ? row->choose : row->unchoose;
  return image;
}
int GetPlayOverGoldNum() {
  auto level = GetMoneyTreeVO();
  return level ? static_cast<int>(std::nearbyint(static_cast<float>(tree->curReceiveGold) * Factor(*level, tree->isDouble))) : 0;
}
}  // namespace MoneyTreeDataCenter
