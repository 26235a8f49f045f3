/*
 * Applies the table macro to the struct that groups the game's settings.
 */
#include "staticdata/shared/constants.h"

TABLE(constantTemplateVO);
