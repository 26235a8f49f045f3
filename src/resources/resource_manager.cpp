#include "resources/resource_manager.h"

#include <deque>
#include <filesystem>
#include <mutex>
#include <set>

#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/web.h"
#include "resources/asset_bundle_path.h"
#include "resources/download_condition.h"

namespace fs = std::filesystem;
using AssetBundlePath::GetOutPackagePath;
using ResourceManager::Download;
using ResourceManager::Mishap;

namespace {
constexpr double longest = 3600;  // seconds
const std::string listName = "AndroidHDmd5.txt", patchEnding = ".patch.bytes";

// The first holds the downloads in use and is saved as listName; the second is the last list that
// the server sent for the requested version.
VersionList downloaded, server;
std::map<std::string, AssetSheetOneLine> package;
std::string serverAddress, packageVersion;
// The first holds the files still to be tried in the current pass, the second those that failed in
// it and wait for the next.
std::deque<AssetSheetOneLine> needDownFiles, downloadFailFiles;

// The digest is part of the name, so that a new copy never touches the one in use.
std::string PathOf(const AssetSheetOneLine& file) { return GetOutPackagePath() + file.fileName + '@' + file.md5; }
// The digest becomes part of a path in PathOf, so it must not be empty or contain a slash.
bool IsUsable(const AssetSheetOneLine& file) {
  return file.fileName != listName && Files::IsSafe(file.fileName) && !file.md5.empty() && file.md5.find('/') == file.md5.npos &&
         file.size >= 0;
}

// Lists write digests in small letters or in capitals.
bool IsSameDigest(std::string_view one, std::string_view other) {
  // The parameters are unsigned because std::tolower isn't defined for negative characters.
  return std::ranges::equal(
      one, other, {}, [](unsigned char c) { return std::tolower(c); }, [](unsigned char c) { return std::tolower(c); });
}
// Whether a download is undamaged. Of bundles only the size is checked, because damage is noticed when they are read.
bool IsWhole(const AssetSheetOneLine& file) {
  std::error_code missing;
  auto size = fs::file_size(PathOf(file), missing);
  // The size comes first because it is cheap; the digest needs the whole content of the file.
  if (missing || static_cast<int64_t>(size) != file.size) return false;
  return !file.fileName.ends_with(".txt") || IsSameDigest(MUtils::Md5(Files::Read(PathOf(file)).value_or("")), file.md5);
}

// Mounts the downloaded bundles of pictures; then pictures are found by name. A bundle that can't be read is removed from the
// list, so that the next start downloads it again.
void MountPictures() {
  // The paths mounted at present. They contain the digest, so a new version of a bundle counts as
  // a different path.
  static std::set<std::string> mounted;
  std::set<std::string> wanted;
  std::erase_if(downloaded.files, [&](auto& entry) {
    auto& [name, file] = entry;
    if (!name.starts_with(AssetBundlePath::ART_PREFIX)) return false;
    auto path = PathOf(file);
    bool isThere = mounted.contains(path) || Assets::Mount(path, "art");
    if (isThere) wanted.insert(path);
    return !isThere;
  });
  // Old versions go only after the new ones are mounted. When art_icons.bundle@aa gives way to
  // @bb, the loop above mounts @bb and this one then unmounts @aa.
  for (auto& path : mounted)
    if (!wanted.contains(path)) Assets::Unmount(path);
  mounted = std::move(wanted);
}
bool WriteList() { return Files::Write(GetOutPackagePath() + listName, downloaded.Text()); }
// Deletes files that an interrupted download or an older version has left.
void Sweep() {
  std::error_code none;
  for (auto& entry : fs::directory_iterator(GetOutPackagePath(), none)) {
    std::string name = entry.path().filename();
    // For English.txt@0cc1 this looks up English.txt. The file stays only if the list names
    // exactly this digest, so older copies of a listed file go too. The list must therefore be
    // read and filtered before.
    auto file = downloaded.files.find(name.substr(0, name.find('@')));
    if (name != listName && (file == downloaded.files.end() || PathOf(file->second) != entry.path())) fs::remove(entry, none);
  }
}

// Whether the list holds the file with the same digest.
bool IsIn(const std::map<std::string, AssetSheetOneLine>& files, const AssetSheetOneLine& file) {
  auto at = files.find(file.fileName);
  return at != files.end() && IsSameDigest(at->second.md5, file.md5);
}

// The result holds copies of all it needs, so it stays valid when the lists change. On the server
// a file is named by its digest: Language/English.txt with digest 0cc1 is found at
// /Res/Language/0cc1.
Download DownloadOf(const AssetSheetOneLine& file) {
  return {file, serverAddress + "/Res/" + file.GetDownLoadMd5Path(), PathOf(file)};
}
void Fetch(const AssetSheetOneLine& file, std::function<void(Mishap)> done) {
  auto download = DownloadOf(file);
  // The answer comes in a callback, so download and done are captured by value. A file is recorded
  // only after it has been stored.
  Web::Send(download.Request(), [download, done](const Web::Reply& reply) {
    auto mishap = download.Store(reply);
    done(mishap == Mishap::None ? ResourceManager::Record(download) : mishap);
  });
}

// Starts one download and calls itself again from its callback until no file is left. `last`
// carries the latest error along, also past later successes, for the case that some files still
// fail in the end.
void DownloadNext(int passesLeft, std::function<void(Mishap)> done, Mishap last) {
  using enum Mishap;
  if (needDownFiles.empty()) {
    needDownFiles.swap(downloadFailFiles);
    if (needDownFiles.empty() || passesLeft == 0) return done(needDownFiles.empty() ? None : last);
    --passesLeft;
  }
  // The count includes repeated attempts, so it is capped: three files with two repeats show 0, 1,
  // 2, 2, 2 of 3.
  if (ResourceManager::showProgress)
    ResourceManager::showProgress(std::min(ResourceManager::downloadCountCur, ResourceManager::downloadCountTotal - 1),
                                  ResourceManager::downloadCountTotal);
  ++ResourceManager::downloadCountCur;
  auto file = needDownFiles.front();
  needDownFiles.pop_front();
  Fetch(file, [=](Mishap mishap) {
    if (mishap == NoRoom) {  // trying again at once wouldn't help
      // Back to the front, so that another call begins with this file once there is room.
      needDownFiles.push_front(file);
      return done(mishap);
    }
    if (mishap != None) downloadFailFiles.push_back(file);
    // Ends the pass by treating the files left in it as failed. With 50 files and a dead server,
    // this means one long wait for each pass instead of one for each file.
    if (mishap == Silence) std::ranges::move(std::exchange(needDownFiles, {}), std::back_inserter(downloadFailFiles));
    DownloadNext(passesLeft, done, mishap == None ? last : mishap);
  });
}
}  // namespace

