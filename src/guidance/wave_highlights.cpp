#include "guidance/guide/beginners_guide.h"
#include "pve/levelmap/important_item.h"

// The campaign's map highlights some rewards. This happens only after the guide has explained them.
ANSWERS(FbWaveImportentItem::hasReached, [](int step, int detailedStep) {
  auto& at = BeginnersGuideLogic::guide->guideData;
  return at && std::pair(at->step, at->detailedStep) >= std::pair(step, detailedStep);
});
