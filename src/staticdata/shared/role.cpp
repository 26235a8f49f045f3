/*
 * Registers the tables for the role's levels, portraits, renaming prices and skin bonuses, and
 * ties each portrait to its picture.
 */
#include "staticdata/shared/role.h"

TABLE(PlayerExpTemplateVO);
TABLE(PlayerHeadPortraitTemplateVO);
TABLE(PlayerRenameTemplateVO);
TABLE(valueTemplateVO);
REFERENCE(PlayerHeadPortraitTemplateVO, imageID, ImageResData);
