#include <filesystem>
#include <mutex>

#include "core/text.h"
#include "engine/files.h"
#include "resources/asset_bundle_path.h"
#include "servers/accounts.h"
#include "servers/realm.h"

// The center server tells the addresses of the other servers and the version of the newest files. The resource server delivers
// the files. They are created from the sample folder: texts as single files, everything else as bundles.

namespace fs = std::filesystem;

namespace {
const std::string texts = "Language/", bundles = "Android/";

struct Download {
  std::string page, md5, bytes;  // page: folder and digest, like Res/Language/0cc1...
};
// All files that were ever published, by their stamps. The servers of several tests share them. Old versions are kept for players
// who use an older list.
std::mutex publishing;
std::map<std::string, Download> copies;

// Creates a download from these files, as a single file or a bundle. It is created again only if a file has changed.
const Download& Made(const std::string& folder, const AssetBundlePath::Contents& files) {
  std::string stamp;
  for (auto& [name, path] : files)
    stamp += Str(path, ' ', fs::file_size(path), ' ', fs::last_write_time(path).time_since_epoch().count(), '\n');
  std::lock_guard lock(publishing);
  auto& made = copies[stamp];
  if (made.md5.empty()) {
    made.bytes = folder == bundles ? AssetBundlePath::Pack(files) : Files::Read(files.begin()->second).value_or("");
    made.md5 = MUtils::Md5(made.bytes);
    made.page = "Res/" + folder + made.md5;
  }
  return made;
}

// All downloads, by their names in the version list.
std::map<std::string, const Download*> Downloads() {
  std::map<std::string, const Download*> all;
  auto& sample = Realm::Running().sample;
  std::error_code none;
  for (auto& entry : fs::directory_iterator(sample + "/texts", none))
    all[texts + entry.path().filename().string()] = &Made(texts, {{"", entry.path()}});
  for (auto& [name, files] : AssetBundlePath::BundlesIn(sample)) all[bundles + name] = &Made(bundles, files);
  return all;
}

struct Published {
  int32_t version = 0;
  std::string files;  // digest of the list of files
};
// Creates the list of all files, with a version number that rises with each change.
std::string VersionList() {
  std::string list;
  for (auto& [name, file] : Downloads()) list += Str(name, '@', file->md5, '@', file->bytes.size(), '\n');
  Shared<Published> published;
  if (auto digest = MUtils::Md5(list); published->files != digest) {
    ++published->version;
    published->files = digest;
  }
  return MUtils::Format("<WAN2.5.0_00000_{0:00000}>\n", published->version) + list;
}

PAGE(Center, "center.py", const WebRequest& request) {
  if (request["clientBatch"].empty()) return {"102"};
  if (!IsSigned(request, {"clientBatch", "gameCode"})) return {"101"};
  auto list = VersionList();
  auto& at = Realm::Running().addresses;
  return {
      Str("100;", at[Host::Login], "/;", at[Host::Resource], ';', at[Host::Statistics], ';', list.substr(1, list.find('>') - 1))};
}

// Returns the list of the newest files, for example as MD5/Android/md5InfoFile_WAN2.5.0_00000_00001.txt.
PAGE(Resource, "MD5/", const WebRequest& request) {
  auto list = VersionList();
  auto version = request.page.substr(request.page.find('_') + 1);
  return {Str('<', version.substr(0, version.rfind('.')), list.substr(list.find('>')))};
}
PAGE(Resource, "Res/", const WebRequest& request) {
  Downloads();
  std::lock_guard lock(publishing);
  auto copy = std::ranges::find(copies, request.page, [](auto& entry) { return entry.second.page; });
  return copy == copies.end() ? WebReply{"", 404} : WebReply{copy->second.bytes};
}
}  // namespace
