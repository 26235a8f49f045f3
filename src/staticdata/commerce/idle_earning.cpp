/*
 * Registers the idle-earnings table, whose rows campaign waves pick by IdleID.
 */
#include "staticdata/commerce/idle_earning.h"

TABLE(IdleearnTemplateVO);
