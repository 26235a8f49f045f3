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
template <int16_t number>
struct BetMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t diamond = 0;  // won
  Extension extension;
};
using GC_Mammon_Betting_Msg = BetMsg<11901>;
using GC_DiamondClon_Betting_Msg = BetMsg<20401>;
template <int16_t number>
struct BetLogMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  std::vector<Rolemammon> mammonList;
  Extension extension;
};
using GC_Mammon_Broad_Msg = BetLogMsg<11903>;
using GC_DiamondClon_Broad_Msg = BetLogMsg<20403>;
template <int16_t number>
struct BetInfoMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t status = 0;  // 1: it runs
  Countdown surplustime;
  int32_t surpluscount = 0;  // plays that are left
  int32_t totaldiamond = 0;  // won so far
  Extension extension;
};
using GC_Get_MammonInfo_Msg = BetInfoMsg<11904>;
using GC_Get_DiamondClonInfo_Msg = BetInfoMsg<20404>;

class MammonCGMessage : CGMessage {
 public:
  static constexpr Request<11900> CG_Mammon_Betting{};
  static constexpr Request<11902> CG_Mammon_Broad{};
};
class DiamondclonCGMessage : CGMessage {
 public:
  static constexpr Request<20400> CG_DiamondClon_Betting{};
  static constexpr Request<20402> CG_DiamondClon_Broad{};
};

namespace BettingLogic {
constexpr int mammon = 24, diamondclon = 144;  // the functions of the editions
struct BettingState {
  GC_Get_MammonInfo_Msg bettingData;
  int functionID = 0;                            // the edition that runs
  std::vector<Rolemammon> playerBettingMsgList;  // prizes that other players won, the newest first
};
extern PerPlayer<BettingState> betting;

bool IsAcivityEnd(int functionID);
int PlaysMade();
void ChangeRoleDiamond(int changeValue);  // changes the shown diamonds before the server confirms it
int GetNextMoreMammonVip();               // the first VIP level that allows more plays; 0: none does
}  // namespace BettingLogic
