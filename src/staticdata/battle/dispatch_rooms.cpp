/*
 * Sets up the tables of the dispatch rooms, linking a room to its outpost and a preview row to its
 * room.
 */
#include "staticdata/battle/dispatch_rooms.h"

TABLE(elegyAutoHouseTemplateVO);
TABLE(elegyAutoPayTemplateVO);
TABLE(elegyAutoPreviewTemplateVO);
TABLE(elegyAutoWeekTemplateVO);
TABLE(elegyAutoDropTemplateVO);
TABLE(elegyAutoGroupTemplateVO);

REFERENCE(elegyAutoHouseTemplateVO, outpostID, elegyOutpostTemplateVO);
REFERENCE(elegyAutoPreviewTemplateVO, houseID, elegyAutoHouseTemplateVO);
