#pragma once
#include "staticdata/shared/reward.h"

// The recruit kinds that have buttons of their own, by their row in PubFreeTemplateVO.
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
constexpr int firstTrade = 15, lastTrade = 22;  // rows that price the trade of a hero for another
constexpr bool IsCall(int recruitID) {          // of heroes of one camp
  return (recruitID >= DirectionRecruitA && recruitID <= DirectionRecruitC) ||
         (recruitID >= DirectionRecruitA10 && recruitID <= DirectionRecruitC10);
}
}  // namespace RecruitTypes
using RecruitTypes::EmRecruitType;

// What one way of recruiting costs. Row 11 holds the recruit points that bring a reward. Rows 15 to 22 price the exchange of a
// hero, in pairs of a four-star and a five-star hero: any camp, then the camps 1, 2 and 3.
struct PubFreeTemplateVO {
  int ID = 0;
  int recruitType = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int freeCD1 = 0, freeCD2 = 0, freeCD3 = 0;
  int freeCD = 0;  // above 0: a draw is free whenever the server's countdown is over
  Columns<RewardSlot, "rewardItemType", "rewardItemID", "rewardItemNum"> rewardItem;
  int useDiamond = 0;  // price without the item; 0 if only the item pays
  int rewardPoints = 0;
  int systemType = 0;  // sent with the request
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
  int recruitType = 0;  // whose list has the hero: 1 junior, 2 senior, 3 top; others are in the full list only
  int heroId = 0;
};
using RecruityPreviewTemplateVODataCenter = StaticTable<RecruityPreviewTemplateVO>;

// The rest is how the server draws heroes: the boxes of each recruit kind, ...
struct PubBoxTemplateVO {
  int ID = 0;
  int recruitID = 0;
  int boxID = 0;
  int boxOdds = 0;
  int luck = 0, lucklimit = 0;
  int starLv = 0;
};
using PubBoxTemplateVODataCenter = StaticTable<PubBoxTemplateVO>;

// ... the boxes that a number of draws makes sure, ...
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
// ... what lies in such a box, ...
struct RecruitycleItemTemplateVO {
  int ID = 0;
  int boxID = 0;
  Slots<BoxDraw, 5, "itemType#", "itemId#", "item#", "odds#"> draws;
};
using RecruitycleItemTemplateVODataCenter = StaticTable<RecruitycleItemTemplateVO>;

// ... and the draws that have rules of their own.
struct RecruitycleSpecialTemplateVO {
  int ID = 0;
  std::string copyNum;
};
using RecruitycleSpecialTemplateVODataCenter = StaticTable<RecruitycleSpecialTemplateVO>;
