#include "resources/resource_manager.h"

#include <deque>
#include <filesystem>

#include "core/text.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/web.h"

namespace fs = std::filesystem;

namespace {
const std::string listName = "AndroidHDmd5.txt";
std::string Downloads() { return Files::Data() + "/downloads/"; }

VersionList downloaded;
std::map<std::string, AssetSheetOneLine> package, finalResMap;
std::string serverAddress;
std::deque<AssetSheetOneLine> needDownFiles, downloadFailFiles;

bool IsUsable(const std::string& name) {
  return name != listName && Files::IsSafe(name);
}

// What the package's folder holds is what it is, so its list is made of the files themselves.
void ListPackage() {
  package.clear();
  std::error_code none;
  for (auto& entry : fs::directory_iterator(Files::Package() + "/texts", none)) {
    auto bytes = Files::Read(entry.path()).value_or("");
    AssetSheetOneLine file{"Language/", entry.path().filename(), MUtils::Md5(bytes), static_cast<int64_t>(bytes.size())};
    package[file.fileName] = file;
  }
}
void Merge() {
  finalResMap = package;
  for (auto& [name, file] : downloaded.files) finalResMap[name] = file;
}

// The file first, its line after: whoever is stopped in between fetches it again.
bool Keep(AssetSheetOneLine file, const std::string& bytes) {
  if (static_cast<int64_t>(bytes.size()) != file.size || MUtils::Md5(bytes) != file.md5)
    return Log::Error("a damaged download: " + file.fileName), false;
  if (!Files::Write(Downloads() + file.fileName, bytes)) return false;
  file.loadType = AssetSheetOneLine::Persistent;
  downloaded.files[file.fileName] = finalResMap[file.fileName] = file;
  return Files::Write(Downloads() + listName, downloaded.Text());
}

void DownloadNext(int passesLeft, std::function<void()> done) {
  if (needDownFiles.empty() && passesLeft > 0) needDownFiles.swap(downloadFailFiles), --passesLeft;
  if (needDownFiles.empty()) return downloadFailFiles.clear(), done();
  auto file = needDownFiles.front();
  needDownFiles.pop_front();
  if (ResourceManager::showProgress)
    ResourceManager::showProgress(ResourceManager::downloadCountCur, ResourceManager::downloadCountTotal);
  ++ResourceManager::downloadCountCur;
  Web::Send({.url = serverAddress + "/Res/" + file.GetDownLoadMd5Path()}, [=](const Web::Reply& reply) {
    if (!reply.error.empty()) Log::Error(Str("下载失败 filename ", file.fileName, " Error:", reply.error));
    if (!reply.error.empty() || !Keep(file, reply.body)) downloadFailFiles.push_back(file);
    DownloadNext(passesLeft, done);
  });
}
}  // namespace

VersionList VersionList::Read(std::string_view text) {
  VersionList list;
  auto lines = MUtils::Split(text, "\n");
  auto first = MUtils::Trim(lines[0]);
  if (first.starts_with('<')) list.version = MUtils::Trim(first.substr(1, first.find('>') - 1));
  for (size_t i = 1; i < lines.size(); ++i) {
    auto fields = MUtils::Split(lines[i], "@");
    if (fields.size() < 3) continue;
    auto slash = fields[0].rfind('/');
    AssetSheetOneLine file;
    if (slash != fields[0].npos) {
      file.path = fields[0].substr(0, slash + 1);
      file.fileName = MUtils::Trim(fields[0].substr(slash + 1));
    }
    if (!IsUsable(file.fileName)) {
      Log::Warning(Str("ParseLine Error: ", lines[i]));
      continue;
    }
    file.md5 = fields[1], file.size = MUtils::Parse<int64_t>(fields[2]).value_or(0);
    if (!list.files.emplace(file.fileName, file).second) Log::Warning(file.fileName + " is already in dict");
  }
  return list;
}
std::string VersionList::Text() const {
  std::string text = "<" + version + ">\n";
  for (auto& [name, file] : files) text += Str(file.GetFullPath(), '@', file.md5, '@', file.size, '\n');
  return text;
}

namespace ResourceManager {
std::string Find(const std::string& textName) {
  auto file = finalResMap.find(textName);
  bool isNewer = file != finalResMap.end() && file->second.loadType == AssetSheetOneLine::Persistent;
  return (isNewer ? Downloads() : Files::Package() + "/texts/") + textName;
}

void LoadLocalVersions() {
  ListPackage();
  downloaded = VersionList::Read(Files::Read(Downloads() + listName).value_or(""));
  std::erase_if(downloaded.files, [](auto& entry) {
    std::error_code missing;
    auto size = fs::file_size(Downloads() + entry.first, missing);
    return missing || static_cast<int64_t>(size) != entry.second.size;
  });
  for (auto& [name, file] : downloaded.files) file.loadType = AssetSheetOneLine::Persistent;
  ResVersioncode = downloaded.version;
  Merge();
}

void CheckServer(const std::string& resouceServer, const std::string& resoruceBanch, std::function<void(int count)> done) {
  serverAddress = resouceServer;
  needDownFiles.clear(), downloadFailFiles.clear();
  downloadSizeTotal = downloadCountTotal = downloadCountCur = 0;
  if (resoruceBanch < ResVersioncode) return ResVersioncode += "✿", done(0);  // this client is ahead of the server
  Web::Send({.url = Str(resouceServer, "/MD5/Android/md5InfoFile_", resoruceBanch, ".txt")}, [done](const Web::Reply& reply) {
    auto server = VersionList::Read(reply.error.empty() ? reply.body : "");
    if (server.version.empty()) return Log::Error("LoadServerVersion Error:" + reply.error), done(0);
    auto isIn = [](auto& files, const AssetSheetOneLine& file) {
      auto at = files.find(file.fileName);
      return at != files.end() && at->second.md5 == file.md5;
    };
    for (auto& [name, file] : server.files) {
      if (isIn(package, file)) downloaded.files.erase(name);  // the package has caught up with what was downloaded once
      else if (isIn(downloaded.files, file)) continue;
      else if (name.ends_with(".txt")) needDownFiles.push_back(file), downloadSizeTotal += file.size;
      else NotBuiltYet("DownloadCondition.AddDownloadFile");
    }
    Merge();
    downloaded.version = ResVersioncode = server.version;
    Files::Write(Downloads() + listName, downloaded.Text());
    downloadCountTotal = static_cast<int>(needDownFiles.size());
    done(downloadCountTotal);
  });
}

void ToDownloadResource(std::function<void()> done) {
  constexpr int furtherPasses = 3;  // for those that failed; then their old copies have to do until the next start
  DownloadNext(furtherPasses, std::move(done));
}
}  // namespace ResourceManager
