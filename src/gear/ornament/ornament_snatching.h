#pragma once
#include "battle/duel/duel_records.h"
#include "gear/ornament/ornament_data_center.h"
#include "ui/rewards.h"

// Chips are snatched from others. Each try takes energy.
namespace Snatching {
RewardSlot Effort();
void SellEnergy();
// Asks the server for it, when there is energy for one try; else energy is sold.
void Grab(int64_t roleKey, int chip, GrabWay way);
// Whether the chip that was wanted last is there.
bool HasSPInRewardList(const std::vector<RewardData>& rewards);
bool HasSPInCard(int cardId);
}  // namespace Snatching

// Fetches the missing chips of a kind by itself: of one after another, five tries at a time, from made-up players.
namespace AutoSnatch {
enum Step { STEP_STOP, STEP_START, STEP_REQUEST_PLAYER, STEP_FIVE_TIMES, STEP_COMPOSE, STEP_CANCEL };
struct State {
  Step autoStep = STEP_STOP;
  Asked asked;  // what it waits for
  int startEnergy = 0;
  int qiangDuoNumber = 0;  // tries that brought a chip
  Rewards won;
};
extern PerPlayer<State> state;

void Begin();  // for the kind that the player looks at
void GoOn();   // with the next one that is missing, when an answer has come; in each frame
void StartAutoQiangDuo();
void SetAutoGrabRoleInfoList(const GC_Grab_RoleInfoList_Msg& message);  // the answers, while it waits for them
void SetAutoGrabResult(const GC_Grab_Result_Msg& message);
void StopAutoQiangDuo();  // and shows what it has brought
}  // namespace AutoSnatch
