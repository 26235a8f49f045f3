#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(GROWTHFUND_SHOW)
DATA_TYPE(GROWTHFUND_ACTIVE)
DATA_TYPE(GROWTHFUND_AWARD)
DATA_TYPE(MONTH_CARD_DATA)
DATA_TYPE(BESTSELLINFO)
DATA_TYPE(BESTSELLREWARD)

// Screens.
PANEL_ID(JuheChoosePanel, "Global/JuHePanel")
PANEL_ID(UIBindAccountPanel, "Global/GuestBindNoticeInGame")
PANEL_ID(RECHRGERESULTPANEL, "City/RechrgeResultPanel")
PANEL_ID(UITempRechargePanel, "City/UITempRechargePanel")
PANEL_ID(MonthCardPanel, "City/MonthCardPanel")
PANEL_ID(JieShenPayPanel, "City/JieShenPayPanel")
