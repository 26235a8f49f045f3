#include "staticdata/gear/refining.h"

TABLE(SuccinctTemplateVO);
TABLE(SuccinctIDTemplateVO);
TABLE(SuccinctLibraryTemplateVO);
TABLE(SuccinctslimitTemplateVO);
TABLE(PromotionTemplateVO);
TABLE(PromotionadditionTemplateVO);

REFERENCE(SuccinctTemplateVO, equipID, EquipTemplateVO);
REFERENCE(PromotionadditionTemplateVO, equipID, EquipTemplateVO);
