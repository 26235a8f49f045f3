#include "staticdata/gear/refining.h"

#include "staticdata/static_data_center.h"

TABLE(SuccinctTemplateVO);
TABLE(SuccinctIDTemplateVO);
TABLE(SuccinctLibraryTemplateVO);
TABLE(SuccinctslimitTemplateVO);
TABLE(PromotionTemplateVO);
TABLE(PromotionadditionTemplateVO);

REFERENCE(SuccinctTemplateVO, equipID, EquipTemplateVO);
REFERENCE(PromotionadditionTemplateVO, equipID, EquipTemplateVO);

// Scales the first-stage limit by the stage's factor and drops the fraction.
int SuccinctTemplateVO::Attribute::AtStage(int stage) const {
  return static_cast<int>(static_cast<float>(limit) * SuccinctslimitTemplateVO::Factor(stage));
}
// Sums the stages: the first counts 1, and each later one adds 1 plus the percentage in the row
// before it. With 0.5 in rows 1 and 2, stage 3 gives 1 + 1.5 + 1.5 = 4. A missing row adds
// nothing.
float SuccinctslimitTemplateVO::Factor(int stage) {
  if (stage < 1) return 0;
  float factor = 1;
  for (int reached = 1; reached < stage; ++reached)
    if (auto row = SuccinctslimitTemplateVODataCenter::GetTemplateVO(reached, true))
      factor += 1 + StaticDataCenter::GetPercent(row->succinctStagelimit);
  return factor;
}
