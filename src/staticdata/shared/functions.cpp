/*
 * Sets up the tables of the game's functions and links them to waves and pictures.
 */
#include "staticdata/shared/functions.h"

TABLE(NewFunctionTemplateVO);
TABLE(NewFunctionOpenTemplateVO);
TABLE(FunctionTemplateVO);
REFERENCE(NewFunctionTemplateVO, openWave, BattleNormalSetVO);
// Both tables share the function's ID as their key.
REFERENCE(NewFunctionOpenTemplateVO, ID, NewFunctionTemplateVO);
REFERENCE(NewFunctionTemplateVO, picture, ImageResData);
REFERENCE(NewFunctionOpenTemplateVO, pictureID, ImageResData);
REFERENCE(NewFunctionOpenTemplateVO, icon, ImageResData);
