/*
 * Sets up the table of fates and their hero slots.
 */
#include "staticdata/battle/fates.h"

TABLE(StoryTemplateVO);
