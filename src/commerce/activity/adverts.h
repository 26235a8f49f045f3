#pragma once
#include "commerce/activity/activity_records.h"

// Pictures of what is on. The server names them.
namespace ActivitydataCenter {
std::vector<AdvFigureBean> GetTextIdByOrder();  // the adverts that there are at present, in their order
}
