/*
 * Registers the tables of the mini-games and links both pictures of a money tree factor, selected
 * and not selected, to ImageResData.
 */
#include "staticdata/commerce/mini_games.h"

TABLE(GoldenEggCostTemplateVO);
TABLE(GoldenEggTemplateVO);
TABLE(HappyGoTemplateVO);
TABLE(HappyGoScoreTemplateVO);
TABLE(MoneyTreeTemplateVO);
TABLE(MoneyTreeIconTemplateVO);
TABLE(mammonTemplateVO);
TABLE(LuckDrawTemplateVO);
REFERENCE(MoneyTreeIconTemplateVO, choose, ImageResData);
REFERENCE(MoneyTreeIconTemplateVO, unchoose, ImageResData);
