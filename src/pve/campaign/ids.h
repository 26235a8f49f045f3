#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(FIRST_RECHARGE_DATA)
DATA_TYPE(BATTLE_STATION_INFO)
DATA_TYPE(BATTLE_STATION_GETREWARD)
DATA_TYPE(HangUpRefresh)
DATA_TYPE(HangUpRewardAdv)
DATA_TYPE(OnFinishStepGuide)

// Screens.
PANEL_ID(IdleRewardPanel, "Global/IdleRewardPanel")
PANEL_ID(FbSaoDangResultpanel, "City/FbSaoDangResultpanel")
PANEL_ID(FbStarAwardUIpanel, "City/FbStarAwardUIpanel")
PANEL_ID(FbResetUIPanel, "City/FbResetUIPanel")
PANEL_ID(FbChallengeUIpanel, "City/FbChallengeUIpanel")
PANEL_ID(FbNightmareWaveUIpanel, "City/FbNightmareWaveUIpanel")
PANEL_ID(FbNightmareWaveAddTimePanel, "City/FbNightmareAddTimeUIpanel")
PANEL_ID(ChooseHeroFbNightmareWavePanel, "City/ChooseHeroFbNightmareWavePanel")
PANEL_ID(FbIdleAwardPanel, "City/FbIdleAwardPanel")
PANEL_ID(FbStarAwardPanel, "City/FbAllStarAwardPanel")
PANEL_ID(FbLockConditionPanel, "City/ItemDetailTipsPanel_FB")
PANEL_ID(FbIdleRewardPanel, "City/FbIdleRewardPanel")
PANEL_ID(OperationLimitActivityPanel, "City/LimitActivityPanel")
