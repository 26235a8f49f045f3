#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(BagMulSell, "City/BagMulSell")
PANEL_ID(UISynthesePanel, "City/UISynthesePanel")
PANEL_ID(UICommonlyFragmentPanel, "Global/UICommonlyFragmentPanel")
PANEL_ID(GiftpackageChoose, "City/GiftpackageChoosePanel")
