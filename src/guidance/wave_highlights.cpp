#include "guidance/guide/beginners_guide.h"
#include "pve/levelmap/important_item.h"

// The rewards that the campaign's map highlights wait until the guide has told of them.
ANSWERS(FbWaveImportentItem::hasReached, [](int step, int detailedStep) {
  auto& at = BeginnersGuideLogic::guide->guideData;
  return at && std::pair(at->step, at->detailedStep) >= std::pair(step, detailedStep);
});
