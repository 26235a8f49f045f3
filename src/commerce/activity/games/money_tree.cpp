#include "commerce/activity/games/money_tree.h"

#include <cmath>

#include "commerce/activity/games/ids.h"
#include "engine/random.h"
#include "net/data_bus.h"
#include "net/messages.h"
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
  On(GetShowMoneyInfo);
  On<GC_Challenge_GoldTree_Msg>(GetChallengeMoneyTreeStatus);
  On(UpdateAwardInfo);
  On(UpdateBuyPotStatus);
}

namespace MoneyTreeDataCenter {
PerPlayer<TreeState> tree;

Row<MoneyTreeTemplateVO> GetMoneyTreeVOBuyLv(int lv) {
  return lv > 0 ? MoneyTreeTemplateVODataCenter::GetTemplateVO(lv, true) : nullptr;
}
Row<MoneyTreeTemplateVO> GetMoneyTreeVO() { return GetMoneyTreeVOBuyLv(tree->treeLv); }
void SetMoneyTreeDiamondValues() {
  tree->moneyTreeDataList.clear();
  tree->totalDropCount = 0;
  auto level = GetMoneyTreeVO();
  if (!level) return;
  for (auto& kind : level->pieces) {
    if (kind.value == 0 || kind.number < 1) continue;
    tree->moneyTreeDataList.push_back(kind);
    tree->totalDropCount += kind.number;
  }
}
// Each kind of piece is equally likely, no matter how many of it are left.
int GetCurDropDiamondNum() {
  auto& kinds = tree->moneyTreeDataList;
  if (kinds.empty()) return 0;
  auto kind = kinds.begin() + Random::Seen().Whole(0, static_cast<int>(kinds.size()));
  int value = kind->value;
  --kind->number;
  if (kind->number < 1) kinds.erase(kind);
  return value;
}
void Catch(int value) {
  auto level = GetMoneyTreeVO();
  tree->curReceiveGold = std::min(tree->curReceiveGold + value, level ? level->dropmax : std::numeric_limits<int>::max());
}
float GetAward(int award, int percent) { return static_cast<float>(award) * StaticDataCenter::GetPercent(percent); }
int Factor(const MoneyTreeTemplateVO& level, bool isDouble) { return isDouble ? level.paytimes : level.freeTimes; }
int GetImageidByTimes(int times, bool isChoose) {
  int image = 0;
  for (auto* row : MoneyTreeIconTemplateVODataCenter::Rows())
    if (row->times == times) image = isChoose ? row->choose : row->unchoose;
  return image;
}
int GetPlayOverGoldNum() {
  auto level = GetMoneyTreeVO();
  return level ? static_cast<int>(std::nearbyint(GetAward(tree->curReceiveGold, Factor(*level, tree->isDouble)))) : 0;
}
}  // namespace MoneyTreeDataCenter
