/*
 * Registers the activity tables and the columns whose ids loading looks up elsewhere.
 */
#include "staticdata/commerce/activities.h"

TABLE(ActivityTemplateVO);
TABLE(ActiveTemplateVO);
TABLE(ActivityExchangeTemplateVO);
TABLE(ActivityWonderfulTemplateVO);
TABLE(DayRechargeTemplateVO);
TABLE(LevelRecommendTemplateVO);
REFERENCE(ActivityTemplateVO, functionId, NewFunctionTemplateVO);
// The row's own ID doubles as the product's statusID, so deals can't be renumbered freely.
REFERENCE(DayRechargeTemplateVO, ID, ChargeStatusTemplateVO);
REFERENCE(ActivityTemplateVO, pictureId, ImageResData);
REFERENCE(ActivityExchangeTemplateVO, texture, TextureData);
