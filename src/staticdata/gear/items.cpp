#include "staticdata/gear/items.h"

TABLE(ItemTemplateVO);
TABLE(coinTemplateVO);
TABLE(limitItemTemplateVO);
TABLE(ItemLibraryTemplateVO);
TABLE(UniversalFragmentTemplateVO);

REFERENCE(UniversalFragmentTemplateVO, universalFragmentID, ItemTemplateVO);
