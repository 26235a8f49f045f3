/*
 * Sets up the ornament tables and ties each refining row to its ornament.
 */
#include "staticdata/gear/ornaments.h"

TABLE(OrnamentsTemplateVO);
TABLE(OrnamentsUpTemplateVO);
TABLE(OrnamentsRefineTemplateVO);
TABLE(RefineTemplateVO);
TABLE(OrnamentsScoreTemplateVO);
TABLE(OrnamentTemplateVO);

REFERENCE(OrnamentsRefineTemplateVO, ornamentsid, OrnamentsTemplateVO);
