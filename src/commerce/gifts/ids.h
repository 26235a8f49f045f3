#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(LimitRecruitShowDetail)
DATA_TYPE(LimitRecruitUpdateRank)
DATA_TYPE(LimitRecruitGetScore)
DATA_TYPE(GET_STARGIFTBAG_DATA_Msg)
DATA_TYPE(GET_STARGIFTBAG)
DATA_TYPE(GET_RECHARGE_GIFT_DATA_Msg)
DATA_TYPE(OperationActivity_NEWLIMITRECRUIT)
DATA_TYPE(OperationStageGift)
DATA_TYPE(HeroGiftInfo)
DATA_TYPE(HeroGiftAwardInfo)
DATA_TYPE(HugeAwardArrive_ShowInfo)
DATA_TYPE(HugeAwardArrive_Buy)
DATA_TYPE(FeedbackPlay)
DATA_TYPE(HeroSkinShow)

// Screens.
PANEL_ID(OperationLimitGodHeroInfoPanel, "City/OperationLimitGodHeroInfoPanel")
PANEL_ID(OperationComebackRolePanel, "City/OperationComebackRolePanel")
PANEL_ID(HeroGiftBoxPanel, "City/HeroGiftAwardUIpanel")
PANEL_ID(HeroGiftUIPanel, "City/HeroGiftUIPanel")
