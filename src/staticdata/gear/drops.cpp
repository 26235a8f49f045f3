/*
 * Sets up the reward tables and turns a score into an item count.
 */
#include "staticdata/gear/drops.h"

TABLE(RewardTemplateVO);
TABLE(RandomTemplateVO);
TABLE(TreasureBoxTemplateVO);
TABLE(TreasureTemplateVO);
TABLE(BasicRewardTemplateVO);
TABLE(RandomRewardTemplateVO);
TABLE(BoxTemplateVO);
TABLE(ExchangeDropTemplateVO);

int RewardTemplateVO::CalculateScore(int value) const {
  constexpr int life = 3;
  if (rewardValues <= 0) return 0;
  // Type 3 rounds up and ignores item.count: 250 points at 100 each give 3, while other types with
  // count 2 give 4.
  return rewardType == life ? (value + rewardValues - 1) / rewardValues : value / rewardValues * item.count;
}
