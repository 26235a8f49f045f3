/*
 * Sets up the tables behind the two mode panels; both take their functionId from the same table,
 * NewFunctionTemplateVO.
 */
#include "staticdata/world/entrances.h"

TABLE(pvpEntranceTemplateVO);
TABLE(CompetiveEntranceTemplateVO);
REFERENCE(pvpEntranceTemplateVO, functionId, NewFunctionTemplateVO);
REFERENCE(CompetiveEntranceTemplateVO, functionId, NewFunctionTemplateVO);
REFERENCE(CompetiveEntranceTemplateVO, pictureId, TextureData);
REFERENCE(CompetiveEntranceTemplateVO, iconId, TextureData);
