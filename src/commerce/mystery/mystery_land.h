#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "net/reward_data.h"
#include "staticdata/world/mystery_land.h"

// The mystery land: a hero walks a board by dice while the hero's strength lasts. The server decides every throw, step and
// incident. The client requests one after another and shows the results.

struct GC_Show_Treasure_Data_Msg {
  static constexpr int16_t wireId = 10056;
  int32_t feedback = 0;
  int32_t treasure = 0;  // strength
  int32_t buyNum = 0, resetNum = 0;
  int32_t dice = 0;     // steps that are left of the throw
  int32_t point = 0;    // where the hero stands; 0: not there yet
  int32_t moldeId = 0;  // the incident that waits there; 0: none
  int64_t heroKey = 0;  // 0: nobody walks
  Countdown lastTime;   // until there is more strength
  Extension extension;
};
struct GC_Select_Hero_Msg {
  static constexpr int16_t wireId = 10058;
  int32_t feedback = 0;
  int32_t treasure = 0;
  int64_t heroKey = 0;
  Extension extension;
};
struct GC_Play_Dice_Msg {
  static constexpr int16_t wireId = 10060;
  int32_t feedback = 0;
  int32_t dice = 0, treasure = 0;
  Countdown lastTime;
  Extension extension;
};
struct GC_Play_Blocking_Msg {
  static constexpr int16_t wireId = 10062;
  int32_t feedback = 0;
  int32_t dice = 0, point = 0, moldeId = 0;
  std::vector<RewardData> list;
  Extension extension;
};
struct GC_Select_Incident_Msg {
  static constexpr int16_t wireId = 10064;
  enum Hand { Rock = 2, Scissors, Paper };
  int32_t feedback = 0;
  int32_t dice = 0, point = 0, moldeId = 0;
  int32_t C_result = 0, S_result = 0;  // the player's choice; against a robber both hands
  std::vector<RewardData> list;
  Extension extension;

  bool IsWon() const { return (S_result - C_result + 3) % 3 == 1; }  // each hand beats the next one
};
struct GC_Reset_Treasure_Msg {
  static constexpr int16_t wireId = 10066;
  int32_t feedback = 0;
  int32_t resetNum = 0, treasure = 0;
  Extension extension;
};
struct GC_Buy_Treasure_Msg {
  static constexpr int16_t wireId = 10068;
  int32_t feedback = 0;
  int32_t buyNum = 0, treasure = 0;
  Countdown lastTime;
  Extension extension;
};

namespace MysteryLandDataCenter {
struct Land {
  GC_Show_Treasure_Data_Msg data;
};
extern PerPlayer<Land> land;

Row<MysteryLandPathTemplateVO> Place();  // where the hero stands
bool IsMysteryLandActive();              // whether the board is on the screen
bool IsEnd();                            // whether the player has come to the end of the path
int FullStrength();       // full strength of the walking hero; 0: no hero walks, or the player doesn't own the hero any more
int64_t UntilStrength();  // ms until the strength grows; 0: it doesn't grow
int ResetPrice();
// A random incident of this type; 0: there is none. With `isPoint`, `eventType` is a point of the path, and only one time in ten
// it has an incident.
int GetRandomEventId(int eventType, bool isPoint);
}  // namespace MysteryLandDataCenter
