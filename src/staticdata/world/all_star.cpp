#include "staticdata/world/all_star.h"

TABLE(AllStarConstantTemplateVO);
TABLE(AllStarBuyTemplateVO);
TABLE(AllStarKnockoutGroupTemplateVO);
TABLE(AllStarRewardTemplateVO);
TABLE(AllStarScoreTemplateVO);
TABLE(AllstarBettingTemplateVO);
TABLE(AllstarTSTemplateVO);
REFERENCE(AllStarConstantTemplateVO, voucherID, ItemTemplateVO);
REFERENCE(AllStarConstantTemplateVO, guessItemId, ItemTemplateVO);
