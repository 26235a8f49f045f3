#include <zip.h>

#include <filesystem>
#include <mutex>

#include "core/text.h"
#include "engine/files.h"
#include "servers/accounts.h"
#include "servers/realm.h"

// The center server, which tells where the others are and which files are the newest, and the resource server, which has them.
// They are made from the sample folder: each text is a file; the tables and each folder below bundles/ are a bundle.

namespace fs = std::filesystem;

namespace {
struct Download {
  std::string md5, bytes;
};

std::string Pack(const fs::path& folder, const std::vector<fs::path>& files) {
  auto target = fs::temp_directory_path() / ("pack" + Token());
  auto* archive = zip_open(target.c_str(), ZIP_CREATE | ZIP_EXCL, nullptr);
  bool well = archive;
  for (size_t i = 0; well && i < files.size(); ++i) {
    auto* source = zip_source_file(archive, files[i].c_str(), 0, 0);
    // One date for all, so that the same files give the same bytes.
    well = zip_file_add(archive, fs::relative(files[i], folder).c_str(), source, ZIP_FL_ENC_UTF_8) >= 0 &&
           zip_file_set_mtime(archive, i, 946'684'800, 0) == 0;
  }
  if (!well || zip_close(archive) != 0) throw std::runtime_error("can't pack " + folder.string());
  auto bytes = Files::Read(target).value_or("");
  fs::remove(target);
  return bytes;
}

// What the folder or file is when it is downloaded; made anew only when something in it has changed.
const Download& Made(const fs::path& from) {
  std::vector<fs::path> files;
  if (fs::is_directory(from))
    for (auto& entry : fs::recursive_directory_iterator(from))
      if (entry.is_regular_file()) files.push_back(entry.path());
  std::sort(files.begin(), files.end());
  std::string stamp = from;
  for (auto& file : files.empty() ? std::vector{from} : files)
    stamp += Str('\n', file.string(), ' ', fs::file_size(file), ' ', fs::last_write_time(file).time_since_epoch().count());
  static std::mutex mutex;
  static std::map<std::string, Download> all;  // by their stamps; the servers of many tests share them
  std::lock_guard lock(mutex);
  auto& made = all[stamp];
  if (made.md5.empty())
    made.bytes = fs::is_directory(from) ? Pack(from, files) : Files::Read(from).value_or(""), made.md5 = MUtils::Md5(made.bytes);
  return made;
}

// All there is, by the names in the version list.
std::map<std::string, const Download*> Downloads() {
  std::map<std::string, const Download*> all;
  fs::path sample = Realm::Running().sample;
  auto add = [&](const char* folder, const std::string& to, const std::string& ending) {
    std::error_code none;
    for (auto& entry : fs::directory_iterator(sample / folder, none))
      all[to + entry.path().filename().string() + ending] = &Made(entry.path());
  };
  add("texts", "Language/", "");
  add("bundles", "Android/", ".bundle");
  if (fs::exists(sample / "tables")) all["Android/StaticDataCenter.bundle"] = &Made(sample / "tables");
  return all;
}

struct Published {
  int32_t version = 0;
  std::string files;  // the digest of their list
};
// The list of all files under its version, which grows with each change.
std::string VersionList() {
  std::string list;
  for (auto& [name, file] : Downloads()) list += Str(name, '@', file->md5, '@', file->bytes.size(), '\n');
  Shared<Published> published;
  if (auto digest = MUtils::Md5(list); published->files != digest) ++published->version, published->files = digest;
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

PAGE(Resource, "MD5/", const WebRequest&) { return {VersionList()}; }
// Files are asked for by their folder and digest: Res/Language/0cc1...
PAGE(Resource, "Res/", const WebRequest& request) {
  for (auto& [name, file] : Downloads())
    if (request.page == "Res/" + name.substr(0, name.find('/') + 1) + file->md5) return {file->bytes};
  return {"", 404};
}
}  // namespace
