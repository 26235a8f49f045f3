#pragma once
#include "staticdata/shared/reward.h"

// The settings for clubs, in row 1. Lengths of texts count a Chinese character as 2.
struct ClubConstantTemplateVO {
  int clubConstID = 0;
  int createLv = 0, createVip = 0;  // one of the two is enough for founding or leading a club
  int createMoney = 0;              // price of founding a club, in diamonds
  int logNumMax = 0;
  int offLine = 0;
  int dismiss = 0;
  int costMoney = 0;                      // price of a new name, in diamonds
  int sendFeeLimit = 0, getFeeLimit = 0;  // number of red packets a day
  int clubFeeTime = 0;
  int battleTime = 0, closeTime = 0;  // times of the club instance, in milliseconds since midnight
  int helpNum = 0;                    // number of heroes that can be lent to a castle
  int accreditNum = 0;
  int clubShopRefreshTime = 0, clubGrabShopRefreshTime = 0;
  int getContribution = 0;
  int clubBattleNum = 0;   // number of fights a day in the club instance
  int clubBattleCost = 0;  // price of another fight, in diamonds
  int feeDeleteTime = 0, feeDeleteTime2 = 0;
  int feeMsgNum = 0;         // number of red packets kept in a player's own list
  int clubFbHelpTipNum = 0;  // a castle with fewer lent heroes than this asks for help
  int deputyHeadCount = 0;
  int noticeCount = 0;       // longest notice for the members
  int declarationCount = 0;  // longest text that introduces the club
  int clubDonationTime = 0;
  int donationMessageNum = 0;  // longest message
  int bossRefresh = 0;
  int recommendNum = 0;
  int bossUpShowNum = 0, bossDownShowNum = 0;
  int64_t club_Rebirth_CD = 0;
};
using ClubConstantTemplateVODataCenter = StaticTable<ClubConstantTemplateVO>;

// A level of a club.
struct ClubTemplateVO {
  int clubLevel = 0;
  int clubExp = 0;  // experience needed for the next level
  int clubNum = 0;  // highest number of members
  int applyNum = 0;
  int job2Num = 0, job3Num = 0, job4Num = 0;
  Slots<int, 4, "scoreID#"> scoreBoxes;  // rows of ClubScoreTemplateVO
  int clubFee1 = 0, clubFee2 = 0, clubFee3 = 0;
  int mailID = 0;
  int bossMaxFloor = 0;
};
using ClubTemplateVODataCenter = StaticTable<ClubTemplateVO>;

// A box that opens at a score of the club on a day.
struct ClubScoreTemplateVO {
  int scoreID = 0;
  int scoreGrade = 0;
  Slots<RewardSlot, 4, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubScoreTemplateVODataCenter = StaticTable<ClubScoreTemplateVO>;

// A way of contributing to the club, with its price and what club and player gain.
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

// The rights of a job in the club; 1: allowed. Jobs: 1 leader, 2 deputy, 3 elder, 4 guardian, 5 elite, 6 member.
struct JobTemplateVO {
  int jobID = 0;
  TextKey jobName;  // name in the list of the jobs' rewards
  TextKey nameID;   // name in all other places
  int demise = 0;   // may make another member the leader
  int replace = 0;  // may take over from a leader who was away for `replacetime`
  int declaration = 0;
  int expel = 0;
  int exit = 0;
  int notice = 0;
  int setup = 0;
  int changeName = 0;
  int agree = 0, refuse = 0;  // may accept or refuse players
  int updateName = 0;
  int chooseCopy = 0;  // may choose the level of the club instance
  int changeHero = 0;  // may change the heroes lent to its castles
  int appoint = 0, demotion = 0;
  int dissolution = 0;
  int replacetime = 0;  // hours
  int jobIcon = 0;
  int FeatsExp = 0;  // contribution needed for the job's reward
};
using JobTemplateVODataCenter = StaticTable<JobTemplateVO>;

// The daily reward for a job. Members reach a job's reward by contributing.
struct ClubJobRewardTemplateVO {
  int rewardID = 0;
  int jobType = 0;  // a row of JobTemplateVO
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

// The club level at which a function of the club opens.
struct ClubFunctionTemplateVO {
  int functionID = 0;  // an EmClubFunctionID
  std::string nameID;
  int openLv = 0;     // level of the club
  TextKey clickTips;  // shown while the function is closed
  std::string chnameID, chclickTips;
};
using ClubFunctionTemplateVODataCenter = StaticTable<ClubFunctionTemplateVO>;

// The text of an entry in the club's log.
struct ClubLogTemplateVO {
  int logID = 0;
  int condition = 0;  // 9 and 10: the second parameter is an item
  std::string content;
  TextKey contentID;
  std::vector<int> marker;  // for each parameter 1 if it is the key of a text
};
using ClubLogTemplateVODataCenter = StaticTable<ClubLogTemplateVO>;

// A red packet. Kinds 1 to 3 come from the club itself. Members send 4 (gold), 5 (diamonds) and 6 (an item).
struct ClubFeeTemplateVO {
  int feeID = 0;
  std::string feeName;
  int feeType = 0;
  int feeLevel = 0;  // position in the list
  int openLevel = 0;
  int vipLevel = 0;
  int costNum = 0;  // price in diamonds
  int clubexp = 0;
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // for the sender
  int feeNum = 0;                                                          // number of shares
  Columns<RewardSlot, "feeRewardType", "feeRewardID", "feeRewardNum"> content;
  int maxRatio = 0, minRatio = 0;
  int packetPic = 0;
};
using ClubFeeTemplateVODataCenter = StaticTable<ClubFeeTemplateVO>;
