#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(BeastData)
DATA_TYPE(PetWish)  // with the answer to a wish

// Screens.
PANEL_ID(PetUnrealPanel, "City/PetUnrealPanel")
PANEL_ID(PetUpSuccessPanel, "City/PetUpSuccessPanel")
