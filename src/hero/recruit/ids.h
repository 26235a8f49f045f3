#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(RECRUIT_SHOW)
DATA_TYPE(RECRUIT_HERO)
DATA_TYPE(RECRUIT_SPECIALLY_HERO)
DATA_TYPE(RECRUIT_SUBSTITUTION_HERO)
DATA_TYPE(RECRUIT_SUBSTITUTION_CONFIRM)

// Screens.
PANEL_ID(RecruitPreviewPanel, "City/RecruitPreviewUIpanel")
PANEL_ID(SubstitutionRecruitPanel, "City/DirectionalRecruitUIpanel")