// Reads a list such as the one Text writes. Without a version in angle brackets the version stays
// empty, which LoadServerVersion uses to recognize a wrong answer.
VersionList VersionList::Read(std::string_view text) {
  VersionList list;
  auto lines = MUtils::Split(text, "\n");
  auto open = text.find('<'), close = text.find('>');
  if (open < close && close != text.npos) list.version = MUtils::Trim(text.substr(open + 1, close - open - 1));
  for (size_t i = 1; i < lines.size(); ++i) {
    auto fields = MUtils::Split(lines[i], "@");
    if (fields.size() < 3) continue;
    // Language/English.txt@0cc1@1234 gives the path Language/, the name English.txt, the digest
    // 0cc1 and the size 1234.
    auto slash = fields[0].rfind('/');
    AssetSheetOneLine file;
    if (slash != fields[0].npos) {
      file.path = fields[0].substr(0, slash + 1);
      file.fileName = MUtils::Trim(fields[0].substr(slash + 1));
    }
    file.md5 = fields[1];
    file.size = MUtils::Parse<int64_t>(fields[2]).value_or(0);
    if (!IsUsable(file)) {
      Log::Warning(Str("ParseLine Error: ", lines[i]));
      continue;
    }
    // If a name occurs twice, the first line counts.
    if (!list.files.emplace(file.fileName, file).second) Log::Warning(file.fileName + " is already in dict");
  }
  return list;
}
// The map is sorted by name, so equal lists give equal text. CompareVersionWithServer relies on
// this to see whether something has changed.
std::string VersionList::Text() const {
  std::string text = "<" + version + ">\n";
  for (auto& [name, file] : files) text += Str(file.GetFullPath(), '@', file.md5, '@', file.size, '\n');
  return text;
}

