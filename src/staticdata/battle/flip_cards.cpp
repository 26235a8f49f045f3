#include "staticdata/battle/flip_cards.h"

TABLE(CardTemplateVO);
TABLE(CardboxTemplateVO);
