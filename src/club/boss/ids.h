#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ARMY_BOSS_INFOLIST)
DATA_TYPE(ARMY_BOSS_HURTRANKLIST)
DATA_TYPE(ARMY_BOSS_BUYCOUNT)
DATA_TYPE(ARMY_BOSS_WAREHOUSE)
DATA_TYPE(ARMY_BOSS_FENFAITEM)
DATA_TYPE(ARMY_BOSS_REWARDLIST)
DATA_TYPE(ARMY_BOSS_GETREWARD)
DATA_TYPE(ARMY_BOSS_GETBattleREWARD)
DATA_TYPE(ARMY_BOSS_RANKING)

// Screens.
PANEL_ID(ArmyBossDistributeItemPanel, "Club/ClubBossPropsPanel")
PANEL_ID(ArmyBossSendItemPanel, "Club/ClubBossSendItemPanel")
PANEL_ID(ClubAssignTheTreasurePanel, "Club/ClubAssignTheTreasurePanel")
PANEL_ID(ClubWorldBossDonatePanel, "Club/ClubWorldBossDonatePanel")
