#pragma once
#include "core/per_player.h"
#include "net/messages.h"

// The diamond bet: each play costs some diamonds and returns more or fewer. It comes in two editions that differ only in their
// function and in the ids of their messages.

struct Rolemammon {
  std::string name;
  int32_t diamond = 0;
  int64_t time = 0;
  Extension extension;
};
struct GC_Mammon_Betting_Msg {
  int32_t feedback = 0;
  int32_t diamond = 0;  // won
  Extension extension;
};
struct GC_Mammon_Broad_Msg {
  int32_t feedback = 0;
  std::vector<Rolemammon> mammonList;
  Extension extension;
};
struct GC_Get_MammonInfo_Msg {
  int32_t feedback = 0;
  int32_t status = 0;  // 1: it runs
  Countdown surplustime;
  int32_t surpluscount = 0;  // plays that are left
  int32_t totaldiamond = 0;  // won so far
  Extension extension;
};

class MammonCGMessage : CGMessage {
 public:
  static Asked CG_Mammon_Betting(bool needWait = true) { return Send(11900, needWait); }
  static Asked CG_Mammon_Broad(bool needWait = true) { return Send(11902, needWait); }
};
class DiamondclonCGMessage : CGMessage {
 public:
  static Asked CG_DiamondClon_Betting(bool needWait = true) { return Send(20400, needWait); }
  static Asked CG_DiamondClon_Broad(bool needWait = true) { return Send(20402, needWait); }
};

namespace BettingLogic {
constexpr int mammon = 24, diamondclon = 144;  // the functions of the editions
struct BettingState {
  GC_Get_MammonInfo_Msg bettingData;
  int functionID = 0;                            // the edition that runs
  std::vector<Rolemammon> playerBettingMsgList;  // what others won, the newest first
};
extern PerPlayer<BettingState> betting;

bool IsAcivityEnd(int functionID);
int PlaysMade();
void ChangeRoleDiamond(int changeValue);  // before the server tells it
int GetNextMoreMammonVip();               // the first VIP level that allows more plays; 0: none does
}  // namespace BettingLogic
