/*
 * Puts stands and part-built models into the view that DisplayModelManager holds. ShowModels()
 * clears the view, then gets a loader for each model from GetController(), places it by the layout
 * and starts loading. Loaders stay in loadModelCtrls after ParkModels() has released their models,
 * so that a later call can use them again. DisplayModelManager::instance must exist by then, since
 * new loaders are made below it.
 */
#include "show/more_models.h"

#include "core/scene_helpers.h"

static std::array<Handle<SceneObject>, 2> customModels;
static std::deque<Handle<LoadDisplayModelController>> loadModelCtrls;  // the latest models are kept

void DisplayModels::ShowCustomHeroStage(EmModelDisplayType displayType, int index) {
  auto& stand = customModels.at(static_cast<size_t>(index));
  // The old stand goes before the layout is checked, so a type without a stage leaves the place
  // empty.
  Destroy(stand.Get());
  stand = nullptr;
  auto* layout = DisplayModelManager::GetDisplayInfo(displayType);
  if (!layout || layout->stageResName.empty()) return;
  AssetBundleLoader::LoadAsset(layout->stageResName, [&stand, layout](Ptr<const Asset> asset) {
    if (!asset || !DisplayModelManager::instance) return;
    // Two loads for one place can be under way at once; the later answer removes what the earlier
    // one put there.
    Destroy(stand.Get());
    stand = asset->Instantiate(&DisplayModelManager::instance->Owner());
    if (!stand) return;
    MUtils::SetAllChildLayer(stand, "RenderTexture");
    stand->position = layout->modelPosition.Now();
    stand->rotation = glm::quat(glm::radians(layout->modelRotate));
    stand->scale = layout->modelScale;
  });
}
void DisplayModels::ReleaseCustomModel() {
  for (auto& stand : customModels) {
    Destroy(stand.Get());
    stand = nullptr;
  }
}

void DisplayModels::ParkModels() {
  for (auto& loader : loadModelCtrls)
    if (loader) loader->ReleaseModel();
}
void DisplayModels::ShowOnlyBackGround(EmModelDisplayType type) {
  ParkModels();
  DisplayModelManager::DestoryModel();
  DisplayModelManager::ShowModel(0, true, type);
}
LoadDisplayModelController& DisplayModels::GetController(size_t modelCount, const LoadDisplayModelInfoData& infoData) {
  constexpr size_t most = 16;
  std::erase_if(loadModelCtrls, [](auto& loader) { return !loader; });
  for (auto& loader : loadModelCtrls) {
    auto& has = loader->InfoData();
    // A single model takes the first loader with its modelID; among several the key must match
    // too, so that two of the same model can have a loader each.
    if (has.modelID == infoData.modelID && (modelCount == 1 || has.key == infoData.key)) return *loader;
  }
  // At the limit the loader made first goes; using one again doesn't move it back in the queue.
  if (loadModelCtrls.size() >= most) {
    Destroy(&loadModelCtrls.front()->Owner());
    loadModelCtrls.pop_front();
  }
  auto* place = SceneObject::Create("ModelController", &DisplayModelManager::instance->Owner());
  loadModelCtrls.emplace_back(place->Add<LoadDisplayModelController>());
  return *loadModelCtrls.back();
}
void DisplayModels::ShowModels(std::vector<LoadDisplayModelInfoData> infos, EmModelDisplayType type,
                               std::vector<CheckModelAnimTime> bornCallList) {
  constexpr float apart = 150;
  ShowOnlyBackGround(type);
  auto* layout = DisplayModelManager::GetDisplayInfo(type);
  if (!layout) return;
  bornCallList.resize(infos.size());
  // The row is centred on the layout's position: three models stand at 150, 0 and -150 from it.
  // One with a modelID below 1 is skipped but leaves its gap.
  float first = static_cast<float>(infos.size() - 1) * apart / 2;
  for (size_t i = 0; i < infos.size(); ++i) {
    auto& info = infos[i];
    if (info.modelID < 1) continue;
    info.warHorseLoadInfo.isUseHd = layout->animationOrder != EmModelAnimationOrder::DaiJi;
    if (info.animationArray.empty()) info.animationArray = layout->animationArray;
    auto& loader = GetController(infos.size(), info);
    auto& place = loader.Owner();
    place.position = layout->modelPosition.Now() + glm::vec3(first - static_cast<float>(i) * apart, 0, 0);
    place.rotation = glm::quat(glm::radians(layout->modelRotate));
    place.scale = layout->modelScale;
    loader.SetBornAnimCallback(std::move(bornCallList[i]));
    loader.LoadModel(info);
  }
}
void DisplayModels::ShowModel(int modelID, EmModelDisplayType displayType, CheckModelAnimTime bornAnimCallback) {
  LoadDisplayModelInfoData info;
  info.modelID = modelID;
  ShowModels({info}, displayType, {std::move(bornAnimCallback)});
}
