#include "staticdata/world/mine_grabbing.h"

TABLE(mineTemplateVO);
TABLE(mineClubAddTemplateVO);
