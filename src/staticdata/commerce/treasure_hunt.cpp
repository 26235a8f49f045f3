/*
 * Names the row types for the hunt's treasures, prizes and luck bar in TABLE.
 */
#include "staticdata/commerce/treasure_hunt.h"

TABLE(LotteryTemplateVO);
TABLE(LotteryBoxTemplateVO);
TABLE(luckyPropsTemplateVO);
TABLE(luckyRefreshTemplateVO);
TABLE(luckyValueTemplateVO);
