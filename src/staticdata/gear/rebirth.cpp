/*
 * Sets up the table of resetting prices and splitting yields.
 */
#include "staticdata/gear/rebirth.h"

TABLE(ResolveTemplateVO);
