#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(CLUB_REDPACKET_SEND_TIMES)
DATA_TYPE(CLUB_REDPACKET_PICK_TIMES)
DATA_TYPE(CLUB_ROLE_REDPACKET_INFO)
DATA_TYPE(CLUB_MY_REDPACKET_INFO)
DATA_TYPE(CLUB_CLUB_REDPACKET_INFO)

// Screens.
PANEL_ID(ClubRedPacketSendChoosePanel, "Club/ClubRedPacketSendChoosePanel")
PANEL_ID(ClubRPPickRankListPanel, "Club/ClubRPPickRankListPanel")
PANEL_ID(ClubRPPickTotalRankPanel, "Club/ClubRPPickTotalRankPanel")
PANEL_ID(ClubRPSendTotalRankPanel, "Club/ClubRPSendTotalRankPanel")
