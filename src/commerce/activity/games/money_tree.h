#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/commerce/mini_games.h"

// The money tree: gold falls from it, and the player catches it in a bowl. Each level can be played once. The server says which
// level is next, and pays the caught gold times the level's factor.

struct GC_Show_GoldTree_Msg {
  static constexpr int16_t wireId = 11906;
  int32_t feedback = 0;
  uint8_t isTreasureBowl = 0;  // 1: the player has bought the bowl
  int32_t treeLv = 0;          // 0: all levels were played
  Extension extension;
};
struct GC_Award_GoldTree_Msg {
  static constexpr int16_t wireId = 11910;
  int32_t feedback = 0;
  int32_t treeLv = 0;
  Extension extension;
};
struct GC_Update_TreeTreasureBowl_Msg {
  static constexpr int16_t wireId = 11911;
  int32_t feedback = 0;
  uint8_t isTreasureBowl = 0;
  Extension extension;
};
// Replies that bring nothing but their result code.
using GC_Challenge_GoldTree_Msg = BareReply<11908>;

class GoldtreeCGMessage : CGMessage {
 public:
  static constexpr Request<11905> CG_Show_GoldTree{};
  static constexpr Request<11907, int32_t, uint8_t> CG_Challenge_GoldTree{"treeLv", "isDouble"};
  static constexpr Request<11909, int32_t, uint8_t, int32_t> CG_Award_GoldTree{"treeLv", "isDouble", "awardCount"};
};

namespace MoneyTreeDataCenter {
struct TreeState {
  bool isBuyPot = false;
  int treeLv = -1;        // 0: all levels were played; -1: not known yet
  bool isDouble = false;  // a play costs more and pays more
  int curReceiveGold = 0;
  std::vector<GoldPiece> moneyTreeDataList;  // values and numbers of the pieces that haven't fallen yet
  int totalDropCount = 0;                    // number of pieces in the whole play
};
extern PerPlayer<TreeState> tree;

Row<MoneyTreeTemplateVO> GetMoneyTreeVO();  // the level that can be played
Row<MoneyTreeTemplateVO> GetMoneyTreeVOBuyLv(int lv);
void SetMoneyTreeDiamondValues();  // puts all pieces of a play back on the tree
int GetCurDropDiamondNum();        // takes the next piece from the tree and returns its value; 0: none is left
void Catch(int value);             // adds to the caught gold, up to the level's limit
int Factor(const MoneyTreeTemplateVO& level, bool isDouble);  // in ten-thousandths
float GetAward(int award, int percent);                       // `award` times `percent`, which is in ten-thousandths
int GetImageidByTimes(int times, bool isChoose);              // the picture for a factor in ten-thousandths
int GetPlayOverGoldNum();
}  // namespace MoneyTreeDataCenter
