#include "staticdata/world/pvp_show.h"

TABLE(PvpShowTemplateVO);
REFERENCE(PvpShowTemplateVO, effectId, EffectTemplateVO);
