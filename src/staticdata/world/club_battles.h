#pragma once
#include "staticdata/shared/reward.h"

// The club instance: each of its castles is fought first against the game, then against players.

// A castle.
struct ClubBattleTemplateVO {
  int castleID = 0;
  int level = 0;
  std::string name;
  std::string nameID;  // with _pve, _pvp or _desc behind it a text key
  int PVELevelID = 0, PVELevelCount = 0;
  int PVEFightRatio = 0;  // ten-thousandths of the wave's own ratios
  int PVPBossID = 0, PVPLevelCount = 0, PVPBossRatio = 0;
  TextKey PVPLevelDes;
};
using ClubBattleTemplateVODataCenter = StaticTable<ClubBattleTemplateVO>;

// A level of the instance, and what it gives: for the most power, for winning, and for all castles.
struct ClubLevelTemplateVO {
  int levelID = 0;
  TextKey levelName;
  int openLevel = 0;  // of the club
  Slots<RewardSlot, 3, "awardPowerNo1Type#", "awardPowerNo1ID#", "awardPowerNo1Num#"> awardPowerNo1;
  Slots<RewardSlot, 3, "awardWinType#", "awardWinID#", "awardWinNum#"> awardWin;
  Slots<RewardSlot, 3, "awardPassType#", "awardPassID#", "awardPassNum#"> awardPass;
  int helpCost = 0;
  Slots<RewardSlot, 3, "firstPassAwardType#", "firstPassAwardID#", "firstPassAwardNum#"> firstPassAward;
};
using ClubLevelTemplateVODataCenter = StaticTable<ClubLevelTemplateVO>;

// What inspiring oneself for a fight costs in diamonds, by how often, and what it adds up to.
struct ClubInspirePVPTemplateVO {
  int id = 0;
  int cost = 0;
  int attribute = 0;  // ten-thousandths
};
using ClubInspirePVPTemplateVODataCenter = StaticTable<ClubInspirePVPTemplateVO>;

// The war between clubs, as the server runs it.
struct ClubWarTemplateVO {
  int clubWarID = 0;
  std::string openWeek1, openWeek2, openWeek3;
  int clubWarNum = 0, clubHumanNum = 0;
  int clubClearWeek = 0;
  int warBonus1 = 0, warBonus2 = 0, warBonus3 = 0;
};
using ClubWarTemplateVODataCenter = StaticTable<ClubWarTemplateVO>;

// What a round of it gives.
struct ClubWarRewardTemplateVO {
  int rewardID = 0;
  int roundsID = 0;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubWarRewardTemplateVODataCenter = StaticTable<ClubWarRewardTemplateVO>;
