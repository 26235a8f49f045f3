#include "staticdata/gear/drops.h"

TABLE(RewardTemplateVO);
TABLE(RandomTemplateVO);
TABLE(TreasureBoxTemplateVO);
TABLE(TreasureTemplateVO);
TABLE(BasicRewardTemplateVO);
TABLE(RandomRewardTemplateVO);
TABLE(BoxTemplateVO);
TABLE(ExchangeDropTemplateVO);
