#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(CLUB_PUBLIC_INFO)
DATA_TYPE(CLUB_NOTICE_INFO)
DATA_TYPE(CLUB_MEMBER_INFO)
DATA_TYPE(CLUB_LOG_INFO)
DATA_TYPE(CLUB_APPLY_LIST)
DATA_TYPE(CLUB_DONATION_DEBRISDATA)
DATA_TYPE(ShakeData)
DATA_TYPE(ShakeBestPlayer)

// Screens.
PANEL_ID(ClubJoinSettingPanel, "Club/ClubSettingUpPanel")
PANEL_ID(ClubRecruitPanel, "Club/ClubRecruitPanel")
PANEL_ID(ClubAuditPanel, "Club/ClubAuditPanel")
PANEL_ID(ClubLogUIPanel, "Club/ClubAnnouncementPanel")
PANEL_ID(ClubEmailPanel, "Club/ClubEmailPanel")
PANEL_ID(ClubNamePanel, "Club/ClubNamePanel")
PANEL_ID(ClubDonationPanel, "Club/ClubDonationPanel")
PANEL_ID(ClubWarAllotPanel, "Club/ClubWarAllotPanel")
PANEL_ID(ClubJobAwardMainUIPanel, "Club/ClubOfficeAwardPanel")
