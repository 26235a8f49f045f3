#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/hook.h"
#include "engine/web.h"

// A file of a version list: "Language/English.txt@0cc1...@1234".
struct AssetSheetOneLine {
  enum LoadArea { Package, Persistent };  // whose copy is in use: the package's, or a download
  std::string path;                       // its folders, each with a / behind
  std::string fileName;                   // by which it is known everywhere
  std::string md5;
  int64_t size = 0;
  std::string GetFullPath() const { return path + fileName; }
  std::string GetDownLoadMd5Path() const { return path + md5; }  // its name on the resource server
};

struct VersionList {
  std::string version;
  std::map<std::string, AssetSheetOneLine> files;  // by fileName
  static VersionList Read(std::string_view text);  // leaves out what isn't whole, and names that lead elsewhere
  std::string Text() const;
};

// Knows which copy of each file is the one to use: the package's, or a newer one from the resource server. A download counts once
// its size and digest are right, it lies in its place and the list names it; until then the old copy stays in use. So the game
// can be stopped at any moment.
namespace ResourceManager {
inline std::string ResVersioncode;  // of the files that are here; empty: those of the package
bool CheckTheResExistLocal(const std::string& fileName);
bool CheckTheResExistServer(const std::string& fileName);
AssetSheetOneLine::LoadArea GetResPath(const std::string& fileName);
const AssetSheetOneLine* GetMD5Content(const std::string& fileName);  // as the resource server has it; null when it hasn't
inline std::string GetMD5FilePath() { return "Android"; }             // the server's folder for this kind of device
std::string Downloaded(const std::string& fileName);    // where the newer copy lies; empty: the package's is the one to use
std::vector<std::string> Patches();                     // downloads that would change the program
void DeletePesistentFile(const std::string& fileName);  // a download that turned out to be damaged

// What is here: the package's files, those of them that are wanted first, and the downloads that are still of use.
void LoadPackageVersion();
void LoadNecessaryRes();
void LoadPersistentVersion();
inline std::vector<std::string> necessaryResList;
inline void LoadLocalVersions() {
  LoadPackageVersion();
  LoadNecessaryRes();
  LoadPersistentVersion();
}

// Asks which files the server has; its silence changes nothing. `done` hears how many have to be fetched now.
void CheckServer(const std::string& resouceServer, const std::string& resoruceBanch, std::function<void(int count)> done);
// Its steps: whether the server's files are newer than those here, or with `contentEqual` at least as new; what it has; and what
// of that is to be fetched now, if anything. The rest is left to DownloadCondition.
bool CompareVersionFast(const std::string& resoruceBanch, bool contentEqual);
void LoadServerVersion(const std::string& resoruceBanch, std::function<void(bool success)> done);
bool CompareVersionWithServer();
inline int64_t downloadSizeTotal = 0;
inline int downloadCountTotal = 0;
inline int downloadCountCur = 0;  // each try counts

enum class Mishap {
  None,
  NoAnswer,
  Silence,  // the same after a long wait, so that other files would be waited for in vain
  Damaged,
  NoRoom  // the disk takes no more
};
inline double silence = 15;  // seconds: a slow download may take long, but must not stand still
// Fetches what has to be here before the game begins, each file several times if need be. After a mishap those that are missing
// keep their old copies; called again, it goes on with them.
void ToDownloadResource(std::function<void(Mishap)> done);
inline Hook<void(int cur, int total)> showProgress;
// One that the server has, for who needs it now.
void Fetch(const std::string& fileName, std::function<void(Mishap)> done);

// A download from its beginning to its end, which needs nothing of what is known here: it can be done on another thread.
struct Download {
  AssetSheetOneLine file;
  std::string url, path;
  Web::Request Request() const;
  Mishap Store(const Web::Reply& reply) const;  // in its place, if it is what the list says
};
std::optional<Download> DownloadOf(const std::string& fileName);  // none: the newest is here, or the server has none
Mishap Record(const Download& stored);                            // from now on it is used
}  // namespace ResourceManager
