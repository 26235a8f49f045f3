#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/hook.h"
#include "engine/object.h"

class SceneObject;

// The content of an asset's file: a sound, a model, an effect. It is freed when nobody holds it any more.
struct Asset {
  std::string name;    // "p_fire_01"
  std::string ending;  // ".json"
  std::string bytes;
  bool IsTemporary() const { return name.starts_with("temporaryAsset"); }
  // Creates the object that the asset describes; null if it describes none.
  SceneObject* Instantiate(SceneObject* parent, bool asleep = false) const;
};

// Loads assets, scenes and tables from the newest copies of their bundles. A bundle that only the resource server has is
// downloaded first. In the package, assets are files anywhere below sample/assets/; their names are used without the ending:
//   AssetBundleLoader::LoadAsset("button", [this](Ptr<const Asset> asset) { if (asset) Play(clip_ = asset); });
namespace AssetBundleLoader {
inline Hook<bool()> isAtLogin;  // then nothing is downloaded for a screen, and what isn't on the device is left out
// Gets null if the asset can't be loaded. If the asset is on the device, the callback runs within the call.
using LoadFileFinish = std::function<void(Ptr<const Asset> asset)>;
// A placeholder for an asset that must be downloaded first. The callback gets it at once, and the asset itself later.
enum class TemporaryAssetType { Null, Model };
bool Exists(const std::string& assetName);  // on this device or on the resource server
void LoadAsset(const std::string& assetName, LoadFileFinish callback,
               TemporaryAssetType temporaryType = TemporaryAssetType::Null);
void LoadEffectAsset(const std::string& assetName, LoadFileFinish callback);  // effects of a kind share a bundle

bool IsLoadAssetOver();
float LoadAssetProgress();  // the part of the requested assets that is loaded, 0 to 1
void ClearAsset();          // resets the progress
void CancelLoadAsset();     // drops the callbacks of all open requests

// Creates the scene's content as an object without a parent; null if it can't be loaded.
void LoadScene(const std::string& sceneName, std::function<void(SceneObject*)> done);
// Screens for fights and for the city, by their ids; null where their bundle isn't here or has none of that name.
SceneObject* LoadBattleUIPanel(const std::string& path, SceneObject* parent);
SceneObject* LoadMainCityUIPanel(const std::string& path, SceneObject* parent);

// Downloads a picture that only the resource server has. `arrived` is called when it can be drawn. False: there is nothing to
// download.
bool LoadPicture(const std::string& atlas, const std::string& name, std::function<void()> arrived);

std::map<std::string, std::string> LoadStaticDataCenter();  // the tables' files by name; empty: there is no complete copy
}  // namespace AssetBundleLoader
