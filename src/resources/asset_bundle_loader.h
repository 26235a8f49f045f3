#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/hook.h"
#include "engine/object.h"

class SceneObject;

// Something out of a bundle, as its file holds it: a sound, a model, an effect. It leaves the memory with its last holder.
struct Asset {
  std::string name;    // "p_fire_01"
  std::string ending;  // ".json"
  std::string bytes;
  bool IsTemporary() const { return name.starts_with("temporaryAsset"); }
  // A copy of the object that it describes; null when it is no template.
  SceneObject* Instantiate(SceneObject* parent, bool asleep = false) const;
};

// Brings assets, scenes and tables out of the bundles, from the newest copy that is here. What only the resource server has is
// fetched first. Package files lie in sample/assets/, in whatever folders, and are asked for by their name without the ending:
//   AssetBundleLoader::LoadAsset("button", [this](Ptr<const Asset> asset) { if (asset) Play(clip_ = asset); });
namespace AssetBundleLoader {
inline Hook<bool()> isAtLogin;  // where nobody waits for art: what isn't here is left out
// Null when it can't be had. What is on the device comes within the call, whatever else is on its way.
using LoadFileFinish = std::function<void(Ptr<const Asset> asset)>;
// What stands in for an asset that has to be fetched first: it comes at once, and the asset itself later.
enum class TemporaryAssetType { Null, Model };
bool Exists(const std::string& assetName);  // here or on the resource server
void LoadAsset(const std::string& assetName, LoadFileFinish callback,
               TemporaryAssetType temporaryType = TemporaryAssetType::Null);
void LoadEffectAsset(const std::string& assetName, LoadFileFinish callback);  // effects of a kind share a bundle

bool IsLoadAssetOver();
float LoadAssetProgress();  // the share of the asked-for assets that is there, 0 to 1
void ClearAsset();          // counts anew
void CancelLoadAsset();     // nobody hears any more of what is on its way

// The scene's content, placed at the top; null when it can't be loaded.
void LoadScene(const std::string& sceneName, std::function<void(SceneObject*)> done);
// Screens for fights and for the city, by their ids; null where their bundle isn't here or has none of that name.
SceneObject* LoadBattleUIPanel(const std::string& path, SceneObject* parent);
SceneObject* LoadMainCityUIPanel(const std::string& path, SceneObject* parent);

// Fetches a picture that only the resource server has; it is then seen wherever it belongs. False when there is nothing to fetch.
bool LoadPicture(const std::string& atlas, const std::string& name, std::function<void()> arrived);

std::map<std::string, std::string> LoadStaticDataCenter();  // the tables' files by their names; none: there is no whole copy
}  // namespace AssetBundleLoader
