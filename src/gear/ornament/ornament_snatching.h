#pragma once
#include "battle/duel/duel_records.h"
#include "gear/ornament/ornament_data_center.h"
#include "ui/rewards.h"

// Snatches chips of ornaments from other players. Each try takes energy.
namespace Snatching {
RewardSlot Effort();
void SellEnergy();
// Asks the server for a try if the player has the energy for one. Otherwise the player can buy energy.
void Grab(int64_t roleKey, int chip, GrabWay way);
// Whether the rewards, or the card's reward, hold the chip that the player wanted last.
bool HasSPInRewardList(const std::vector<RewardData>& rewards);
bool HasSPInCard(int cardId);
}  // namespace Snatching

// Snatches the missing chips of an ornament by itself: one chip after another, five tries at a time, from robots.
namespace AutoSnatch {
enum Step { STEP_STOP, STEP_START, STEP_REQUEST_PLAYER, STEP_FIVE_TIMES, STEP_COMPOSE, STEP_CANCEL };
struct State {
  Step autoStep = STEP_STOP;
  Asked asked;  // the request that it waits for
  int startEnergy = 0;
  int qiangDuoNumber = 0;  // tries that won a chip
  Rewards won;
};
extern PerPlayer<State> state;

void Begin();  // for the kind that the player looks at
void GoOn();   // called in each frame: after an answer, goes on with the next missing chip
void StartAutoQiangDuo();
void SetAutoGrabRoleInfoList(const GC_Grab_RoleInfoList_Msg& message);  // called with the answers while it waits for them
void SetAutoGrabResult(const GC_Grab_Result_Msg& message);
void StopAutoQiangDuo();  // also shows what was won
}  // namespace AutoSnatch
