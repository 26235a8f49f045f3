/*
 * Sets up the tables for the club instance and the club war.
 */
#include "staticdata/world/club_battles.h"

TABLE(ClubBattleTemplateVO);
TABLE(ClubLevelTemplateVO);
TABLE(ClubInspirePVPTemplateVO);
TABLE(ClubWarTemplateVO);
TABLE(ClubWarRewardTemplateVO);
