#include "resources/asset_bundle_loader.h"

#include "engine/assets/templates.h"
#include "engine/scene_object.h"

namespace AssetBundleLoader {
void LoadScene(const std::string& sceneName, std::function<void(SceneObject*)> done) {
  done(Templates::Instantiate("Scenes/" + sceneName, nullptr, false));
}
void ClearScene() {}
bool IsLoadAssetOver() { return true; }
float LoadAssetProgress() { return 1; }
void ClearAsset() {}
}  // namespace AssetBundleLoader
