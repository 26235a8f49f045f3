#include "guidance/guide_progress.h"
#include "pve/levelmap/important_item.h"

// The rewards that the campaign's map highlights wait until the guide has told of them.
[[maybe_unused]] static const bool waits = (
    FbWaveImportentItem::hasReached =
        [](int step, int detailedStep) {
          auto& at = *BeginnersGuideLogic::guideData;
          return std::pair(at.step, at.detailedStep) >= std::pair(step, detailedStep);
        },
    true);
