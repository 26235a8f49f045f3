#include "ui/other_id.h"

// Links of the tables know some screens by ids of their own.

// Players and what was won.
OTHER_ID("City/MineralOtherHeroPanel", "City/OtherPlayerInfoPanel");
OTHER_ID("City/GrowthFundResultPanel", "City/CommonAwardShowPanel");
OTHER_ID("Club/ClubWorldBossDonatePanel", "Club/ClubAssignTheTreasurePanel");

// Line-ups.
OTHER_ID("Global/FbFomationPanel", "City/CommonFormationPanel");
OTHER_ID("Battle/UIMassPvpPostPanel", "City/CommonFormationPanel");
OTHER_ID("Competition/CompetitionHeroUpPanel", "City/FormationPanel");
OTHER_ID("Club/ClubWarLineUpPanel", "Club/ClubWarDefensiveFormationPanel");
OTHER_ID("Battle/UIMassPVPPanel", "Battle/PvpPanel");

// Words in a bubble beside who speaks them.
OTHER_ID("Battle/TalkTips", "Global/UICommonTipsPanel");
OTHER_ID("Battle/BubblingPanel", "Global/UICommonTipsPanel");
OTHER_ID("Battle/BubbleDialoguePanel", "Global/UICommonTipsPanel");
