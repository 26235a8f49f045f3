#include "battle/hud/result_panel.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "staticdata/battle/campaign.h"

// The screens after won fights and sweeps show when an activity doubles or triples the rewards.
ANSWERS(FbJieSuanWinUIPanel::rewardMultiplier, [](const BattleNormalSetVO& wave) {
  constexpr int trials = 1000000;  // waves of trials have ids from here on
  auto& running = OperationActivityDataCenter::doubleWar;
  if (!OperationActivityDataCenter::IsRunning(running.activityId)) return 1;
  bool isOrdinary = wave.isXtreme == BattleXtreme::NORMAL || wave.isXtreme == BattleXtreme::NORMAL_BOSS;
  int times = wave.waveID >= trials           ? running.doubleTrial
              : EnumCollection::IsElite(wave) ? running.doubleEliteWar
              : isOrdinary                    ? running.doubleWar
                                              : 0;
  return times == 2 || times == 3 ? times : 1;
});
