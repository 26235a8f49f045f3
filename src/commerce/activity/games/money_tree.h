#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/commerce/mini_games.h"

// The money tree: gold falls from it, and the player catches what he can in a bowl. Each level is played once; the server says
// which is next, and gives what was caught times the level's factor.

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
  int treeLv = -1;        // 0: all were played; below: the server hasn't told it
  bool isDouble = false;  // a play costs more and pays more
  int curReceiveGold = 0;
  std::vector<GoldPiece> moneyTreeDataList;  // the pieces that are still to fall, by their values
  int totalDropCount = 0;                    // of the whole play
};
extern PerPlayer<TreeState> tree;

Row<MoneyTreeTemplateVO> GetMoneyTreeVO();  // of the level that can be played
Row<MoneyTreeTemplateVO> GetMoneyTreeVOBuyLv(int lv);
void SetMoneyTreeDiamondValues();                             // all pieces of a play are on the tree again
int GetCurDropDiamondNum();                                   // the value of the next one that falls; 0: none is left
void Catch(int value);                                        // up to what the level allows
int Factor(const MoneyTreeTemplateVO& level, bool isDouble);  // in ten-thousandths
float GetAward(int award, int percent);                       // times such a factor
int GetImageidByTimes(int times, bool isChoose);              // of a factor, in ten-thousandths
int GetPlayOverGoldNum();
}  // namespace MoneyTreeDataCenter
