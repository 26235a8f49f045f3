#include "city/main_city_panel.h"
#include "pvp/allstar/allstar.h"

// The tournament's button leads to what its time is about.
OFFERED(197, AllStarDataCenter::GetAllStarButtonIsOpen());
ANSWERS(MainCityUIPanel::allStarPanel, AllStarDataCenter::CurrentPanel);
