/*
 * Finds assets, scenes, panels, pictures and tables in their bundles and hands them to callers,
 * fetching missing bundles where that is allowed. Asset requests are answered within the call if
 * no download is needed; otherwise they wait in one queue that FetchNext works off bundle by
 * bundle. Scenes and pictures start their own downloads and don't count towards the progress.
 * Reading goes through Read, which prefers the downloaded copy and falls back to the package's.
 */
#include "resources/asset_bundle_loader.h"

#include <deque>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/log.h"
#include "engine/scene_object.h"
#include "resources/asset_bundle_path.h"
#include "resources/resource_manager.h"

using AssetBundleLoader::LoadFileFinish;

namespace {
struct LoadAssetInfo {
  std::string assetName, bundle;
  LoadFileFinish callback;
};
std::deque<LoadAssetInfo> loadAssetList;  // assets whose bundles must be downloaded first
// Lets one download of the queue run at a time. It is independent of the list, which
// CancelLoadAsset can empty while a download is still running.
bool isFetching = false;
int loadingAssetCount = 0, loadingAssetDoneCount = 0;
// Held weakly, so requests share an asset while somebody uses it, and an expired entry leads to a
// new read. The key is the asset's name alone, without the bundle.
std::map<std::string, std::weak_ptr<const Asset>, std::less<>> assets;

// Reads a bundle's downloaded copy. If there is none or it is damaged, reads the package's copy.
bool Read(const std::string& bundle, const std::function<bool(const FileSource&)>& read) {
  // The reader decides what counts as damaged by returning false. It can run twice, once for each
  // copy, so it must not rely on leftovers of the first run. A rejected download is deleted, so
  // that later reads don't try it again.
  if (auto newer = ResourceManager::Downloaded(bundle); !newer.empty()) {
    if (auto source = FileSource::Open(newer); source && read(*source)) return true;
    Log::Error(bundle + "没有在该找到文件的地方找到文件, 去备用地址寻找 " + newer);
    ResourceManager::DeletePesistentFile(bundle);
  }
  auto own = AssetBundlePath::OpenLoose(bundle);
  return own && read(*own);
}

void Fail(const std::string& name, const std::string& bundle) {
  // Remembers the names already reported, so an asset that is requested again and again is logged
  // once.
  static std::set<std::string> told;
  if (told.insert(name).second) Log::Error(Str("Load Res ", name, " in <", bundle, "> Error"));
}

Ptr<const Asset> Take(const std::string& name, const std::string& bundle) {
  Ptr<const Asset> asset = assets[name].lock();
  if (asset) return asset;
  Read(bundle, [&](const FileSource& source) {
    for (std::filesystem::path file : source.Names()) {
      // Only the file name without folder and ending counts: "fx/p_fire_01.json" matches
      // "p_fire_01". The first match wins.
      if (file.stem() != name) continue;
      auto bytes = source.Read(file);
      // An unreadable file marks the whole copy as damaged, which sends Read to the package's
      // copy.
      if (!bytes) return false;
      asset = std::make_shared<const Asset>(Asset{name, file.extension(), std::move(*bytes)});
      return true;
    }
    return true;  // the bundle is fine, but doesn't hold this asset
  });
  if (!asset) {
    Fail(name, bundle);
    return asset;
  }
  assets[name] = asset;
  return asset;
}

bool IsHere(const std::string& bundle) {
  return !ResourceManager::Downloaded(bundle).empty() || AssetBundlePath::PackageBundles().contains(bundle);
}
bool NeedDownload(const std::string& bundle) {
  // The server is asked last, only for bundles that aren't on the device. During login the answer
  // is false at once, so a request for a missing bundle is answered with null instead of waiting.
  return !AssetBundleLoader::isAtLogin() && !IsHere(bundle) && ResourceManager::CheckTheResExistServer(bundle);
}

void Answer(const LoadAssetInfo& info) {
  ++loadingAssetDoneCount;
  auto asset = Take(info.assetName, info.bundle);
  if (info.callback) Guard(info.assetName, [&] { info.callback(asset); });
}
void FetchNext() {
  if (isFetching || loadAssetList.empty()) return;
  isFetching = true;
  // The bundle's name is copied, because the queue may have changed by the time the download ends.
  auto done = [bundle = loadAssetList.front().bundle](ResourceManager::Mishap mishap) {
    isFetching = false;
    // All requests that have waited for this bundle. When the server is silent none waits on, or a scene would load for minutes.
    bool goesOn = mishap != ResourceManager::Mishap::Silence;
    // Entries for which the condition holds stay in front; the rest is returned in its old order.
    // For a queue a, b, a and bundle a, b stays and both a are served. After silence the condition
    // holds for none, so all are served.
    auto waited = std::ranges::stable_partition(loadAssetList, [&](auto& info) { return goesOn && info.bundle != bundle; });
    // Copied out and erased before the callbacks run, because a callback may request further
    // assets and so change the queue.
    std::vector<LoadAssetInfo> served(waited.begin(), waited.end());
    loadAssetList.erase(waited.begin(), waited.end());
    for (auto& info : served) Answer(info);
    FetchNext();
  };
  ResourceManager::Fetch(loadAssetList.front().bundle, done);
}

void Load(LoadAssetInfo info, AssetBundleLoader::TemporaryAssetType temporaryType) {
  using enum AssetBundleLoader::TemporaryAssetType;
  ++loadingAssetCount;
  info.bundle += AssetBundlePath::extension;
  // Also taken when the bundle exists nowhere: the callback then gets null within the call.
  if (!NeedDownload(info.bundle)) return Answer(info);
  loadAssetList.push_back(info);
  FetchNext();
  if (temporaryType == Null || !info.callback) return;
  std::string standIn = "temporaryAsset_Model";
  // The queue holds its own copy of the callback, which is therefore called a second time when the
  // download ends. Callers can tell the two apart with IsTemporary.
  if (auto asset = Take(standIn, standIn + AssetBundlePath::extension)) info.callback(asset);
}
}  // namespace

