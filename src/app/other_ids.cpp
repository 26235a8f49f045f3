/*
 * Pairs screen ids, a plain list in which several first ids may share one second id.
 */
#include "ui/other_id.h"

// The tables' links name some screens by other ids.

// Players and rewards.
OTHER_ID("City/MineralOtherHeroPanel", "City/OtherPlayerInfoPanel");
OTHER_ID("City/GrowthFundResultPanel", "City/CommonAwardShowPanel");
OTHER_ID("Club/ClubWorldBossDonatePanel", "Club/ClubAssignTheTreasurePanel");

// Line-ups.
OTHER_ID("Global/FbFomationPanel", "City/CommonFormationPanel");
// Shares its second id with the line above, so two ids lead to one formation screen.
OTHER_ID("Battle/UIMassPvpPostPanel", "City/CommonFormationPanel");
// City/FormationPanel here, not the City/CommonFormationPanel of the two lines above.
OTHER_ID("Competition/CompetitionHeroUpPanel", "City/FormationPanel");
OTHER_ID("Club/ClubWarLineUpPanel", "Club/ClubWarDefensiveFormationPanel");
OTHER_ID("Battle/UIMassPVPPanel", "Battle/PvpPanel");

// Speech bubbles.
OTHER_ID("Battle/TalkTips", "Global/UICommonTipsPanel");
OTHER_ID("Battle/BubblingPanel", "Global/UICommonTipsPanel");
OTHER_ID("Battle/BubbleDialoguePanel", "Global/UICommonTipsPanel");
