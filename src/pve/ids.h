#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(GET_STAR_REWARD)
DATA_TYPE(POST_HERO_IN)
DATA_TYPE(HangUpWaveUpdate)
DATA_TYPE(ZudadevOnHookInitData)
DATA_TYPE(ZudadevOnHookOrUseItemData)
DATA_TYPE(ZudadevOnHookAwardData)

// Screens.
PANEL_ID(FbWaveDetailPanel, "City/FbWaveDetailPanel")
PANEL_ID(FbSpecialWaveDetailUIpanel, "City/FbSpecialWaveDetailUIpanel")
PANEL_ID(FbWaveDetailAwardpanel, "City/FbWaveDetailAwardpanel")
PANEL_ID(ArenaLineUpPanel, "City/ArenaLineUpPanel")
PANEL_ID(UIRankingDetailPanel, "City/RankingDetailPanel")
PANEL_ID(UIZudadevOnHookPanel, "City/LostBattleHymnAdventureEntranceUIpanel")