namespace ResourceManager {
bool CheckTheResExistLocal(const std::string& fileName) {
  return downloaded.files.contains(fileName) || package.contains(fileName);
}
bool CheckTheResExistServer(const std::string& fileName) { return server.files.contains(fileName); }
// A file that is in neither list also counts as the package's.
AssetSheetOneLine::LoadArea GetResPath(const std::string& fileName) {
  return downloaded.files.contains(fileName) ? AssetSheetOneLine::Persistent : AssetSheetOneLine::Package;
}
// The pointer leads into the server's list and is no longer valid once LoadServerVersion has
// replaced it.
const AssetSheetOneLine* GetMD5Content(const std::string& fileName) {
  auto file = server.files.find(fileName);
  return file == server.files.end() ? nullptr : &file->second;
}
std::string Downloaded(const std::string& fileName) {
  auto file = downloaded.files.find(fileName);
  return file == downloaded.files.end() ? "" : PathOf(file->second);
}
std::vector<std::string> Patches() {
  std::vector<std::string> names;
  for (auto& [name, file] : downloaded.files)
    if (name.ends_with(patchEnding)) names.push_back(name);
  return names;
}
void DeletePesistentFile(const std::string& fileName) {
  // Only the entry is removed here, and the package's copy, if there is one, is in use again. The
  // file itself stays on the disk until Sweep finds it at the next loading.
  if (downloaded.files.erase(fileName)) {
    WriteList();
    MountPictures();
    Assets::Renew();
  }
}

// The package has no list of its files, so it is made from the files themselves.
void LoadPackageVersion() {
  package.clear();
  packageVersion = MUtils::Trim(Files::Read(Files::Package() + "/version.txt").value_or(""));
  auto add = [](const std::string& path, const std::string& name, const std::string& bytes) {
    package[name] = {path, name, MUtils::Md5(bytes), static_cast<int64_t>(bytes.size())};
  };
  std::error_code none;
  for (auto& entry : fs::directory_iterator(Files::Package() + "/texts", none))
    add("Language/", entry.path().filename(), Files::Read(entry.path()).value_or(""));
  // Each bundle is packed just to get its digest and size; the archive isn't kept. The digests can
  // match the server's only because Pack gives the same bytes for the same files.
  for (auto& [name, files] : AssetBundlePath::PackageBundles(true))
    Guard(name, [&, &name = name, &files = files] { add(GetMD5FilePath() + "/", name, AssetBundlePath::Pack(files)); });
}
void LoadNecessaryRes() {
  necessaryResList.clear();
  auto necessary = Files::Read(Files::Package() + "/NecessaryRes.txt").value_or("");
  // The order of the lines matters: SortDownloadFileOrder downloads in this order.
  for (auto name : MUtils::Split(necessary, "\r\n"))
    if (!name.empty()) necessaryResList.emplace_back(name);
}
void LoadPersistentVersion() {
  // Needs LoadPackageVersion before it, for the version and the package's files. Without a saved
  // list, the list and its version are empty.
  downloaded = VersionList::Read(Files::Read(GetOutPackagePath() + listName).value_or(""));
  // The package of a newer game has newer files. Then only downloads that the package lacks stay in use.
  bool isOvertaken = downloaded.version < packageVersion;
  if (isOvertaken) downloaded.version = packageVersion;
  std::erase_if(downloaded.files,
                [isOvertaken](auto& entry) { return (isOvertaken && package.contains(entry.first)) || !IsWhole(entry.second); });
  // Comes after the filtering, so that the files of dropped entries are deleted as well.
  Sweep();
  MountPictures();
  ResVersioncode = downloaded.version;
}

void CheckServer(const std::string& resouceServer, const std::string& resoruceBanch, std::function<void(int count)> done) {
  // Set before anything is requested, because the addresses of the list and of the files are built
  // from it.
  serverAddress = resouceServer;
  needDownFiles.clear();
  downloadFailFiles.clear();
  downloadSizeTotal = downloadCountTotal = downloadCountCur = 0;
  // Equal versions go on to the comparison too. This finds files that an earlier run listed as
  // lacking but didn't finish downloading.
  if (!CompareVersionFast(resoruceBanch, true)) {  // the files here are newer than the server's
    ResVersioncode = downloaded.version + "✿";
    return done(0);
  }
  LoadServerVersion(resoruceBanch, [done](bool success) {
    if (success) CompareVersionWithServer();
    // Without a valid list, this is still the 0 set above.
    done(downloadCountTotal);
  });
}
bool CompareVersionFast(const std::string& resoruceBanch, bool contentEqual) {
  // Versions are compared as text, character by character.
  return contentEqual ? resoruceBanch >= downloaded.version : resoruceBanch > downloaded.version;
}
void LoadServerVersion(const std::string& resoruceBanch, std::function<void(bool success)> done) {
  constexpr size_t longestList = 8 << 20;
  auto url = Str(serverAddress, "/MD5/", GetMD5FilePath(), "/md5InfoFile_", resoruceBanch, ".txt");
  Web::Request request{.url = url, .seconds = longest, .silence = silence, .longestReply = longestList};
  Web::Send(std::move(request), [done, resoruceBanch](const Web::Reply& reply) {
    // After an error an empty text is parsed, so the version doesn't match the requested one and
    // the previous list stays.
    auto published = VersionList::Read(reply.error.empty() ? reply.body : "");
    bool success = published.version == resoruceBanch;  // an error page, for example, isn't a version list
    if (success)
      server = std::move(published);
    else
      Log::Error("LoadServerVersion Error:" + reply.error);
    done(success);
  });
}
// Goes through the server's files only, so downloads that the server no longer lists stay in use.
bool CompareVersionWithServer() {
  auto before = downloaded.Text();
  DownloadCondition::ForgetDownloadFiles();
  for (auto& [name, file] : server.files) {
    if (IsIn(package, file))
      downloaded.files.erase(name);  // the package already holds this version of the file
    else if (IsIn(downloaded.files, file))
      continue;
    else if (CheckTheResExistLocal(name) || name.ends_with(".txt") || name.ends_with(patchEnding)) {
      // Needed now: files of which an outdated copy is here, texts and patches. A changed
      // art_icons.bundle is fetched before the game begins, while a bundle that this device has
      // never had can wait for DownloadCondition.
      needDownFiles.push_back(file);
      downloadSizeTotal += file.size;
    } else
      DownloadCondition::AddDownloadFile(name);
  }
  DownloadCondition::SortDownloadFileOrder();
  // The new version is noted before its files have arrived. That is why CheckServer also compares
  // the lists when the versions are equal.
  downloaded.version = ResVersioncode = server.version;
  if (downloaded.Text() != before) {
    WriteList();
    MountPictures();
  }
  downloadCountTotal = static_cast<int>(needDownFiles.size());
  return downloadCountTotal > 0;
}

void ToDownloadResource(std::function<void(Mishap)> done) {
  // Together with the first pass, a file gets up to four attempts.
  constexpr int furtherPasses = 3;  // to try failed files again
  DownloadNext(furtherPasses, std::move(done), Mishap::None);
}
void Fetch(const std::string& fileName, std::function<void(Mishap)> done) {
  // Without an entry there is neither an address nor a digest, so done is called at once.
  auto* file = GetMD5Content(fileName);
  if (!file) {
    Log::Error("serverMd5中沒有這個資源 " + fileName);
    return done(Mishap::NoAnswer);
  }
  ::Fetch(*file, std::move(done));
}

std::optional<Download> DownloadOf(const std::string& fileName) {
  auto* file = GetMD5Content(fileName);
  // Checked again at the time of the download, because the file may have arrived since it was
  // queued.
  if (!file || IsIn(package, *file) || IsIn(downloaded.files, *file)) return {};
  return ::DownloadOf(*file);
}
Web::Request Download::Request() const {
  constexpr int64_t most = 128 << 20;  // it is held in memory until it has been checked
  // The limit is the size from the list, but at most 128 MiB.
  return {.url = url, .seconds = longest, .silence = silence, .longestReply = static_cast<size_t>(std::min(file.size, most))};
}
Mishap Download::Store(const Web::Reply& reply) const {
  if (!reply.error.empty()) {
    Log::Error(Str("下载失败 filename ", file.fileName, " URL=", Web::ForLog(url), " Error:", reply.error));
    return reply.isSilent ? Mishap::Silence : Mishap::NoAnswer;
  }
  // The size is compared first, which spares the digest for a reply that was cut off.
  if (static_cast<int64_t>(reply.body.size()) != file.size || !IsSameDigest(MUtils::Md5(reply.body), file.md5)) {
    Log::Error("a damaged download: " + file.fileName);
    return Mishap::Damaged;
  }
  static std::mutex storing;  // a panel and the background download may fetch the same file at the same time
  std::lock_guard lock(storing);
  return Files::Write(path, reply.body) ? Mishap::None : Mishap::NoRoom;
}
Mishap Record(const Download& stored) {
  auto file = stored.file;
  std::error_code none;
  if (!fs::exists(stored.path, none)) return Mishap::Damaged;  // Sweep has deleted the file in the meantime
  // Must be found out before the entry is added, since afterwards the file always exists here.
  bool isNew = !CheckTheResExistLocal(file.fileName);
  // If the list can't be saved, this copy is put back, so that the list in memory doesn't name a
  // file that the saved one lacks.
  auto before = downloaded.files;
  downloaded.files[file.fileName] = file;
  if (!WriteList()) {
    downloaded.files = std::move(before);
    return Mishap::NoRoom;
  }
  MountPictures();
  // Only a file that replaces an older copy can make assets outdated; a new name had no content
  // before.
  if (!isNew) Assets::Renew();
  return Mishap::None;
}
}  // namespace ResourceManager
