#pragma once
#include <functional>
#include <string>

class SceneObject;

// Brings scenes and assets out of the bundles.
namespace AssetBundleLoader {
// The scene's content, placed at the top; null when it can't be loaded.
void LoadScene(const std::string& sceneName, std::function<void(SceneObject*)> done);
void ClearScene();
bool IsLoadAssetOver();
float LoadAssetProgress();  // the share of the asked-for assets that is there, 0 to 1
void ClearAsset();          // drops what nobody holds
}  // namespace AssetBundleLoader
