/*
 * Names the five row types of products.h in TABLE and ties a product's iconID to ImageResData.
 */
#include "staticdata/commerce/products.h"

TABLE(ChargeTemplateVO);
TABLE(ChargeStatusTemplateVO);
TABLE(ChargeFeeTemplateVO);
TABLE(CashFeeTemplateVO);
TABLE(GoldListRankingTemplateVO);
REFERENCE(ChargeTemplateVO, iconID, ImageResData);
