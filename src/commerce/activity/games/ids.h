#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(HITPLANNNER_INFO)
DATA_TYPE(HITPLANNNER_BUYINFO)
DATA_TYPE(TURNTABLE_SHOW)
DATA_TYPE(TURNTABLE_PLAY)
DATA_TYPE(GoldEgg_SHOW)
DATA_TYPE(GoldenEgg_Broken)
DATA_TYPE(GoldEgg_Refresh)
DATA_TYPE(OperationHappyGoDetail)
DATA_TYPE(MoneyTreeInfo)
DATA_TYPE(MoneyTreeChallenge)
DATA_TYPE(MoneyTreeShowAward)
DATA_TYPE(ChaosBelleInfo)
DATA_TYPE(ChaosBelleReceive)
DATA_TYPE(ThorPowerActivity)
DATA_TYPE(ThorPowerActivityAward)

// Screens.
PANEL_ID(OperationHappyGoMorraPanel, "City/OperationHappyGoPanel_mora")
PANEL_ID(MoneyTreePanel, "City/MoneyTreePanel")
PANEL_ID(OperationHitPlannnerResultPanel, "Battle/HitPlannnerResultPanel")
