#pragma once
#include "staticdata/shared/reward.h"

// Row 1 holds the settings. Lengths of texts are in character units: a Chinese character counts 2.
struct ClubConstantTemplateVO {
  int clubConstID = 0;
  int createLv = 0, createVip = 0;  // either one allows to found or lead a club
  int createMoney = 0;              // diamonds for that
  int logNumMax = 0;
  int offLine = 0;
  int dismiss = 0;
  int costMoney = 0;                      // diamonds for a new name
  int sendFeeLimit = 0, getFeeLimit = 0;  // red packets a day
  int clubFeeTime = 0;
  int battleTime = 0, closeTime = 0;  // when the club instance opens and closes, in ms after midnight
  int helpNum = 0;                    // heroes lent to a castle
  int accreditNum = 0;
  int clubShopRefreshTime = 0, clubGrabShopRefreshTime = 0;
  int getContribution = 0;
  int clubBattleNum = 0;   // challenges a day in the club instance,
  int clubBattleCost = 0;  // and diamonds for one more
  int feeDeleteTime = 0, feeDeleteTime2 = 0;
  int feeMsgNum = 0;         // red packets that a player's own list keeps
  int clubFbHelpTipNum = 0;  // a castle with fewer lent heroes asks for help
  int deputyHeadCount = 0;
  int noticeCount = 0;       // longest affiche,
  int declarationCount = 0;  // and notice
  int clubDonationTime = 0;
  int donationMessageNum = 0;  // longest message
  int bossRefresh = 0;
  int recommendNum = 0;
  int bossUpShowNum = 0, bossDownShowNum = 0;
  int64_t club_Rebirth_CD = 0;
};
using ClubConstantTemplateVODataCenter = StaticTable<ClubConstantTemplateVO>;

// A club level.
struct ClubTemplateVO {
  int clubLevel = 0;
  int clubExp = 0;  // that the next level takes
  int clubNum = 0;  // members
  int applyNum = 0;
  int job2Num = 0, job3Num = 0, job4Num = 0;
  Slots<int, 4, "scoreID#"> scoreBoxes;  // of ClubScoreTemplateVO
  int clubFee1 = 0, clubFee2 = 0, clubFee3 = 0;
  int mailID = 0;
  int bossMaxFloor = 0;
};
using ClubTemplateVODataCenter = StaticTable<ClubTemplateVO>;

// A box that the club's score of the day opens.
struct ClubScoreTemplateVO {
  int scoreID = 0;
  int scoreGrade = 0;
  Slots<RewardSlot, 4, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubScoreTemplateVODataCenter = StaticTable<ClubScoreTemplateVO>;

// A way to contribute to the club: what it costs, and what the club and the player gain.
struct OfferTemplateVO {
  int offerID = 0;
  std::string name;
  TextKey nameID;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int score = 0;
  int clubExp = 0;
  int ownOffer = 0;
  int clubOffer = 0;
  int ownFeats = 0;
  int vipLevel = 0;
  Columns<RewardSlot, "rewardType1", "rewardId1", "rewardNum1"> reward;
};
using OfferTemplateVODataCenter = StaticTable<OfferTemplateVO>;

// What a job in the club allows: 1 leader, 2 deputy, 3 elder, 4 guardian, 5 elite, 6 member. A right is 1.
struct JobTemplateVO {
  int jobID = 0;
  TextKey jobName;  // in the list of job rewards,
  TextKey nameID;   // and everywhere else
  int demise = 0;   // hand the lead to another
  int replace = 0;  // take it from a leader who was away for `replacetime`
  int declaration = 0;
  int expel = 0;
  int exit = 0;
  int notice = 0;
  int setup = 0;
  int changeName = 0;
  int agree = 0, refuse = 0;  // let players in
  int updateName = 0;
  int chooseCopy = 0;  // the level of the club instance,
  int changeHero = 0;  // and the heroes lent to its castles
  int appoint = 0, demotion = 0;
  int dissolution = 0;
  int replacetime = 0;  // hours
  int jobIcon = 0;
  int FeatsExp = 0;  // contribution that earns the job's reward
};
using JobTemplateVODataCenter = StaticTable<JobTemplateVO>;

// What the job gives that a member has earned by contributing.
struct ClubJobRewardTemplateVO {
  int rewardID = 0;
  int jobType = 0;  // of JobTemplateVO
  int jobNum = 0;
  Slots<RewardSlot, 4, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubJobRewardTemplateVODataCenter = StaticTable<ClubJobRewardTemplateVO>;

namespace ClubFunctions {
enum EmClubFunctionID : int {
  Hall = 1,
  Treasure = 2,
  Contribution = 3,
  Instance = 4,
  RedEnvelope = 5,
  Fight = 6,
  NormalShop = 7,
  PickBuyShop = 8,
  AwardShop = 9,
  ShakeDice = 10,
  Donation = 11,
  WuExploit = 12,
  ArmyBoss = 20,
};
}
using ClubFunctions::EmClubFunctionID;

// From which club level on a function is open.
struct ClubFunctionTemplateVO {
  int functionID = 0;  // EmClubFunctionID
  std::string nameID;
  int openLv = 0;     // of the club
  TextKey clickTips;  // while it is closed
  std::string chnameID, chclickTips;
};
using ClubFunctionTemplateVODataCenter = StaticTable<ClubFunctionTemplateVO>;

// How an entry of the club's log reads.
struct ClubLogTemplateVO {
  int logID = 0;
  int condition = 0;  // 9 and 10: the second parameter is an item
  std::string content;
  TextKey contentID;
  std::vector<int> marker;  // for each parameter, 1 if it is itself a text key
};
using ClubLogTemplateVODataCenter = StaticTable<ClubLogTemplateVO>;

// A red packet. Kinds 1 to 3 are the club's own; members send 4 gold, 5 diamonds and 6 an item.
struct ClubFeeTemplateVO {
  int feeID = 0;
  std::string feeName;
  int feeType = 0;
  int feeLevel = 0;  // its place in the list
  int openLevel = 0;
  int vipLevel = 0;
  int costNum = 0;  // diamonds
  int clubexp = 0;
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // the sender's
  int feeNum = 0;                                                          // shares
  Columns<RewardSlot, "feeRewardType", "feeRewardID", "feeRewardNum"> content;
  int maxRatio = 0, minRatio = 0;
  int packetPic = 0;
};
using ClubFeeTemplateVODataCenter = StaticTable<ClubFeeTemplateVO>;
