#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(CLUB_LIST)
DATA_TYPE(CLUB_SEARCH_LIST)
DATA_TYPE(CLUB_SHOW_RANK)

// Screens.
PANEL_ID(ClubJoinPanel, "Club/ClubJoinPanel")
PANEL_ID(ClubNoticeUIPanel, "Club/ClubNoticePanel")
PANEL_ID(ClubDetailInfoPanel, "Club/ClubDetailInfoPanel")
PANEL_ID(ClubInputNoticePanel, "Club/ClubInputNoticePanel")
PANEL_ID(ClubHobbyUIPanel, "Club/ClubHobbyUIPanel")
