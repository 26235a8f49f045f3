/*
 * Registers the table of thanks, which refers to no other table.
 */
#include "staticdata/world/thanks.h"

TABLE(ThanksTemplateVO);
