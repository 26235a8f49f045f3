/*
 * Sets up the tables of items and currencies, and ties picture columns to image rows and universal
 * fragments to their items.
 */
#include "staticdata/gear/items.h"

TABLE(ItemTemplateVO);
TABLE(coinTemplateVO);
TABLE(limitItemTemplateVO);
TABLE(ItemLibraryTemplateVO);
TABLE(UniversalFragmentTemplateVO);

REFERENCE(UniversalFragmentTemplateVO, universalFragmentID, ItemTemplateVO);
REFERENCE(ItemTemplateVO, piture, ImageResData);
REFERENCE(ItemTemplateVO, uppicture, ImageResData);
REFERENCE(coinTemplateVO, piture, ImageResData);
