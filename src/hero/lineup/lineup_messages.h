#pragma once
#include "net/messages.h"
#include "player/other_player.h"

// What the client and the game server say about line-ups.

// A hero in the main line-up.
struct ArenaEmbattleInfo {
  int64_t heroKey = 0;
  int32_t index = 0;  // the hero's slot, from 1
  int32_t heroId = 0;
  Extension extension;
};
struct GC_Arena_Embattle_Hero_Msg {
  static constexpr int16_t wireId = 10108, answers[] = {10106, 10107};
  int32_t feedback = 0;
  std::vector<ArenaEmbattleInfo> arenaEmbattleList;
  Extension extension;
};
struct GC_Init_Battle_Array_Msg {
  static constexpr int16_t wireId = 13677;
  int32_t battleType = 0;
  std::vector<int64_t> heroKeys;
  int32_t feedback = 0;
  Extension extension;
};
// An opponent: the holder of a mine or of a tower's floor, or a rival in the arena.
struct MineralMaster {
  int64_t roleId = 0;  // 0: nobody
  std::string roleName;
  int32_t image = 0, headFrameId = 0;
  int64_t fight = 0;  // power
  int32_t receieveGold = 0;
  std::vector<OtherHeroBean> heroBeanList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Change_Battle_Array_Msg = BareReply<13666>;

class LineupCGMessage : CGMessage {
 public:
  static constexpr Request<13665, int32_t, std::vector<int64_t>> CG_Change_Battle_Array{"battleType", "heroKeys"};
  static constexpr Request<10106> CG_Show_Arena_Embattle{};
  static constexpr Request<10107, std::vector<ArenaEmbattleInfo>> CG_Arena_Embattle_Hero{"arenaEmbattleList"};
};
