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
  std::string path;                       // folders, ending with a slash
  std::string fileName;                   // the file's unique name
  std::string md5;
  int64_t size = 0;
  std::string GetFullPath() const { return path + fileName; }
  std::string GetDownLoadMd5Path() const { return path + md5; }  // its name on the resource server
};

struct VersionList {
  std::string version;
  std::map<std::string, AssetSheetOneLine> files;  // by fileName
  static VersionList Read(std::string_view text);  // skips incomplete lines, and names that lead out of the folder
  std::string Text() const;
};

// Knows which copy of each file is the one to use: the package's, or a newer one from the resource server. A download counts once
// its size and digest are right, it lies in its place and the list names it; until then the old copy stays in use. So the game
// can be stopped at any moment.
namespace ResourceManager {
inline std::string ResVersioncode;  // version of the files on this device; empty: only the package's files are used
bool CheckTheResExistLocal(const std::string& fileName);
bool CheckTheResExistServer(const std::string& fileName);
AssetSheetOneLine::LoadArea GetResPath(const std::string& fileName);
// The server's entry for the file; null: the server doesn't have it.
const AssetSheetOneLine* GetMD5Content(const std::string& fileName);
inline std::string GetMD5FilePath() { return "Android"; }  // the server's folder for this kind of device
std::string Downloaded(const std::string& fileName);       // path of the downloaded copy; empty: the package's copy is in use
std::vector<std::string> Patches();                        // downloads that would change the program
void DeletePesistentFile(const std::string& fileName);     // a download that turned out to be damaged

// Read what is on this device: the package's files, the list of necessary files, and the downloads that are still up to date.
void LoadPackageVersion();
void LoadNecessaryRes();
void LoadPersistentVersion();
inline std::vector<std::string> necessaryResList;
inline void LoadLocalVersions() {
  LoadPackageVersion();
  LoadNecessaryRes();
  LoadPersistentVersion();
}

// Asks the server which files it has. Without an answer nothing changes. `done` gets the number of files that must be downloaded
// now.
void CheckServer(const std::string& resouceServer, const std::string& resoruceBanch, std::function<void(int count)> done);
// The steps of CheckServer. CompareVersionFast: whether the server's files are newer than those here, or with `contentEqual` at
// least as new. LoadServerVersion: gets the server's list. CompareVersionWithServer: whether files must be downloaded now;
// DownloadCondition downloads the others later.
bool CompareVersionFast(const std::string& resoruceBanch, bool contentEqual);
void LoadServerVersion(const std::string& resoruceBanch, std::function<void(bool success)> done);
bool CompareVersionWithServer();
inline int64_t downloadSizeTotal = 0;
inline int downloadCountTotal = 0;
inline int downloadCountCur = 0;  // counts every attempt

enum class Mishap {
  None,
  NoAnswer,
  Silence,  // no answer after a long wait; other files would have to wait as long
  Damaged,
  NoRoom  // the disk is full
};
inline double silence = 15;  // seconds: a slow download may take long, but must not stand still
// Downloads the files that are needed before the game begins, with several attempts for each. After an error, the old copies of
// missing files stay in use; another call continues with these files.
void ToDownloadResource(std::function<void(Mishap)> done);
inline Hook<void(int cur, int total)> showProgress;
// Downloads a single file that is needed now.
void Fetch(const std::string& fileName, std::function<void(Mishap)> done);

// The data of one download. It uses no state of the ResourceManager, so it can run on another thread.
struct Download {
  AssetSheetOneLine file;
  std::string url, path;
  Web::Request Request() const;
  Mishap Store(const Web::Reply& reply) const;  // writes the file if its size and digest are right
};
// None: the newest copy is already here, or the server doesn't have the file.
std::optional<Download> DownloadOf(const std::string& fileName);
Mishap Record(const Download& stored);  // from then on, the download is in use
}  // namespace ResourceManager
