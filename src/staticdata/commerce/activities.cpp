#include "staticdata/commerce/activities.h"

TABLE(ActivityTemplateVO);
TABLE(ActiveTemplateVO);
TABLE(ActivityExchangeTemplateVO);
TABLE(ActivityWonderfulTemplateVO);
TABLE(DayRechargeTemplateVO);
TABLE(LevelRecommendTemplateVO);
