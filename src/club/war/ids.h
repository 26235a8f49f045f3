#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ClubWarRank)
DATA_TYPE(ClubStarMembers)
DATA_TYPE(CLUB_WAR_MAIN_DATA)
DATA_TYPE(CLUB_WAR_MEMBER_LIST)
DATA_TYPE(CLUB_WAR_CITY_INFO)

// Screens.
PANEL_ID(ClubWarMainBattlePanel, "Club/ClubWarMainBattlePanel")
PANEL_ID(ClubWarCityInfoPanel, "Club/ClubWarCityInfoPanel")
PANEL_ID(ClubWarSituationDetailsPanel, "Club/ClubWarSituationDetailsPanel")
PANEL_ID(ClubWarQueryTheMatchPanel, "Club/ClubWarQueryTheMatchPanel")
PANEL_ID(ClubWarRankingPanel, "Club/ClubWarRankingPanel")
PANEL_ID(ClubWarDefensiveFormationPanel, "Club/ClubWarDefensiveFormationPanel")
