#include "battle/hud/result_panel.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "staticdata/battle/campaign.h"

// Won fights of the campaign tell when an activity lets them pay double or triple.
[[maybe_unused]] static const bool multiplies = (
    FbJieSuanWinUIPanel::rewardMultiplier =
        [](const BattleNormalSetVO& wave) {
          auto& running = *OperationActivityDataCenter::activities;
          int times = EnumCollection::IsElite(wave)    ? running.doubleEliteWar
                      : EnumCollection::IsNormal(wave) ? running.doubleWar
                                                       : 0;
          return times == 2 || times == 3 ? times : 1;
        },
    true);
