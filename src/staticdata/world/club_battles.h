#pragma once
#include "staticdata/shared/reward.h"

// The club instance. Each of its castles is first fought against the game, then against players.

// A castle.
struct ClubBattleTemplateVO {
  int castleID = 0;
  int level = 0;
  std::string name;
  std::string nameID;  // with _pve, _pvp or _desc added, the key of a text
  int PVELevelID = 0, PVELevelCount = 0;
  int PVEFightRatio = 0;  // multiplies the wave's ratios, in ten-thousandths
  int PVPBossID = 0, PVPLevelCount = 0, PVPBossRatio = 0;
  TextKey PVPLevelDes;
};
using ClubBattleTemplateVODataCenter = StaticTable<ClubBattleTemplateVO>;

// A level of the club instance, with its rewards for the strongest player, for each victory, and for taking all castles.
struct ClubLevelTemplateVO {
  int levelID = 0;
  TextKey levelName;
  int openLevel = 0;  // the level that the club must have
  Slots<RewardSlot, 3, "awardPowerNo1Type#", "awardPowerNo1ID#", "awardPowerNo1Num#"> awardPowerNo1;
  Slots<RewardSlot, 3, "awardWinType#", "awardWinID#", "awardWinNum#"> awardWin;
  Slots<RewardSlot, 3, "awardPassType#", "awardPassID#", "awardPassNum#"> awardPass;
  int helpCost = 0;
  Slots<RewardSlot, 3, "firstPassAwardType#", "firstPassAwardID#", "firstPassAwardNum#"> firstPassAward;
};
using ClubLevelTemplateVODataCenter = StaticTable<ClubLevelTemplateVO>;

// The price in diamonds of raising one's attributes for a fight for the n-th time, and the total bonus.
struct ClubInspirePVPTemplateVO {
  int id = 0;
  int cost = 0;
  int attribute = 0;  // ten-thousandths
};
using ClubInspirePVPTemplateVODataCenter = StaticTable<ClubInspirePVPTemplateVO>;

// Not used by the client: the rules of the war between clubs.
struct ClubWarTemplateVO {
  int clubWarID = 0;
  std::string openWeek1, openWeek2, openWeek3;
  int clubWarNum = 0, clubHumanNum = 0;
  int clubClearWeek = 0;
  int warBonus1 = 0, warBonus2 = 0, warBonus3 = 0;
};
using ClubWarTemplateVODataCenter = StaticTable<ClubWarTemplateVO>;

// The reward for a round of the club war.
struct ClubWarRewardTemplateVO {
  int rewardID = 0;
  int roundsID = 0;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubWarRewardTemplateVODataCenter = StaticTable<ClubWarRewardTemplateVO>;
