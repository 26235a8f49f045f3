/*
 * Registers the tournament's tables, has two item columns checked at loading, and finds the price
 * of a purchase.
 */
#include "staticdata/world/all_star.h"

TABLE(AllStarConstantTemplateVO);
TABLE(AllStarBuyTemplateVO);
TABLE(AllStarKnockoutGroupTemplateVO);
TABLE(AllStarRewardTemplateVO);
TABLE(AllStarScoreTemplateVO);
TABLE(AllstarBettingTemplateVO);
TABLE(AllstarTSTemplateVO);
REFERENCE(AllStarConstantTemplateVO, voucherID, ItemTemplateVO);
REFERENCE(AllStarConstantTemplateVO, guessItemId, ItemTemplateVO);

// After the last row the price stays the same.
Row<AllStarBuyTemplateVO> AllStarBuyTemplateVO::OfPurchase(int number) {
  auto row = AllStarBuyTemplateVODataCenter::GetTemplateVO(number);
  // Takes the last key, provided keys run from 0 without gaps: with 5 rows, purchase 9 gets row 4.
  // An empty table gives an empty Row.
  return row ? row
             : AllStarBuyTemplateVODataCenter::GetTemplateVO(static_cast<int>(AllStarBuyTemplateVODataCenter::Rows().size()) - 1);
}
