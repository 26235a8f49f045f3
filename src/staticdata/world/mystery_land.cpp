/*
 * Registers the tables of the mystery land and links path points to their successors and events to
 * pictures. It also works out choices and costs of events and the price of starting again.
 */
#include "staticdata/world/mystery_land.h"

TABLE(MysteryLandPathTemplateVO);
TABLE(MysteryLandEventTemplateVO);
TABLE(MysteryLandHeroTemplateVO);
TABLE(MysteryLandBuyTemplateVO);
REFERENCE(MysteryLandPathTemplateVO, nextPointId, MysteryLandPathTemplateVO);
REFERENCE(MysteryLandEventTemplateVO, head, TextureData);

int MysteryLandEventTemplateVO::ChoiceCount() const {
  if (eventType == EmMysteryLandEvent::Rob) return 2;
  // Only trailing empty labels are dropped: "a", "", "c", "" counts as 3.
  int count = static_cast<int>(choices.size());
  while (count > 1 && choices[count - 1].label.empty()) --count;
  return count;
}

const RewardSlot& MysteryLandEventTemplateVO::CostOf(int choice) const {
  // In a robbery choice 2 costs what the third slot says.
  return choices.at(IsDuel(choice) ? 2 : choice - 1).cost;
}

int MysteryLandBuyTemplateVO::PriceOf(int time) {
  if (auto row = MysteryLandBuyTemplateVODataCenter::GetTemplateVO(time)) return row->price;
  auto rows = MysteryLandBuyTemplateVODataCenter::Rows();
  return rows.empty() ? 0 : rows.back()->price;
}
