#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(GoldListRanking_Charge_Day)
DATA_TYPE(GoldListRanking_Consume_Day)
DATA_TYPE(GoldListRanking_Charge_FinalImperial)
DATA_TYPE(GoldListRanking_Charge_Metropolitan)
DATA_TYPE(GoldListRanking_Charge_Provincial)
DATA_TYPE(GoldListRanking_Consume_FinalImperial)
DATA_TYPE(GoldListRanking_Consume_Metropolitan)
DATA_TYPE(GoldListRanking_Consume_Provincial)
DATA_TYPE(GoldListRanking_Award)
DATA_TYPE(GoldListRanking_Open_Data)

// Screens.
PANEL_ID(PowerRankPanel, "City/PowerRankPanel")
PANEL_ID(GoldListRankingPanel, "City/GoldListRankingPanel")
PANEL_ID(GoldListRankingAwardPanel, "City/GoldListRankingAwardPanel")
PANEL_ID(EliteCopyPanel_rank, "City/EliteCopyPanel_rank")
PANEL_ID(EilteCopyPanel_eventChoose, "City/EilteCopyPanel_eventChoose")
PANEL_ID(UIRankingWinnerPanel, "City/RankingWinnerPanel")
