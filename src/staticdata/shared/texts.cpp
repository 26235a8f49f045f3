#include "staticdata/shared/texts.h"

TABLE(ErrorTemplateVO);
