/*
 * Reduces a hero's description to a model request; for normal heroes the suit effect becomes 0
 * when isShowSuit is off or a skin is visible.
 */
#include "hero/load_info.h"

namespace GenerateLoadInfoData {
LoadDisplayModelInfoData GenerateInfoData(const GenerateLoadParamsNormal& params) {
  constexpr int isHidden = 1;
  bool wearsSkin = HeroDataCenter::GetSkinTemplateVOBySkinList(params.skinList) && params.hideSkin != isHidden;
  return {.modelID = params.modelId, .suitEffectId = params.isShowSuit && !wearsSkin ? params.suitId : 0};
}
LoadDisplayModelInfoData GenerateInfoData(const GenerateLoadParamsSynth& params) { return {.modelID = params.modelId}; }
}  // namespace GenerateLoadInfoData
