#pragma once
#include "commerce/activity/activity_records.h"

// Pictures that advertise activities. The server sends their list.
namespace ActivitydataCenter {
std::vector<AdvFigureBean> GetTextIdByOrder();  // the current pictures in their order
}