SceneObject* Asset::Instantiate(SceneObject* parent, bool asleep) const {
  SceneObject* object = nullptr;
  Guard(name, [&] {
    // The parser is set to accept comments and to throw on malformed text, hence the call within
    // Guard; object is assigned only once everything has succeeded.
    object = Templates::Instantiate("assets/" + name, nlohmann::ordered_json::parse(bytes, nullptr, true, true), parent, asleep);
  });
  return object;
}

namespace AssetBundleLoader {
bool Exists(const std::string& assetName) {
  auto bundle = assetName + AssetBundlePath::extension;
  return IsHere(bundle) || NeedDownload(bundle);
}
void LoadAsset(const std::string& assetName, LoadFileFinish callback, TemporaryAssetType temporaryType) {
  Load({assetName, assetName, std::move(callback)}, temporaryType);
}
void LoadEffectAsset(const std::string& assetName, LoadFileFinish callback) {
  Load({assetName, AssetBundlePath::BundleOfEffect(assetName), std::move(callback)}, TemporaryAssetType::Null);
}

bool IsLoadAssetOver() { return loadAssetList.empty(); }
float LoadAssetProgress() {
  // Equal counts give 1, which also avoids dividing by zero when nothing was requested. Three of
  // four requests give 0.75.
  return loadingAssetDoneCount == loadingAssetCount
             ? 1
             : static_cast<float>(loadingAssetDoneCount) / static_cast<float>(loadingAssetCount);
}
void ClearAsset() {
  // Resetting with requests still open would let their answers count against a total that no
  // longer includes them.
  if (IsLoadAssetOver())
    loadingAssetCount = loadingAssetDoneCount = 0;
  else
    Log::Error("ClearAsset Error: load asset is not over.");
}
void CancelLoadAsset() {
  // Open requests leave the total, so the progress can still reach 1: with 10 requested and 7
  // done, dropping 3 leaves 7 of 7. A running download isn't stopped.
  loadingAssetCount -= static_cast<int>(loadAssetList.size());
  loadAssetList.clear();
}

void LoadScene(const std::string& sceneName, std::function<void(SceneObject*)> done) {
  auto bundle = AssetBundlePath::LEVEL_ASSETBUNDLE_PREFIX + sceneName + AssetBundlePath::extension;
  // Ignores how the download ended and reads whatever copy there is. Everything is captured by
  // value because this may run after LoadScene has returned; done gets null on failure.
  auto place = [=](ResourceManager::Mishap) {
    SceneObject* scene = nullptr;
    Read(bundle, [&](const FileSource& source) {
      auto written = source.Read(sceneName + ".json");
      Guard(sceneName, [&] {
        if (written)
          scene = Templates::Instantiate("Scenes/" + sceneName, nlohmann::ordered_json::parse(*written, nullptr, true, true),
                                         nullptr, false);
      });
      // A scene that can't be built counts as damage, so the package's copy gets its turn.
      return scene != nullptr;
    });
    done(scene);
  };
  NeedDownload(bundle) ? ResourceManager::Fetch(bundle, place) : place(ResourceManager::Mishap::None);
}

static SceneObject* LoadPanel(const std::string& bundle, const std::string& path, SceneObject* parent) {
  SceneObject* panel = nullptr;
  if (!IsHere(bundle + AssetBundlePath::extension)) return panel;
  Read(bundle + AssetBundlePath::extension, [&](const FileSource& source) {
    auto file = path + ".json";
    auto written = source.Has(file) ? source.Read(file) : std::nullopt;
    Guard(path, [&] {
      if (written)
        panel = Templates::Instantiate(bundle + "/" + path, nlohmann::ordered_json::parse(*written, nullptr, true, true), parent,
                                       true);
    });
    // A panel that the bundle doesn't hold is no damage and simply yields null. One that is there
    // but can't be built makes Read try the other copy.
    return !source.Has(file) || panel;
  });
  return panel;
}
SceneObject* LoadBattleUIPanel(const std::string& path, SceneObject* parent) { return LoadPanel("BattleUI", path, parent); }
SceneObject* LoadMainCityUIPanel(const std::string& path, SceneObject* parent) { return LoadPanel("MainCityUI", path, parent); }

bool LoadPicture(const std::string& atlas, const std::string& name, std::function<void()> arrived) {
  static std::map<std::string, std::vector<std::function<void()>>> waiting;  // by bundle
  for (auto& bundle : {AssetBundlePath::ART_PREFIX + atlas + AssetBundlePath::extension,
                       AssetBundlePath::ART_PREFIX + name + AssetBundlePath::extension}) {
    if (!NeedDownload(bundle)) continue;
    auto& calls = waiting[bundle];
    // Moving is fine inside the loop, since both paths below return before another round.
    calls.push_back(std::move(arrived));
    if (calls.size() > 1) return true;  // the download is already running
    ResourceManager::Fetch(bundle, [bundle](ResourceManager::Mishap mishap) {
      // The list is emptied before the calls, so a new request made by one of them, or after a
      // failed download, starts a fresh download. On failure the callbacks are dropped uncalled.
      auto served = std::exchange(waiting[bundle], {});
      for (auto& call : served)
        if (mishap == ResourceManager::Mishap::None) Guard(bundle, call);
    });
    return true;
  }
  return false;
}

std::map<std::string, std::string> LoadStaticDataCenter() {
  std::map<std::string, std::string> files;
  bool isWhole = Read(AssetBundlePath::STATIC_DATA_CENTER, [&](const FileSource& source) {
    // Clears what a first, damaged copy may have left, so that tables of two copies never mix. One
    // unreadable table discards the whole set.
    files.clear();
    for (auto& name : source.Names())
      if (auto text = source.Read(name))
        files[name] = std::move(*text);
      else {
        files.clear();
        return false;
      }
    return !files.empty();
  });
  if (!isWhole) Log::Error(AssetBundlePath::STATIC_DATA_CENTER + " 备用地址也没有找到资源");
  return files;
}
}  // namespace AssetBundleLoader
