/*
 * Sets up the tables for mines and club bonuses, with both mine pictures.
 */
#include "staticdata/world/mine_grabbing.h"

TABLE(mineTemplateVO);
TABLE(mineClubAddTemplateVO);
REFERENCE(mineTemplateVO, pictureId, ImageResData);
REFERENCE(mineTemplateVO, LittlePicID, ImageResData);
