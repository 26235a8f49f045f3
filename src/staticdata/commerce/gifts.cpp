/*
 * Registers the gift and fund tables and links their products to ChargeStatusTemplateVO.
 */
#include "staticdata/commerce/gifts.h"

TABLE(giftTemplateVO);
TABLE(GiftsTemplateVO);
TABLE(GiftChainGroupTemplateVO);
TABLE(GiftChainTemplateVO);
TABLE(GrowthFundTemplateVO);
// GiftsTemplateVO's statusID isn't listed, since it names a product only for gifts that cost
// money.
REFERENCE(GiftChainGroupTemplateVO, statusID, ChargeStatusTemplateVO);
REFERENCE(GrowthFundTemplateVO, statusID, ChargeStatusTemplateVO);
