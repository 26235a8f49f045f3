/*
 * Names the well's data type and panel once for all code that uses them.
 */
#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

DATA_TYPE(WellData)
PANEL_ID(WellPanel, "City/WellPanel")
