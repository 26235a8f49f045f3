#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(BeastData)

// Screens.
PANEL_ID(PetUnrealPanel, "City/PetUnrealPanel")
PANEL_ID(PetUpSuccessPanel, "City/PetUpSuccessPanel")
