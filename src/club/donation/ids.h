#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(CLUB_DONATION_MAINDATA)

// Screens.
PANEL_ID(ClubDonationChooseHeroPanel, "Club/ClubDonationChooseHeroPanel")
PANEL_ID(ClubDonationRequestInputPanle, "Club/ClubDonationRequestInputPanel")
PANEL_ID(ClubDonationReceivedDebrisPanel, "Club/ClubDonationReceivedDebrisPanel")
PANEL_ID(ClubDonationThanksPanel, "Club/ClubDonationThanksPanel")
