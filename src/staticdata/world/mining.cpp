/*
 * Sets up the mining map's tables and ties mines to their yields, buffs and icons, and pages to
 * their textures.
 */
#include "staticdata/world/mining.h"

TABLE(MineralMapTemplateVO);
TABLE(MineralTemplateVO);
TABLE(MineralRewardItemTemplateVO);
TABLE(MineralBuffTemplateVO);
TABLE(MineralPosTemplateVO);
TABLE(MineralOccupyResfreshTemplateVO);
TABLE(MineralWorldTemplateVO);
TABLE(MineralRandomTemplateVO);
TABLE(MineralSpecialRandomTemplateVO);
TABLE(MineralUpdateMapTemplateVO);
REFERENCE(MineralTemplateVO, mineralRewardId, MineralRewardItemTemplateVO);
// Main and side places draw their yields from the same table.
REFERENCE(MineralTemplateVO, accessoryMineralIRewardId, MineralRewardItemTemplateVO);
// The column is a list, so one mine can have several buffs.
REFERENCE(MineralTemplateVO, buffArray, MineralBuffTemplateVO);
REFERENCE(MineralTemplateVO, mineralIcon, ImageResData);
REFERENCE(MineralMapTemplateVO, mapName, TextureData);
