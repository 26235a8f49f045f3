#pragma once
#include "net/data_type.h"

// Types of events on the data-event bus.
DATA_TYPE(GET_MAIL_LIST)
DATA_TYPE(UPDATE_MAIL_LIST)
DATA_TYPE(CHECK_MAIL)
DATA_TYPE(CHECK_ANNEX)
