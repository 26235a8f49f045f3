#include "staticdata/world/entrances.h"

TABLE(pvpEntranceTemplateVO);
TABLE(CompetiveEntranceTemplateVO);
