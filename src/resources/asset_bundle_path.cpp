/*
 * Sorts the package's loose files into named bundles and offers a bundle in two forms: as a source
 * that reads the loose files directly, or packed into a zip archive in memory. BundlesIn builds
 * the map from bundle names to contents, PackageBundles keeps that map for the current package,
 * and OpenLoose looks a bundle up in it. Pack turns the contents of one bundle into bytes that can
 * be measured and digested like a download.
 */
#include "resources/asset_bundle_path.h"

#include <zip.h>

#include <filesystem>

#include "engine/assets/assets.h"
#include "engine/files.h"
#include "engine/log.h"
#include "resources/resource_manager.h"

namespace fs = std::filesystem;

namespace {
class LooseBundle : public FileSource {
 public:
  explicit LooseBundle(const AssetBundlePath::Contents& files) : files_(files) {}
  bool Has(const std::string& name) const override { return files_.contains(name); }
  std::optional<std::string> Read(const std::string& name) const override {
    auto file = files_.find(name);
    auto content = file == files_.end() ? std::nullopt : Files::Read(file->second);
    if (!content) Log::Error("can't read " + name);
    return content;
  }
  std::vector<std::string> Names() const override {
    std::vector<std::string> names;
    for (auto& [name, path] : files_) names.push_back(name);
    return names;
  }

 private:
  // A copy, so an open bundle keeps its paths when PackageBundles reads the folder again and
  // replaces its map.
  const AssetBundlePath::Contents files_;
};

template <class Each>
void ForFilesIn(const fs::path& folder, Each each) {
  std::error_code none;
  // With the error code, a folder that doesn't exist gives no files instead of an exception.
  for (auto& entry : fs::recursive_directory_iterator(folder, none))
    if (entry.is_regular_file()) each(entry.path());
}
}  // namespace

namespace AssetBundlePath {
std::string GetOutPackagePath() { return Files::Data() + "/downloads/"; }
std::string GetLanguageAssetPath(const std::string& fileName) {
  auto newer = ResourceManager::Downloaded(fileName);
  return newer.empty() ? Files::Package() + "/texts/" + fileName : newer;
}

std::string BundleOfEffect(const std::string& assetName) {
  bool isOfKind = assetName.starts_with("p_") || assetName.starts_with("b_") || assetName.starts_with("m_");
  // The search starts behind the prefix: in p_fire_01 it finds the underscore at 6, which gives
  // effect_p_fire. In p_fire it finds none, so that effect keeps its own name.
  auto end = isOfKind ? assetName.find('_', 2) : assetName.npos;
  return end == assetName.npos ? assetName : "effect_" + assetName.substr(0, end);
}

std::map<std::string, Contents> BundlesIn(const std::string& package) {
  std::map<std::string, Contents> all;
  ForFilesIn(package + "/tables", [&](auto& file) { all[STATIC_DATA_CENTER][file.filename()] = file; });
  ForFilesIn(package + "/Scenes",
             [&](auto& file) { all[LEVEL_ASSETBUNDLE_PREFIX + file.stem().string() + extension][file.filename()] = file; });
  ForFilesIn(package + "/assets", [&](auto& file) {
    auto name = file.stem().string();
    all[(file.extension() == ".json" ? BundleOfEffect(name) : name) + extension][file.filename()] = file;
  });
  ForFilesIn(package + "/ui", [&](auto& file) {
    auto inside = file.lexically_relative(package + "/ui");
    auto bundle = inside.begin()->string();
    all[bundle + extension][inside.lexically_relative(bundle)] = file;
  });
  // Unlike in ui, names keep the first folder: art/icons/sword.png becomes icons/sword.png in
  // art_icons.bundle.
  ForFilesIn(package + "/art", [&](auto& file) {
    auto inside = file.lexically_relative(package + "/art");
    all[ART_PREFIX + inside.begin()->stem().string() + extension][inside] = file;
  });
  return all;
}

// The reference stays valid, but a new reading replaces what it refers to, so don't keep iterators
// or entries across such a call.
const std::map<std::string, Contents>& PackageBundles(bool anew) {
  static std::string package;
  static std::map<std::string, Contents> bundles;
  if (package != Files::Package() || anew) {
    package = Files::Package();
    bundles = BundlesIn(package);
  }
  return bundles;
}
std::unique_ptr<FileSource> OpenLoose(const std::string& bundle) {
  auto files = PackageBundles().find(bundle);
  return files == PackageBundles().end() ? nullptr : std::make_unique<LooseBundle>(files->second);
}

std::string Pack(const Contents& files) {
  zip_error_t error;
  auto* target = zip_source_buffer_create(nullptr, 0, 0, &error);
  auto* archive = target ? zip_open_from_source(target, ZIP_TRUNCATE, &error) : nullptr;
  if (!archive) throw std::runtime_error("can't pack a bundle");
  // The archive owns the source and releases it in zip_close. This second reference keeps the
  // packed bytes readable afterwards.
  zip_source_keep(target);
  std::unique_ptr<zip_source_t, decltype(&zip_source_free)> packed(target, &zip_source_free);

  // 1 January 2000. Archives store the date without a time zone, so the same files give the same archive everywhere.
  constexpr uint16_t firstDay = 20 << 9 | 1 << 5 | 1;
  for (auto& [name, path] : files) {
    // This only registers the path; libzip reads the file's data in zip_close. The map gives the
    // names in sorted order, which keeps the archive the same each time.
    auto at = zip_file_add(archive, name.c_str(), zip_source_file(archive, path.c_str(), 0, 0), ZIP_FL_ENC_UTF_8);
    if (at < 0) throw std::runtime_error("can't pack " + path);
    zip_file_set_dostime(archive, at, 0, firstDay, 0);
    // No compression: twenty times as fast, and the result doesn't depend on the library.
    zip_set_file_compression(archive, at, ZIP_CM_STORE, 0);
  }
  // A failed zip_close leaves the archive open, so its message is copied before the archive is
  // discarded.
  if (zip_close(archive) != 0) {
    std::string why = zip_strerror(archive);
    zip_discard(archive);
    throw std::runtime_error("can't pack a bundle: " + why);
  }
  zip_stat_t about;
  zip_source_stat(packed.get(), &about);
  std::string bytes(about.size, '\0');
  if (zip_source_open(packed.get()) != 0) throw std::runtime_error("can't read a packed bundle");
  zip_source_read(packed.get(), bytes.data(), bytes.size());
  zip_source_close(packed.get());
  return bytes;
}
}  // namespace AssetBundlePath
