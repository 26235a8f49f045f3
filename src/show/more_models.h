#pragma once
#include "show/display_model_manager.h"
#include "show/model_loader.h"

// More that can be shown in DisplayModelManager's view. DisplayModelManager::Release removes all of it.
namespace DisplayModels {
// A stand under a model whose layout has none, in one of two places. Type None takes it away.
void ShowCustomHeroStage(EmModelDisplayType displayType, int index);
void ReleaseCustomModel();

// Models that are built from their parts, side by side. The callbacks hear how long the entrances take.
void ShowModels(std::vector<LoadDisplayModelInfoData> infos, EmModelDisplayType type,
                std::vector<CheckModelAnimTime> bornCallList = {});
void ShowModel(int modelID, EmModelDisplayType displayType, CheckModelAnimTime bornAnimCallback = {});
void ShowOnlyBackGround(EmModelDisplayType type);
LoadDisplayModelController& GetController(size_t modelCount, const LoadDisplayModelInfoData& infoData);
void ParkModels();
}  // namespace DisplayModels
