#include "staticdata/shared/functions.h"

TABLE(NewFunctionTemplateVO);
TABLE(NewFunctionOpenTemplateVO);
TABLE(FunctionTemplateVO);
REFERENCE(NewFunctionTemplateVO, openWave, BattleNormalSetVO);
REFERENCE(NewFunctionOpenTemplateVO, ID, NewFunctionTemplateVO);
