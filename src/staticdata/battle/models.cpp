#include "staticdata/battle/models.h"

TABLE(InstanceMarkTemplateVO);
