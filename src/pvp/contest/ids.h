#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(Competition_SignState)
DATA_TYPE(Competition_Status)
DATA_TYPE(Competition_Round)
DATA_TYPE(Competition_YesterdayTop3)
DATA_TYPE(Competition_TodayKnockout)
DATA_TYPE(Competition_HistoryKnockout)
DATA_TYPE(Competition_MyHistory)
DATA_TYPE(Competition_MyBattleData)
DATA_TYPE(Competition_AuditionInfo)
DATA_TYPE(Competition_BetRoleInfo)
DATA_TYPE(Competition_BetStatus)
DATA_TYPE(Competition_MeetCondition)
DATA_TYPE(Competition_Buff)

// Screens.
PANEL_ID(CompetitionSignUpPanel, "Competition/CompetitionSignUpPanel")
PANEL_ID(CompetitionBetPanel, "Competition/CompetitionBetPanel")
PANEL_ID(CompetitionRankingPanel, "Competition/CompetitionRankingPanel")
PANEL_ID(CompetitionBetChooseType, "Competition/CompetitionBetChooseType")
