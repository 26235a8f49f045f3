/*
 * Sets up the dice game's tables: throw rewards, rethrow prices and ranking rewards.
 */
#include "staticdata/world/club_dice.h"

TABLE(ClubDodHeroTemplateVO);
TABLE(ClubDodHeroChangeTemplateVO);
TABLE(ClubDodHeroRankTemplateVO);
