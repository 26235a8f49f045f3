/*
 * Sets up the table of hourly mine yields, computing nothing itself.
 */
#include "staticdata/gear/mine_output.h"

TABLE(produceTemplateVO);
