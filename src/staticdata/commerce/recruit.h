#pragma once
#include "staticdata/shared/reward.h"

// Ways of recruiting that have buttons of their own. The values are ids of PubFreeTemplateVO.
namespace RecruitTypes {
enum EmRecruitType : int {
  Junior = 1,
  Senior = 2,
  Top = 3,
  Junior10 = 4,
  Senior10 = 5,
  Top10 = 6,
  LimitRecruitOne = 7,
  LimitRecruitTen = 8,
  Friendship = 9,
  Friendship10 = 10,
  DirectionRecruitA = 12,  // A, B and C are the camps 1, 2 and 3
  DirectionRecruitB = 13,
  DirectionRecruitC = 14,
  DirectionRecruitA10 = 26,
  DirectionRecruitB10 = 27,
  DirectionRecruitC10 = 28,
};
constexpr int firstTrade = 15, lastTrade = 22;  // rows with prices for exchanging a hero
constexpr bool IsCall(int recruitID) {          // recruits heroes of one camp
  return (recruitID >= DirectionRecruitA && recruitID <= DirectionRecruitC) ||
         (recruitID >= DirectionRecruitA10 && recruitID <= DirectionRecruitC10);
}
}  // namespace RecruitTypes
using RecruitTypes::EmRecruitType;

// The price of a way of recruiting. Row 11 holds the number of recruit points that brings a reward. Rows 15 to 22 are prices for
// exchanging a hero, in pairs for four-star and five-star heroes: first for any camp, then for the camps 1, 2 and 3.
struct PubFreeTemplateVO {
  int ID = 0;
  int recruitType = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int freeCD1 = 0, freeCD2 = 0, freeCD3 = 0;
  int freeCD = 0;  // above 0: a recruit is free whenever the server's count-down has ended
  Columns<RewardSlot, "rewardItemType", "rewardItemID", "rewardItemNum"> rewardItem;
  int useDiamond = 0;  // price in diamonds without the item; 0: only the item can pay
  int rewardPoints = 0;
  int systemType = 0;  // a number that is sent with the request
  int star = 0;
  int campType = 0;
  EItemType roundItemType{};
  int roundItemID = 0;
  std::string roundItemNum;
};
using PubFreeTemplateVODataCenter = StaticTable<PubFreeTemplateVO>;

// A hero that the recruit preview shows.
struct RecruityPreviewTemplateVO {
  int ID = 0;
  // The list that shows the hero: 1 junior, 2 senior, 3 top; heroes with other values only stand in the full list.
  int recruitType = 0;
  int heroId = 0;
};
using RecruityPreviewTemplateVODataCenter = StaticTable<RecruityPreviewTemplateVO>;

// The tables below are used by the server to choose heroes. First the boxes of each way of recruiting.
struct PubBoxTemplateVO {
  int ID = 0;
  int recruitID = 0;
  int boxID = 0;
  int boxOdds = 0;
  int luck = 0, lucklimit = 0;
  int starLv = 0;
};
using PubBoxTemplateVODataCenter = StaticTable<PubBoxTemplateVO>;

// Boxes that come for certain after a number of recruits.
struct RecruitycleTemplateVO {
  int ID = 0;
  int recruitType = 0;
  int Num = 0;
  int boxID = 0;
  std::string willBe;
  int isCycle = 0;
  int probability = 0;
  std::string chwillBe;
};
using RecruitycleTemplateVODataCenter = StaticTable<RecruitycleTemplateVO>;

struct BoxDraw {
  RewardSlot item;
  int odds = 0;
};
// The contents of these boxes.
struct RecruitycleItemTemplateVO {
  int ID = 0;
  int boxID = 0;
  Slots<BoxDraw, 5, "itemType#", "itemId#", "item#", "odds#"> draws;
};
using RecruitycleItemTemplateVODataCenter = StaticTable<RecruitycleItemTemplateVO>;

// Recruits with special rules.
struct RecruitycleSpecialTemplateVO {
  int ID = 0;
  std::string copyNum;
};
using RecruitycleSpecialTemplateVODataCenter = StaticTable<RecruitycleSpecialTemplateVO>;
